/*
 * Sorts NPCs by the service they offer; unset means ShopNpc.
 */
namespace Lantern.Game.Data.Enums;

public enum NpcType
{
    ShopNpc,
    JobSkillNpc,
    TansNpc,
}

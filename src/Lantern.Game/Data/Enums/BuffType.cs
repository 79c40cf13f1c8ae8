/*
 * Separates helpful from harmful buffs; an unset field counts as Buff.
 */
namespace Lantern.Game.Data.Enums;

public enum BuffType
{
    Buff,
    DeBuff,
}

/*
 * Says what a skill is aimed at: a fighter or an area position.
 */
namespace Lantern.Game.Data.Enums;

public enum PickTargetType
{
    Own,
    Friendly,
    Enemy,
    AOEPosition,
}

/*
 * Sorts damage by how it is dealt; an unset field means Melee.
 */
namespace Lantern.Game.Data.Enums;

public enum DamageElementType
{
    Melee,
    Range,
    Magic,
}

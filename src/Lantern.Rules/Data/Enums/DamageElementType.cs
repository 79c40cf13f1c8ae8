/*
 * Tells kinds of damage apart, numbered from 0 in order.
 */
namespace Lantern.Rules.Data.Enums;

public enum DamageElementType
{
    Melee,
    Range,
    Magic,
}

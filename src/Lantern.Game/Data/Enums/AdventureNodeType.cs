/*
 * Sorts adventure nodes by what they yield; an unset field reads as Material.
 */
namespace Lantern.Game.Data.Enums;

public enum AdventureNodeType
{
    Material,
    Equipment,
    Exp,
    SoulStone,
}

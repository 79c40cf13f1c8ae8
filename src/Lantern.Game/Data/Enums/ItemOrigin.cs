/*
 * Names where an item comes from; an unset field reads as Map.
 */
namespace Lantern.Game.Data.Enums;

public enum ItemOrigin
{
    Map,
    Dungeon,
    Boss,
    Craft,
    Skill,
    Cash,
}

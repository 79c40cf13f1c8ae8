/*
 * Sorts items into groups; None marks one without a group.
 */
namespace Lantern.Game.Data.Enums;

public enum ItemSortType
{
    None,
    NormalMaterial,
    Forge,
    Rarity,
    Special,
    Food,
    Summon,
    Ticket,
}

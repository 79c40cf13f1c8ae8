/*
 * Names rarities, numbered by position, so inserting one renumbers later ones.
 */
namespace Lantern.Rules.Data.Enums;

public enum Rarity
{
    Normal,
    Rare,
    SuperRare,
    Legend,
    Epic,
    Ancient,
    Special,
    Gem,
}

namespace Lantern.Rules.Data.Enums;

/// <summary>The regions of the world maps.</summary>
public enum MapAreaType
{
    None,
    Grassland,
    MonsterForest,
    Desert,
    MagicForest,
    FrozenLand,
    SouthDragonIsland,
    Beach,
    NorthDragonIsland,
    WestDragonIsland,
}

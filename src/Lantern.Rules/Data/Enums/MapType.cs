namespace Lantern.Rules.Data.Enums;

/// <summary>The world maps.</summary>
public enum MapType
{
    OriginLand,
    DragonIsland,
}

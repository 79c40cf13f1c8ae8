namespace Lantern.Game.Data.Enums;

/// <summary>The world maps.</summary>
public enum MapType
{
    OriginLand,
    DragonIsland,
}

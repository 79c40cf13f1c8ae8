using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>A round obstacle of the map.</summary>
public readonly record struct TileBodyCollider(Vector2 Position, float BodyRadius);

/// <summary>A blocked unit square of the map, from its lower left corner.</summary>
public readonly record struct TileCell(int X, int Y);

using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>Where a painted picture lies on an atlas page; corners from 0 to 1, the first row on top.</summary>
public readonly record struct AtlasPiece(int Page, Vector2 UvMin, Vector2 UvMax);

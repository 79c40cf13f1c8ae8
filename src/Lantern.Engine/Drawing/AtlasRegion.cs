using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>The location of an image on an atlas page. Corners are texture coordinates from 0 to 1, with the first row on top.</summary>
public readonly record struct AtlasRegion(int Page, Vector2 UvMin, Vector2 UvMax);

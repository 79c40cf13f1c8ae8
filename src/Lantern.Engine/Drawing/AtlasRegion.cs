using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>The location of an image on an atlas page: its upper left and lower right corners, as shares of the page's size.</summary>
public readonly record struct AtlasRegion(int Page, Vector2 UvMin, Vector2 UvMax);

using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>
/// An image that is painted for the atlas in each size in which it is shown. Silhouettes are painted white and get the colour of the graphic
/// that shows them.
/// </summary>
/// <param name="width">Width of the image in pixels. In the user interface, this is also its preferred width in canvas units.</param>
public sealed class Sprite(string name, int width, int height, Action<SKCanvas> paint)
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Pixels of the image per unit of the world.</summary>
    public float PixelsPerUnit { get; init; } = 100;

    public Vector2 Size => new(Width, Height);

    /// <summary>Returns the sprite painted in this size, in screen pixels.</summary>
    public AtlasRegion GetRegion(Atlas atlas, int pixelWidth, int pixelHeight) =>
        atlas.Get((Sprite: this, Width: Math.Max(1, pixelWidth), Height: Math.Max(1, pixelHeight)), Math.Max(1, pixelWidth),
            Math.Max(1, pixelHeight), static (canvas, key) =>
        {
            canvas.Scale(key.Width / (float)key.Sprite.Width, key.Height / (float)key.Sprite.Height);
            key.Sprite.Paint(canvas);
        });

    public void Paint(SKCanvas canvas) => paint(canvas);
}

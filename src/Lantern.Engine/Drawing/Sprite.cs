using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>
/// A picture that is painted for the atlas at whatever size it is shown. Silhouettes are painted white and take the colour
/// of the graphic that shows them.
/// </summary>
/// <param name="width">Width of the drawing in its own pixels; the painter's canvas is scaled to them.</param>
public sealed class Sprite(string name, int width, int height, Action<SKCanvas> paint)
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Own pixels to one unit of the world.</summary>
    public float PixelsPerUnit { get; init; } = 100;

    public Vector2 Size => new(Width, Height);

    /// <summary>The sprite painted so many screen pixels wide and high.</summary>
    public AtlasPiece GetPiece(Atlas atlas, int pixelWidth, int pixelHeight) =>
        atlas.Get((Sprite: this, Width: Math.Max(1, pixelWidth), Height: Math.Max(1, pixelHeight)), Math.Max(1, pixelWidth),
            Math.Max(1, pixelHeight), static (canvas, key) =>
        {
            canvas.Scale(key.Width / (float)key.Sprite.Width, key.Height / (float)key.Sprite.Height);
            key.Sprite.Paint(canvas);
        });

    public void Paint(SKCanvas canvas) => paint(canvas);
}

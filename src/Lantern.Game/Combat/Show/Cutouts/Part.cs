using System.Numerics;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>A part of a shadow puppet, such as an arm: the shapes and lines that move with one joint.</summary>
sealed class Part(Joint joint)
{
    /// <summary>Margin around the shapes for their bright rim, in units of the drawing.</summary>
    const float Margin = 1.5f;

    public Joint Joint => joint;
    public List<Layer> Layers { get; } = [];

    /// <summary>Lower left corner of the area that the part covers. The next property is the upper right one.</summary>
    public Vector2 Min { get; private set; } = new(float.MaxValue);
    public Vector2 Max { get; private set; } = new(float.MinValue);

    public void Add(SKPath path, Ink ink, float width = 0)
    {
        Layers.Add(new Layer(path, ink, width));
        var (bounds, margin) = (path.TightBounds, Margin + width / 2);
        Min = Vector2.Min(Min, new Vector2(bounds.Left - margin, bounds.Top - margin));
        Max = Vector2.Max(Max, new Vector2(bounds.Right + margin, bounds.Bottom + margin));
    }
}

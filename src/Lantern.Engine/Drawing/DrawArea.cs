using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>A rectangle of the screen to which graphics are clipped.</summary>
sealed class DrawArea
{
    DrawArea? outer;
    Node? clip;

    public DrawSpace Space { get; private set; } = null!;

    /// <summary>Whether a node's rectangle clips this area or an outer area, so that graphics in it may be out of sight.</summary>
    public bool IsClipped { get; private set; }

    public PixelRect Pixels { get; private set; }

    /// <summary>
    /// Sets the space, the outer area and the node whose rectangle clips the area. Without that node, the area is as large as the outer area or,
    /// if there is none, the space.
    /// </summary>
    public void Assign(DrawSpace space, DrawArea? outer, Node? clip)
    {
        Space = space;
        this.outer = outer;
        this.clip = clip;
        IsClipped = clip is not null || outer is { IsClipped: true };
    }

    /// <summary>Updates the rectangle, and returns whether it has changed. Outer areas must be refreshed before those inside them.</summary>
    public bool Refresh(Screen screen)
    {
        var before = Pixels;
        Pixels = outer?.Pixels ?? new PixelRect(0, 0, (int)MathF.Round(screen.Width * Space.WidthShare), screen.Height);
        if (clip is not null)
            Pixels = Pixels.Intersect(BoundsOf(clip, outer!.Space));
        return Pixels != before;
    }

    /// <summary>Returns the pixels covered by a node's rectangle.</summary>
    public static PixelRect BoundsOf(Node node, DrawSpace space)
    {
        var rect = node.Rect!;
        var matrix = node.World * space.ToVertices * space.ToScreen;
        var a = Vector2.Transform(rect.Min, matrix);
        var b = Vector2.Transform(rect.Max, matrix);
        var c = Vector2.Transform(new Vector2(rect.Min.X, rect.Max.Y), matrix);
        var d = Vector2.Transform(new Vector2(rect.Max.X, rect.Min.Y), matrix);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new PixelRect((int)MathF.Round(min.X), (int)MathF.Round(min.Y), (int)MathF.Round(max.X), (int)MathF.Round(max.Y));
    }
}

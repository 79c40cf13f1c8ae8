/*
 * Lays out and draws the plates above figures, and remembers their rectangles for others. Each
 * Fill starts with no rectangles and goes through the figures from front to back; Add decides what
 * a figure shows, and ReserveSpace lifts its plate above those already placed. The rectangles stay
 * until the next Fill, so IsOccupied and AddTextBounds, which the numbers and the stage use,
 * answer for the plates as last laid out.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Combat.Show;

/// <summary>Shows plates with the health, name and speech above fighters. Where plates would overlap, those of the fighters further back move up.</summary>
sealed class PlateLayer : Graphic
{
    /// <summary>Heights of the letters, and the gap below them, in world units.</summary>
    const float NameSize = 0.3f, SpeechSize = 0.38f, Gap = 0.12f;

    static readonly Color lostHealth = Color.FromHex("#FFE9C4"), shield = Color.FromHex("#CDEBFF");

    readonly List<(Vector2 Min, Vector2 Max)> plateBounds = [];

    /// <summary>
    /// The stage's own list, not a copy, ordered from back to front. Fill depends on that order.
    /// </summary>
    public required List<Figure> Figures { get; init; }

    protected override bool IsSharp => false;

    /// <summary>Returns whether a name or a health bar overlaps a rectangle.</summary>
    public bool IsOccupied(Vector2 min, Vector2 max)
    {
        foreach (var (otherMin, otherMax) in plateBounds)
            if (Overlap(min, max, otherMin, otherMax))
                return true;
        return false;
    }

    public void AddTextBounds(List<(Vector2 Min, Vector2 Max)> to) => to.AddRange(plateBounds);

    /// <summary>
    /// Rectangles that merely touch don't overlap, since the comparisons are strict.
    /// </summary>
    public static bool Overlap(Vector2 min, Vector2 max, Vector2 otherMin, Vector2 otherMax) =>
        min.X < otherMax.X && max.X > otherMin.X && min.Y < otherMax.Y && max.Y > otherMin.Y;

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        plateBounds.Clear();
        // Figures in front are last in the list. They are drawn first here, so that their plates don't move.
        for (var i = Figures.Count - 1; i >= 0; i--)
            Add(mesh, atlas, Figures[i]);
    }

    void Add(Mesh mesh, Atlas atlas, Figure figure)
    {
        // Figures that are dead or partly transparent show no plate and reserve no space.
        if (!figure.IsAlive || figure.Opacity < 1)
            return;
        var isNameless = figure.Name is null;
        // Nameless figures get a plate only once they have lost health.
        if (isNameless && figure.Health >= 1)
            return;
        var bar = isNameless ? new Vector2(0.95f, 0.09f) : new Vector2(1.45f, 0.13f);
        // Speech takes precedence over the name, here as in the drawing below. A named figure
        // without speech needs a height of 0.13 + 0.3 + 0.12 = 0.55; a nameless one needs only its
        // bar, 0.09.
        var width = MathF.Max(bar.X, figure.Speech?.WidthAt(SpeechSize) ?? figure.Name?.WidthAt(NameSize) ?? 0);
        var height = bar.Y + (isNameless ? 0 : (figure.Speech is null ? NameSize : SpeechSize) + Gap);
        var position = ReserveSpace(figure.Position + new Vector2(0, figure.Height + 0.22f), new Vector2(width, height));
        if (!figure.IsFighter)
        {
            figure.Name!.Add(mesh, atlas, position, NameSize * 1.1f, Theme.Gold);
            return;
        }
        // Space for the bar stays reserved even when it is hidden, so the name keeps its height.
        if (!figure.HidesHealth)
            AddBar(mesh, atlas, position, bar, figure);
        figure.Mark?.Add(mesh, atlas, position + new Vector2(-(bar.X + NameSize) / 2, bar.Y / 2), NameSize * 0.9f, Theme.Gold);
        // Speech replaces the name.
        if (figure.Speech is { } speech)
            speech.Add(mesh, atlas, position + new Vector2(0, bar.Y + Gap + SpeechSize / 2), SpeechSize, Theme.Gold);
        else
            figure.Name?.Add(mesh, atlas, position + new Vector2(0, bar.Y + Gap + NameSize / 2), NameSize, Theme.Paper);
    }

    /// <summary>Reserves space for a plate, further up if it would overlap others, and returns the middle of its lower edge.</summary>
    Vector2 ReserveSpace(Vector2 position, Vector2 size)
    {
        const int MaxSteps = 4;
        // Each pass lifts the plate just above the highest one it overlaps, then checks again, as
        // it may now meet others. The place after the fourth lift is taken without another check.
        for (var step = 0; step < MaxSteps; step++)
        {
            var (min, max) = (position - new Vector2(size.X / 2, 0), position + new Vector2(size.X / 2, size.Y));
            var top = float.MinValue;
            foreach (var (otherMin, otherMax) in plateBounds)
                if (Overlap(min, max, otherMin, otherMax))
                    top = Math.Max(top, otherMax.Y);
            if (top == float.MinValue)
                break;
            position.Y = top + 0.04f;
        }
        plateBounds.Add((position - new Vector2(size.X / 2, 0), position + new Vector2(size.X / 2, size.Y)));
        return position;
    }

    static void AddBar(Mesh mesh, Atlas atlas, Vector2 position, Vector2 size, Figure figure)
    {
        // The picture depends only on the size in pixels and is white, so bars of equal size share
        // it and take their colour from the tint. At least one pixel each way keeps the picture
        // from being empty.
        var pixels = size * mesh.PixelsPerUnit;
        var (width, height) = (Math.Max(1, (int)pixels.X), Math.Max(1, (int)pixels.Y));
        var region = atlas.Get((nameof(PlateLayer), width, height), width, height, static (canvas, key) =>
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawRoundRect(0, 0, key.width, key.height, key.height / 2f, key.height / 2f, paint);
        });
        var (min, rim) = (position - new Vector2(size.X / 2, 0), new Vector2(0.035f));
        mesh.Add(min - rim, min + size + rim, region, Theme.Night.WithAlpha(0.88f));
        // Drawn before the current health, which covers it. With a trailing share of 0.8 and a
        // health of 0.5, the strip from 0.5 to 0.8 shows what was just lost.
        AddShare(figure.TrailingHealth, lostHealth.WithAlpha(0.85f));
        AddShare(figure.Health, figure.SideColor);
        for (var spark = 0; spark < figure.ComboPoints; spark++)
            mesh.Add(min + new Vector2(spark * 0.16f, -0.13f), min + new Vector2(spark * 0.16f + 0.12f, -0.05f), region, Theme.Gold);
        // Covers the upper 38% of the bar, and at most its full width, so the health stays visible
        // below.
        if (figure.Shield > 0)
            mesh.Add(min + new Vector2(0, size.Y * 0.62f), min + new Vector2(size.X * Math.Min(1, figure.Shield), size.Y), region, shield);

        // Cuts the picture at the same share as the bar instead of squeezing it, so the left end
        // keeps its rounding at every length. A share of 0 draws nothing.
        void AddShare(float share, Color color)
        {
            if (share > 0)
                mesh.Add(min, min + new Vector2(size.X * share, size.Y),
                    region with { UvMax = region.UvMax with { X = float.Lerp(region.UvMin.X, region.UvMax.X, share) } }, color);
        }
    }
}

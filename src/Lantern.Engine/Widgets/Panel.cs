/*
 * Builds the panel from up to four layers, added in the order glow, fill, border, inner line. Fill
 * skips layers with a transparent colour and passes the others to AddMask, which converts canvas
 * units to pixels and tints them with the component's Color.
 */
using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Engine.Widgets;

/// <summary>A background with rounded corners. It keeps the pointer from what lies behind it, unless <see cref="CatchesPointer"/> is switched off.</summary>
public sealed class Panel : Graphic, IPointerSurface
{
    PanelStyle style = new();

    public PanelStyle Style { get => style; set => Set(ref style, value); }

    public bool CatchesPointer { get; set; } = true;

    protected internal override void Fill(Mesh mesh, Atlas atlas)
    {
        if (Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect || Color.A <= 0)
            return;
        var (min, max) = (rect.Min, rect.Max);
        if (style.Glow.A > 0)
        {
            // The y axis points up, so a positive GlowDrop needs a negative offset.
            var drop = new Vector2(0, -style.GlowDrop);
            AddMask(min + drop, max + drop, style.Radius, 0, style.GlowSize, style.Glow, style.Glow);
        }
        // A transparent Fill still gets a gradient if FillBottom is visible.
        if (style.Fill.A > 0 || style.FillBottom is { A: > 0 })
            AddMask(min, max, style.Radius, 0, 0, style.Fill, style.FillBottom ?? style.Fill);
        if (style.Border.A > 0 && style.BorderWidth > 0)
            AddMask(min, max, style.Radius, style.BorderWidth, 0, style.Border, style.Border);
        if (style.InnerBorder.A <= 0)
            return;
        var inset = new Vector2(style.InnerBorderInset);
        // Subtracting the inset from the radius keeps both corner arcs concentric: 24 with an
        // inset of 10 gives 14.
        AddMask(min + inset, max - inset, Math.Max(0, style.Radius - style.InnerBorderInset), 1.5f, 0, style.InnerBorder, style.InnerBorder);

        void AddMask(Vector2 from, Vector2 to, float radius, float stroke, float blur, Color top, Color bottom)
        {
            var pixels = mesh.PixelsPerUnit;
            // At most half the shorter side: radius 50 on 100 x 40 becomes 20.
            radius = Math.Min(radius, Math.Min(to.X - from.X, to.Y - from.Y) / 2);
            // The mask is the atlas key, so rounding lets nearly equal radii share an image.
            var mask = new RoundedMask((int)MathF.Round(radius * pixels), stroke * pixels, (int)MathF.Round(blur * pixels));
            mask.Add(mesh, atlas, from, to, top * Color, bottom * Color);
        }
    }
}

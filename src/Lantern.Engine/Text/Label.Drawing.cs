using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;

namespace Lantern.Engine.Text;

/// <summary>Draws the text as quads: first all outlines, then the characters.</summary>
public sealed partial class Label
{
    /// <summary>Height of a character's middle above the baseline, as a share of the font size.</summary>
    const float MiddleHeight = 0.38f;

    /// <summary>Largest font size in pixels at which glyphs are positioned at fractions of a pixel.</summary>
    const float MaxShiftedSize = 36;

    /// <summary>Height above the baseline of the upper end of gradients, as a share of the font size. The lower end is the baseline.</summary>
    const float CapHeight = 0.8f;

    protected internal override void Fill(Mesh mesh, Atlas atlas)
    {
        if (text.Length == 0 || Color.A <= 0)
            return;
        var scale = FitInto(Node.Rect?.Size);
        var painter = new Painter(this, mesh, atlas, scale);
        if (outline is { } visibleOutline)
            painter.Draw(visibleOutline.Color, visibleOutline.Width);
        painter.Draw(null, 0);
    }

    /// <summary>Breaks the text into lines for the available size. Returns the factor by which the font must shrink; 1 = not at all.</summary>
    float FitInto(Vector2? availableSize)
    {
        var needed = BreakLines(availableSize?.X ?? float.PositiveInfinity);
        if (availableSize is not { } size || Fits(needed, size))
            return 1;
        var minScale = minFontSize > 0 ? Math.Min(1, minFontSize / fontSize) : 1;
        var scale = 1f;
        if (!wraps)
            scale = Math.Clamp(size.X / Math.Max(needed.X, 1), minScale, 1);
        while (scale > minScale && !Fits(BreakLines(size.X / scale) * scale, size))
            scale = Math.Max(minScale, scale * 0.95f);
        if (hasEllipsis && !Fits(BreakLines(size.X / scale) * scale, size))
            layout.Shorten(size / scale + new Vector2(0.1f, fontSize * (TextLayout.LineHeight - 1)));
        return scale;
    }

    bool IsCutIn(Vector2 availableSize)
    {
        var scale = FitInto(availableSize);
        return layout.Ellipsis is not null || !Fits(layout.Size * scale, availableSize);
    }

    /// <summary>Returns whether the text fits. The space above the first line and below the last may lie outside.</summary>
    bool Fits(Vector2 needed, Vector2 available) => needed.X <= available.X + 0.1f && needed.Y <= available.Y + fontSize * (TextLayout.LineHeight - 1);

    /// <summary>Returns the upper edge of the text in the node's own space.</summary>
    float Top(float height)
    {
        var (min, max) = Node.Rect is { } rect ? (rect.Min.Y, rect.Max.Y) : (0, 0);
        return verticalAlign switch
        {
            Align.Start => max,
            Align.End => min + height,
            _ => (min + max + height) / 2,
        };
    }

    /// <summary>Returns the left edge of a line in the node's own space.</summary>
    float Left(float width)
    {
        var (min, max) = Node.Rect is { } rect ? (rect.Min.X, rect.Max.X) : (0, 0);
        return align switch
        {
            Align.Center => (min + max - width) / 2,
            Align.End => max - width,
            _ => min,
        };
    }

    ref struct Painter(Label label, Mesh mesh, Atlas atlas, float scale)
    {
        readonly GlyphPainter glyphs = GlyphPainter.Of(label.App);
        readonly TextSprites sprites = TextSprites.Of(label.App);
        readonly float pixelsPerUnit = mesh.PixelsPerUnit;
        Gradient? gradient;
        float lineLeft;
        float lineWidth;

        /// <summary>Draws only the outlines in this colour, or the text itself if the colour is null.</summary>
        public void Draw(Color? outlineColor, float outlineWidth)
        {
            gradient = outlineColor is null ? label.gradient : null;
            var top = label.Top(label.layout.Size.Y * scale);
            foreach (var line in label.layout.Lines)
            {
                lineWidth = line.Width * scale * pixelsPerUnit;
                lineLeft = label.Left(line.Width * scale) * pixelsPerUnit;
                var baseline = MathF.Round((top - line.Ascent * scale) * pixelsPerUnit);
                foreach (ref readonly var element in label.layout.Elements[line.Start..line.End])
                    DrawElement(element, new Vector2(lineLeft + element.X * scale * pixelsPerUnit, baseline), outlineColor, outlineWidth * pixelsPerUnit);
                if (label.layout.Ellipsis is { } ellipsis && line == label.layout.Lines[^1])
                    DrawElement(ellipsis, new Vector2(lineLeft + ellipsis.X * scale * pixelsPerUnit, baseline), outlineColor, outlineWidth * pixelsPerUnit);
                top -= line.Height * scale;
            }
        }

        void DrawElement(in TextElement element, Vector2 pen, Color? outlineColor, float outlineWidth)
        {
            var style = label.layout.Styles[element.StyleIndex];
            var size = style.Size * scale * pixelsPerUnit;
            pen.Y -= MathF.Round(element.Drop * size);
            if (element.Rune == LineBreaks.PictureRune)
            {
                if (outlineColor is null)
                    DrawPicture(element, pen, size);
                return;
            }
            var textColor = outlineColor ?? style.Color ?? label.Color with { A = 1 };
            textColor = textColor with { A = textColor.A * label.Color.A };
            if (element.Glyph != default)
                DrawGlyph(element, pen, size, style.IsItalic, outlineWidth, textColor, style.Color is null ? gradient : null);
            if (style.IsStruckThrough)
                DrawStrikethrough(pen, element.Width * scale * pixelsPerUnit, size, textColor, outlineWidth);
        }

        void DrawGlyph(in TextElement element, Vector2 pen, float size, bool isItalic, float outlineWidth, Color textColor, Gradient? gradient)
        {
            if (isItalic)
                pen.X -= GlyphPainter.Slant * MiddleHeight * size;
            var (x, shift) = Split(pen.X, size, element.Rune);
            var key = new GlyphKey(element.Glyph.Font, element.Glyph.Id, isItalic, RoundToQuarter(size), shift, RoundToQuarter(outlineWidth));
            if (!glyphs.TryGet(atlas, key, out var image))
                return;
            var min = new Vector2(x + image.Left, pen.Y - image.Top - image.Height);
            var max = min + new Vector2(image.Width, image.Height);
            if (gradient is null)
            {
                mesh.Add(min / pixelsPerUnit, max / pixelsPerUnit, image.Region, textColor);
                return;
            }
            var (top, bottom) = (max.Y - pen.Y, min.Y - pen.Y);
            mesh.Add(
                min / pixelsPerUnit, max / pixelsPerUnit, image.Region,
                ApplyGradient(gradient.Value, textColor, min.X, top, size), ApplyGradient(gradient.Value, textColor, max.X, top, size),
                ApplyGradient(gradient.Value, textColor, min.X, bottom, size), ApplyGradient(gradient.Value, textColor, max.X, bottom, size));
        }

        void DrawPicture(in TextElement element, Vector2 pen, float size)
        {
            if (!sprites.TryGet(element.Sprite.PictureAt(label.App.Clock.GameSeconds), out var sprite, out var tint))
                return;
            var height = MathF.Round(size * TextSprites.Height);
            var width = MathF.Round(height * sprite.Width / sprite.Height);
            var min = new Vector2(MathF.Round(pen.X + size * TextSprites.Margin), MathF.Round(pen.Y + size * MiddleHeight - height / 2));
            var region = sprite.GetRegion(atlas, (int)width, (int)height);
            // Dark texts are on a bright background, where a silhouette in its own colour is hard to see.
            if (tint != Color.White && label.Color is { R: < 0.3f, G: < 0.3f, B: < 0.3f } darkColor)
                tint = darkColor;
            mesh.Add(min / pixelsPerUnit, (min + new Vector2(width, height)) / pixelsPerUnit, region, tint with { A = tint.A * label.Color.A });
        }

        void DrawStrikethrough(Vector2 pen, float width, float size, Color textColor, float outlineWidth)
        {
            var thickness = Math.Max(1, MathF.Round(size / 16));
            var y = MathF.Round(pen.Y + size * MiddleHeight - thickness / 2);
            mesh.Add(
                new Vector2(pen.X - outlineWidth, y - outlineWidth) / pixelsPerUnit,
                new Vector2(pen.X + width + outlineWidth, y + thickness + outlineWidth) / pixelsPerUnit,
                atlas.Solid, textColor);
        }

        /// <summary>
        /// Returns the whole pixel at which a glyph is drawn, and the fraction of a pixel by which it is painted further right. Large glyphs look
        /// evenly spaced without a fraction, and so do Chinese ones, because they are all equally wide.
        /// </summary>
        static (float X, float Shift) Split(float x, float size, int rune)
        {
            if (size > MaxShiftedSize || LineBreaks.IsIdeographic(rune))
                return (MathF.Round(x), 0);
            x = RoundToQuarter(x);
            return (MathF.Floor(x), x - MathF.Floor(x));
        }

        /// <summary>Rounds to quarters of a pixel, so that texts of nearly the same size share their glyphs.</summary>
        static float RoundToQuarter(float pixels) => MathF.Round(pixels * 4) / 4;

        readonly Color ApplyGradient(Gradient gradient, Color textColor, float x, float aboveBaseline, float size)
        {
            var xShare = Math.Clamp((x - lineLeft) / Math.Max(1, lineWidth), 0, 1);
            var yShare = Math.Clamp((CapHeight - aboveBaseline / size) / CapHeight, 0, 1);
            return textColor * gradient.At(xShare, yShare);
        }
    }
}

using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// A figure in its colours, with its parts painted into the atlas, the picture from which the stage is drawn. Fighters of a stage share an instance if they
/// have the same look.
/// </summary>
sealed class PaintedCutout(Cutout cutout, Color bodyColor, Color accent, float drawingScale)
{
    /// <summary>How far the glow extends beyond a part, in units of the drawing, and its resolution as a share of that of the part.</summary>
    const float GlowReach = 5, GlowSharpness = 0.3f;

    readonly AtlasRegion[] pictures = new AtlasRegion[cutout.Parts.Count];
    readonly AtlasRegion[] glows = new AtlasRegion[cutout.Parts.Count];
    Atlas? atlas;
    /// <summary>Generation of the atlas when the parts were painted. If the atlas has a newer one, they must be painted again.</summary>
    int generation;
    int paintedResolution;

    public Cutout Cutout => cutout;

    public AtlasRegion PictureOf(int part) => pictures[part];

    /// <summary>Returns the glow of a part. It is <see cref="GlowReach"/> wider than the part on each side.</summary>
    public AtlasRegion GlowOf(int part) => glows[part];

    public static Vector2 GlowMargin => new(GlowReach);

    /// <summary>Units of the mesh per unit of the drawing.</summary>
    public float DrawingScale => drawingScale;

    /// <summary>Paints the parts into the atlas, unless they are already there at this size.</summary>
    public void Paint(Atlas into, float pixelsPerMeshUnit)
    {
        // The resolution is rounded up to 1/16 pixel per unit of the drawing, so that a zooming stage doesn't repaint everything in each frame.
        var resolution = (int)MathF.Ceiling(pixelsPerMeshUnit * drawingScale * 16);
        if (atlas == into && generation == into.Generation && paintedResolution == resolution)
            return;
        (atlas, generation, paintedResolution) = (into, into.Generation, resolution);
        for (var i = 0; i < pictures.Length; i++)
        {
            var part = cutout.Parts[i];
            pictures[i] = Paint(into, part, resolution / 16f, 0, static (canvas, key) => Leather.Paint(canvas, key.Part, key.Dye));
            glows[i] = Paint(into, part, resolution / 16f * GlowSharpness, GlowReach,
                static (canvas, key) => Leather.PaintGlow(canvas, key.Part, GlowReach * 0.42f));
        }
    }

    AtlasRegion Paint(Atlas into, Part part, float scale, float margin, Action<SKCanvas, Key> paint)
    {
        var size = (part.Max - part.Min + new Vector2(2 * margin)) * scale;
        var key = new Key(part, new Dye(bodyColor, accent.A > 0 ? accent : cutout.Accent, cutout.Height), scale, margin, paint);
        return into.Get(key, Math.Max(1, (int)MathF.Ceiling(size.X)), Math.Max(1, (int)MathF.Ceiling(size.Y)), static (canvas, key) =>
        {
            var size = key.Part.Max - key.Part.Min + new Vector2(2 * key.Margin);
            canvas.Scale(MathF.Ceiling(size.X * key.Scale) / size.X, -MathF.Ceiling(size.Y * key.Scale) / size.Y);
            canvas.Translate(key.Margin - key.Part.Min.X, -key.Margin - key.Part.Max.Y);
            key.Paint(canvas, key);
        });
    }

    readonly record struct Key(Part Part, Dye Dye, float Scale, float Margin, Action<SKCanvas, Key> Paint);
}

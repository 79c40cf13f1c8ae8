using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>A figure in its colours, with its parts painted into the atlas. Fighters with the same look share one instance.</summary>
/// <param name="size">World units per unit of the drawing.</param>
sealed class Dressed(Cutout cutout, Color dye, Color accent, float size)
{
    /// <summary>Reach of the glow in units of the drawing, and its resolution compared with the parts. Soft light needs fewer pixels.</summary>
    const float GlowReach = 5, GlowSharpness = 0.3f;

    readonly AtlasRegion[] bodies = new AtlasRegion[cutout.Pieces.Count];
    readonly AtlasRegion[] glows = new AtlasRegion[cutout.Pieces.Count];
    Atlas? atlas;
    int generation;
    int pixels;

    public Cutout Cutout => cutout;

    public AtlasRegion Body(int piece) => bodies[piece];

    /// <summary>Returns the glow of a part. It is <see cref="GlowReach"/> wider than the part on each side.</summary>
    public AtlasRegion Glow(int piece) => glows[piece];

    public static Vector2 GlowRoom => new(GlowReach);

    /// <summary>World units per unit of the drawing.</summary>
    public float Size => size;

    /// <summary>Paints the parts if they aren't in the atlas at this size.</summary>
    public void Paint(Atlas into, float pixelsPerUnit)
    {
        // The size changes in steps of a few percent, so that a zooming stage doesn't repaint everything in each frame.
        var steps = (int)MathF.Ceiling(pixelsPerUnit * size * 16);
        if (atlas == into && generation == into.Generation && pixels == steps)
            return;
        (atlas, generation, pixels) = (into, into.Generation, steps);
        for (var i = 0; i < bodies.Length; i++)
        {
            var piece = cutout.Pieces[i];
            bodies[i] = Paint(into, piece, steps / 16f, 0, static (canvas, key) => Leather.Paint(canvas, key.Piece, key.Dye));
            glows[i] = Paint(into, piece, steps / 16f * GlowSharpness, GlowReach,
                static (canvas, key) => Leather.PaintGlow(canvas, key.Piece, GlowReach * 0.42f));
        }
    }

    AtlasRegion Paint(Atlas into, Piece piece, float scale, float room, Action<SKCanvas, Key> paint)
    {
        var size = (piece.Max - piece.Min + new Vector2(2 * room)) * scale;
        var key = new Key(piece, new Dye(dye, accent.A > 0 ? accent : cutout.Accent, cutout.Height), scale, room, paint);
        return into.Get(key, Math.Max(1, (int)MathF.Ceiling(size.X)), Math.Max(1, (int)MathF.Ceiling(size.Y)), static (canvas, key) =>
        {
            var size = key.Piece.Max - key.Piece.Min + new Vector2(2 * key.Room);
            canvas.Scale(MathF.Ceiling(size.X * key.Scale) / size.X, -MathF.Ceiling(size.Y * key.Scale) / size.Y);
            canvas.Translate(key.Room - key.Piece.Min.X, -key.Room - key.Piece.Max.Y);
            key.Paint(canvas, key);
        });
    }

    readonly record struct Key(Piece Piece, Dye Dye, float Scale, float Room, Action<SKCanvas, Key> Paint);
}

using System.Numerics;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// A figure of the shadow play: leather pieces on joints, drawn in its rest pose, looking to the right. Its feet stand at 0|0 and a
/// man's head ends at 100. Pieces that are added later lie on top.
/// </summary>
public sealed class Cutout
{
    /// <summary>What doesn't reach so far down is in the air.</summary>
    const float Ankle = 8;

    readonly List<Piece> pieces = [];
    readonly List<Link> links = [];
    (float Middle, float Reach)? footing;
    float? room;
    SKMatrix frame = SKMatrix.Identity;

    /// <summary>From its feet to the place for its name.</summary>
    public float Height { get; set; }

    /// <summary>From its feet to the end of its horns, or of whatever else rises over its head.</summary>
    internal float Top => pieces.Max(static piece => piece.Max.Y);

    /// <summary>The colour of its panes.</summary>
    public Color Accent { get; set; } = Theme.Amber;

    /// <summary>What it covers of the ground: the middle, and the way from there to either end.</summary>
    internal (float Middle, float Reach) Footing => footing ??= Measure();

    /// <summary>The way from its middle to where others may stand. Wings are thin: behind their ends one is still seen.</summary>
    internal float Room => room ??= pieces.Exists(static piece => piece.Min.Y < Ankle) ? Footing.Reach
        : 0.6f * (pieces.Max(static piece => piece.Max.X) - pieces.Min(static piece => piece.Min.X)) / 2;

    internal ReadOnlyList<Piece> Pieces => new(pieces);

    /// <summary>Parents stand before what hangs on them.</summary>
    internal ReadOnlyList<Link> Links => new(links);

    /// <summary>A single piece in the shape of an icon.</summary>
    public static Cutout Of(string icon)
    {
        const float Height = 96;
        var path = Icons.ReadOutline(icon);
        var bounds = path.TightBounds;
        var scale = Height / Math.Max(bounds.Width, bounds.Height);
        path.Transform(new SKMatrix(scale, 0, -bounds.MidX * scale, 0, -scale, bounds.Bottom * scale, 0, 0, 1));
        return new Cutout { Height = bounds.Height * scale }.On(Cutouts.Joint.Root).Add(path, Ink.Leather);
    }

    /// <summary>The same figure with something behind it.</summary>
    public Cutout Before(Cutout back)
    {
        var whole = new Cutout { Height = Height, Accent = Accent };
        whole.links.AddRange([.. links, .. back.links]);
        whole.pieces.AddRange([.. back.pieces, .. pieces]);
        return whole;
    }

    /// <summary>A joint at this place. What hangs on it is turned by <paramref name="rest"/> degrees from how it is drawn.</summary>
    public Cutout Joint(Joint joint, Joint parent, float x, float y, float rest = 0)
    {
        links.Add(new Link(joint, parent, new Vector2(x, y), Vector2.Zero, rest));
        return this;
    }

    /// <summary>A joint whose pieces bend along the way to their far end.</summary>
    public Cutout Soft(Joint joint, Joint parent, float x, float y, float wayX, float wayY)
    {
        links.Add(new Link(joint, parent, new Vector2(x, y), new Vector2(wayX, wayY), 0));
        return this;
    }

    /// <summary>What follows is drawn around this point and so much larger, until the next call; the figure's own place is 0 0 1.</summary>
    public Cutout Around(float x, float y, float scale, float degrees = 0)
    {
        frame = SKMatrix.CreateTranslation(x, y).PreConcat(SKMatrix.CreateScale(MathF.Abs(scale), scale)).PreConcat(SKMatrix.CreateRotationDegrees(degrees));
        return this;
    }

    /// <summary>Begins a piece; the layers that follow are cut into it.</summary>
    public Cutout On(Joint joint)
    {
        if (joint != Cutouts.Joint.Root && !links.Exists(link => link.Joint == joint))
            throw new FormatException($"Nothing says where the joint {joint} is.");
        pieces.Add(new Piece(joint));
        return this;
    }

    /// <summary>Cuts this into the piece begun last.</summary>
    internal Cutout Add(SKPath path, Ink ink, float width = 0)
    {
        if (pieces.Count == 0)
            throw new FormatException("Nothing says on which joint this hangs.");
        path.Transform(frame);
        pieces[^1].Add(path, ink, width);
        return this;
    }

    (float, float) Measure()
    {
        const float AirborneReach = 14;
        var (left, right) = (float.MaxValue, float.MinValue);
        foreach (var piece in pieces)
            if (piece.Min.Y < Ankle)
                (left, right) = (Math.Min(left, piece.Min.X), Math.Max(right, piece.Max.X));
        return left < right ? ((left + right) / 2, (right - left) / 2) : (0, AirborneReach);
    }
}

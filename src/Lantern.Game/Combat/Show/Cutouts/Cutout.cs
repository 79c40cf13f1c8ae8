using System.Numerics;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// The drawing of a figure, which is a shadow puppet: parts on joints, in the rest pose and facing right. The ground between its feet is (0, 0), and a
/// human is 100 units tall. Parts that are added later lie on top.
/// </summary>
public sealed class Cutout
{
    /// <summary>Parts that reach below this height count as standing on the ground.</summary>
    const float Ankle = 8;

    readonly List<Part> parts = [];
    readonly List<Link> links = [];
    (float Middle, float Reach)? footing;
    float? clearance;
    SKMatrix matrix = SKMatrix.Identity;

    /// <summary>Height of the head above the feet. The name is shown above it.</summary>
    public float Height { get; set; }

    /// <summary>Height of the highest point, such as the tip of a horn.</summary>
    internal float Top => parts.Max(static part => part.Max.Y);

    /// <summary>Second colour of the figure, for the translucent panes in its leather.</summary>
    public Color Accent { get; set; } = Theme.Amber;

    /// <summary>The strip of ground on which the figure stands: its middle, and the distance from there to each end.</summary>
    internal (float Middle, float Reach) Footing => footing ??= MeasureFooting();

    /// <summary>Distance from the middle that other figures should keep. They may cover the wing tips of flying figures, so these are left out.</summary>
    internal float Clearance => clearance ??= parts.Exists(static part => part.Min.Y < Ankle) ? Footing.Reach
        : 0.6f * (parts.Max(static part => part.Max.X) - parts.Min(static part => part.Min.X)) / 2;

    internal ReadOnlyList<Part> Parts => new(parts);

    /// <summary>The joints except the root, parents before their children.</summary>
    internal ReadOnlyList<Link> Links => new(links);

    /// <summary>Creates a figure of a single part in the shape of an icon.</summary>
    public static Cutout Of(string icon)
    {
        const float LongerSide = 96;
        var path = Icons.ReadOutline(icon);
        var bounds = path.TightBounds;
        var scale = LongerSide / Math.Max(bounds.Width, bounds.Height);
        path.Transform(new SKMatrix(scale, 0, -bounds.MidX * scale, 0, -scale, bounds.Bottom * scale, 0, 0, 1));
        return new Cutout { Height = bounds.Height * scale }.BeginPart(Cutouts.Joint.Root).Add(path, Ink.Leather);
    }

    /// <summary>Returns a copy of this figure with the parts of another one behind its own.</summary>
    public Cutout InFrontOf(Cutout other)
    {
        var whole = new Cutout { Height = Height, Accent = Accent };
        whole.links.AddRange([.. links, .. other.links]);
        whole.parts.AddRange([.. other.parts, .. parts]);
        return whole;
    }

    /// <summary>Adds a joint. At rest, its parts are rotated by <paramref name="rest"/> degrees from how they are drawn.</summary>
    public Cutout AddJoint(Joint joint, Joint parent, float x, float y, float rest = 0)
    {
        links.Add(new Link(joint, parent, new Vector2(x, y), Vector2.Zero, rest));
        return this;
    }

    /// <summary>Adds a joint whose parts bend. The last two parameters are the vector from the joint to their far end.</summary>
    public Cutout AddSoftJoint(Joint joint, Joint parent, float x, float y, float endX, float endY)
    {
        links.Add(new Link(joint, parent, new Vector2(x, y), new Vector2(endX, endY), 0));
        return this;
    }

    /// <summary>
    /// Moves, scales and rotates the layers that are added until the next call. With a negative scale they are upside down. (0, 0, 1) restores the figure's
    /// own coordinates.
    /// </summary>
    public Cutout SetTransform(float x, float y, float scale, float degrees = 0)
    {
        matrix = SKMatrix.CreateTranslation(x, y).PreConcat(SKMatrix.CreateScale(MathF.Abs(scale), scale)).PreConcat(SKMatrix.CreateRotationDegrees(degrees));
        return this;
    }

    /// <summary>Begins a part on a joint. The following layers belong to it.</summary>
    public Cutout BeginPart(Joint joint)
    {
        if (joint != Cutouts.Joint.Root && !links.Exists(link => link.Joint == joint))
            throw new FormatException($"Nothing says where the joint {joint} is.");
        parts.Add(new Part(joint));
        return this;
    }

    /// <summary>Adds a layer to the newest part.</summary>
    internal Cutout Add(SKPath path, Ink ink, float width = 0)
    {
        if (parts.Count == 0)
            throw new FormatException("Nothing says on which joint this hangs.");
        path.Transform(matrix);
        parts[^1].Add(path, ink, width);
        return this;
    }

    (float, float) MeasureFooting()
    {
        const float AirborneReach = 14;
        var (left, right) = (float.MaxValue, float.MinValue);
        foreach (var part in parts)
            if (part.Min.Y < Ankle)
                (left, right) = (Math.Min(left, part.Min.X), Math.Max(right, part.Max.X));
        return left < right ? ((left + right) / 2, (right - left) / 2) : (0, AirborneReach);
    }
}

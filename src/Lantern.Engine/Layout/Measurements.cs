using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>
/// Caches the last two measured sizes of a rectangle, each with its maximum width, because layout groups often measure the same
/// one or two widths.
/// </summary>
struct Measurements
{
    (float MaxWidth, Vector2 Size)? newest;
    (float MaxWidth, Vector2 Size)? older;

    public void Clear() => newest = older = null;

    public void Add(float maxWidth, Vector2 size)
    {
        older = newest;
        newest = (maxWidth, size);
    }

    public readonly bool TryGet(float maxWidth, out Vector2 size)
    {
        size = default;
        if (newest is { } first && IsValidFor(first, maxWidth))
            size = first.Size;
        else if (older is { } second && IsValidFor(second, maxWidth))
            size = second.Size;
        else
            return false;
        return true;
    }

    /// <summary>Returns whether a result is valid for this width. It stays valid for smaller widths as long as the content fits.</summary>
    static bool IsValidFor((float MaxWidth, Vector2 Size) result, float maxWidth) =>
        maxWidth == result.MaxWidth || maxWidth < result.MaxWidth && maxWidth >= result.Size.X;
}

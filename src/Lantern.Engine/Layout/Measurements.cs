using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>
/// Caches the last two measured sizes of a rectangle, each with its maximum width (Room), because layout groups often measure the same one or two
/// widths.
/// </summary>
struct Measurements
{
    (float Room, Vector2 Size)? newest;
    (float Room, Vector2 Size)? older;

    public void Clear() => newest = older = null;

    public void Add(float room, Vector2 size)
    {
        older = newest;
        newest = (room, size);
    }

    public readonly bool TryGet(float room, out Vector2 size)
    {
        size = default;
        if (newest is { } first && IsValidFor(first, room))
            size = first.Size;
        else if (older is { } second && IsValidFor(second, room))
            size = second.Size;
        else
            return false;
        return true;
    }

    /// <summary>Returns whether a result is valid for this width. It stays valid for smaller widths as long as the content fits.</summary>
    static bool IsValidFor((float Room, Vector2 Size) result, float room) =>
        room == result.Room || room < result.Room && room >= result.Size.X;
}

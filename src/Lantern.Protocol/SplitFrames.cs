using Proto;

namespace Lantern.Protocol;

/// <summary>Joins the parts of frames that were too long to be sent whole. The parts can arrive in any order.</summary>
public sealed class SplitFrames
{
    public const int MaxParts = 16;
    const int MaxUnfinished = 8;

    /// <summary>
    /// An incomplete frame is discarded when the version of a newer one is higher by more than this. The local server uses the time in
    /// microseconds as the version, so this is one minute.
    /// </summary>
    const long MaxVersionGap = 60_000_000;

    /// <summary>The incomplete frames, in the order in which their first parts arrived. Missing parts are null.</summary>
    readonly List<(long Version, BigPackage?[] Parts)> unfinished = [];

    /// <summary>Adds a part. If no part is missing, returns the whole frame, which begins with the length of its body; otherwise null.</summary>
    public byte[]? Add(BigPackage part)
    {
        if (part.TotalNum is < 1 or > MaxParts || part.Index < 0 || part.Index >= part.TotalNum)
            return null;
        unfinished.RemoveAll(frame => part.Version - frame.Version > MaxVersionGap);
        var index = unfinished.FindIndex(frame => frame.Version == part.Version);
        if (index < 0)
            index = AddUnfinished(part);
        var parts = unfinished[index].Parts;
        if (parts.Length != part.TotalNum)
            return null;
        parts[part.Index] ??= part;
        if (parts.Contains(null))
            return null;
        unfinished.RemoveAt(index);
        return Join(parts!);
    }

    /// <summary>Adds an incomplete frame without parts and returns its index. If there are too many, discards the oldest.</summary>
    int AddUnfinished(BigPackage part)
    {
        if (unfinished.Count == MaxUnfinished)
            unfinished.RemoveAt(0);
        unfinished.Add((part.Version, new BigPackage?[part.TotalNum]));
        return unfinished.Count - 1;
    }

    static byte[] Join(BigPackage[] parts)
    {
        var frame = new byte[parts.Sum(static part => part.Data.Length)];
        var end = 0;
        foreach (var part in parts)
        {
            part.Data.CopyTo(frame, end);
            end += part.Data.Length;
        }
        return frame;
    }
}

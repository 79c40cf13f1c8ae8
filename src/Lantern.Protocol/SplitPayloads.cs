using Proto;

namespace Lantern.Protocol;

/// <summary>Joins payloads that were too long for one envelope. The parts can arrive in any order. The joined payload is a frame, length included.</summary>
public sealed class SplitPayloads
{
    public const int MaxParts = 16;
    const int MaxPayloads = 8;

    /// <summary>
    /// A payload is discarded when the version of a newer one is higher by more than this. The local server uses the time in microseconds as
    /// the version, so this is one minute.
    /// </summary>
    const long MaxVersionGap = 60_000_000;

    /// <summary>The incomplete payloads, in the order in which their first parts arrived. Missing parts are null.</summary>
    readonly List<(long Version, BigPackage?[] Parts)> unfinished = [];

    /// <summary>Adds a part. Returns the joined payload if no part is missing, otherwise null.</summary>
    public byte[]? Add(BigPackage part)
    {
        if (part.TotalNum is < 1 or > MaxParts || part.Index < 0 || part.Index >= part.TotalNum)
            return null;
        unfinished.RemoveAll(payload => part.Version - payload.Version > MaxVersionGap);
        var index = unfinished.FindIndex(payload => payload.Version == part.Version);
        if (index < 0)
            index = Begin(part);
        var parts = unfinished[index].Parts;
        if (parts.Length != part.TotalNum)
            return null;
        parts[part.Index] ??= part;
        if (parts.Contains(null))
            return null;
        unfinished.RemoveAt(index);
        return Join(parts!);
    }

    /// <summary>Starts a new payload. If too many are incomplete, discards the oldest.</summary>
    int Begin(BigPackage part)
    {
        if (unfinished.Count == MaxPayloads)
            unfinished.RemoveAt(0);
        unfinished.Add((part.Version, new BigPackage?[part.TotalNum]));
        return unfinished.Count - 1;
    }

    static byte[] Join(BigPackage[] parts)
    {
        var payload = new byte[parts.Sum(static part => part.Data.Length)];
        var end = 0;
        foreach (var part in parts)
        {
            part.Data.CopyTo(payload, end);
            end += part.Data.Length;
        }
        return payload;
    }
}

using Proto;

namespace Lantern.Protocol;

/// <summary>Gathers the parts of payloads that were too long for one envelope, whatever their order.</summary>
public sealed class SplitPayloads
{
    public const int MostParts = 16;
    const int MostPayloads = 8;

    /// <summary>A payload whose version lies so far below the newest will never be whole.</summary>
    const long StaleDistance = 60_000_000;

    /// <summary>By version, one place a part.</summary>
    readonly SortedList<long, BigPackage?[]> unfinished = [];

    /// <summary>The joined payload, if this was its last part.</summary>
    public byte[]? Add(BigPackage part)
    {
        if (part.TotalNum is < 1 or > MostParts || part.Index < 0 || part.Index >= part.TotalNum)
            return null;
        if (!unfinished.TryGetValue(part.Version, out var parts))
            unfinished[part.Version] = parts = new BigPackage?[part.TotalNum];
        if (parts.Length != part.TotalNum)
            return null;
        parts[part.Index] ??= part;
        var isWhole = !parts.Contains(null);
        if (isWhole)
            unfinished.Remove(part.Version);
        DropStale(part.Version);
        return isWhole ? Join(parts!) : null;
    }

    /// <summary>The oldest goes when it is stale, or when too many wait.</summary>
    void DropStale(long newest)
    {
        if (unfinished.Count > 0 && (newest - unfinished.Keys[0] > StaleDistance || unfinished.Count > MostPayloads))
            unfinished.RemoveAt(0);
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

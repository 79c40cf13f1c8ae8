using Proto;

namespace Lantern.Protocol;

/// <summary>Gathers the parts of payloads that were too long for one envelope, whatever their order.</summary>
public sealed class SplitPayloads
{
    public const int MostParts = 16;
    const int MostPayloads = 8;

    /// <summary>The version that a payload carries grows from one to the next. One that lies so far behind will never be whole.</summary>
    const long MostBehind = 60_000_000;

    /// <summary>One place a part; those that began first stand first.</summary>
    readonly List<(long Version, BigPackage?[] Parts)> unfinished = [];

    /// <summary>The joined payload, if this was its last part.</summary>
    public byte[]? Add(BigPackage part)
    {
        if (part.TotalNum is < 1 or > MostParts || part.Index < 0 || part.Index >= part.TotalNum)
            return null;
        unfinished.RemoveAll(payload => part.Version - payload.Version > MostBehind);
        var place = unfinished.FindIndex(payload => payload.Version == part.Version);
        if (place < 0)
            place = Begin(part);
        var parts = unfinished[place].Parts;
        if (parts.Length != part.TotalNum)
            return null;
        parts[part.Index] ??= part;
        if (parts.Contains(null))
            return null;
        unfinished.RemoveAt(place);
        return Join(parts!);
    }

    /// <summary>When too many wait, the oldest will never be whole.</summary>
    int Begin(BigPackage part)
    {
        if (unfinished.Count == MostPayloads)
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

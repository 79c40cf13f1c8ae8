namespace Lantern.Engine.Layout;

/// <summary>Divides the length of a row or column among its children.</summary>
struct StackLine(float room, float spacing)
{
    float wanted;
    float wantedByGrowing;
    float wantedByYielding;
    float weights;

    /// <summary>Largest preferred length per weight among the growing children.</summary>
    float largestNeed;

    public int Count { get; private set; }

    /// <summary>Sum of the preferred lengths, with the gaps between the children.</summary>
    public readonly float Length => wanted + spacing * Math.Max(0, Count - 1);

    /// <summary>Unused length; 0 if a child grows.</summary>
    public readonly float Spare => weights > 0 || float.IsInfinity(room) ? 0 : Math.Max(0, room - Length);

    /// <summary>Adds a child. If it yields, it shrinks when the row or column is too short and no child grows.</summary>
    public void Add(float length, float weight, bool yields)
    {
        Count++;
        wanted += length;
        if (yields)
            wantedByYielding += length;
        if (weight <= 0)
            return;
        weights += weight;
        wantedByGrowing += length;
        largestNeed = Math.Max(largestNeed, length / weight);
    }

    /// <summary>Returns the final length of a child. All children must have been added before.</summary>
    public readonly float Share(float length, float weight, bool yields)
    {
        if (float.IsInfinity(room))
            return length;
        var spare = room - Length;
        if (weights <= 0)
            return yields && spare < 0 ? Math.Max(0, length + spare * length / wantedByYielding) : length;
        if (weight <= 0)
            return length;
        var evenShare = (spare + wantedByGrowing) / weights;
        return evenShare >= largestNeed ? evenShare * weight : Math.Max(0, length + spare * weight / weights);
    }
}

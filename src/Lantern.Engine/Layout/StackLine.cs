namespace Lantern.Engine.Layout;

/// <summary>Divides the length of a row or column among its children.</summary>
struct StackLine(float availableLength, float spacing)
{
    float preferredLength;
    float growingLength;
    float shrinkableLength;
    float totalWeight;

    /// <summary>Largest preferred length per weight among the growing children.</summary>
    float maxLengthPerWeight;

    public int Count { get; private set; }

    /// <summary>Sum of the preferred lengths, with the gaps between the children.</summary>
    public readonly float Length => preferredLength + spacing * Math.Max(0, Count - 1);

    /// <summary>Unused length; 0 if a child grows.</summary>
    public readonly float Spare => totalWeight > 0 || float.IsInfinity(availableLength) ? 0 : Math.Max(0, availableLength - Length);

    /// <summary>Adds a child with its preferred length. A child that can shrink does so if the row or column is too short and no child grows.</summary>
    public void Add(float length, float weight, bool canShrink)
    {
        Count++;
        preferredLength += length;
        if (canShrink)
            shrinkableLength += length;
        if (weight <= 0)
            return;
        totalWeight += weight;
        growingLength += length;
        maxLengthPerWeight = Math.Max(maxLengthPerWeight, length / weight);
    }

    /// <summary>Returns the final length of a child from the values with which it was added. All children must have been added before.</summary>
    public readonly float Share(float length, float weight, bool canShrink)
    {
        if (float.IsInfinity(availableLength))
            return length;
        var spare = availableLength - Length;
        if (totalWeight <= 0)
            return canShrink && spare < 0 ? Math.Max(0, length + spare * length / shrinkableLength) : length;
        if (weight <= 0)
            return length;
        var lengthPerWeight = (spare + growingLength) / totalWeight;
        return lengthPerWeight >= maxLengthPerWeight ? lengthPerWeight * weight : Math.Max(0, length + spare * weight / totalWeight);
    }
}

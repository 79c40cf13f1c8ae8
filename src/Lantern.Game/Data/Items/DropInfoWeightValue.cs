/*
 * Names one thing that a drop group can yield, with its number, weight and flags.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class DropInfoWeightValue
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    /// <summary>
    /// A baseNum of 2 with an extraNum of 3 means 2 to 5 pieces.
    /// </summary>
    [UpTo(nameof(extraNum))] public int baseNum = 1;

    /// <summary>Up to so many more.</summary>
    public int extraNum;
    /// <summary>
    /// Counts against the other weights of its group, so equal weights mean equal odds.
    /// </summary>
    public int weight = 1;
    [Short("bound")] public bool isBound;
    [Short("notice")] public bool isNotice;
}

using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

/// <summary>One group of a box: one of its things is given.</summary>
public sealed class ObtainInfoValue
{
    /// <summary>1 and more: always.</summary>
    [Short("chance")] public float obtainRateValue;
    [Short("of")] public DropInfoWeightValue[] dropInfoWeightValues = [];
}

using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

/// <summary>One group of a drop table: at most one of its things drops.</summary>
public sealed class DropInfoValue
{
    [Short("chance")] public FloatValue dropValue;
    [Short("of")] public DropInfoWeightValue[] dropInfoWeightValues = [];
}

using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

/// <summary>How much of each stat a piece of equipment is worth.</summary>
public sealed class StateCoefficientTemplate : DataAsset
{
    [Short("stat")] public List<StateCoefficientValue> stateCoefficientValues = [];
}

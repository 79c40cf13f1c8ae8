/*
 * Gives the weight and the drops of one rarity for one type of adventure node.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

public sealed class AdventureRarityRateInfo
{
    [Short("type")] public AdventureNodeType adventureNodeType;
    public Rarity rarity;
    public int weight = 1;
    [Short("drop")] public DropInfoValue[] dropInfoValues = [];
}

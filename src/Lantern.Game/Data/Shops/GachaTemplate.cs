/*
 * Defines one gacha: the price of a draw, prize pools by grade, and the trades open to players.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

public sealed class GachaTemplate : IndexTemplate
{
    /// <summary>
    /// Guarantee counts exist for S and A draws, while the B pool has none.
    /// </summary>
    [Short("sureS")] public IntValue protectCountS;
    [Short("sureA")] public IntValue protectCountAS;
    [Short("price")] public IntValue drawUnitPrice;
    [Short("S")] public List<EditorGachaRewardItem> gachaRewardItemsS = [];
    [Short("A")] public List<EditorGachaRewardItem> gachaRewardItemsA = [];
    [Short("B")] public List<EditorGachaRewardItem> gachaRewardItemsB = [];
    [Short("exchange")] public List<EditorGachaExchangeItem> gachaExchangeItems = [];
    [Short("giveUp")] public List<EditorGachaGiveUpItem> gachaGiveUpItems = [];
}

using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

public sealed class GachaTemplate : IndexTemplate
{
    /// <summary>碎琉璃, which can only be given up.</summary>
    public const int BrokenGlass = 1594;

    [Short("sureS")] public IntValue protectCountS;
    [Short("sureA")] public IntValue protectCountAS;
    [Short("price")] public IntValue drawUnitPrice;

    /// <summary>Of a single draw; all others are B.</summary>
    public FloatValue chanceS, chanceA;

    [Short("S")] public List<EditorGachaRewardItem> gachaRewardItemsS = [];
    [Short("A")] public List<EditorGachaRewardItem> gachaRewardItemsA = [];
    [Short("B")] public List<EditorGachaRewardItem> gachaRewardItemsB = [];
    [Short("exchange")] public List<EditorGachaExchangeItem> gachaExchangeItems = [];
    [Short("giveUp")] public List<EditorGachaGiveUpItem> gachaGiveUpItems = [];
}

public sealed class EditorGachaRewardItem
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue number = 1;
    public IntValue weight = 1;
    [Short("bound")] public bool isBound;
    public bool notice;
}

public sealed class EditorGachaExchangeItem
{
    [Short("item")] public ItemTemplate targetItemTemplate = null!;
    [Short("number")] public IntValue targetItemNumber = 1;
    [Short("for")] public ItemTemplate moneyItemTemplate = null!;
    [Short("price")] public IntValue moneyValue;
    [Short("bound")] public bool isBound;
    public bool notice;
}

public sealed class EditorGachaGiveUpItem
{
    [Short("item")] public ItemTemplate giveUpItemTemplate = null!;
    [Short("number")] public IntValue giveUpItemNumber = 1;
    [Short("for")] public ItemTemplate returnItemTemplate = null!;
    [Short("returns")] public IntValue returnItemNumber;
    [Short("bound")] public bool giveUpItemIsBound;
    [Short("returnsBound")] public bool returnItemIsBound;
}

using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

public sealed class GachaTemplate : IndexTemplate
{
    /// <summary>Index of the item 碎琉璃 (broken glass). This prize can only be given up, not claimed.</summary>
    public const int BrokenGlass = 1594;

    /// <summary>Number of consecutive draws that always contain at least one S prize.</summary>
    [Short("sureS")] public IntValue protectCountS;

    /// <summary>Number of consecutive draws that always contain at least one A or S prize.</summary>
    [Short("sureA")] public IntValue protectCountAS;
    [Short("price")] public IntValue drawUnitPrice;

    /// <summary>Chances of an S and an A prize in a single draw, from 0 to 1. All other prizes are B.</summary>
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

    /// <summary>Loaded, but not used: exchanges always cost crystals from draws.</summary>
    [Short("for")] public ItemTemplate moneyItemTemplate = null!;
    [Short("price")] public IntValue moneyValue;
    [Short("bound")] public bool isBound;
    public bool notice;
}

public sealed class EditorGachaGiveUpItem
{
    [Short("item")] public ItemTemplate giveUpItemTemplate = null!;

    /// <summary>Loaded, but not used.</summary>
    [Short("number")] public IntValue giveUpItemNumber = 1;
    [Short("for")] public ItemTemplate returnItemTemplate = null!;
    [Short("returns")] public IntValue returnItemNumber;
    [Short("bound")] public bool giveUpItemIsBound;
    [Short("returnsBound")] public bool returnItemIsBound;
}

using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>What a role can carry.</summary>
public partial class ItemTemplate : IndexTemplate
{
    [Short("type")] public ItemType itemType;
    [Short("sort")] public ItemSortType itemSortType;
    [Short("origin")] public ItemOrigin itemOrigin;
    [Short("craft")] public CraftSortType craftSortType;
    public Rarity rarity;

    /// <summary>Its own name colour; counts when it is not fully transparent.</summary>
    [Short("color")] public Color ownColor;
    public IntValue price;
    [Short("gems")] public LongValue worthGEM;
    [Short("sell")] public List<ItemSellReward> sellRewards = [];
    [Short("stack")] public IntValue maxStack;
    [Short("auctioned")] public bool isAuctioned;

    /// <summary>In gems for one: where bids begin, and what buys it at once.</summary>
    public IntValue auctionStartPrice, auctionONePrice;
    public bool cantTrade;
    public bool cantDelete;
    public bool noDeleteLog;
    public bool combinePrice;
    public LongValue basePrice;
    public LongValue minPrice;
    public LongValue maxPrice;
    public bool fixedPrice;
    [Short("noSoulStoneTrade")] public bool soulStoneTradeBand;
    [Short("noGemTrade")] public bool gemTradeBand;
    [Flat] public SuppliesDetail suppliesDetail = new();

    /// <summary>Slots that a bag adds.</summary>
    [Short("slots")] public List<KeyValue<ItemType, IntValue>> bagState = [];

    /// <summary>The boxes that it opens.</summary>
    public List<StorageBoxTemplate> storageBoxTemplates { get; } = [];

    /// <summary>Whether it may be sold and dismantled. Boxes that are worth gems are there to be opened.</summary>
    public bool CanBeSold => !cantDelete && !(rarity == Rarity.Gem && suppliesDetail.dropItemValues.Length > 0);
}

/// <summary>The four parts of the bag.</summary>
public enum ItemType
{
    Equipment,
    Item,
    Supplies,
    Special,
}

public enum ItemSortType
{
    None,
    NormalMaterial,
    Forge,
    Rarity,
    Special,
    Food,
    Summon,
    Ticket,
}

public enum ItemOrigin
{
    Map,
    Dungeon,
    Boss,
    Craft,
    Skill,
    Cash,
}

public enum CraftSortType
{
    None,
    EnchantStone,
    EnchantScroll,
    EnchantScrollForge,
    EnchantScrollSkill,
    MaterialBar,
    MaterialLeather,
    MaterialCotton,
    MaterialAdhesive,
    MaterialMain,
}

public sealed class ItemSellReward
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue number = 1;
    [Short("bound")] public bool isBand;
}

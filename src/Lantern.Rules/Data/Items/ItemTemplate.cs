using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>An item that a role can carry.</summary>
public partial class ItemTemplate : IndexTemplate
{
    [Short("type")] public ItemType itemType;
    [Short("sort")] public ItemSortType itemSortType;
    [Short("origin")] public ItemOrigin itemOrigin;
    [Short("craft")] public CraftSortType craftSortType;
    public Rarity rarity;

    /// <summary>Colour of the name. Fully transparent = the colour of the rarity.</summary>
    [Short("color")] public Color ownColor;

    /// <summary>Soul stones that the role receives for selling one item. Other prices are computed from it.</summary>
    public IntValue price;

    /// <summary>Value of one item in gems; 0 = it isn't traded for gems.</summary>
    [Short("gems")] public LongValue worthGEM;
    [Short("sell")] public List<ItemSellReward> sellRewards = [];
    [Short("stack")] public IntValue maxStack;
    [Short("auctioned")] public bool isAuctioned;

    /// <summary>Prices of one item in gems: the lowest bid, and the price for buying it at once.</summary>
    public IntValue auctionStartPrice, auctionONePrice;
    public bool cantTrade;
    public bool cantDelete;

    /// <summary>Loaded, but not used, like <see cref="combinePrice"/>.</summary>
    public bool noDeleteLog;
    public bool combinePrice;

    /// <summary>Value of one item on the exchange, and the lowest and highest price there, in soul stones.</summary>
    public LongValue basePrice;
    public LongValue minPrice;
    public LongValue maxPrice;

    /// <summary>Whether sellers can't change the price.</summary>
    public bool fixedPrice;

    /// <summary>Whether the item can't be traded for soul stones, or for gems.</summary>
    [Short("noSoulStoneTrade")] public bool soulStoneTradeBand;
    [Short("noGemTrade")] public bool gemTradeBand;
    [Flat] public SuppliesDetail suppliesDetail = new();

    /// <summary>Number of slots that a worn bag adds to each part of the inventory.</summary>
    [Short("slots")] public List<KeyValue<ItemType, IntValue>> bagState = [];

    /// <summary>The storage inside the item, if it is a storage box.</summary>
    public List<StorageBoxTemplate> storageBoxTemplates { get; } = [];

    /// <summary>Whether the item can be sold and dismantled. Boxes with gem rarity can't, because they are meant to be opened.</summary>
    public bool CanBeSold => !cantDelete && !(rarity == Rarity.Gem && suppliesDetail.dropItemValues.Length > 0);
}

/// <summary>Type of an item. Each type has its own part of the inventory.</summary>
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

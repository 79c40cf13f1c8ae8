using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

public sealed class ShopTemplate : IndexTemplate
{
    /// <summary>Index of the shop with random offers, and the maximum number of renewals of these offers that a player can save up.</summary>
    public const int RandomShopIndex = 33, MaxRenewals = 50;

    /// <summary>The series of which the shop sells all pieces.</summary>
    public List<SeriesTemplate> series = [];

    /// <summary>Whether players can also craft in the shop.</summary>
    [Short("crafts")] public bool hasAnvil;

    [Short("sells")] public List<ShopItemDetail> shopItemDetails = [];
    [Short("random")] public List<ShopRandomItemDetail> shopRandomItemDetails = [];

    /// <summary>Returns the offers for a role. The given function returns whether the role owns an item.</summary>
    public List<ShopItemDetail> GetShopItemDetails(Func<ItemTemplate, bool> isOwned) =>
        shopItemDetails.FindAll(offer => !offer.hide && !(offer.hasItHide && isOwned(offer.itemTemplate)));
}

public sealed class ShopItemDetail
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue num = 1;
    [Short("soulStones")] public IntValue price;
    [Short("gems")] public IntValue gem;
    public IntValue soulExp;
    public ItemTemplate? costItem;
    public IntValue costItemNum;
    [Short("new")] public bool isNew;
    [Short("bound")] public bool isBinding;
    public bool hide;

    /// <summary>Whether the offer is hidden once the role owns the item.</summary>
    [Short("onlyOne")] public bool hasItHide;
    [Short("dailyLimit")] public IntValue AccountDailyLimit;
    [Short("accountLimit")] public IntValue AccountLimit;
    [Short("roleLimit")] public IntValue RoleLimit;

    /// <summary>Days after which <see cref="RoleLimit"/> starts again; 0 = never.</summary>
    [Short("limitDays")] public IntValue RoleLimitDays;
    [Short("guildLevel")] public IntValue GuildLevelRequire;

    /// <summary>Price of one purchase, or null if the item isn't for sale.</summary>
    public Cost? Cost => Cost.First(price, gem, soulExp, costItem, costItemNum);

    public bool IsLimited => AccountDailyLimit.Value > 0 || AccountLimit.Value > 0 || RoleLimit.Value > 0;

    /// <summary>Maximum number of purchases at once if the offer has no other limit. They fill one stack of the item.</summary>
    public int MaxAtOnce => Math.Max(1, itemTemplate.maxStack.Value / Math.Max(1, num.Value) is > 0 and var times ? times : 99 / Math.Max(1, num.Value));
}

public sealed class ShopRandomItemDetail
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue num = 1;
    public ItemTemplate? costItem;
    [Short("price")] public IntValue unitPrice;

    /// <summary>Chance from 0 to 1 that a new selection contains the offer.</summary>
    public FloatValue rate;
    [Short("bound")] public bool isBinding;
    public string productId = "";
}

using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>An item of the market with its unit price: an offer of a player, an auction lot or a past sale.</summary>
public sealed record Goods(long Id, EncryptionItemData ItemData, int TradeType, long Price)
{
    /// <summary>If the game data doesn't contain an item, its name contains a number, which is calculated from its index with these constants.</summary>
    const int UnknownNumberFactor = 7, UnknownNumberBase = 1234;

    public ItemTemplate? Item { get; } = ItemUtil.GetInstance().FindTemplate(ItemData);
    public long SellerId { get; init; }
    public string SellerName { get; init; } = "";

    /// <summary>Difference between the price and the item's worth, in steps of <see cref="TradeRules.StepPercent"/> percent.</summary>
    public int PriceStep { get; init; }

    /// <summary>End of the public display. Until then everyone can see the goods, but nobody can buy them.</summary>
    public Deadline DisplayEnds { get; init; }

    /// <summary>End of the sale; null if the server hasn't sent it.</summary>
    public Deadline? SaleEnds { get; init; }

    public bool IsPiece => ItemData.ItemType == (int)ItemType.Equipment;
    public int Number => IsPiece ? 1 : ItemData.ItemParam;
    public bool IsMine => SellerId == RoleManager.GetInstance().GetCurrentLocalRoleState()?.id.Value;
    public bool IsOnDisplay => !DisplayEnds.IsOver;
    public bool HasEnded => SaleEnds is { IsOver: true };
    public ObtainType Money => MoneyOf(TradeType);
    public Color Color => ItemUtil.GetInstance().GetRarityColor(Item ?? new ItemTemplate());

    public string Name => (Item, IsPiece) switch
    {
        (EquipmentTemplate piece, _) => $"{piece.GetName()} {ItemUtil.GetInstance().GetTradedForgeText(piece, ItemData)}".Trim(),
        ({ } item, _) => $"{item.GetName()} x{ItemData.ItemParam}",
        (_, true) => Word($"未知装备{UnknownNumber}"),
        _ => Word($"未知物品{UnknownNumber} x{ItemData.ItemParam}"),
    };

    long UnknownNumber => (long)ItemData.ItemIndex * UnknownNumberFactor + UnknownNumberBase;

    /// <summary>Returns gems for <see cref="TradeMoney.Gems"/>, and soul stones for every other value.</summary>
    public static ObtainType MoneyOf(int tradeType) => tradeType == TradeMoney.Gems ? ObtainType.Gem : ObtainType.SpriteStone;

    /// <summary>Converts the server's offers, except those that lack an item.</summary>
    public static IEnumerable<Goods> Of(IEnumerable<ExGoodsValue> listings) => listings.Where(static listing => listing.ItemData is not null).Select(Of);

    public static Goods Of(ExGoodsValue listing) =>
        new(listing.Id, EncryptionUtils.GetInstance().EncryptionItemData(listing.ItemData), listing.TradeType, listing.Price)
        {
            SellerId = listing.RoleId,
            SellerName = listing.RoleName,
            PriceStep = (int)listing.PriceIndex,
            DisplayEnds = Deadline.In(listing.PublicOverTime),
            SaleEnds = listing.ExpireLeftTime == 0 ? null : Deadline.In(listing.ExpireLeftTime),
        };

    /// <summary>Returns the level of a piece of equipment, and the power that the hero would gain or lose with it. Empty for other items.</summary>
    public string LevelAndGain() => Item is EquipmentTemplate piece ? $"{PieceTexts.Level(piece)} {PieceComparison.GainArrow(piece, ItemData)}".TrimEnd() : "";

    /// <summary>Shows the details of the item, without buttons.</summary>
    public void ShowDetails() => ItemUtil.GetInstance().ShowOthersItemData(ItemData);
}

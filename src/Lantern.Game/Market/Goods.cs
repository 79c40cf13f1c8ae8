using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Something that has a price among players, wherever it shows.</summary>
public sealed record Goods(long Id, EncryptionItemData Thing, int TradeType, long Price)
{
    /// <summary>Things without an entry in the game's data have a number instead of a name.</summary>
    const int NumberFactor = 7, NumberBase = 1234;

    public ItemTemplate? Item { get; } = ItemUtil.GetInstance().Find(Thing);
    public long SellerId { get; init; }
    public string Seller { get; init; } = "";

    /// <summary>How far the price lies above the thing's worth, in steps.</summary>
    public int Step { get; init; }

    /// <summary>Until then everyone may look at it, and nobody can buy it.</summary>
    public Deadline ShownUntil { get; init; }

    /// <summary>Nothing where the server hasn't said.</summary>
    public Deadline? Ends { get; init; }

    public bool IsPiece => Thing.ItemType == (int)ItemType.Equipment;
    public int Number => IsPiece ? 1 : Thing.ItemParam;
    public bool IsMine => SellerId == RoleManager.GetInstance().GetCurrentLocalRoleState()?.id.Value;
    public bool IsOnDisplay => !ShownUntil.IsOver;
    public bool HasEnded => Ends is { IsOver: true };
    public ObtainType Money => MoneyOf(TradeType);
    public Color Color => ItemUtil.GetInstance().GetRarityColor(Item ?? new ItemTemplate());

    public string Name => (Item, IsPiece) switch
    {
        (EquipmentTemplate piece, _) => $"{piece.GetName()} {ItemUtil.GetInstance().GetTradedForgeText(piece, Thing)}".Trim(),
        ({ } item, _) => $"{item.GetName()} x{Thing.ItemParam}",
        (_, true) => Word($"未知装备{UnknownNumber}"),
        _ => Word($"未知物品{UnknownNumber} x{Thing.ItemParam}"),
    };

    long UnknownNumber => (long)Thing.ItemIndex * NumberFactor + NumberBase;

    /// <summary>What isn't paid in gems is paid in soul stones.</summary>
    public static ObtainType MoneyOf(int tradeType) => tradeType == TradeMoney.Gems ? ObtainType.Gem : ObtainType.SpriteStone;

    /// <summary>A listing in which the thing is missing is left out.</summary>
    public static IEnumerable<Goods> Of(IEnumerable<ExGoodsValue> listings) => listings.Where(static listing => listing.ItemData is not null).Select(Of);

    public static Goods Of(ExGoodsValue listing) =>
        new(listing.Id, EncryptionUtils.GetInstance().EncryptionItemData(listing.ItemData), listing.TradeType, listing.Price)
        {
            SellerId = listing.RoleId,
            Seller = listing.RoleName,
            Step = (int)listing.PriceIndex,
            ShownUntil = Deadline.In(listing.PublicOverTime),
            Ends = listing.ExpireLeftTime == 0 ? null : Deadline.In(listing.ExpireLeftTime),
        };

    /// <summary>The level of a piece, red while it is too high, and what the hero would gain.</summary>
    public string Use() => Item is EquipmentTemplate piece ? $"{Level(piece)} {PieceComparison.Gain(piece, Thing)}".TrimEnd() : "";

    public static string Level(EquipmentTemplate piece) =>
        RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value < piece.level.Value ? $"<color=#f33>Lv.{piece.level}</color>" : $"Lv.{piece.level}";

    /// <summary>All about it, with nothing to do.</summary>
    public void Look() => ItemUtil.GetInstance().ShowOthersItemData(Thing);
}

namespace Lantern.Game.Items;

/// <summary>Price of a single item, in money or in another item, and how much of this currency the role has.</summary>
public sealed record UnitPrice(string Icon, Color Color, int PerItem, long Owned)
{
    /// <summary>Returns the price for a cost. Without a cost it is 0 soul stones.</summary>
    public static UnitPrice Of(Cost? cost) => cost switch
    {
        { Item: { } item } => new(item.sprite, ItemUtil.GetInstance().GetRarityColor(item), cost.Amount,
            RoleInventoryManager.GetInstance().GetTargetItemNum(item, true)),
        { Money: Money.SoulStones } => Of(ObtainType.SpriteStone, cost.Amount),
        { Money: Money.Gems } => Of(ObtainType.Gem, cost.Amount),
        { } => Of(ObtainType.SoulExp, cost.Amount),
        null => Of(ObtainType.SpriteStone, 0),
    };

    public long Total(int number) => (long)PerItem * number;

    public bool CanPay(int number) => Owned >= Total(number);

    static UnitPrice Of(ObtainType money, int perItem)
    {
        var (icon, color, _) = TextIcons.Of(money);
        return new(icon, color, perItem, RoleInventoryManager.GetInstance().GetMoney(money));
    }
}

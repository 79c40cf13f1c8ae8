/*
 * Reduces the different ways of pricing an offer to one record with an icon, a colour, a unit
 * price and the amount the role holds. Of picks the currency and reads the holding at that moment,
 * so a record doesn't follow later inventory changes.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Market;

/// <summary>What an offer is paid with, what one of it costs, and how much of that the role has.</summary>
public sealed record ShopPrice(string Icon, Color Color, int Unit, long Held)
{
    public static ShopPrice Of(ShopItemDetail offer)
    {
        var inventory = RoleInventoryManager.GetInstance();
        // The first match wins: an offer with both a gem price and a soulExp price counts as a gem
        // offer.
        return offer switch
        {
            { price.Value: > 0 } => Money(ObtainType.SpriteStone, offer.price.Value, inventory.GetSpriteStoneNum()),
            { gem.Value: > 0 } => Money(ObtainType.Gem, offer.gem.Value, inventory.roleInventoryData.Value.Gem),
            { soulExp.Value: > 0 } => Money(ObtainType.SoulExp, offer.soulExp.Value, RoleManager.GetInstance().GetCurrentLocalRoleState()?.soulExp.Value ?? 0),
            { costItem: { } item } => new(item.sprite, ItemUtil.GetInstance().GetRarityColor(item), offer.costItemNum.Value,
                inventory.GetTargetItemNum(item, true)),
            _ => new("", Theme.MutedPaper, 0, 0),
        };
    }

    /// <summary>
    /// Widens before multiplying, because 3,000,000 times 1,000 exceeds the range of int.
    /// </summary>
    public long For(int times) => (long)Unit * times;

    /// <summary>What has no price isn't for sale.</summary>
    public bool Covers(int times) => Unit > 0 && times > 0 && Held >= For(times);

    static ShopPrice Money(ObtainType money, int unit, long held)
    {
        var (icon, color, _) = TextIcons.Of(money);
        return new(icon, color, unit, held);
    }
}

using Lantern.Game.Role;

namespace Lantern.Game.Items;

/// <summary>What one of something costs, and how much the role has of what it is paid with.</summary>
public sealed record UnitPrice(string Icon, Color Color, int Unit, long Held)
{
    /// <summary>Nothing is to be paid where there is no cost.</summary>
    public static UnitPrice Of(Cost? cost)
    {
        var inventory = RoleInventoryManager.GetInstance();
        return cost switch
        {
            { Item: { } item } => new(item.sprite, ItemUtil.GetInstance().GetRarityColor(item), cost.Amount, inventory.GetTargetItemNum(item, true)),
            { Money: Money.SoulStones } => Of(ObtainType.SpriteStone, inventory.GetSpriteStoneNum()),
            { Money: Money.Gems } => Of(ObtainType.Gem, inventory.roleInventoryData.Value.Gem),
            { } => Of(ObtainType.SoulExp, RoleManager.GetInstance().GetCurrentLocalRoleState()?.soulExp.Value ?? 0),
            null => new("", Theme.MutedPaper, 0, 0),
        };

        UnitPrice Of(ObtainType money, long held)
        {
            var (icon, color, _) = TextIcons.Of(money);
            return new(icon, color, cost.Amount, held);
        }
    }

    public long For(int times) => (long)Unit * times;

    public bool Covers(int times) => Held >= For(times);
}

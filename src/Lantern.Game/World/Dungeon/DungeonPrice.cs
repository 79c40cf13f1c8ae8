using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>What entering a dungeon costs, and how much of that the role has.</summary>
public sealed record DungeonPrice(string Icon, Color Color, long Cost, long Held, ItemTemplate? Item = null)
{
    public bool IsCovered => Held >= Cost;

    /// <summary>One price at most, the first that is set; nothing where entering is free.</summary>
    public static DungeonPrice? Of(DungeonTemplate dungeon)
    {
        var inventory = RoleInventoryManager.GetInstance();
        return dungeon switch
        {
            { soulStoneCost.Value: > 0 } => Money(ObtainType.SpriteStone, dungeon.soulStoneCost.Value, inventory.GetSpriteStoneNum()),
            { gemCost.Value: > 0 } => Money(ObtainType.Gem, dungeon.gemCost.Value, inventory.roleInventoryData.Value.Gem),
            { soulExpCost.Value: > 0 } => Money(ObtainType.SoulExp, dungeon.soulExpCost.Value,
                RoleManager.GetInstance().GetCurrentLocalRoleState()?.soulExp.Value ?? 0),
            { itemCost: { } item } => new(item.sprite, ItemUtil.GetInstance().GetRarityColor(item), dungeon.itemCostNumber.Value,
                inventory.GetTargetItemNum(item, true), item),
            _ => null,
        };
    }

    static DungeonPrice Money(ObtainType money, long cost, long held)
    {
        var (icon, color, _) = TextIcons.Of(money);
        return new(icon, color, cost, held);
    }
}

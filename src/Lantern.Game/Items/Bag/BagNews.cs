using Lantern.Game.Equipment;
using Lantern.Game.Role;

namespace Lantern.Game.Items;

/// <summary>What lies in the bag and would help the hero now.</summary>
public sealed class BagNews : Singleton<BagNews>, IStartsWithGame
{
    /// <summary>The pieces that are better than those that he wears, the best first. Some he may have to grow into.</summary>
    public readonly WatchedList<EncryptionItemData> better = new([]);

    /// <summary>He could wear one of them now.</summary>
    public readonly Watched<bool> hasUpgrade = new(false);

    /// <summary>He could open a pack at no cost. What is in it is worth more than the pack.</summary>
    public readonly Watched<bool> hasPack = new(false);

    int level;

    /// <summary>The rarest of them.</summary>
    public static EncryptionItemData? FindPack()
    {
        var level = RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0;
        return Inventory.GetRoleInventorySuppliesData().Where(CanOpen).MaxBy(static item => ItemUtil.GetInstance().Find(item)!.rarity);

        // Plain crates pile up by themselves, and can wait.
        bool CanOpen(EncryptionItemData item) =>
            ItemUtil.GetInstance().Find(item) is { suppliesDetail: { dropItemValues.Length: > 0, specialEffects.Length: 0 } pack } thing
            && (thing.cantTrade || thing.rarity > Rarity.Normal) && pack.requireLevel.Value <= level && pack.requireCostItems.Count == 0;
    }

    static RoleInventoryManager Inventory => RoleInventoryManager.GetInstance();

    protected override void Init()
    {
        Inventory.GetRoleInventoryEquipmentData().AddListener(_ => Check());
        Inventory.GetRoleInventorySuppliesData().AddListener(_ => Check());
        Inventory.GetRoleInventoryItemData().AddListener(_ => Check());
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().AddListener(_ => Check());
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(role =>
        {
            if (role?.level.Value != level)
                Check();
        });
    }

    void Check()
    {
        level = RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0;
        better.Reset(Inventory.GetRoleInventoryEquipmentData().Where(static piece => PieceComparison.GainOf(piece) > 0)
            .OrderByDescending(PieceComparison.GainOf));
        hasUpgrade.Value = better.Any(PieceComparison.IsUpgrade);
        hasPack.Value = FindPack() is not null;
    }
}

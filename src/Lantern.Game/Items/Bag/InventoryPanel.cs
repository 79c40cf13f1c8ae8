using Lantern.Game.Combat;
using Lantern.Game.Equipment;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Items;

/// <summary>Shows the hero, the worn equipment, and everything in the bag. The layout is in InventoryPanel.View.cs.</summary>
public sealed partial class InventoryPanel : BasePanel
{
    static RoleInventoryManager Inventory => RoleInventoryManager.GetInstance();

    /// <summary>Opens the bag with the tab for this type of item.</summary>
    public void Show(ItemType part)
    {
        pockets[(int)part].Tab.IsOn = true;
        Show();
    }

    protected override void SetUp()
    {
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Bind(this, OnEquipmentChanged);
        GameManager.GetInstance().AddOneSecondUpdateEvent(() => Follow(ShowStats));
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => Follow(RefreshRoleShape));
        View<DeleteListDialog>().GetDeleteList().Bind(this, _ => RefreshCells());
        WarehouseManager.GetInstance().isOpen.Bind(this, _ => RefreshCells());
        foreach (var type in Enum.GetValues<ItemType>())
        {
            Inventory.GetList(type).Bind(btStorage, _ => ShowStorage());
            Inventory.GetList(type).Bind(bags, _ => bags.Refresh());
        }
        Inventory.roleInventoryData.Bind(bags, _ => bags.Refresh());
        StorageBoxManager.GetInstance().isUploading.Bind(btStorage, _ => ShowStorage());
        pockets[(int)ItemType.Equipment].Tab.Guides(GuideEvent.Wear, 1);
        pockets[(int)ItemType.Supplies].Tab.Guides(GuideEvent.OpenPack, 1);
        slots[(int)EquipmentType.MainHands].Guides(GuideEvent.Forge, 2);
        pockets[0].Tab.IsOn = true;
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step != RoleStep.Leaves)
                return;
            Hide();
            Array.ForEach(slots, static slot => slot.Forget());
        });
    }

    protected override void OnShow()
    {
        Request(Messages.AutoPotions);
        MixDPUtils.GetInstance().BaseRequest(Messages.Bags);
        MixDPUtils.GetInstance().BaseRequest(Messages.WholeRole);
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPAutoPotion);
    }

    protected override void Refresh()
    {
        RefreshRoleShape();
        ShowStats();
    }

    protected override void OnHide()
    {
        if (WarehouseManager.GetInstance().isOpen.Value)
            View<WarehouseDialog>().Hide();
    }

    void Follow(Action show)
    {
        if (IsShown)
            show();
    }

    void RefreshCells() => Array.ForEach(pockets, static pocket => pocket.Refresh());

    /// <summary>Enables the button while a storage box accepts an item that the role carries, and none is being filled.</summary>
    void ShowStorage() => btStorage.Interactable = !StorageBoxManager.GetInstance().isUploading.Value && StorageBoxManager.GetInstance().HasStorageItem();

    void ShowStats() => stats.Show(PlayerRoleUtil.GetInstance().GetCombat() is { } hero ? CombatInfoDialog.SummaryOf(hero) : []);

    static void ShowState() => View<CombatInfoDialog>().Show(PlayerRoleUtil.GetInstance().GetCombat(), isForBag: true);

    void OnEquipmentChanged(IReadOnlyList<EncryptionItemData> worn)
    {
        foreach (var slot in slots)
            slot.Clear();
        foreach (var item in worn)
            if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is { } piece)
                slots[(int)piece.equipmentType].SetData(item, EquipmentShowType.InEquipSlot);
        if (RoleEquipmentManager.GetInstance().GetRoleEquipmentData().IsKnown)
            Array.ForEach(slots, static slot => slot.Remember());
        pockets[(int)ItemType.Equipment].Refresh();
    }

    void RefreshRoleShape()
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return;
        figure.SetData(role.job.Value, role.skinIndex.Value);
        var level = $"Lv.{role.level} · {Word("魂力")}{Colon}{role.unlockLevel}";
        if (txLevel.Text == level)
            return;
        // With a new level, the hero may be able to wear a better piece.
        txLevel.Text = level;
        pockets[(int)ItemType.Equipment].Refresh();
    }

    static void OpenWarehouse()
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else
            Open<WarehouseDialog>();
    }
}

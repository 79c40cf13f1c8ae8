/*
 * Keeps the bag page up to date while the role, its equipment or its items change. SetUp connects
 * the listeners once and needs the nodes from Build. Changed equipment redraws the slots, while a
 * timer redraws the stats and role changes redraw the hero, both only while the panel is shown.
 * OnShow sends requests to the server and brings back the dismantling dialog if its list still has
 * items. When the role leaves the game, the panel closes and the slots forget their state.
 */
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
    public void Show(ItemType type)
    {
        // Turning the tab on also makes its slots visible, through the callback that BagTab gives
        // its toggle.
        tabs[(int)type].Tab.IsOn = true;
        Show();
    }

    protected override void SetUp()
    {
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Bind(this, OnEquipmentChanged);
        GameManager.GetInstance().AddOneSecondUpdateEvent(() => IfShown(RefreshStats));
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => IfShown(RefreshRoleShape));
        // The dismantling list and the warehouse can change while the items stay the same. The
        // tabs' own bindings wouldn't notice that, so the marks on the slots are refreshed from
        // here.
        View<DeleteListDialog>().GetDeleteList().Bind(this, _ => RefreshTabs());
        WarehouseManager.GetInstance().isOpen.Bind(this, _ => RefreshTabs());
        // Items of any type may fit into a storage box, so a change in each list checks the button
        // again. The rows of worn bags are bound to the bags alone and also need a refresh when
        // items change.
        foreach (var type in Enum.GetValues<ItemType>())
        {
            Inventory.GetList(type).Bind(btFillStorageBoxes, _ => RefreshFillButton());
            Inventory.GetList(type).Bind(bags, _ => bags.Refresh());
        }
        Inventory.roleInventoryData.Bind(bags, _ => bags.Refresh());
        StorageBoxManager.GetInstance().isFilling.Bind(btFillStorageBoxes, _ => RefreshFillButton());
        tabs[(int)ItemType.Equipment].Tab.Guides(GuideEvent.Wear, 1);
        tabs[(int)ItemType.Supplies].Tab.Guides(GuideEvent.OpenPack, 1);
        slots[(int)EquipmentType.MainHands].Guides(GuideEvent.Forge, 2);
        // The view of each BagTab starts hidden. Without this, no slots would be visible until a
        // tab is chosen.
        tabs[0].Tab.IsOn = true;
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step != RoleEvent.Leaves)
                return;
            Hide();
            // Counterpart of Remember in OnEquipmentChanged, so that what the slots keep doesn't
            // outlast the role's stay in the game.
            Array.ForEach(slots, static slot => slot.Forget());
        });
    }

    protected override void OnShow()
    {
        Request(Messages.AutoPotions);
        MixDPUtils.GetInstance().BaseRequest(Messages.Bags);
        MixDPUtils.GetInstance().BaseRequest(Messages.WholeRole);
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPAutoPotion);
        // While the list of items to dismantle isn't empty, a tap on an item changes it, so show it.
        if (View<DeleteListDialog>().IsOpened())
            Open<DeleteListDialog>();
    }

    protected override void Refresh()
    {
        RefreshRoleShape();
        RefreshStats();
    }

    protected override void OnHide()
    {
        if (WarehouseManager.GetInstance().isOpen.Value)
            View<WarehouseDialog>().Hide();
    }

    void IfShown(Action action)
    {
        if (IsShown)
            action();
    }

    void RefreshTabs() => Array.ForEach(tabs, static tab => tab.Refresh());

    /// <summary>Enables the button while a storage box accepts an item that the role carries, and no box is being filled.</summary>
    void RefreshFillButton() =>
        btFillStorageBoxes.Interactable = !StorageBoxManager.GetInstance().isFilling.Value && StorageBoxManager.GetInstance().HasStorageItem();

    /// <summary>
    /// Without combat data the list is empty, so no stats are shown.
    /// </summary>
    void RefreshStats() => stats.Show(PlayerRoleUtil.GetInstance().GetCombat() is { } hero ? CombatInfoDialog.SummaryOf(hero) : []);

    static void OpenStats() => View<CombatInfoDialog>().Show(PlayerRoleUtil.GetInstance().GetCombat(), isForBag: true);

    void OnEquipmentChanged(IReadOnlyList<EncryptionItemData> worn)
    {
        // The list has only worn pieces, so a slot whose piece was taken off would keep showing it
        // if it weren't cleared first. Items without a template are skipped, and their slot stays
        // empty.
        foreach (var slot in slots)
            slot.Clear();
        foreach (var item in worn)
            if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is { } piece)
                slots[(int)piece.equipmentType].SetData(item, EquipmentShowType.InEquipSlot);
        // Until the data is known, an empty list doesn't mean that the hero wears nothing, so the
        // slots mustn't remember that state.
        if (RoleEquipmentManager.GetInstance().GetRoleEquipmentData().IsKnown)
            Array.ForEach(slots, static slot => slot.Remember());
        tabs[(int)ItemType.Equipment].Refresh();
    }

    void RefreshRoleShape()
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return;
        figure.SetData(role.job.Value, role.skinIndex.Value);
        var level = $"{Word("等级")}{Colon}{role.level} / {Word("魂力")}{Colon}{role.unlockLevel}";
        // The label's text doubles as the record of what was last shown. Role changes that leave
        // both numbers as they were end here and don't refresh the equipment tab.
        if (txLevel.Text == level)
            return;
        // With a new level, the hero may be able to wear a better piece.
        txLevel.Text = level;
        tabs[(int)ItemType.Equipment].Refresh();
    }

    static void OpenWarehouse()
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else
            Open<WarehouseDialog>();
    }
}

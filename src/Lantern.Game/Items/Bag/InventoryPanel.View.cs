/*
 * Builds the layout of the bag: the hero between the equipment slots, stats, currencies and
 * buttons at the top, and four tabs with item slots below. Build also assigns the fields that
 * SetUp and the refresh methods use, such as tabs, stats and figure, so it has to run before them.
 * Currencies and worn bags follow their watched data by themselves, while stats, hero and
 * equipment slots are filled by the refresh methods.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

public sealed partial class InventoryPanel
{
    /// <summary>Height of the part above the tabs, which shows the hero with the equipment, in canvas units from the upper edge of the screen.</summary>
    public const float HeadHeight = 764;
    const int SlotsPerSide = 6;

    /// <summary>
    /// Indexed by the numeric value of EquipmentType, so the order of CreateAll has to match that
    /// enum.
    /// </summary>
    readonly EquipmentSlotView[] slots = EquipmentSlotView.CreateAll();
    HeroFigure figure = null!;
    Label txLevel = null!;
    RowList<StatLine, StatChip> stats = null!;
    RowList<BagValue, WornBagSlot> bags = null!;
    Button btFillStorageBoxes = null!;
    BagTab[] tabs = null!;

    protected override Node Build() => Page("背包",
        Column(
            Row(SideSlots(0), HeroView().GrowX(), SideSlots(SlotsPerSide)).Awaits(RoleEquipmentManager.GetInstance().GetRoleEquipmentData()),
            stats = Rows<StatLine, StatChip>(Grid(5, 72).Height(72)),
            Row(
                Amount(TextIcons.SoulStone, Text().Shows(Inventory.roleInventoryData, static data => $"{data.SpriteStones:N0}"), Theme.Jade).GrowX(),
                Pressable(Row(Amount(TextIcons.Gem, Text().Shows(Inventory.roleInventoryData, static data => $"{data.Gem:N0}"), Theme.Gem).GrowX(),
                    Icon("plus", 36, Theme.Gem)), Open<GemStoreDialog>).GrowX()),
            Row(Button("详细属性", OpenStats), Button("强化星级", Open<ForgeStarDialog>), Button("皮肤", static () => View<ChangeSkinDialog>().ShowOwn()),
                Button("仓库", OpenWarehouse))),
        Column(
            Tabs([.. (tabs = CreateTabs(WornBagRow())).Select(static tab => tab.Tab)]),
            Layer([.. tabs.Select(static tab => tab.View.Node)]).GrowY()).GrowY());

    /// <summary>
    /// Build calls this while it creates the tabs, which is when bags and btFillStorageBoxes get
    /// their values. The button is visible only while the role carries a storage box. Whether it
    /// can be pressed is decided separately, in RefreshFillButton.
    /// </summary>
    Node WornBagRow() => Row(
        bags = Rows<BagValue, WornBagSlot>(Row()).Shows(BagManager.GetInstance().bags),
        Spacer(),
        btFillStorageBoxes = Button("快速收纳", StorageBoxManager.GetInstance().TryStorageItem).Width(280)
            .ShownWhile(Inventory.GetRoleInventorySpecialData(), static _ => StorageBoxManager.CarriedBoxes().Any()));

    /// <summary>Arranges half of the equipment slots beside the hero. The pet's slot isn't among them.</summary>
    GridLayout SideSlots(int firstIndex)
    {
        // The pet's slot is removed before Skip counts, so it leaves no gap on either side.
        // SideSlots(0) takes the first six of the other slots, and SideSlots(6) takes the next
        // six.
        var sideSlots = slots.Where((_, index) => index != (int)EquipmentType.Pet).Skip(firstIndex).Take(SlotsPerSide);
        return Grid(2, 120, [.. sideSlots.Select(static slot => slot.Node)]).Width(248);
    }

    /// <summary>
    /// The pet's slot, which SideSlots leaves out, is pinned onto the hero's box here.
    /// </summary>
    Rect HeroView() => Layer(
        (figure = Node.Create<HeroFigure>()).Stretch(new Insets(24, 20, 24, 12)),
        (txLevel = Text("", Theme.SmallText)).Bold().Outlined(3).Pin(0, 1, 16, -12),
        slots[(int)EquipmentType.Pet].Pin(1, 0, -10, 10)).Height(376).Background(Theme.FigureBox);

    /// <summary>
    /// The order has to match the numeric values of ItemType, because the panel finds a tab with
    /// tabs[(int)type]. In another order, Show(ItemType.Supplies) would open the wrong tab.
    /// </summary>
    static BagTab[] CreateTabs(params Node[] nodesAboveSpecialItems) =>
        [new(ItemType.Equipment, "装备"), new(ItemType.Item, "材料"), new(ItemType.Supplies, "补给"), new(ItemType.Special, "特殊", nodesAboveSpecialItems)];
}

/// <summary>A stat with its name above it.</summary>
sealed class StatChip : ListRow<StatLine>
{
    Label txName = null!;
    Label txValue = null!;

    protected override void Show(StatLine line) => (txName.Text, txValue.Text) = (line.Name, line.Value);

    protected override Node Build() => Column(
        (txName = Muted("", 20)).Centered().OneLine(14), (txValue = Text("", 26)).Bold().Centered().OneLine(16)).Spacing(0)
        .Aligned(Align.Center, Align.Stretch).Background(Theme.Card);
}

/*
 * Shows one page of the warehouse at a time and moves tapped items to the bag. While the dialog is
 * open it keeps WarehouseManager.isOpen set, which the slots of the bag read to store an item on a
 * tap. The current page is kept in WarehouseManager: the arrows only request another one, and the
 * binding in Build redraws slots and arrows when it changes. WarehouseSlot.Of turns a page into
 * slots, which UiWarehouseItem draws.
 */
using Lantern.Game.Equipment;
using Proto;

namespace Lantern.Game.Items;

/// <summary>Shows the warehouse page by page above the bag. A tap on an item moves it from one to the other.</summary>
public sealed class WarehouseDialog : BaseDialog<WarehouseDialog>
{
    const int Columns = 5;

    static WarehouseManager Warehouse => WarehouseManager.GetInstance();

    public override void Back() => Hide();

    protected override void OnShow()
    {
        Warehouse.isOpen.Value = true;
        Warehouse.RequestPage(Warehouse.pageIndex.Value);
    }

    protected override void OnHide() => Warehouse.isOpen.Value = false;

    /// <summary>
    /// Doesn't check the range itself but relies on the arrows being disabled at both ends.
    /// </summary>
    static void TurnPages(int pages) => Warehouse.RequestPage(Warehouse.pageIndex.Value + pages);

    protected override Node Build()
    {
        var slots = Rows<WarehouseSlot, UiWarehouseItem>(Grid(Columns, 124));
        var (back, forward) = (IconButton("chevron-left", static () => TurnPages(-1)), IconButton("chevron-right", static () => TurnPages(1)));
        Warehouse.page.Bind(slots, page =>
        {
            // PageIndex counts from 0, so with 5 pages the forward arrow is disabled at index 4,
            // shown as 5/5.
            slots.Show(WarehouseSlot.Of(page));
            (back.Interactable, forward.Interactable) = (page.PageIndex > 0, page.PageIndex < WarehouseRules.Pages - 1);
        });
        // The outer margin and this height add up to InventoryPanel.HeadHeight, which keeps the
        // window above the bag.
        return Column(Column(
            Row(
                back,
                Column(Title("仓库"), Muted("", Theme.SmallText).Centered()
                    .Shows(Warehouse.page, static page => $"{page.PageIndex + 1}/{WarehouseRules.Pages}")).Spacing(0).GrowX(),
                forward,
                IconButton("cross", Hide).ClosesView()),
            Layer(slots.Stretch()).GrowY().Awaits(Warehouse.page),
            Muted("点选背包里的道具放入,点选仓库里的取出,按住可以查看。", Theme.SmallText).Centered())
            .Padding(new Insets(Theme.Margin, 12, Theme.Margin, Theme.Margin)).Height(InventoryPanel.HeadHeight - Theme.Margin).Background(Theme.Window))
            .Padding(Theme.Margin).Stretch();
    }
}

/// <summary>A slot of the warehouse: with an item, empty, or not bought yet.</summary>
sealed record WarehouseSlot(EncryptionItemData? Item, bool IsForSale)
{
    public static IEnumerable<WarehouseSlot> Of(WarehouseData page)
    {
        var items = EncryptionUtils.GetInstance().ItemData2Locals(page.ItemDataList);
        // MaxCapacity counts the slots of all pages. With a capacity of 70 and pages of 30, the
        // page at index 2 has 10 owned slots, and the one at index 3 gets -20, raised to its
        // number of items. A slot with an item is thus never for sale. The inner Max keeps the
        // upper limit from falling below the lower one, for which Clamp would throw.
        var ownedSlots = Math.Clamp(page.MaxCapacity - page.PageIndex * WarehouseRules.PageSize, items.Count, Math.Max(items.Count, WarehouseRules.PageSize));
        return Enumerable.Range(0, Math.Max(items.Count, WarehouseRules.PageSize))
            .Select(index => new WarehouseSlot(items.ElementAtOrDefault(index), index >= ownedSlots));
    }
}

sealed class UiWarehouseItem : ListRow<WarehouseSlot>
{
    Button button = null!;
    ItemDataSlot slot = null!;
    Image expandIcon = null!;

    protected override void Show(WarehouseSlot warehouseSlot)
    {
        slot.Show(warehouseSlot.Item);
        expandIcon.Node.Active = warehouseSlot.IsForSale;
    }

    void OnTap()
    {
        if (Item.Item is { } item)
        {
            WarehouseManager.TakeOut(item);
            // The next item moves into this slot, so ignore the second of two quick taps.
            button.IgnoreSecondTap();
        }
        else if (Item.IsForSale)
            Ask(() => $"{Word("扩容1格仓库")}\n<color=#849BE4>{Word("价格")}{Colon}{WarehouseRules.SlotPrice}<sprite=23></color>",
                static () => Request(Messages.WarehouseSlot));
    }

    void ShowItem()
    {
        if (Item.Item is { } item)
            ItemUtil.GetInstance().ShowWarehouseItemData(item);
    }

    protected override Node Build() => button = Pressable(Layer(
        (slot = Node.Create<ItemDataSlot>()).Stretch(), expandIcon = Icon("padlock", 44, Theme.Line).Pin(0.5f, 0.5f)), OnTap).OnLongPress(ShowItem);
}

using Lantern.Game.Equipment;
using Lantern.Game.Role;

namespace Lantern.Game.Items;

/// <summary>
/// A slot of the bag, empty or with an item. A tap shows the item. While the list of items to dismantle isn't empty, a tap adds the item to it or removes it.
/// While the warehouse is open, a tap moves the item there. A long press always shows the item.
/// </summary>
public sealed class UiInventoryItem : ListRow<EncryptionItemData>
{
    public const float Size = 165;

    /// <summary>
    /// Pieces up to <see cref="Rarity.SuperRare"/> with fewer forge stars than this have a button for forging in their slot. Each forge level above the safe
    /// level, up to which forging can't fail, is a star.
    /// </summary>
    const int ForgeButtonStarLimit = 3;

    readonly DeleteListDialog deleteList = View<DeleteListDialog>();
    Button button = null!;
    ItemDataSlot slot = null!;
    Label unidentifiedCover = null!;
    Label upgradeMark = null!;
    Rect deleteCover = null!;
    Button btGoForge = null!;
    long shownId;

    public bool IsEmpty => Item == InventoryOrder.EmptySlot;

    static bool IsWarehouseOpen => WarehouseManager.GetInstance().isOpen.Value;

    protected override void Show(EncryptionItemData item)
    {
        // Found items move others to the next slot. The second of two quick taps was meant for the item that was here before.
        if (shownId != item.Id)
            button.IgnoreSecondTap();
        shownId = item.Id;
        slot.Show(item);
        unidentifiedCover.Node.Active = item is { ItemType: (int)ItemType.Equipment, ItemParam: < 0 };
        upgradeMark.Node.Active = PieceComparison.GainOf(item) > 0;
        // The mark is grey if the hero's level is still too low for the piece.
        upgradeMark.Color = PieceComparison.IsUpgrade(item) ? Theme.Jade : Theme.MutedPaper;
        button.Interactable = item == InventoryOrder.EmptySlot
            || (deleteList.IsOpened() ? DeleteListDialog.CanDismantle(item) : !IsWarehouseOpen || WarehouseManager.CanStore(item));
        deleteCover.Node.Active = deleteList.IsInDeleteList(item);
        btGoForge.Node.Active = !deleteList.IsOpened() && !IsWarehouseOpen && HasForgeButton(item);
    }

    static bool HasForgeButton(EncryptionItemData item) => item.origin is { } original
        && ItemUtil.GetInstance().FindTemplate(item) is EquipmentTemplate { rarity: <= Rarity.SuperRare } piece && ItemUtil.CanForge(piece, original)
        && ItemUtil.GetInstance().GetForgeStarNum(piece, item.ItemExtraValue2) < ForgeButtonStarLimit;

    int GuideGoal() => ItemUtil.GetInstance().FindTemplate(Item) is { index.Value: CarriedItemActions.FirstPack, itemType: ItemType.Supplies }
        ? GuideEvent.OpenPack
        : PieceComparison.IsUpgrade(Item) ? GuideEvent.Wear
        : 0;

    void OnTap()
    {
        if (IsEmpty)
            return;
        if (deleteList.HandlesTap(Item))
            deleteList.OnTap(Item);
        else if (IsWarehouseOpen)
        {
            WarehouseManager.Put(Item);
            // The next item moves into this slot, so ignore the second of two quick taps.
            button.IgnoreSecondTap();
        }
        else
            ItemUtil.GetInstance().ShowItemData(Item);
    }

    /// <summary>Opens the dialog for forging. The button may have appeared between the taps of a double tap, which then counts for the list.</summary>
    void Forge()
    {
        if (deleteList.HandlesTap(Item))
            deleteList.OnTap(Item);
        else
            View<ForgeConfirmDialog>().SetDataRefreshInfo(Item, false);
    }

    void ShowItem()
    {
        if (IsEmpty)
            return;
        if (deleteList.IsOpened())
            ItemUtil.GetInstance().ShowOthersItemData(Item);
        else
            ItemUtil.GetInstance().ShowItemData(Item);
    }

    protected override Node Build() => button = Pressable(Layer(
        (slot = Node.Create<ItemDataSlot>()).Stretch(),
        unidentifiedCover = Text("?", 84, Theme.Paper.WithAlpha(0.85f)).Bold().Pin(0.5f, 0.5f),
        upgradeMark = Text("▲", 30, Theme.Jade).Pin(0, 0, 10, 8),
        deleteCover = Layer(Icon("check-mark", 72, Theme.Paper).Pin(0.5f, 0.5f))
            .Background(new PanelStyle { Fill = Theme.Cinnabar.WithAlpha(0.7f), Radius = Theme.Radius }).Stretch(),
        btGoForge = Pressable(Layer(Layer(Icon("anvil", 30, Theme.Paper).Pin(0.5f, 0.5f)).Size(44, 44).Pin(1, 0.5f, -6)
            .Background(new PanelStyle { Fill = Theme.Night, Border = Theme.MutedPaper, Radius = 999 })).Size(64, Theme.TouchSize).Pin(1, 0.5f),
            Forge)), OnTap).OnLongPress(ShowItem).Guides(GuideGoal, 2);
}

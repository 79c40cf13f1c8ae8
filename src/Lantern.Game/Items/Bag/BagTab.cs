namespace Lantern.Game.Items;

/// <summary>One of the four parts of the bag: a tab that shows how full it is, and its slots.</summary>
sealed class BagTab
{
    const int Columns = 6;

    readonly WatchedList<EncryptionItemData> items;
    readonly ItemType type;
    readonly string name;
    readonly Label caption = Text();
    readonly RowList<EncryptionItemData, UiInventoryItem> slots = Rows<EncryptionItemData, UiInventoryItem>(UiInventoryItem.Size, "", Columns);
    int capacity;

    /// <summary>Creates a part of the bag. The nodes in <paramref name="nodesAbove"/> are between the tab and the slots.</summary>
    public BagTab(ItemType type, string name, params Node[] nodesAbove)
    {
        (this.type, this.name, items) = (type, name, RoleInventoryManager.GetInstance().GetList(type));
        slots.Shows(items, all => InventoryOrder.Arrange(all, capacity));
        View = Column([.. nodesAbove, Scroll(slots)]).Stretch().Hidden();
        Tab = Tab(caption, isOn => View.Node.Active = isOn).GrowX();
        items.Bind(Tab, _ => RefreshCount());
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(Tab, _ => RefreshCount());
    }

    public Toggle Tab { get; }
    public StackLayout View { get; }

    /// <summary>Updates the marks on the slots. They can change even if the items don't.</summary>
    public void Refresh() => slots.Refresh();

    void RefreshCount()
    {
        var newCapacity = RoleInventoryManager.GetInstance().GetCapacity(type);
        caption.Text = $"{Word(name)} <size=22>{(items.IsKnown ? $"{items.Count}/{newCapacity}" : "…")}</size>";
        if (newCapacity == capacity)
            return;
        capacity = newCapacity;
        slots.Refresh(InventoryOrder.EmptySlot);
    }
}

/*
 * Lets the player look into one kind of storage box, take items out, fill it from the bag, and use
 * ticked supplies. Show stores the template and opens the dialog, OnShow requests the contents
 * from the server, and a change of StorageBoxManager's list runs Refresh, which builds the rows.
 * The rows keep no ticks themselves: they read IsTicked while drawing and report a change through
 * SetTicked, which updates tickedEntries and redraws them. The two use buttons send what is in
 * tickedEntries and are disabled while it is empty.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Market;
using Lantern.Game.Social.Chat;
using Proto;

namespace Lantern.Game.Items;

/// <summary>
/// Shows the contents of a kind of storage box. The player can tick supplies, to use them together or to let the server use them automatically.
/// </summary>
public sealed class StorageBoxDialog : BaseDialog<StorageBoxDialog>
{
    /// <summary>
    /// Holds at most one entry for each ItemIndex, see SetTicked. Its entries may stem from an
    /// earlier state of the storage, so compare them with IsSame.
    /// </summary>
    readonly WatchedList<RoleStorageItemValue> tickedEntries = new([]);
    StorageBoxTemplate storageBoxTemplate = new();
    ItemSlot iconTitle = null!;
    Label txTitle = null!;
    StackLayout useButtons = null!;
    Button btAutoUse = null!;
    Button btFill = null!;
    RowList<RoleStorageItemValue, UiStorageBoxItem> content = null!;

    static StorageBoxManager Storage => StorageBoxManager.GetInstance();

    public void Show(StorageBoxTemplate storageBoxTemplate)
    {
        this.storageBoxTemplate = storageBoxTemplate;
        // A box that accepts no supplies has nothing to tick, so it hides both use buttons.
        useButtons.Node.Active = storageBoxTemplate.storageBoxItemValues.Exists(static accepted => accepted.itemTemplate.itemType == ItemType.Supplies);
        Show();
    }

    public bool IsTicked(RoleStorageItemValue entry) => tickedEntries.Any(other => IsSame(other, entry));

    /// <summary>
    /// Ticks or unticks supplies. If an item is stored both bound and unbound, only one of the two can be ticked, because requests don't distinguish them.
    /// </summary>
    public void SetTicked(RoleStorageItemValue entry, bool isTicked)
    {
        // Removes whatever has the same ItemIndex before adding the entry. If item 7 is ticked
        // bound and the player ticks it unbound, only the unbound entry remains. Unticking adds
        // nothing back.
        tickedEntries.Reset([.. tickedEntries.Where(other => other.ItemIndex != entry.ItemIndex), .. isTicked ? [entry] : Array.Empty<RoleStorageItemValue>()]);
        // Redraws the rows so that the toggle of the bound or unbound counterpart goes off too.
        content.Refresh();
    }

    protected override void SetUp()
    {
        Storage.storage.Bind(this, _ => Refresh());
        // The settings affect only a word in the rows, so the list itself needn't be built again.
        AutoUsePotionManager.GetInstance().settings.Bind(this, _ => content.Refresh());
        // The box may accept items of any type, so a change in each list of the bag can change
        // whether there is something to put in.
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(btFill, _ => RefreshFillButton());
    }

    protected override void OnShow() => Request(Messages.StorageBox);

    /// <summary>
    /// The dialog serves different boxes, so ticks must not carry over to the next one.
    /// </summary>
    protected override void OnHide() => tickedEntries.Reset([]);

    /// <summary>Lists the stored items, followed by the accepted items of which none is stored unbound. Unticks items that are gone.</summary>
    protected override void Refresh()
    {
        iconTitle.Show(Icons.Get(storageBoxTemplate.sprite), Theme.Gold);
        txTitle.Text = storageBoxTemplate.GetName();
        // Runs before the rows are shown, because they ask IsTicked while drawing. An entry whose
        // number has dropped to 0 counts as gone.
        tickedEntries.Reset(tickedEntries.Where(static entry => Storage.storage.Any(stored => stored.ItemNumber > 0 && IsSame(stored, entry))));
        var acceptedItems = storageBoxTemplate.storageBoxItemValues.ConvertAll(static accepted => accepted.itemTemplate);
        // The added entries have number 0 and are unbound. An item stored 5 times bound and not at
        // all unbound therefore gets two rows: x5, which can be taken out, and a grey x0, which
        // can be bought if it is tradable.
        content.Show([
            .. Storage.storage.Where(entry => acceptedItems.Exists(item => item.index.Value == entry.ItemIndex && (int)item.itemType == entry.ItemType)),
            .. acceptedItems.Where(static item => Storage.GetRoleStorageItemNumber(item.index.Value, (int)item.itemType, false) == 0)
                .Select(static item => new RoleStorageItemValue { ItemIndex = item.index.Value, ItemType = (int)item.itemType })]);
        RefreshFillButton();
    }

    /// <summary>Enables the button while the role carries an item that the box accepts.</summary>
    void RefreshFillButton() => btFill.Interactable = StorageBoxManager.AcceptsCarriedItem(storageBoxTemplate);

    void UseAll()
    {
        // Sends only the indexes, without number or binding. This is why SetTicked allows one
        // entry for each index.
        Request(Messages.StorageUse, new Int32Array2Data { Values = { tickedEntries.Select(static entry => entry.ItemIndex) } });
        AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
    }

    void AutoUseAll()
    {
        // Unlike UseAll, this sends a separate request for each ticked item.
        foreach (var entry in tickedEntries)
            Request(Messages.AutoPotion, entry.ItemIndex);
    }

    /// <summary>
    /// Leaves out ItemNumber on purpose, so an entry ticked at 5 still matches after 2 were used.
    /// The generated equality of the message would compare the number too.
    /// </summary>
    static bool IsSame(RoleStorageItemValue one, RoleStorageItemValue other) =>
        (one.ItemIndex, one.ItemType, one.IsBinding) == (other.ItemIndex, other.ItemType, other.IsBinding);

    protected override Node Build()
    {
        var autoUseDaysLeft = VipManager.GetInstance().Watch(VipTypes.VIPAutoPotion);
        var btUseAll = Button("使用", UseAll).PausesAfterTap();
        btAutoUse = Button(Text().Shows(autoUseDaysLeft, static days => $"{Word("自动")}{Space}({days})"), AutoUseAll).PausesAfterTap()
            .ShownWhile(autoUseDaysLeft, static days => days > 0);
        // Both buttons pause after a tap. A change of the stored items ends the pause of the
        // first, a change of the auto-use settings that of the second.
        Storage.storage.Bind(btUseAll, _ => btUseAll.StopWaitingForAnswer());
        AutoUsePotionManager.GetInstance().settings.Bind(btAutoUse, _ => btAutoUse.StopWaitingForAnswer());
        tickedEntries.Bind(btUseAll, items => btUseAll.Interactable = btAutoUse.Interactable = items.Count > 0);
        return Window("",
            Scroll(content = Rows<RoleStorageItemValue, UiStorageBoxItem>(Column().Spacing(Theme.SmallGap))).Awaits(Storage.storage),
            useButtons = Row(btUseAll, btAutoUse),
            btFill = PrimaryButton("快速收纳", () => Request(Messages.StorageFill, storageBoxTemplate.index.Value)))
            .With(out txTitle, out _).WithIcon(out iconTitle);
    }
}

/// <summary>An item in a storage box, and how many of it, which may be 0.</summary>
sealed class UiStorageBoxItem : ListRow<RoleStorageItemValue>
{
    /// <summary>
    /// Limit for taking out if the template is missing or its maxStack isn't positive.
    /// </summary>
    const int DefaultMaxStack = 99;

    ItemSlot slot = null!;
    Label txName = null!;
    Label txTraits = null!;
    Toggle toggle = null!;
    Button btTake = null!;
    Button btBuy = null!;

    protected override void Show(RoleStorageItemValue entry)
    {
        if (DataTemplate.Shipped.FindItem(entry.ItemIndex, entry.ItemType) is not { } item)
            return;
        // Entries with number 0 are the ones that Refresh adds for items not in stock.
        var (isStored, isSupply) = (entry.ItemNumber > 0, entry.ItemType == (int)ItemType.Supplies);
        slot.ShowIcon(item);
        // Must follow ShowIcon, because a stored item keeps the colour that the slot has by then.
        slot.Color = isStored ? slot.Color : Theme.Line;
        txName.Text = $"{item.GetRarityName()} x{entry.ItemNumber:N0}";
        txName.Color = isStored ? Theme.Paper : Theme.MutedPaper;
        txTraits.Text = string.Join(' ', Traits(entry, item, isStored && isSupply).Select(static word => $"[{word}]"));
        txTraits.Node.Active = txTraits.Text != "";
        toggle.Node.Active = isStored && isSupply;
        // Doesn't notify, because the toggle's callback is SetTicked, which would redraw the rows
        // while they are being drawn.
        toggle.SetIsOnWithoutNotify(View<StorageBoxDialog>().IsTicked(entry));
        btTake.Node.Active = isStored;
        // An item that is neither in stock nor tradable has no button at all.
        btBuy.Node.Active = !isStored && TradeRules.IsTradable(item);
    }

    void OpenDetails()
    {
        if (DataTemplate.Shipped.FindItem(Item.ItemIndex, Item.ItemType) is { } item)
            View<ItemDialog>().Show(item, Item.ItemNumber, Item.IsBinding, "", ActionsFor(Item, item));
    }

    /// <summary>
    /// The actions capture the entry they were made for, so they still act on it if the row shows
    /// another item by the time one is chosen.
    /// </summary>
    IEnumerable<ButtonInfo> ActionsFor(RoleStorageItemValue entry, ItemTemplate item)
    {
        if (entry.ItemNumber > 0)
            yield return new("取出", ItemDialog.CloseThen(() => TakeOut(entry)));
        if (TradeRules.IsTradable(item))
            yield return new("购买", ItemDialog.CloseThen(() => View<FastBuyItemDialog>().Show(item))) { Color = Theme.Jade };
        if (entry.ItemNumber > 0)
            yield return new("分享", () => ChatManager.GetInstance().ShareStored(entry.ItemId));
    }

    static IEnumerable<string> Traits(RoleStorageItemValue entry, ItemTemplate item, bool isUsable)
    {
        if (entry.IsBinding || item.cantTrade)
            yield return Word("绑定");
        if (isUsable && AutoUsePotionManager.GetInstance().IsAutoEat(entry.ItemIndex))
            yield return Word("自动使用");
    }

    /// <summary>Takes out as many items as fit into one slot of the bag.</summary>
    void TakeOut(RoleStorageItemValue entry)
    {
        var maxStack = DataTemplate.Shipped.FindItem(entry.ItemIndex, entry.ItemType)?.maxStack.Value ?? 0;
        // With 250 stored and no valid maxStack, three calls take out 99, 99 and 52. Only the last
        // one empties the entry.
        var number = Math.Min(entry.ItemNumber, maxStack > 0 ? maxStack : DefaultMaxStack);
        StorageBoxManager.GetInstance().TakeOut(entry, number);
        // The row now shows a button for buying, or another item, so ignore the second of two quick taps. If items are left, a second tap takes out more.
        if (number == entry.ItemNumber)
            btTake.IgnoreSecondTap();
    }

    void Buy()
    {
        if (DataTemplate.Shipped.FindItem(Item.ItemIndex, Item.ItemType) is { } item)
            View<FastBuyItemDialog>().Show(item);
    }

    protected override Node Build() => Pressable(Row(
        slot = ItemSlot(Theme.TouchSize),
        Column(txName = Text().Bold().OneLine(), txTraits = Muted("", Theme.SmallText).OneLine()).Spacing(2).GrowX(),
        toggle = Toggle("", isOn => View<StorageBoxDialog>().SetTicked(Item, isOn)).Width(64),
        btTake = Button("取出", () => TakeOut(Item)).Width(180),
        btBuy = Button("购买", Buy).Width(180)).Padding(new Insets(12, 8)).Background(Theme.Card), OpenDetails);
}

using Lantern.Game.Foundation.Audio;
using Proto;

namespace Lantern.Game.Items;

/// <summary>
/// Lists the items to dismantle, and what the player gets for them. While the list has items, a tap on an item in the bag adds or removes it. A button starts
/// and stops the dismantling, and a change of the list by the player also stops it.
/// </summary>
public sealed class DeleteListDialog : BaseDialog<DeleteListDialog>
{
    const float SecondsBetweenRequests = 0.5f;

    /// <summary>Time between the taps of a double tap, and of one that was too slow, in milliseconds.</summary>
    const int MaxDoubleTapMilliseconds = 199, MaxSlowDoubleTapMilliseconds = 400;

    readonly WatchedList<EncryptionItemData> listedItems = new([]);
    readonly Watched<bool> isDismantling = new(false);
    float secondsSinceRequest;
    long tappedItemId;
    long tapTime;
    ScrollView scrollRect = null!;
    Button btStart = null!;

    public WatchedList<EncryptionItemData> GetDeleteList() => listedItems;

    public bool IsOpened() => listedItems.Count > 0;

    public bool IsInDeleteList(EncryptionItemData item) => listedItems.Any(listed => listed.Id == item.Id);

    public static bool CanDismantle(EncryptionItemData item) =>
        !item.IsLocked && !ItemUtil.IsTooValuableToDismantle(item.EnchantExp, item.ForgeExp)
            && DataTemplate.Shipped.FindItem(item.ItemIndex, item.ItemType) is { CanBeSold: true };

    public static bool IsForgedOrEnchanted(EncryptionItemData item) =>
        item is not { ItemExtraValue: 0, ItemExtraValue2: 0, ForgeExp: 0, EnchantExp: 0, ItemExtraValue3: 0 };

    public void AddItem(EncryptionItemData item) => AddItems([item]);

    public void AddItems(IEnumerable<EncryptionItemData> items)
    {
        EncryptionItemData[] newItems = [.. items.Where(item => !IsInDeleteList(item))];
        if (newItems.Length == 0)
            return;
        isDismantling.Value = false;
        listedItems.Reset([.. listedItems, .. newItems]);
        OpenIfClosed();
        GameManager.GetInstance().RunNextFrame(() => scrollRect.VerticalPosition = 0);
    }

    public void RemoveItem(EncryptionItemData item) => RemoveItems([item]);

    public void RemoveItems(IEnumerable<EncryptionItemData> items)
    {
        var removedIds = items.Select(static item => item.Id).ToHashSet();
        if (!listedItems.Any(item => removedIds.Contains(item.Id)))
            return;
        isDismantling.Value = false;
        KeepOnly(item => !removedIds.Contains(item.Id));
        if (IsOpened())
            OpenIfClosed();
    }

    /// <summary>
    /// Returns whether a tap on an item in the bag changes the list. The second tap of a double tap, even of a slow one, does so even if the first one has
    /// emptied the list.
    /// </summary>
    public bool HandlesTap(EncryptionItemData item) => IsOpened() || IsSecondTap(item, MaxSlowDoubleTapMilliseconds);

    /// <summary>Handles a tap on an item in the bag: adds it to the list or removes it. A double tap also adds or removes other items of its kind.</summary>
    public void OnTap(EncryptionItemData item)
    {
        var isSecondTap = IsSecondTap(item);
        (tappedItemId, tapTime) = isSecondTap ? (0, 0) : (item.Id, TimeUtils.GetInstance().RunTime());
        if (!isSecondTap)
        {
            if (IsInDeleteList(item))
                RemoveItem(item);
            else
                AddItem(item);
            return;
        }
        // The first tap has removed the only item on the list. Add it again, because the double tap is meant to add all items of its kind.
        if (!IsOpened())
            AddItem(item);
        var itemsOfKind = RoleInventoryManager.GetInstance().GetList((ItemType)item.ItemType)
            .Where(other => (other.ItemIndex, other.IsBinding, other.IsBroken) == (item.ItemIndex, item.IsBinding, item.IsBroken));
        // Equipment that was forged or enchanted is only added if the player taps it.
        if (IsInDeleteList(item))
            AddItems(itemsOfKind.Where(static other => CanDismantle(other) && !IsForgedOrEnchanted(other)));
        else
            RemoveItems(itemsOfKind);
    }

    public override void Back() => ClearAll();

    protected override void SetUp()
    {
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).AddListener(_ => OnItemsChanged());
        isDismantling.AddListener(isOn =>
        {
            if (isOn)
                GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
            else
                GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);
        });
    }

    bool IsSecondTap(EncryptionItemData item, int maxMilliseconds = MaxDoubleTapMilliseconds) =>
        tappedItemId == item.Id && TimeUtils.GetInstance().RunTime() - tapTime <= maxMilliseconds;

    /// <summary>Updates the listed items, and removes those that are gone or can't be dismantled any more.</summary>
    void OnItemsChanged()
    {
        if (!IsOpened())
            return;
        var inventory = RoleInventoryManager.GetInstance();
        EncryptionItemData[] currentItems =
            [.. listedItems.Select(listed => inventory.GetList((ItemType)listed.ItemType).FirstOrDefault(item => item.Id == listed.Id))
                .OfType<EncryptionItemData>().Where(CanDismantle)];
        if (!currentItems.SequenceEqual(listedItems))
            Set(currentItems);
    }

    /// <summary>
    /// Opens the dialog and the bag, where the player selects more items, if they are closed. A battle other than the idle one closes them, but keeps the list.
    /// </summary>
    void OpenIfClosed()
    {
        if (!View<InventoryPanel>().IsShown)
            View<InventoryPanel>().Show((ItemType)listedItems[^1].ItemType);
        if (!Node.Active)
            Show();
    }

    void StartOrStop()
    {
        secondsSinceRequest = SecondsBetweenRequests;
        isDismantling.Value = !isDismantling.Value && IsOpened();
        if (isDismantling.Value)
            AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        // Ignore the second of two quick taps, which would stop the dismantling again.
        btStart.IgnoreSecondTap();
    }

    void OnFixedStep()
    {
        secondsSinceRequest += App.Clock.FixedDelta;
        if (secondsSinceRequest <= SecondsBetweenRequests)
            return;
        secondsSinceRequest = 0;
        var next = listedItems[0];
        ObtainDialog.GetInstance().MarkNextAsFromPlayer();
        Request(Messages.ItemRemoval, new Int64Array2Data { Values = { next.Id, next.ItemType } });
        KeepOnly(item => item != next);
    }

    void KeepOnly(Func<EncryptionItemData, bool> isKept) => Set([.. listedItems.Where(isKept)]);

    void Set(EncryptionItemData[] items)
    {
        listedItems.Reset(items);
        if (items.Length > 0)
            return;
        isDismantling.Value = false;
        Hide();
    }

    void ClearAll() => Set([]);

    /// <summary>Returns a text with everything that the player gets for the items, added up for each kind.</summary>
    static string GainsText(IEnumerable<EncryptionItemData> items) => string.Join("  ", items
        .SelectMany(static item => ItemUtil.GetInstance().GetSellRewards(item))
        .GroupBy(static reward => reward.Item)
        .Select(static rewards => $"{rewards.Key.GetRarityName()} x{rewards.Sum(static reward => reward.Number):N0}")
        .DefaultIfEmpty(Word("什么也没有。")));

    /// <summary>Creates the dialog. It only covers the upper part of the screen, so that the bag below can be used.</summary>
    protected override Node Build() => Column(Column(
        Layer(Title("拆解").Stretch(new Insets(Theme.TouchSize, 0)), IconButton("cross", ClearAll).Pin(1, 0.5f)).Height(64),
        scrollRect = Scroll(Rows<EncryptionItemData, UiDeleteItem>(88, "", 3).Shows(listedItems)),
        Muted("点选背包里的道具,连点两下选中同类。", Theme.SmallText).Centered(),
        Text("", Theme.SmallText).Centered().Shows(listedItems, static items => $"获得:{GainsText(items)}"),
        Row(Button("取消", ClearAll), btStart = PrimaryButton(Text().Shows(isDismantling, static isOn => isOn ? "停止" : "拆解"), StartOrStop)))
        .Padding(new Insets(Theme.Margin)).Height(InventoryPanel.HeadHeight - Theme.Margin).Background(Theme.Window)).Padding(Theme.Margin).Stretch();
}

using Proto;

namespace Lantern.Game.Items;

/// <summary>
/// What is to be dismantled, and what that will give. While there is something on the list, a tap in the bag adds or removes. Then
/// one thing goes after the other, until the player stops it; so does any change of the list by hand.
/// </summary>
public sealed class DeleteListDialog : BaseDialog<DeleteListDialog>
{
    const float Pause = 0.5f;

    /// <summary>The second tap of a quick pair means all of the kind.</summary>
    const int DoubleTap = 199;

    readonly WatchedList<EncryptionItemData> localItemDatas = new([]);
    readonly Watched<bool> autoSell = new(false);
    float sellCounter;
    long selectItemId;
    long deleteSelectTime;
    ScrollView scrollRect = null!;
    Button btStart = null!;

    public WatchedList<EncryptionItemData> GetDeleteList() => localItemDatas;

    public bool IsOpened() => localItemDatas.Count > 0;

    public bool IsInDeleteList(EncryptionItemData item) => localItemDatas.Any(listed => listed.Id == item.Id);

    /// <summary>What is locked stays, and so does a piece that much has been put into.</summary>
    public static bool IsAllowed(EncryptionItemData item) =>
        !item.IsLocked && !ItemUtil.IsTooDear(item.EnchantExp, item.ForgeExp)
            && DataTemplate.Shipped.FindItem(item.ItemIndex, item.ItemType) is { CanBeSold: true };

    /// <summary>Whether the player has forged or enchanted it.</summary>
    public static bool IsWorkedOn(EncryptionItemData item) =>
        item is not { ItemExtraValue: 0, ItemExtraValue2: 0, ForgeExp: 0, EnchantExp: 0, ItemExtraValue3: 0 };

    public void AddItem(EncryptionItemData item) => AddItems([item]);

    public void AddItems(IEnumerable<EncryptionItemData> items)
    {
        EncryptionItemData[] added = [.. items.Where(item => !IsInDeleteList(item))];
        if (added.Length == 0)
            return;
        autoSell.Value = false;
        localItemDatas.Reset([.. localItemDatas, .. added]);
        ShowAgain();
        GameManager.GetInstance().RunNextFrame(() => scrollRect.VerticalPosition = 0);
    }

    public void RemoveItem(EncryptionItemData item) => RemoveItems([item]);

    public void RemoveItems(IEnumerable<EncryptionItemData> items)
    {
        var gone = items.Select(static item => item.Id).ToHashSet();
        if (!localItemDatas.Any(item => gone.Contains(item.Id)))
            return;
        autoSell.Value = false;
        Keep(item => !gone.Contains(item.Id));
        if (IsOpened())
            ShowAgain();
    }

    /// <summary>Whether a tap on a thing in the bag is about the list: also the second of a pair whose first has emptied it.</summary>
    public bool IsMeant(EncryptionItemData item) => IsOpened() || IsSecondTap(item);

    /// <summary>On a thing in the bag: puts it on the list or takes it off; twice, and all of its kind follow it.</summary>
    public void Tap(EncryptionItemData item)
    {
        var isSecond = IsSecondTap(item);
        (selectItemId, deleteSelectTime) = isSecond ? (0, 0) : (item.Id, TimeUtils.GetInstance().RunTime());
        if (!isSecond)
        {
            if (IsInDeleteList(item))
                RemoveItem(item);
            else
                AddItem(item);
            return;
        }
        // The only one on the list, with which the player has begun: he wants the others, too.
        if (!IsOpened())
            AddItem(item);
        var alike = RoleInventoryManager.GetInstance().GetList((ItemType)item.ItemType)
            .Where(other => (other.ItemIndex, other.IsBinding, other.IsBroken) == (item.ItemIndex, item.IsBinding, item.IsBroken));
        // What he has put work into follows no other: he has to choose each himself.
        if (IsInDeleteList(item))
            AddItems(alike.Where(static other => IsAllowed(other) && !IsWorkedOn(other)));
        else
            RemoveItems(alike);
    }

    public override void Back() => ClearAll();

    protected override void SetUp()
    {
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).AddListener(_ => Follow());
        autoSell.AddListener(isOn =>
        {
            if (isOn)
                GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
            else
                GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);
        });
    }

    bool IsSecondTap(EncryptionItemData item) => selectItemId == item.Id && TimeUtils.GetInstance().RunTime() - deleteSelectTime <= DoubleTap;

    /// <summary>The list shows its things as they are now, and forgets those that are gone or locked.</summary>
    void Follow()
    {
        if (!IsOpened())
            return;
        var inventory = RoleInventoryManager.GetInstance();
        EncryptionItemData[] now =
            [.. localItemDatas.Select(listed => inventory.GetList((ItemType)listed.ItemType).FirstOrDefault(item => item.Id == listed.Id))
                .OfType<EncryptionItemData>().Where(IsAllowed)];
        if (!now.SequenceEqual(localItemDatas))
            Set(now);
    }

    /// <summary>A fight puts it away, and leaves the list as it is.</summary>
    void ShowAgain()
    {
        if (!Node.Active)
            Show();
    }

    void StartOrStop()
    {
        sellCounter = Pause;
        autoSell.Value = !autoSell.Value && IsOpened();
        // The second of two quick taps would stop it again.
        btStart.Renew();
    }

    void OnFixedStep()
    {
        sellCounter += App.Clock.FixedDelta;
        if (sellCounter <= Pause)
            return;
        sellCounter = 0;
        var next = localItemDatas[0];
        ObtainDialog.GetInstance().ExpectFromPlayer();
        Request(Messages.ItemRemoval, new Int64Array2Data { Values = { next.Id, next.ItemType } });
        Keep(item => item != next);
    }

    void Keep(Func<EncryptionItemData, bool> isKept) => Set([.. localItemDatas.Where(isKept)]);

    void Set(EncryptionItemData[] items)
    {
        localItemDatas.Reset(items);
        if (items.Length > 0)
            return;
        autoSell.Value = false;
        Hide();
    }

    void ClearAll() => Set([]);

    /// <summary>All that the list gives, each thing once.</summary>
    static string GainsOf(IEnumerable<EncryptionItemData> items) => string.Join("  ", items
        .SelectMany(static item => ItemUtil.GetInstance().GetSellRewards(item))
        .GroupBy(static reward => reward.Item)
        .Select(static rewards => $"{rewards.Key.GetRarityName()} x{rewards.Sum(static reward => reward.Number):N0}"));

    /// <summary>It leaves the lower part of the screen to the bag.</summary>
    protected override Node Build() => Column(Column(
        Layer(Title("拆解").Stretch(new Insets(Theme.TouchSize, 0)), IconButton("cross", ClearAll).Pin(1, 0.5f)).Height(64),
        scrollRect = Scroll(Rows<EncryptionItemData, UiDeleteItem>(88, "", 3).Shows(localItemDatas)),
        Muted("点选背包里的道具,连点两下选中同类。", Theme.SmallText).Centered(),
        Text("", Theme.SmallText).Centered().Shows(localItemDatas, static items => $"获得:{GainsOf(items)}"),
        Row(Button("取消", ClearAll), btStart = PrimaryButton(Text().Shows(autoSell, static isOn => isOn ? "停止" : "拆解"), StartOrStop)))
        .Padding(new Insets(Theme.Margin)).Height(InventoryPanel.HeadHeight).On(Theme.Window)).Padding(new Insets(12)).Stretch();
}

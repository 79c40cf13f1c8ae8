/*
 * Lets the player pick an item from a list, in one of two modes. PickEquipment offers given pieces
 * and closes itself before it reports the choice; PickItem looks up spare items in the bag, adds
 * stored items and sources, and leaves closing to its callbacks. Both first set the callback and
 * then hand a fill action to Show. A tap on a row reaches Choose, which sends equipment through
 * EquipmentDialog for confirmation and reports other items at once.
 */
using Lantern.Game.Equipment;

namespace Lantern.Game.Items;

/// <summary>Lets the player choose an item. For equipment, the details are shown before the choice is confirmed.</summary>
public sealed class InventoryItemPickDialog : BaseDialog<InventoryItemPickDialog>
{
    Action<EncryptionItemData> onChosen = static _ => { };
    /// <summary>
    /// PickEquipment doesn't set this action. It hides the row whose button calls it instead.
    /// </summary>
    Action useStoredItems = static () => { };
    ItemSlot titleIcon = null!;
    Label txTitle = null!;
    Label txTip = null!;
    RowList<EncryptionItemData, UiInventoryPickItem> choices = null!;
    CostRow storedItems = null!;
    ActionButtons sourceActions = null!;

    /// <summary>Lets the player choose one of these pieces of equipment.</summary>
    public void PickEquipment(IEnumerable<EncryptionItemData> items, Action<EncryptionItemData> callback, string tip = "")
    {
        // Hides first, so that the callback can open another view, or this one again, without
        // having it closed afterwards.
        onChosen = item =>
        {
            Hide();
            callback(item);
        };
        Show(() =>
        {
            titleIcon.Show(Icons.Get("knapsack"), Theme.Gold);
            Fill(Word("选择装备"), Word(tip), items);
            // Both modes share these views, so whatever an earlier PickItem showed has to be
            // hidden.
            storedItems.Node.Active = sourceActions.Node.Active = false;
        });
    }

    /// <summary>
    /// Lets the player choose what to hand in: a stack or piece from the bag, or the items in the storage boxes. A piece has to be forged to the given level.
    /// Further buttons lead to ways to get the item. The dialog stays open until a callback closes it.
    /// </summary>
    public void PickItem(ItemTemplate item, int forgeLevel, Action<EncryptionItemData> callback, Action onUseStored)
    {
        (onChosen, useStoredItems) = (callback, onUseStored);
        // The bag, the boxes and the sources are read inside this action, so each run shows their
        // current state.
        Show(() =>
        {
            titleIcon.ShowIcon(item);
            Fill(item is EquipmentTemplate ? $"{item.GetRarityName()} +{forgeLevel}" : item.GetRarityName(), ItemSources.WhereToFind(item),
                RoleInventoryManager.GetInstance().GetSpare(item, forgeLevel));
            var stored = StorageBoxManager.GetInstance().GetRoleStorageItemNumber(item.index.Value, (int)item.itemType, true);
            var storedText = ItemUtil.GetInstance().GetRarityColorString(item, $"{item.GetName()} x{stored:N0}");
            storedItems.Show($"[{Word("收纳箱")}]{Space}{storedText}", "", true);
            // The row appears from one stored item upwards. The needed quantity isn't known here,
            // so the caller's action has to deal with it.
            storedItems.Node.Active = stored > 0;
            // Without a main action, no source is highlighted. Show also makes the group visible
            // again if there are sources, which undoes the hiding in PickEquipment.
            sourceActions.Show(ItemSources.ActionsToGet(item), hasMain: false);
        });
    }

    /// <summary>
    /// Binds the lists of all item types, because either mode may show any of them, and the
    /// storage, because the stored number depends on it.
    /// </summary>
    protected override void SetUp()
    {
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, _ => Refresh());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => Refresh());
    }

    /// <summary>
    /// For equipment, onChosen is read only on confirmation, so it is the callback set at that
    /// time. If EquipmentDialog returns null, no listener is set and nothing is chosen.
    /// </summary>
    internal void Choose(EncryptionItemData item)
    {
        if (item.ItemType == (int)ItemType.Equipment)
            View<EquipmentDialog>().Show(item, EquipmentShowType.Confirm)?.SetConfirmListener(() => onChosen(item));
        else
            onChosen(item);
    }

    void Fill(string title, string tip, IEnumerable<EncryptionItemData> items)
    {
        txTitle.Text = title;
        txTip.Text = tip;
        txTip.Node.Active = tip != "";
        choices.Show(items);
    }

    /// <summary>
    /// The lambda reads useStoredItems at each tap; passing the field itself would keep the action
    /// that was set when the view was built.
    /// </summary>
    protected override Node Build() => Window("",
        txTip = Text().Centered(),
        Scroll(choices = Rows<EncryptionItemData, UiInventoryPickItem>(124, "背包里没有合适的。")),
        storedItems = CostRow(Button("提交", () => useStoredItems())),
        sourceActions = Node.Create<ActionButtons>()).With(out txTitle, out _).WithIcon(out titleIcon);
}

sealed class UiInventoryPickItem : ListRow<EncryptionItemData>
{
    ItemDataSlot itemIcon = null!;
    Label txName = null!;
    Label txDetails = null!;
    Label txHandIn = null!;

    protected override void Show(EncryptionItemData item)
    {
        itemIcon.Show(item);
        if (ItemUtil.GetInstance().FindTemplate(item) is not { } template)
            return;
        // A tap on a piece of equipment only opens its details.
        txHandIn.Node.Active = template is not EquipmentTemplate;
        if (template is not EquipmentTemplate piece)
        {
            // For a stack, ItemParam is the count. For equipment it holds stats, so the part below
            // passes the whole item on instead of printing it as a number.
            txName.Text = $"{template.GetRarityName()} x{item.ItemParam:N0}";
            txDetails.Text = ItemUtil.BindingTag(template, item.IsBinding);
            txDetails.Node.Active = txDetails.Text != "";
            return;
        }
        txName.Text = ItemUtil.GetInstance().GetRarityColorString(piece,
            $"Lv.{piece.level} {piece.GetName()} {ItemUtil.GetInstance().GetForgeTitleText(piece, item)}");
        // The same row may have shown an unbound stack before, which hides this label.
        txDetails.Node.Active = true;
        // The enchantment part is added only above 0, so a piece without it shows its power with
        // no dangling separator.
        txDetails.Text = string.Join(" · ",
        [
            PieceComparison.PowerText(piece, item),
            .. item.EnchantExp > 0 ? [$"{Word("附魔经验")} {item.EnchantExp:N0}"] : Array.Empty<string>(),
        ]);
    }

    /// <summary>
    /// The whole row is the button. Item is read at the tap, so a reused row hands over the item it
    /// shows now.
    /// </summary>
    protected override Node Build() => Button(Row(
        (itemIcon = Node.Create<ItemDataSlot>()).Size(104, 104),
        Column(txName = Text("", 30).Bold().OneLine(), txDetails = Muted("", Theme.SmallText).OneLine()).Spacing(4).GrowX(),
        txHandIn = Text("提交", Theme.ButtonText, Theme.Gold).Bold().OneLine())
        .Padding(new Insets(12, 8, Theme.Margin, 8)),
        () => View<InventoryItemPickDialog>().Choose(Item));
}

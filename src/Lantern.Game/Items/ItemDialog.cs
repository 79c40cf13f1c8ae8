namespace Lantern.Game.Items;

/// <summary>Shows an item with its description and the actions that are possible. Equipment has a dialog of its own.</summary>
public sealed class ItemDialog : BaseDialog<ItemDialog>
{
    /// <summary>The shown item if the role carries it, otherwise null. Only such an item can change while the dialog is open.</summary>
    EncryptionItemData? carriedItem;
    ItemHead head = null!;
    ItemDetails details = null!;
    ActionButtons buttonGroup = null!;

    /// <summary>Shows an item that the role doesn't carry, with a note below its description.</summary>
    public void Show(ItemTemplate template, long number = 1, bool isBound = false, string note = "", params IEnumerable<ButtonInfo> actions)
    {
        carriedItem = null;
        Show(() => Fill(template, number, isBound, note, actions));
    }

    /// <summary>Shows an item that the role carries, with its actions. If the item is gone by now, it is shown without actions.</summary>
    public void Show(EncryptionItemData item)
    {
        if (ItemUtil.GetInstance().FindTemplate(item) is not { } template)
            return;
        carriedItem = item;
        Show(() =>
        {
            if (carriedItem is not null)
                Fill(carriedItem, template);
        });
        if (!IsShown)
            Show(template, item.ItemParam, item.IsBinding); // The size of the stack. Only for equipment, ItemParam contains stats.
    }

    /// <summary>Wraps an action so that it closes this dialog first.</summary>
    public static Action CloseThen(Action action) => () =>
    {
        View<ItemDialog>().Hide();
        action();
    };

    protected override void SetUp()
    {
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, OnItemsChanged);
    }

    protected override void OnHide() => carriedItem = null;

    /// <summary>Shows changes of the item at once, and closes the dialog when the item is gone.</summary>
    void OnItemsChanged(IReadOnlyList<EncryptionItemData> items)
    {
        if (carriedItem is null || items != RoleInventoryManager.GetInstance().GetList((ItemType)carriedItem.ItemType))
            return;
        var currentItem = items.FirstOrDefault(item => item.Id == carriedItem.Id);
        if (currentItem is null)
            Hide();
        else if (currentItem != carriedItem && ItemUtil.GetInstance().FindTemplate(currentItem) is { } template)
            Fill(currentItem, template);
    }

    void Fill(EncryptionItemData item, ItemTemplate template)
    {
        carriedItem = item;
        Fill(template, item.ItemParam, item.IsBinding, "", CarriedItemActions.Actions(item, template));
    }

    void Fill(ItemTemplate template, long number, bool isBound, string note, IEnumerable<ButtonInfo> actions)
    {
        head.Show(template, number, ItemUtil.BindingTag(template, isBound));
        details.Show(template, note);
        // A carried material can't be used here: it can only be sold, locked, stored and so on.
        buttonGroup.Show(actions, hasMain: carriedItem is null || template.itemType != ItemType.Item);
    }

    protected override Node Build() =>
        Window("道具详情", head = Node.Create<ItemHead>(), details = Node.Create<ItemDetails>(), buttonGroup = Node.Create<ActionButtons>());
}

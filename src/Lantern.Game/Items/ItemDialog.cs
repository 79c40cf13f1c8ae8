namespace Lantern.Game.Items;

/// <summary>All about one thing: what it is good for, and whatever can be done with it in the place where it lies. Equipment has a dialog of its own.</summary>
public sealed class ItemDialog : BaseDialog<ItemDialog>
{
    /// <summary>Only what the role carries can change while it is looked at.</summary>
    EncryptionItemData? carried;
    ItemHead head = null!;
    ItemDetails details = null!;
    ActionButtons buttonGroup = null!;

    /// <summary>The note stands below the description.</summary>
    public void Show(ItemTemplate template, long number = 1, bool isBound = false, string note = "", params IEnumerable<ButtonInfo> actions)
    {
        carried = null;
        Show(() => Fill(template, number, isBound, note, actions));
    }

    /// <summary>One that the role carries, with all that can be done with it. One that is gone by now can still be read about.</summary>
    public void Show(EncryptionItemData item)
    {
        if (ItemUtil.GetInstance().Find(item) is not { } template)
            return;
        carried = item;
        Show(() =>
        {
            if (carried is not null)
                Fill(carried, template);
        });
        if (!IsShown)
            Show(template, item.ItemParam, item.IsBinding);
    }

    /// <summary>What is done with the thing leads away from here.</summary>
    public static Action Closing(Action action) => () =>
    {
        View<ItemDialog>().Hide();
        action();
    };

    protected override void SetUp()
    {
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, Follow);
    }

    protected override void OnHide() => carried = null;

    /// <summary>What the server makes of it shows at once; what has been used up isn't there any more.</summary>
    void Follow(IReadOnlyList<EncryptionItemData> items)
    {
        if (carried is null || items != RoleInventoryManager.GetInstance().GetList((ItemType)carried.ItemType))
            return;
        var now = items.FirstOrDefault(item => item.Id == carried.Id);
        if (now is null)
            Hide();
        else if (now != carried && ItemUtil.GetInstance().Find(now) is { } template)
            Fill(now, template);
    }

    void Fill(EncryptionItemData item, ItemTemplate template)
    {
        carried = item;
        Fill(template, item.ItemParam, item.IsBinding, "", CarriedItem.Actions(item, template));
    }

    void Fill(ItemTemplate template, long number, bool isBound, string note, IEnumerable<ButtonInfo> actions)
    {
        head.Show(template, number, ItemUtil.BindingTag(template, isBound));
        details.Show(template, note);
        buttonGroup.Show(actions, hasMain: carried is null || template.itemType != ItemType.Item);
    }

    protected override Node Build() =>
        Window("道具详情", head = Node.Create<ItemHead>(), details = Node.Create<ItemDetails>(), buttonGroup = Node.Create<ActionButtons>());
}

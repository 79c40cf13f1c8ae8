/*
 * Asks for confirmation before one item or stack is dismantled, and lists the rewards. Show stores
 * the item, and Fill draws it. While the dialog exists, OnItemsChanged replaces the stored item
 * with its current state from the bag, or closes the dialog when it is gone. Dismantle sends the
 * id and type of the stored item.
 */
using Lantern.Game.Foundation.Audio;
using Proto;

namespace Lantern.Game.Items;

/// <summary>Shows what the player gets for dismantling an item, and asks for confirmation.</summary>
public sealed class SellConfirmDialog : BaseDialog<SellConfirmDialog>
{
    /// <summary>
    /// Starts as an empty item instead of null, because OnItemsChanged reads its type and may run
    /// before the first Show.
    /// </summary>
    EncryptionItemData localItemData = new();
    Label txTitle = null!;
    Label txWarning = null!;
    RowList<Gain, GainRow> rewards = null!;

    public void Show(EncryptionItemData item)
    {
        localItemData = item;
        // Reads the field and not the parameter, so that a later redraw shows the item that
        // OnItemsChanged has stored since.
        Show(() => Fill(localItemData));
    }

    protected override void SetUp()
    {
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, OnItemsChanged);
    }

    /// <summary>Shows the current number of items, because the whole stack is dismantled. Closes the dialog if none is left.</summary>
    void OnItemsChanged(IReadOnlyList<EncryptionItemData> items)
    {
        // The handler is bound to the lists of all types. Without this check, a change in another
        // list would find no item with this id and close the dialog.
        if (items != RoleInventoryManager.GetInstance().GetList((ItemType)localItemData.ItemType))
            return;
        var currentItem = items.FirstOrDefault(item => item.Id == localItemData.Id);
        if (currentItem is null)
            Hide();
        else if (currentItem != localItemData)
        {
            localItemData = currentItem;
            Refresh();
        }
    }

    void Fill(EncryptionItemData item)
    {
        var number = RoleInventoryManager.NumberOf(item);
        // A stack of 30 gets "x30" after its name, a single item only the name.
        txTitle.Text = $"{ItemUtil.GetInstance().FindTemplate(item)?.GetRarityName()}{(number > 1 ? $" x{number:N0}" : "")}";
        List<Gain> gains = [.. ItemUtil.GetInstance().GetSellRewards(item).Select(static reward => Gain.Of(reward.Item, reward.Number, reward.IsBound))];
        rewards.Show(gains);
        // Having no rewards takes precedence, even for a forged piece. The other text is also set
        // for ordinary items, but the next line hides it for them.
        txWarning.Text = Word(gains.Count == 0 ? "什么也没有。" : "这件装备强化或附魔过,拆解后无法找回。");
        txWarning.Node.Active = gains.Count == 0 || DeleteListDialog.IsForgedOrEnchanted(item);
    }

    void Dismantle()
    {
        Request(Messages.ItemRemoval, new Int64Array2Data { Values = { localItemData.Id, localItemData.ItemType } });
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
    }

    protected override Node Build() => Window("",
        Column(Heading("拆解后获得"), Scroll(rewards = Rows<Gain, GainRow>(Column()))).GrowY(),
        txWarning = Text(color: Theme.Cinnabar).Centered(),
        Row(Button("取消", Hide), PrimaryButton("拆解", Dismantle))).WithWidth(760).With(out txTitle, out _);
}

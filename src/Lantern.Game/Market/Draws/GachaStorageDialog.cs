/*
 * Shows the stored prizes and lets the player take them or give them up. Opening the list requests
 * the storage, and the answer refills GachaManager.storage, which the rows follow. A tap opens
 * GachaObtainItemDialog for that prize, where the chosen number applies to both actions. Taking
 * sends its message at once, while giving up asks first; both end in SendAndHide.
 */
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Lists the drawn prizes that the player has neither accepted nor given up yet.</summary>
public sealed class GachaStorageDialog : BaseDialog<GachaStorageDialog>
{
    const int Columns = 5;

    protected override void OnShow() => Request(Messages.GachaStorage, GachaManager.ActiveGacha);

    protected override Node Build() => Window("奖品箱",
        Scroll(Rows<GachaRewardItemValue, UiGachaStorageItem>(150, "还没有奖品。抽到的会先放在这里。", Columns).Shows(GachaManager.GetInstance().storage)));
}

sealed class UiGachaStorageItem : ListRow<GachaRewardItemValue>
{
    ItemSlot slot = null!;

    protected override void Show(GachaRewardItemValue prize)
    {
        // A prize that the shipped data doesn't know still gets a row, with a substitute icon and
        // a muted colour. A tap on it does nothing, because GachaObtainItemDialog.Show returns for
        // such a prize.
        var item = DataTemplate.Shipped.FindItem(prize.ItemIndex, prize.ItemType);
        slot.Show(Icons.Get(item?.sprite ?? "knapsack"), item is null ? Theme.MutedPaper : ItemUtil.GetInstance().GetRarityColor(item),
            item?.spriteColor ?? default);
        slot.Count.Text = $"{prize.ItemNumber}";
        slot.IsBound = prize.IsBound;
    }

    protected override Node Build()
    {
        (slot = ItemSlot(140)).Tapped = () => View<GachaObtainItemDialog>().Show(Item);
        return Row(slot).Aligned(Align.Center, Align.Center);
    }
}

/// <summary>Puts a stored prize into the bag, or gives it up for another item.</summary>
public sealed class GachaObtainItemDialog : BaseDialog<GachaObtainItemDialog>
{
    /// <summary>
    /// Holds the prize while the dialog is open and also after Hide, because the confirmation in
    /// GiveUp reads it later.
    /// </summary>
    GachaRewardItemValue prize = new();
    ItemHead head = null!;
    ItemDetails details = null!;
    CountField number = null!;
    CostRow obtainRow = null!;
    CostRow giveUpRow = null!;

    /// <summary>
    /// Null if there is no such template; the prize can then be taken but not given up.
    /// </summary>
    static GachaTemplate? Gacha => ScriptObjectManager.GetInstance().GetGachaTemplate(GachaManager.ActiveGacha);

    /// <summary>What the player gets for giving up the prize; null if it can't be given up.</summary>
    EditorGachaGiveUpItem? GiveUpReward => Gacha?.gachaGiveUpItems.Find(entry =>
        (entry.giveUpItemTemplate.index.Value, (int)entry.giveUpItemTemplate.itemType) == (prize.ItemIndex, prize.ItemType));

    /// <summary>Whether the prize is broken glass, which can only be given up.</summary>
    bool IsBrokenGlass => prize is { ItemIndex: GachaTemplate.BrokenGlass, ItemType: (int)ItemType.Item };

    public void Show(GachaRewardItemValue prize)
    {
        if (DataTemplate.Shipped.FindItem(prize.ItemIndex, prize.ItemType) is not { } item)
            return;
        // Set before the number, whose change handler runs ShowActions and so reads this prize.
        // The number starts at the full amount.
        this.prize = prize;
        number.Show(prize.ItemNumber, prize.ItemNumber);
        Show(() =>
        {
            head.Show(item, traits: ItemUtil.BindingTag(item, prize.IsBound));
            details.Show(item, GachaManager.GiveUpNote(Gacha, item, prize.IsBound));
            ShowActions();
        });
    }

    void ShowActions()
    {
        // Runs again for each change of the number, because the reward text depends on it. Broken
        // glass hides the first row, and a prize without a give-up reward hides the second.
        obtainRow.Show(Word("放进背包"), "", isPossible: true);
        obtainRow.Node.Active = !IsBrokenGlass;
        giveUpRow.Node.Active = GiveUpReward is not null;
        if (GiveUpReward is { } reward)
            giveUpRow.Show(RewardText(reward), "", isPossible: true);
    }

    /// <summary>
    /// The reward is per piece, so 3 pieces at 200 each read 600. The product is a long to avoid an
    /// overflow.
    /// </summary>
    string RewardText(EditorGachaGiveUpItem reward) => $"{reward.returnItemTemplate.GetName()} x{(long)reward.returnItemNumber.Value * number.Number:N0}";

    /// <summary>Asks for confirmation, then gives up the prize. This can't be undone.</summary>
    void GiveUp()
    {
        // Not null here, since ShowActions hides the row with this button while there is no
        // reward.
        var reward = GiveUpReward!;
        var item = reward.giveUpItemTemplate;
        var gem = IsBrokenGlass ? "<sprite=23>" : "";
        Hide();
        // This dialog is already hidden when the player answers. Nothing is sent unless the player
        // agrees, and the prize then stays in the storage.
        Ask(() => $"{Word("即将放弃")} [{Name()}]\n<color=#849BE4>{Word($"获得:{RewardText(reward)}")}{gem}</color>", () => SendAndHide(Messages.GachaDrop));

        string Name() => ItemUtil.GetInstance().GetRarityColorString(item, $"{item.GetName()} x{number.Number}");
    }

    void SendAndHide(Request<Int64Array2Data> message)
    {
        Hide();
        // Taking and giving up share this layout: gacha, id of the stored prize, number. The id is
        // what tells apart two stored prizes of the same item.
        Request(message, new Int64Array2Data { Values = { GachaManager.ActiveGacha, prize.RewardId, number.Number } });
    }

    protected override Node Build() => Window("道具详情",
        head = Node.Create<ItemHead>(),
        details = Node.Create<ItemDetails>(),
        number = CountField(_ => ShowActions()),
        Column(
            obtainRow = CostRow(PrimaryButton("收下", () => SendAndHide(Messages.GachaTake))),
            giveUpRow = CostRow(Button("放弃", GiveUp))));
}

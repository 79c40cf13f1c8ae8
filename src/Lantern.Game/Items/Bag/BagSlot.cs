/*
 * Shows one worn bag as an icon and, after a tap and a confirmation, requests its removal from the
 * server.
 */
using Proto;

namespace Lantern.Game.Items;

/// <summary>A bag that the role wears. A tap asks whether to take it off.</summary>
sealed class BagSlot : ListRow<BagValue>
{
    ItemSlot slot = null!;

    protected override void Show(BagValue bag)
    {
        var template = ScriptObjectManager.GetInstance().GetItemTemplate(bag.BagIndex);
        // Without a template, the slot shows the plain knapsack on a muted colour. With a template
        // that has no sprite, the knapsack gets the colour of the bag's rarity.
        slot.Show(Icons.Get(template?.sprite ?? "knapsack"), template is null ? Theme.MutedPaper : ItemUtil.GetInstance().GetRarityColor(template));
    }

    void TakeOff()
    {
        var name = ScriptObjectManager.GetInstance().GetItemTemplate(Item.BagIndex)?.GetRarityName();
        if (BagManager.CanTakeOff(Item))
            Ask($"{Word("卸载")} {name}?", () => Request(Messages.BagRemoval, Item.BagId));
        else
            Toast("背包空间不足");
    }

    protected override Node Build() => Press(slot = ItemSlot(Theme.TouchSize), TakeOff);
}

using Proto;

namespace Lantern.Game.Items;

/// <summary>A bag that the role wears. It is red if it can't be taken off, because the items wouldn't fit without it. A tap opens its dialog.</summary>
sealed class WornBagSlot : ListRow<BagValue>
{
    ItemSlot slot = null!;

    protected override void Show(BagValue bag)
    {
        var template = ScriptObjectManager.GetInstance().GetItemTemplate(bag.BagIndex);
        slot.Node.Pose = Pose.Rest with { Tint = BagManager.CanTakeOff(bag) ? Color.White : Color.Lerp(Color.White, Theme.Cinnabar, 0.5f) };
        slot.Show(Icons.Get(template?.sprite ?? "knapsack"), template is null ? Theme.MutedPaper : ItemUtil.GetInstance().GetRarityColor(template),
            template?.spriteColor ?? default);
    }

    protected override Node Build() => Pressable(Row(slot = ItemSlot(Theme.TouchSize)), () => ItemUtil.GetInstance().ShowBagItemData(Item));
}

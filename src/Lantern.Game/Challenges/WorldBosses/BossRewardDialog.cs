/*
 * Lists who received what from a world boss, one row per reward. Show joins the data from the
 * server with the shipped item templates and with the role names in the same message, and hands
 * the resulting Reward records to the rows. Each UiBossRewardsInfoItem then displays one record.
 */
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The items that each player has received from a world boss.</summary>
public sealed class BossRewardDialog : BaseDialog<BossRewardDialog>
{
    RowList<Reward, UiBossRewardsInfoItem> rows = null!;

    /// <summary>
    /// A reward whose item isn't in the shipped data is left out. If the message has no name for
    /// the role, its id is shown instead, so role 1234 appears as "1234". The query is in a
    /// callback because rows is null until Build has run.
    /// </summary>
    public void Show(BossRewardData bossRewardData) => Show(() => rows.Show(
        from found in bossRewardData.BossRewardValues
        let item = DataTemplate.Shipped.FindItem(found.ItemIndex, found.ItemType)
        where item is not null
        let finder = bossRewardData.BossRewardRoleValues.FirstOrDefault(role => role.RoleId == found.RoleId)?.RoleName
        select new Reward(finder ?? $"{found.RoleId}", found.RoleId, item, found.ItemNumber)));

    protected override Node Build() => Window("奖励", Scroll(rows = Rows<Reward, UiBossRewardsInfoItem>(104, "")), PrimaryButton("确定", Hide));

    sealed record Reward(string RoleName, long RoleId, ItemTemplate Item, int Number);

    sealed class UiBossRewardsInfoItem : ListRow<Reward>
    {
        ItemSlot slot = null!;
        Label txRoleName = null!;
        Label txItemName = null!;

        protected override void Show(Reward reward)
        {
            slot.Show(reward.Item);
            // The name is escaped so that markup characters in it show up as text instead of
            // changing the label.
            txRoleName.Text = Word($"{Tags.Escape(reward.RoleName)} 获得");
            // The player's own rewards stand out by colour; they are recognised by role id, not by
            // name.
            txRoleName.Color = reward.RoleId == SyncUtils.GetInstance().GetRoleId() ? Theme.Jade : Theme.MutedPaper;
            txItemName.Text = ItemUtil.GetInstance().GetRarityColorString(reward.Item, $"{reward.Item.GetName()} x{reward.Number:N0}");
        }

        protected override Node Build() => Row(
            slot = ItemSlot(84), Column(txRoleName = Text("", 26).OneLine(), txItemName = Text("", 30).Bold().OneLine()).Spacing(2).GrowX())
            .Padding(new Insets(12, 8)).Background(Theme.Card);
    }
}

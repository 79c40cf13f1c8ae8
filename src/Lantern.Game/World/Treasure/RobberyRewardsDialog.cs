/*
 * Shows the outcome of a claimed or robbed box as a line of text above a list of items, opened by
 * MapBoxManager when a reward message arrives, or a little later if a fight is running.
 */
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.World;

/// <summary>The contents of a treasure box, or of the share that the party has robbed.</summary>
public sealed class RobberyRewardsDialog : BaseDialog<RobberyRewardsDialog>
{
    Label txResult = null!;
    RowList<Gain, GainRow> contentList = null!;
    Sparks sparks = null!;

    public void Show(BoxRewardInfo reward)
    {
        Show(() =>
        {
            // Only the first two results come with a percentage. An unknown type leaves the line
            // empty.
            txResult.Text = reward.RewardsType switch
            {
                BoxRewardType.Own => $"{Word("获得比例")} {reward.RewardsPercent}%",
                BoxRewardType.Robbed => $"{Word("抢夺比列")} {reward.RewardsPercent}%",
                BoxRewardType.Claimed => Word("抢夺失败,宝箱已被领取"),
                BoxRewardType.Empty => Word("抢夺失败,宝箱已被抢光"),
                _ => "",
            };
            // Equipment counts as one piece whatever ItemNum says. For other items, ItemNum is the
            // amount.
            contentList.Show(reward.RewardItemValues.Select(static item =>
                Gain.Of(item.ItemIndex, item.ItemType, item.ItemType == (int)ItemType.Equipment ? 1 : item.ItemNum, false)));
        });
        // A failed robbery that brings no items opens without sparks.
        if (reward.RewardItemValues.Count > 0)
            sparks.Burst(Theme.Gold);
    }

    protected override Node Build() => Window("地图宝箱",
        Row(Layer(Icon("open-treasure-chest", 200).Pin(0.5f, 0.5f), sparks = Layer().Stretch().Node.AddComponent<Sparks>()).Size(200, 200))
            .Aligned(Align.Center, Align.Center),
        txResult = Heading().Centered(),
        Scroll(contentList = Rows<Gain, GainRow>(Column())));
}

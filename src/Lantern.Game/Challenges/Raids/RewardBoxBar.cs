/*
 * Draws a progress bar and places a box on it for each reward, coloured and glowing once earned.
 * Show can be called again with other data: it reuses the boxes it has, adds missing ones and
 * hides the surplus.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Challenges;

/// <summary>The player's progress in the mobs raid, with the reward boxes at the points where they are earned.</summary>
public sealed class RewardBoxBar : Component
{
    const float BoxSize = 112, BarHeight = 32;

    static readonly Color unearnedColor = Theme.Line;

    readonly List<ItemSlot> boxes = [];
    Slider bar = null!;
    Label txProgress = null!;

    public void Show(MobsRaidSpawnDetail raid, long progress)
    {
        // At least 1, because it is the divisor here and for the positions of the boxes.
        var maxProgress = Math.Max(1, raid.maxProgress.Value);
        bar.Value = Math.Clamp((float)progress / maxProgress, 0, 1);
        txProgress.Text = $"{Word("进度")}{Colon}{progress}/{maxProgress}";
        // Runs to the larger count: with 5 boxes and 3 rewards, the last two passes only hide
        // boxes.
        for (var i = 0; i < Math.Max(boxes.Count, raid.progressDrops.Count); i++)
        {
            if (i == boxes.Count)
            {
                boxes.Add(ItemSlot(BoxSize));
                boxes[i].Node.SetParent(bar);
            }
            boxes[i].Node.Active = i < raid.progressDrops.Count;
            if (i < raid.progressDrops.Count)
                Show(boxes[i], raid.progressDrops[i], maxProgress, progress);
        }
    }

    static void Show(ItemSlot box, ProgressDrop reward, int maxProgress, long progress)
    {
        // The first item stands for the whole reward, so each reward needs at least one.
        var item = reward.dropDetail.dropInfoValues.SelectMany(static group => group.dropInfoWeightValues).First().itemTemplate;
        var isEarned = progress >= reward.progress.Value;
        box.Show(Icons.Get(item.sprite), isEarned ? ItemUtil.GetInstance().GetRarityColor(item) : unearnedColor);
        box.Glows = isEarned;
        box.DescribeOnTap(item);
        box.Count.Text = $"{reward.progress}";
        // A reward at 50 of 200 sits at 0.25; one beyond the maximum sits at the end.
        var x = Math.Clamp((float)reward.progress.Value / maxProgress, 0, 1);
        box.Pin(x, 0.5f);
    }

    /// <summary>
    /// The inset of (112 - 32) / 2 = 40 centres the bar in a layer as high as the boxes.
    /// </summary>
    protected override Node Build() => Column(
        (txProgress = Text()).Bold(),
        Layer((bar = Bar(Theme.Violet, BarHeight)).Stretch(new Insets(0, (BoxSize - BarHeight) / 2))).Height(BoxSize));
}

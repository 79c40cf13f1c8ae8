/*
 * Lists the bosses in immortalBosses, which OnShow requests, with the guild's damage as progress
 * toward the next reward. Each row finds its template by BossIndex, and from it the step that the
 * damage has reached. From a row the player can claim a reward, open the damage ranking or begin a
 * fight, which GuildShareBossManagerV2 runs.
 */
using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The bosses that can't be killed. The guild is rewarded for the damage of all its members.</summary>
public sealed class GuildShareBossInfoDialog : BaseDialog<GuildShareBossInfoDialog>
{
    protected override void OnShow() => Request(Messages.GuildShareBossesV2);

    protected override Node Build() =>
        Page("共讨凶兽", Rows<GuildShareBossValue, UiGuildShareBossItemView>(Column().GrowY()).Shows(GuildBossManager.GetInstance().immortalBosses));
}

sealed class UiGuildShareBossItemView : ListRow<GuildShareBossValue>
{
    BossCard card = null!;
    Button btReward = null!;
    Image rewardIcon = null!;
    Label txReward = null!;
    Button btChallenge = null!;
    Label txChallenge = null!;

    static GuildShareBossTemplate? TemplateOf(GuildShareBossValue value) => ScriptObjectManager.GetInstance().GetGuildShareBossTemplate(value.BossIndex);

    /// <summary>
    /// True while fewer rewards have been taken than earned: with 2 taken of 3, one is waiting.
    /// Both the look of the reward button and the effect of a tap on it depend on this.
    /// </summary>
    bool HasReward => Item.CurrentObtainRewardTimes < Item.RewardTimes;

    protected override void Show(GuildShareBossValue value)
    {
        // Without a template there is no stage, name or step to show, so the row keeps what it
        // had.
        if (TemplateOf(value) is not { } boss)
            return;
        var condition = GuildBossManager.GuildLevelCondition(boss.guildLevel.Value);
        card.Show(boss.mapModuleTemplate, boss, boss.GetName(), condition);
        ShowStep(boss.StepAt(value.CurrentDamage), value.CurrentDamage);
        (rewardIcon.Sprite, rewardIcon.Color) = (Icons.Get(HasReward ? "open-treasure-chest" : "chest"), HasReward ? Theme.Gold : Theme.MutedPaper);
        // Both cases set a style, because the same row can show a waiting reward now and none
        // after it has been claimed.
        btReward.Background(HasReward
            ? Theme.Button with { Border = Theme.Gold, BorderWidth = 3, Glow = Theme.Gold.WithAlpha(0.5f), GlowSize = 16 }
            : Theme.Button);
        txReward.Text = $"{value.RewardTimes}/{value.RewardMaxTimes}";
        txChallenge.Text = Word(value.IsChallenged ? "已挑战" : "挑战");
        btChallenge.Interactable = condition == "";
    }

    /// <summary>Shows the guild's progress from the previous reward to the next.</summary>
    void ShowStep(GuildBossStep step, long damage)
    {
        var progress = step.ProgressAt(damage);
        // Only the bar is limited. The text takes the progress as it is, so 1.2 would fill the bar
        // and read 120%.
        card.ProgressBar.Value = Math.Clamp(progress, 0, 1);
        card.ProgressText.Text = step.To > 0 ? $"{UiUtils.OptNumber(damage)}/{UiUtils.OptNumber(step.To)}({progress * 100:N0}%)" : "";
    }

    /// <summary>
    /// The order of the checks matters: a player who hasn't fought is told to do so first, even if
    /// a reward is waiting. After that, a tap claims while something is left to take, and otherwise
    /// shows what the boss gives.
    /// </summary>
    void ClaimReward()
    {
        if (!Item.IsChallenged)
            Toast("挑战后领取", 2);
        else if (HasReward)
            Request(Messages.GuildShareBossReward, Item.BossIndex);
        else if (TemplateOf(Item) is { } boss)
            View<BoxInfoDialog>().Show(boss);
    }

    /// <summary>Begins the fight. The button is disabled for a moment, because some servers would begin another fight on a second tap.</summary>
    void Challenge() => GuildBossManager.Challenge(() =>
    {
        // Comes before the fight is begun, and only within the callback: if
        // GuildBossManager.Challenge doesn't call back, the button stays usable.
        btChallenge.WaitForAnswer();
        GuildShareBossManagerV2.GetInstance().Challenge(Item.BossIndex);
    });

    protected override Node Build()
    {
        card = Node.Create<BossCard>().With(
            (btReward = Button(Row(rewardIcon = Icon("chest", 48), (txReward = Text("", Theme.ButtonText)).Bold()).Spacing(Theme.Gap)
                .Aligned(Align.Center, Align.Center).Height(Theme.TouchSize), ClaimReward)).GrowX(),
            Button("排行", () => View<DamageRankDialog>().OpenFor(Messages.GuildShareBossRanks, Item.BossIndex)).GrowX(),
            (btChallenge = Button(txChallenge = Text("挑战"), Challenge)).GrowX());
        // Red bars show the remaining health of a boss, but this one fills up with the damage of the guild.
        card.ProgressBar.Fill!.Background(new PanelStyle { Fill = Theme.Gold, Radius = 999 });
        // Item is read whenever the end is asked for, so the countdown follows the value that the
        // row shows by then.
        card.TimeLeft.CountsDown(() => GuildBossManager.GetInstance().ResetTimeOf(Item), TimeUtils.GetInstance().GetCountdownTimeStringFull);
        return card;
    }
}

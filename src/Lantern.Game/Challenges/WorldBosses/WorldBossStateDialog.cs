/*
 * Displays a fight against either a regular or a summoned boss by watching the state of both
 * managers. The bindings in SetUp redraw the health through ShowBoss and switch to the result
 * through OnBossDead. The ranking is taken from the regular manager for both kinds of boss.
 * Leaving goes to the manager whose fight is running, while more time can only be requested for a
 * summoned boss.
 */
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// Shown over the fight against a world boss: its health, the damage ranking and the exit. A summoned boss also has a time limit,
/// which soul stones extend.
/// </summary>
public sealed class WorldBossStateDialog : FightFrame<WorldBossStateDialog>
{
    FoePanel bossPanel = null!;
    LiveRanks ranks = null!;
    Label txLeftTime = null!;
    Button btExtendTime = null!;
    Button btExitChallenge = null!;
    ResultBand resultBand = null!;

    static WorldBossManager Regular => WorldBossManager.GetInstance();

    static SummonWorldBossManager Summoned => SummonWorldBossManager.GetInstance();

    static bool IsBossDead => Regular.isBossDead.Value || Summoned.isBossDead.Value;

    protected override void SetUp()
    {
        Regular.state.Bind(this, _ => ShowBoss());
        Summoned.state.Bind(this, _ => ShowBoss());
        Regular.ranks.Bind(this, rank => ranks.Show(rank, WorldBossTemplate.ScorePerDamage));
        Regular.isBossDead.Bind(this, _ => OnBossDead());
        Summoned.isBossDead.Bind(this, _ => OnBossDead());
    }

    protected override void OnShow() => ranks.Unfold();

    protected override void Refresh()
    {
        ShowBoss();
        // A visible band marks a result on display, so only then is it filled again.
        if (resultBand.Node.Active)
            ShowResult();
    }

    void ShowBoss()
    {
        btExtendTime.Node.Active = txLeftTime.Node.Active = Summoned.IsRunning;
        // A summoned boss takes precedence; the cast gives both boss types a common one. With no
        // fight in either manager, the panel keeps what it showed last.
        if ((Summoned.state.Value as IWorldBoss ?? Regular.state.Value) is { } boss && WorldBossManager.Template(boss.Index) is { } template)
            bossPanel.Show(template.sprite, Theme.Amber, BossInfoDialog.NameOf(template), boss.CurrentHp, boss.MaxHp);
    }

    /// <summary>Returns the time left, in red during the last minute.</summary>
    static string TimeOf(long secondsLeft)
    {
        const int LastMinute = 60;
        // 60 seconds are still shown plainly, 59 are red.
        return secondsLeft < LastMinute ? $"<color=#f33>{TimeLeft(secondsLeft)}</color>" : TimeLeft(secondsLeft);
    }

    void OnBossDead()
    {
        // Switches the parent of the button, so everything in that container disappears with it.
        // It returns once neither manager reports a dead boss.
        btExitChallenge.Node.Parent!.Active = !IsBossDead;
        ShowResult();
    }

    void ShowResult()
    {
        resultBand.Node.Active = IsBossDead;
        if (IsBossDead)
            resultBand.Show(isWon: true, Word("胜利"), showsDeathFirst: true);
    }

    void AskToExtendTime()
    {
        if (Summoned.state.Value is not { } boss || WorldBossManager.Template(boss.Index) is not { } template)
            return;
        // The request carries the id of the boss for which the question was opened, even if the
        // state changes before the player confirms.
        View<ConfirmDialog>().Create().SetTitle("提示")
            .SetContent(() => $"{Word("是否消耗魂石,延长挑战时间30秒?")}\n<color=#59C134>{Word("价格")}{Colon}{template.extendTimeCost.Value:N0}<sprite=20></color>")
            .AddOkButton(() => Request(Messages.SummonedBossExtension, boss.Id)).AddCancelButton(null).Show();
    }

    protected override Node Build()
    {
        // The manager is picked at the press, not while building, so that one button serves both
        // kinds of fight.
        btExitChallenge = Exit(static () =>
            Summoned.IsRunning ? Summoned.IfStillRunning(static () => Summoned.Exit(true)) : Regular.IfStillRunning(static () => Regular.Exit(true)));
        (resultBand = Node.Create<ResultBand>().PinToStage()).Node.Active = false;
        return Edges([txLeftTime = TimeLabel(static () => Summoned.Ends, TimeOf)],
            [bossPanel = Node.Create<FoePanel>().PinToStage(), ranks = Node.Create<LiveRanks>().PinToStage(), resultBand],
            btExitChallenge, btExtendTime = ActionButton("hourglass", "+30s", AskToExtendTime));
    }
}

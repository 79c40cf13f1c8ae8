using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// Shown over the fight against a world boss: its health, the damage ranking and the exit. A summoned boss also has a time limit,
/// which soul stones extend.
/// </summary>
public sealed class WorldBossStateDialog : FightFrame<WorldBossStateDialog>
{
    FoePanel panel = null!;
    LiveRanks ranks = null!;
    Label txLeftTime = null!;
    Button btExtendTime = null!;
    Button btExitChallenge = null!;
    ResultBand band = null!;

    static WorldBossManager Walking => WorldBossManager.GetInstance();

    static SummonWorldBossManager Called => SummonWorldBossManager.GetInstance();

    static bool HasFallen => Walking.hasFallen.Value || Called.hasFallen.Value;

    protected override void SetUp()
    {
        Walking.state.Bind(this, _ => Follow());
        Called.state.Bind(this, _ => Follow());
        Walking.ranks.Bind(this, rank => ranks.Show(rank, WorldBossTemplate.ScoreRate));
        Walking.hasFallen.Bind(this, _ => OnFall());
        Called.hasFallen.Bind(this, _ => OnFall());
    }

    protected override void OnShow() => ranks.Unfold();

    protected override void Refresh()
    {
        Follow();
        if (band.Node.Active)
            ShowResult();
    }

    void Follow()
    {
        btExtendTime.Node.Active = txLeftTime.Node.Active = Called.IsRunning;
        if ((Called.state.Value as IWorldBoss ?? Walking.state.Value) is { } boss && WorldBossManager.Template(boss.Index) is { } template)
            panel.Show(template.combatModuleTemplate.icon, Theme.Amber, BossInfoDialog.NameOf(template), boss.CurrentHp, boss.MaxHp);
    }

    /// <summary>Returns the time left, in red during the last minute.</summary>
    static string TimeOf(long left)
    {
        const int LastMinute = 60;
        var time = TimeUtils.GetInstance().GetTimeStringDetail(left);
        return left < LastMinute ? $"<color=#f33>{time}</color>" : time;
    }

    void OnFall()
    {
        btExitChallenge.Node.Parent!.Active = !HasFallen;
        ShowResult();
    }

    void ShowResult()
    {
        band.Node.Active = HasFallen;
        if (HasFallen)
            band.Show(isWon: true, Word("胜利"), afterFall: true);
    }

    void AskForTime()
    {
        if (Called.state.Value is not { } boss || WorldBossManager.Template(boss.Index) is not { } template)
            return;
        View<ConfirmDialog>().Create().SetTitle("提示")
            .SetContent(() => $"{Word("是否消耗魂石,延长挑战时间30秒?")}\n<color=#59C134>{Word("价格")}{Colon}{template.extendTimeCost.Value:N0}<sprite=20></color>")
            .AddOkButton(() => Request(Messages.SummonedBossExtension, boss.Id)).AddCancelButton(null).Show();
    }

    protected override Node Build()
    {
        btExitChallenge = Exit(static () =>
            Called.IsRunning ? Called.IfStillRunning(static () => Called.Exit(true)) : Walking.IfStillRunning(static () => Walking.Exit(true)));
        (band = Node.Create<ResultBand>().OnStage()).Node.Active = false;
        return Edges([txLeftTime = Clock(static () => Called.Ends, TimeOf)],
            [panel = Node.Create<FoePanel>().OnStage(), ranks = Node.Create<LiveRanks>().OnStage(), band],
            btExitChallenge, btExtendTime = ActionButton("hourglass", "+30s", AskForTime));
    }
}

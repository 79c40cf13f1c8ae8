using Lantern.Engine.Timing;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>Shown over a fight between heroes: how many fighters have been loaded, both sides, the time, the exit button and finally the result.</summary>
public sealed class PkProgressDialog : FightFrame<PkProgressDialog>, IFixedStep
{
    const float RefreshInterval = 0.2f;

    ITwoSidedFight fight = null!;
    TwoSides sides = null!;
    Label txTime = null!;
    Button btExit = null!;
    ResultBand resultBand = null!;
    string shownResult = "";
    float secondsUntilRefresh;

    /// <summary>Shows a fight. The view then keeps itself up to date.</summary>
    public void Show(ITwoSidedFight fight)
    {
        this.fight = fight;
        Show();
    }

    public void FixedStep()
    {
        if ((secondsUntilRefresh -= App.Clock.FixedDelta) <= 0)
            Refresh();
    }

    protected override void Refresh()
    {
        secondsUntilRefresh = RefreshInterval;
        sides.Show(SideOf(fight.Own, RoleManager.GetInstance().GetCurrentLocalRoleState()?.name), SideOf(fight.Foes, null));
        sides.ShowWord(fight.LoadedShare is { } share ? $"{share:P0}" : "");
        txTime.Text = fight.SecondsLeft is { } seconds ? TimeUtils.GetInstance().GetCountdownTimeStringFull(seconds) : "";
        btExit.Node.Active = fight.IsWon is null;
        // While fighters are loading, the buttons of the idle battle are still at the bottom.
        btExit.Node.Parent!.Rect!.Position = new(Theme.Margin, fight.LoadedShare is null ? Theme.Gap : Theme.Gap + Theme.TouchSize);
        ShowResult(fight.IsWon is null ? "" : Word(fight.ResultWord));
    }

    void ShowResult(string word)
    {
        if (shownResult == word)
            return;
        shownResult = word;
        resultBand.Node.Active = word != "";
        if (fight.IsWon is { } isWon)
            resultBand.Show(isWon, word, fight.ResultNote);
    }

    static FightSide SideOf(IReadOnlyList<Duelist> side, string? placeholderName)
    {
        if (side.Count == 0)
            return new(placeholderName ?? "…", 1);
        if (side.All(static fighter => fighter.Combat is null))
            return new(side[0].Name, 1);
        // A side that still fights has at least 1 % left.
        var leastShare = side.Any(static fighter => fighter.IsAlive) ? 0.01f : 0;
        return new(side[0].Name, Math.Max(leastShare, side.Sum(static fighter => fighter.HpPercentLeft) / 100f / side.Count));
    }

    /// <summary>
    /// Asks whether to leave the fight, or to give it up if it has a time limit. The answer has no effect on another fight that has
    /// begun meanwhile.
    /// </summary>
    void AskToLeave()
    {
        var askedFight = fight;
        Ask(askedFight.SecondsLeft is null ? "确定退出吗?" : "确定要放弃吗?", askedFight.IfStillRunning(askedFight.GiveUp));
    }

    protected override Node Build()
    {
        sides = Node.Create<TwoSides>().PinToStage();
        resultBand = Node.Create<ResultBand>().PinToStage();
        // Leaves room above for the toast with the new score.
        resultBand.Node.Rect!.Position = new(0, -90);
        resultBand.Node.Active = false;
        return Edges([txTime = TimeLabel()], [sides, resultBand], btExit = ActionButton("exit-door", "退出", AskToLeave));
    }
}

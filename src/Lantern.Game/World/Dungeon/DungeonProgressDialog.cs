/*
 * Mirrors DungeonManager's run on the stage and changes nothing in it except through the exit and
 * stop buttons. ShowProgress draws the turns, monsters and clock from the run's state; ShowResult
 * fills the band once a result is set. Both run when their watched value changes, and a one-second
 * tick repeats ShowProgress in between.
 */
namespace Lantern.Game.World;

/// <summary>
/// Shown on the stage during a dungeon run: the time, the number of remaining monsters and an icon for each turn. At the end it shows the result, the
/// rewards and the unlocked difficulty.
/// </summary>
public sealed class DungeonProgressDialog : FightFrame<DungeonProgressDialog>
{
    RowList<Turn, TurnView> turns = null!;
    Label txTime = null!;
    Label txMonstersLeft = null!;
    ResultBand resultBand = null!;

    static DungeonManager Manager => DungeonManager.GetInstance();

    protected override void SetUp()
    {
        Manager.state.Bind(this, _ => ShowProgress());
        Manager.result.Bind(this, _ => ShowResult());
        // The countdown moves on without a new state value, so the bindings alone would leave it
        // standing still.
        GameManager.GetInstance().AddOneSecondUpdateEvent(() =>
        {
            if (IsShown)
                ShowProgress();
        });
    }

    protected override void Refresh()
    {
        ShowProgress();
        ShowResult();
    }

    void ShowProgress()
    {
        // Dungeon is looked up from the same state, so once it is found the state can be read
        // without a null check.
        if (Manager.Dungeon is not { } dungeon)
            return;
        var run = Manager.GetDungeonState()!;
        var monstersLeft = Waves.CountLeft(run.MobDamages);
        txMonstersLeft.Text = monstersLeft > 1 ? $"x{monstersLeft}" : "";
        // A turn is over if a later one has begun or if it is current with nothing left: at
        // TurnIndex 1 with 0 monsters left, turns 0 and 1 are both ticked. The icon is the turn's
        // last monster, so each turn needs at least one.
        turns.Show(dungeon.spawnDetail.turnValues.Select((turn, index) =>
            new Turn(turn.mobInfoValues.Last().monsterTemplate, index < run.TurnIndex || index == run.TurnIndex && monstersLeft == 0, index == run.TurnIndex)));
        var turnCount = dungeon.spawnDetail.turnValues.Count;
        // Once there is a result the clock keeps its last text. Math.Min stops the counter at the
        // last turn, so index 3 of 3 turns still reads "3/3".
        if (Manager.result.Value is null)
            txTime.Text = $"{Math.Min(run.TurnIndex + 1, turnCount)}/{turnCount}  {TimeUtils.GetInstance().GetCountdownTimeStringMinSec(Manager.Ends.SecondsLeft)}";
    }

    void ShowResult()
    {
        // Also hides the band again, since the manager clears the result when the party leaves.
        resultBand.Node.Active = Manager.result.Value is not null;
        if (Manager.result.Value is not { } result)
            return;
        // The last tick can be up to a second old, so the turn icons are brought up to date with
        // the result.
        ShowProgress();
        // A loss can blame the time, because a run finishes unwon only when its end time has
        // passed; a defeated team exits without a result.
        resultBand.Show(result.IsWon, Word(result.IsWon ? "胜利" : "时间到"), string.Join(" · ", TextsOf(result)), showsDeathFirst: result.IsWon);
    }

    static IEnumerable<string> TextsOf(DungeonResult result)
    {
        yield return Manager.Dungeon?.GetName() ?? "";
        if (result.IsWon)
            yield return $"{result.Seconds}s";
        if (result.UnlockedDifficulty is { } difficulty)
            yield return $"{Word("已解锁")}{Colon}{Word(DungeonInfoManager.Difficulties[difficulty])}";
    }

    /// <summary>Leaves the dungeon and stops the automatic mode, which would enter the next one.</summary>
    static void Leave()
    {
        AutoDungeon.GetInstance().StopChallenge();
        Manager.Exit(true);
    }

    protected override Node Build()
    {
        turns = Rows<Turn, TurnView>(Row().Spacing(4));
        var edges = Edges([txTime = TimeLabel(), Row(txMonstersLeft = Text("", 26, Theme.Gold).Bold(), turns).Spacing(Theme.SmallGap)], [],
            Exit(Leave),
            ActionButton("cycle", "停止自动", AutoDungeon.GetInstance().StopChallenge).ShownWhile(AutoDungeon.GetInstance().isOn, static isOn => isOn));
        (resultBand = Node.Create<ResultBand>().PinToStage().WithGains()).Node.SetParent(edges);
        return edges;
    }

    sealed record Turn(MonsterTemplate LastMonster, bool IsOver, bool IsCurrent);

    sealed class TurnView : ListRow<Turn>
    {
        ItemSlot slot = null!;

        protected override void Show(Turn turn)
        {
            slot.Show(Icons.Get(turn.IsOver ? "check-mark" : turn.LastMonster.sprite),
                turn.IsOver ? Theme.Jade : turn.IsCurrent ? Theme.Gold : Theme.MutedPaper);
            // A cleared turn stays current until the next one arrives, so being current isn't
            // enough to glow.
            slot.Glows = turn is { IsCurrent: true, IsOver: false };
        }

        protected override Node Build() => slot = ItemSlot(50);
    }
}

using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Items;

namespace Lantern.Game.World;

/// <summary>
/// Over a run through a dungeon: who leads each turn, which one is fought and how many are left of it, the time, and at the end how
/// it went and what it has brought.
/// </summary>
public sealed class DungeonProgressDialog : FightFrame<DungeonProgressDialog>
{
    const int MostGains = 9;

    RowList<Turn, TurnView> turns = null!;
    Label txTime = null!;
    ResultBand band = null!;
    RowList<Gain, GainView> gains = null!;

    static DungeonManager Run => DungeonManager.GetInstance();

    protected override void SetUp()
    {
        Run.state.Bind(this, _ => ShowProgress());
        Run.result.Bind(this, _ => ShowResult());
        Haul.GetInstance().changes.Bind(this, _ => ShowGains());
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
        if (Run.Dungeon is not { } dungeon)
            return;
        var run = Run.GetDungeonState()!;
        turns.Show(dungeon.spawnDetail.turnValues.Select((turn, index) => new Turn(turn.mobInfoValues.Last().monsterTemplate,
            index < run.TurnIndex ? 0 : index > run.TurnIndex ? turn.mobInfoValues.Sum(static mob => mob.spawnNum.Value) : Waves.Left(run.MobDamages), index == run.TurnIndex)));
        if (Run.result.Value is null)
            txTime.Text = $"{Math.Min(run.TurnIndex + 1, dungeon.spawnDetail.turnValues.Count)}/{dungeon.spawnDetail.turnValues.Count}  {TimeUtils.GetInstance().GetCountdownTimeStringMinSec(Math.Max(0, Run.SecondsLeft))}";
    }

    void ShowResult()
    {
        band.Node.Active = gains.Node.Active = Run.result.Value is not null;
        if (Run.result.Value is not { } result)
            return;
        ShowProgress();
        ShowGains();
        band.Show(result.IsWon, Word(result.IsWon ? "胜利" : "时间到"), result.IsWon ? $"{Run.Dungeon?.GetName()} · {result.Seconds}s" : "");
    }

    void ShowGains()
    {
        if (Run.result.Value is not null)
            gains.Show(Haul.GetInstance().Gains.Take(MostGains));
    }

    protected override Node Build()
    {
        turns = Rows<Turn, TurnView>(Row().Spacing(4));
        gains = Rows<Gain, GainView>(Row().Spacing(Theme.SmallGap));
        var edges = Edges([txTime = Clock(), turns], [],
            Exit(static () => Run.Exit(true)),
            Act("cycle", "停止自动", AutoDungeon.GetInstance().StopChallenge).ShownWhile(AutoDungeon.GetInstance().isOn, static isOn => isOn));
        (band = Node.Create<ResultBand>().OnStage()).Node.SetParent(edges);
        gains.Node.Rect!.Pin(0.5f, 0.4f, 0, -175).Node.SetParent(edges);
        return edges;
    }

    /// <summary>One turn: who leads it, and how many are left.</summary>
    sealed record Turn(MonsterTemplate Leader, int Left, bool IsFought);

    sealed class TurnView : ListRow<Turn>
    {
        ItemSlot slot = null!;

        protected override void Show(Turn turn)
        {
            slot.Show(Icons.Get(turn.Left == 0 ? "check-mark" : turn.Leader.combatModuleTemplate.icon), turn.Left == 0 ? Theme.Jade : turn.IsFought ? Theme.Gold : Theme.MutedPaper);
            slot.Glows = turn.IsFought && turn.Left > 0;
            slot.Count.Text = turn.Left > 1 ? $"{turn.Left}" : "";
        }

        protected override Node Build() => slot = ItemSlot(50);
    }

    sealed class GainView : ListRow<Gain>
    {
        ItemSlot slot = null!;

        protected override void Show(Gain gain)
        {
            slot.Show(Icons.Get(gain.Icon), gain.Color);
            slot.TellOf(gain.Item);
            slot.Count.Text = gain.Number > 1 ? UiUtils.OptNumber(gain.Number) : "";
        }

        protected override Node Build() => slot = ItemSlot(96);
    }
}

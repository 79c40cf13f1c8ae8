/*
 * Redraws the shared pool of health whenever RaidBossManager reports a changed state, be it from a
 * server message or from damage calculated here. A rise in tier sets off sparks and a sound, and
 * the manager's result opens the band. The exit button doesn't leave the stage itself: it sends
 * the request to give up, and the manager exits when the server reports the end.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>Shown over a raid: the health that its bosses share. With each tier it is refilled and gets a brighter colour.</summary>
public sealed class RaidBossStateDialog : FightFrame<RaidBossStateDialog>
{
    /// <summary>The colours of the tiers, from red to nearly white.</summary>
    static readonly Color[] tierColors =
    [
        Theme.Cinnabar, Color.FromHex("#E8703A"), Color.FromHex("#F2963A"), Color.FromHex("#F7BE48"), Color.FromHex("#FFE28A"), Color.FromHex("#FFF6D8"),
    ];

    FoePanel foe = null!;
    Sparks sparks = null!;
    ResultBand resultBand = null!;
    int shownTier;

    static RaidBossManager Manager => RaidBossManager.GetInstance();

    protected override void SetUp()
    {
        Manager.state.Bind(this, _ => Refresh());
        Manager.result.Bind(this, ShowResult);
    }

    /// <summary>
    /// 0 means that no tier has been drawn yet, so a raid entered at tier 3 starts without sparks.
    /// </summary>
    protected override void OnShow() => shownTier = 0;

    protected override void Refresh()
    {
        if (Manager.state.Value?.BattleValue is not { } battle || Manager.Raid is not { } raid)
            return;
        // Tier 1 takes the first colour; from tier 6 on, the last one is kept.
        var color = tierColors[Math.Clamp(battle.CurrentTier - 1, 0, tierColors.Length - 1)];
        foe.Show(raid.sprite, color, raid.GetName(), battle.CurrentHp, battle.MaxHp);
        foe.RightLabel.Text = $"x{battle.CurrentTier}";
        foe.RightLabel.Color = color;
        if (battle.CurrentTier > shownTier && shownTier > 0)
        {
            sparks.Burst(color);
            AudioManager.GetInstance().PlayOnce(SoundNumber.Summon);
        }
        // Also follows a correction downwards, after which reaching the higher tier sets off the
        // sparks again.
        shownTier = battle.CurrentTier;
    }

    void ShowResult(bool? result)
    {
        resultBand.Node.Active = result is not null;
        // A raid is won only above FirstTier, so the number shown with a victory is at least 1.
        if (result is { } isWon)
            resultBand.Show(isWon, Word(isWon ? "胜利" : "战败"), isWon ? $"x{Manager.state.Value?.BattleValue.CurrentTier - RaidBossTemplate.FirstTier}" : "");
    }

    protected override Node Build()
    {
        // Has to come first, because it assigns foe, to which the sparks are attached afterwards.
        var edges = Edges(
            [TimeLabel(static () => Manager.Ends,
                static timeLeft => Manager.Ends == default ? "" : TimeUtils.GetInstance().GetCountdownTimeStringFull(timeLeft))],
            [foe = Node.Create<FoePanel>().PinToStage(), resultBand = Node.Create<ResultBand>().PinToStage().WithGains()],
            Exit(static () => Manager.IfStillRunning(RaidBossManager.GiveUp)));
        (sparks = Node.WithRect(nameof(Sparks)).AddComponent<Sparks>()).Size(300, 300).Pin(0.5f, 0.5f).Node.SetParent(foe);
        return edges;
    }
}

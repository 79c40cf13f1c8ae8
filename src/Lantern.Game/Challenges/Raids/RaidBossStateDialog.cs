using Lantern.Game.Foundation.Audio;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>Shown over a raid: the health pool of its bosses, which fills again and has a hotter colour with each tier.</summary>
public sealed class RaidBossStateDialog : FightFrame<RaidBossStateDialog>
{
    /// <summary>The colours of the tiers, from red to nearly white.</summary>
    static readonly Color[] heat =
    [
        Theme.Cinnabar, Color.FromHex("#E8703A"), Color.FromHex("#F2963A"), Color.FromHex("#F7BE48"), Color.FromHex("#FFE28A"), Color.FromHex("#FFF6D8"),
    ];

    FoePanel foe = null!;
    Sparks sparks = null!;
    ResultBand band = null!;
    int tier;

    static RaidBossManager Raid => RaidBossManager.GetInstance();

    protected override void SetUp()
    {
        Raid.state.Bind(this, _ => Refresh());
        Raid.result.Bind(this, ShowResult);
    }

    protected override void OnShow() => tier = 0;

    protected override void Refresh()
    {
        if (Raid.state.Value?.BattleValue is not { } battle || Raid.Raid is not { } raid)
            return;
        var color = heat[Math.Clamp(battle.CurrentTier - 1, 0, heat.Length - 1)];
        foe.Show(raid.monsterTemplates[0].combatModuleTemplate.icon, color, raid.GetName(), battle.CurrentHp, battle.MaxHp);
        foe.Mark.Text = $"x{battle.CurrentTier}";
        foe.Mark.Color = color;
        if (battle.CurrentTier > tier && tier > 0)
        {
            sparks.Burst(color);
            AudioManager.GetInstance().PlayOnce(SoundNumber.Summon);
        }
        tier = battle.CurrentTier;
    }

    void ShowResult(bool? result)
    {
        band.Node.Active = result is not null;
        if (result is { } isWon)
            band.Show(isWon, Word(isWon ? "胜利" : "战败"), isWon ? $"x{Raid.state.Value?.BattleValue.CurrentTier - RaidBossTemplate.FirstTier}" : "");
    }

    protected override Node Build()
    {
        var edges = Edges(
            [Clock(static () => Raid.Ends, static left => Raid.Ends == default ? "" : TimeUtils.GetInstance().GetCountdownTimeStringFull(left))],
            [foe = Node.Create<FoePanel>().OnStage(), band = Node.Create<ResultBand>().OnStage().WithHaul()],
            Exit(static () => Raid.IfStillRunning(RaidBossManager.GiveUp)));
        (sparks = Node.WithRect(nameof(Sparks)).AddComponent<Sparks>()).Size(300, 300).Pin(0.5f, 0.5f).Node.SetParent(foe);
        return edges;
    }
}

/*
 * Draws the progress of the mobs raid from three watched values of ActiveMobsRaidManager: a new
 * state redraws the health panel, isWon switches the result band, and a new ranking goes straight
 * to the list. The manager shows the frame when a battle begins and hides it when the battle is
 * left. Control flows back only through the exit button, which calls the manager's Exit.
 */
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>Shown over the mobs raid: the progress of all players together, later the current boss, and the ranking.</summary>
public sealed class ActiveMobsRaidProgressDialog : FightFrame<ActiveMobsRaidProgressDialog>
{
    Label txProgress = null!;
    FoePanel foe = null!;
    LiveRanks ranks = null!;
    ResultBand resultBand = null!;

    static ActiveMobsRaidManager Manager => ActiveMobsRaidManager.GetInstance();

    protected override void SetUp()
    {
        Manager.state.Bind(this, _ => Refresh());
        Manager.isWon.Bind(this, ShowResult);
        Manager.ranks.Bind(this, rank => ranks.Show(rank));
    }

    protected override void OnShow() => ranks.Unfold();

    protected override void Refresh()
    {
        if (Manager.state.Value is not { } state || Manager.Raid is not { } raid)
            return;
        var value = state.ActiveMobsRaidValue;
        var progress = $"{Word("进度")}{Colon}{value.ProgressValue}/{value.ProgressMax}[{state.RoleDamageValue?.KillMobProgress ?? 0}]";
        // The first living boss in the server's order is shown. With health 0 and 500 that is the
        // second; once all are dead it is the first again, so the panel stays on a boss.
        var boss = value.BossDamages.FirstOrDefault(static boss => boss.BossHP > 0) ?? value.BossDamages.FirstOrDefault();
        // Without a boss the panel itself carries the progress, so this label stays empty.
        txProgress.Text = boss is null ? "" : progress;
        txProgress.Node.Active = boss is not null;
        if (boss is not null && ScriptObjectManager.GetInstance().GetMonsterTemplate(boss.Index) is { } monster)
            foe.Show(monster.sprite, ItemUtil.GetInstance().GetRarityColor(monster.rarity), $"Lv.{monster.level} {monster.GetName()}",
                Math.Max(0, boss.BossHP), boss.BossMaxHP);
        else
            foe.Show(raid.sprite, Theme.Violet, raid.GetName(), value.ProgressMax > 0 ? (float)value.ProgressValue / value.ProgressMax : 0, progress);
    }

    void ShowResult(bool isWon)
    {
        // Enter sets isWon back to false, which hides the band of an earlier victory.
        resultBand.Node.Active = isWon;
        if (isWon)
            resultBand.Show(isWon, Word("胜利"), showsDeathFirst: true);
    }

    protected override Node Build() => Edges(
        [TimeLabel(static () => Manager.Ends), txProgress = Text("", 24).Right()],
        [foe = Node.Create<FoePanel>().PinToStage(), ranks = Node.Create<LiveRanks>().PinToStage(),
            resultBand = Node.Create<ResultBand>().PinToStage().WithGains()],
        Exit(static () => Manager.Exit(true)));
}

/*
 * Draws the live state of a boss fight that AnotherWorldBossManager holds. Each new state passes
 * through RefreshData, which sorts the bosses, gives the first to the large panel and the others
 * to the compact list, and then lets ShowResult check the outcome. The outcome is kept in isWon,
 * and OnShow clears it so that an earlier fight's result doesn't reappear. Changes in the
 * temporary team trigger the same check.
 */
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Shown over a fight in another world: the boss with the least health, all other bosses, the time and the result.</summary>
public sealed class AnotherWorldBossStateDialog : FightFrame<AnotherWorldBossStateDialog>
{
    FoePanel bossStatePanel = null!;
    OtherFoes otherFoes = null!;
    ResultBand resultBand = null!;
    bool? isWon;

    static AnotherWorldBossManager Fight => AnotherWorldBossManager.GetInstance();

    protected override void SetUp()
    {
        Fight.state.Bind(this, RefreshData);
        TemporaryTeamManager.GetInstance().members.Bind(this, _ => ShowResult());
        TemporaryTeamManager.GetInstance().members.AddItemListener(_ => ShowResult());
    }

    protected override void OnShow()
    {
        isWon = null;
        otherFoes.Unfold();
    }

    protected override void Refresh()
    {
        RefreshData(Fight.state.Value);
        ShowBand();
    }

    void RefreshData(MPBInfo? battle)
    {
        // Without a state, the panels keep what they last showed.
        if (battle is null)
            return;
        // Living bosses first, those with the least health in front.
        var bosses = battle.BossDamages.OrderBy(static boss => boss.BossHP <= 0).ThenBy(static boss => boss.BossHP).SelectMany(static boss =>
            ScriptObjectManager.GetInstance().GetMonsterTemplate(boss.Index) is { } monster
                ? [(boss, monster)]
                : Array.Empty<(BossDamage Boss, MonsterTemplate Monster)>()).ToList();
        // Health values of 0, 500 and 200 end up as 200, 500, 0, because false sorts before true.
        // Bosses without a monster template are dropped, so the list can be empty.
        bossStatePanel.Node.Active = bosses.Count > 0;
        if (bosses is [var (first, template), ..])
            bossStatePanel.Show(template.sprite, ItemUtil.GetInstance().GetRarityColor(template.rarity),
                $"Lv.{AnotherWorldRules.LevelAt(battle.FilterType)} {NameOf(template)}", Math.Max(0, first.BossHP), first.BossMaxHP);
        // The cast makes this a fractional division: 250 of 1000 gives 0.25. A maximum of 0 gives
        // an empty bar instead of a division by zero.
        otherFoes.Show(bosses.Skip(1).Select(static other =>
            new OtherFoe(other.Monster, NameOf(other.Monster), other.Boss.BossMaxHP > 0
                ? Math.Clamp((float)other.Boss.BossHP / other.Boss.BossMaxHP, 0, 1)
                : 0)));
        ShowResult();
    }

    static string NameOf(MonsterTemplate monster) => monster.GetName().Replace("★", "");

    /// <summary>Shows the result as soon as it is known. After that it no longer changes.</summary>
    void ShowResult()
    {
        // IsShown is tested before the assignment, so a hidden dialog doesn't store a result. Once
        // isWon has a value, the first test skips the rest.
        if (isWon is null && IsShown && (isWon = Fight.IsWon) is not null)
            ShowBand();
    }

    void ShowBand()
    {
        resultBand.Node.Active = isWon is not null;
        if (isWon is { } result)
            resultBand.Show(result, Word(result ? "胜利" : "战败"), Fight.World?.GetName() ?? "", showsDeathFirst: result);
    }

    protected override Node Build()
    {
        // The default deadline means that no end time is set, so the label stays empty instead of
        // claiming that the fight is over.
        var edges = Edges(
            [
                TimeLabel(static () => Fight.Ends, static secondsLeft =>
                    secondsLeft > 0 ? $"{Word("剩余时间")} {TimeUtils.GetInstance().GetCountdownTimeStringMinSec(secondsLeft)}"
                    : Fight.Ends == default ? "" : Word("已结束")),
                otherFoes = Node.Create<OtherFoes>(),
            ],
            [(bossStatePanel = Node.Create<FoePanel>()).PinToStage()],
            Exit(static () => Fight.IfStillRunning(static () => Request(Messages.AnotherWorldExit))));
        (resultBand = Node.Create<ResultBand>().PinToStage().WithGains()).Hidden().Node.SetParent(edges);
        return edges;
    }
}

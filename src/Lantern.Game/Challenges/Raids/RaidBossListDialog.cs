/*
 * Shows a card for each raid: the mobs raid that fits the player's soul level, then the boss raids
 * in the order that RaidManager has sorted them. Opening the page requests the raids, the answer
 * resets RaidManager.raids, and the binding redraws the cards. A tap on a card opens the page of
 * that raid. The row at the bottom shows the remaining attempts and sells more.
 */
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Lists the raids: the mobs raid, then those against bosses.</summary>
public sealed class RaidBossListDialog : BaseDialog<RaidBossListDialog>
{
    /// <summary>Number of monsters that represent a swarm.</summary>
    const int SwarmSize = 8;

    RowList<FightCard, FightRow> fights = null!;
    Button btBuy = null!;

    /// <summary>
    /// Returns the figures of a swarm. They stand in three lines, and are ordered so that no line consists of one kind of monster only.
    /// </summary>
    public static IEnumerable<PosterFigure> SwarmOf(ActiveMobsRaidTemplate raid, int number = SwarmSize)
    {
        var kinds = raid.mobsRaidSpawnDetail.mobsRaidMobs;
        // If the number of kinds is divisible by 3, each group of three is shifted by one. Three
        // kinds give 0 1 2, 1 2 0, 2 0; unshifted, every third figure would be of the same kind.
        // The list needs at least one kind, as its count is the divisor.
        return Enumerable.Range(0, number).Select(i => PosterFigure.Foe(kinds[(kinds.Count % 3 == 0 ? i + i / 3 : i) % kinds.Count].monsterTemplate));
    }

    protected override void SetUp() => RaidManager.GetInstance().raids.Bind(this, _ => Refresh());

    protected override void OnShow() => Request(Messages.RaidBosses);

    protected override void Refresh()
    {
        // Without a matching mobs raid there is no card for it, and int.MaxValue replaces its
        // level below, so that Min has a value even when the list of raids is empty.
        var mobsRaid = ScriptObjectManager.GetInstance().dataTemplate.FindMobsRaid(RoleManager.GetInstance().SoulLevel);
        // Until the server has sent its list, the mobs raid is held back too, although it comes
        // from the game data.
        fights.Show(!RaidManager.GetInstance().raids.IsKnown ? []
            : [.. mobsRaid is null ? [] : new[] { Card(mobsRaid) }, .. RaidManager.GetInstance().raids.Select(Card)]);
        // Attempts can't be bought while the soul level is too low for all raids.
        btBuy.Interactable = RaidManager.GetInstance().raids.Select(static value =>
            ScriptObjectManager.GetInstance().GetRaidBossTemplate(value.RaidBossIndex)!.levelLimitMin.Value)
            .Append(mobsRaid?.unlockLevel.Value ?? int.MaxValue).Min() <= RoleManager.GetInstance().SoulLevel;
    }

    static FightCard Card(ActiveMobsRaidTemplate raid) => new(raid.mapModuleTemplate, raid.GetName(), raid.unlockLevel.Value > 0 ? $"L{raid.unlockLevel}+" : "",
        Open<ActiveMobsRaidDialog>)
    {
        Foes = [.. SwarmOf(raid)],
        Condition = FightCard.SoulLevelCondition(raid.unlockLevel.Value),
    };

    static FightCard Card(RaidBossValue value)
    {
        // Can't be null for the entries of RaidManager.raids, because sorting drops raids without
        // a template.
        var raid = ScriptObjectManager.GetInstance().GetRaidBossTemplate(value.RaidBossIndex)!;
        // A soul level that is too low takes precedence over a raid that isn't open yet, so only
        // one condition is shown.
        var condition = FightCard.SoulLevelCondition(raid.levelLimitMin.Value);
        return new(raid.mapModuleTemplate, raid.GetName(), LevelsOf(raid), () => View<RaidBossActionDialog>().Show(value))
        {
            Foes = [.. raid.monsterTemplates.Select(PosterFigure.Foe)],
            Condition = condition != "" ? condition : value.Status == RaidStatus.NotOpen ? Word("等待开放") : "",
            Note = value.Status is RaidStatus.Open or RaidStatus.NotOpen ? "" : Word("结算中"),
            CountdownEnd = RaidManager.GetInstance().EndOf(value),
        };
    }

    /// <summary>
    /// A maximum of 0 means no upper limit: 60 and 0 give "L60+", 60 and 80 give "L60~80".
    /// </summary>
    internal static string LevelsOf(RaidBossTemplate raid) =>
        raid.levelLimitMax.Value > 0 ? $"L{raid.levelLimitMin}~{raid.levelLimitMax}" : $"L{raid.levelLimitMin}+";

    static void Buy() => Ask(static () => $"{Word("消耗")}{Colon}<sprite=23><color=#849BE4>x{RaidBossTemplate.AttemptPrice}</color>",
        static () => Request(Messages.RaidBossReset));

    protected override Node Build() => Page("讨伐",
        (fights = Rows<FightCard, FightRow>(Column().GrowY())).Awaits(RaidManager.GetInstance().raids),
        Row(Lobby.Fact("stamper", Text().Shows(RaidManager.GetInstance().attempts, static times => $"{Word("剩余挑战次数")}{Colon}{times.Left}/{times.Most}")).GrowX(),
            (btBuy = Button("购买次数", Buy)).Width(300)));
}

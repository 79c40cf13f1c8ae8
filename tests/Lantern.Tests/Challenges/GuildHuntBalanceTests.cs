/*
 * Simulates each hunt for each job, once alone and once with three companions, and compares the
 * seconds with the boss's time limit. Hunt does this in its own app with a fixed seed, and the
 * boss is the only wave of the fight.
 */
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;

namespace Lantern.Tests.Challenges;

/// <summary>Simulates each guild hunt with average heroes of the boss's level and the real combat code.</summary>
public sealed class GuildHuntBalanceTests
{
    const int MinSeconds = 60;

    static readonly string[] companions = ["守护者", "游侠", "精灵牧师"];

    public static TheoryData<string> Hunts =>
    [
        .. DataTemplate.Shipped.guildHunterBossTemplates.Where(static boss => boss.guildBossType == GuildBossType.HunterBoss)
            .Select(static boss => boss.name),
    ];

    [Theory, MemberData(nameof(Hunts))]
    public void Easy_guild_hunts_can_be_won_alone_and_all_others_need_a_party(string name)
    {
        var boss = DataTemplate.Shipped.guildHunterBossTemplates.Single(boss => boss.name == name);
        var (isEasy, time) = (boss.diffType == DiffType.Easy, boss.challengeTime.Value);
        var hunts = DataTemplate.Shipped.jobTemplates.AsParallel()
            .Select(job => (job.name, Alone: Hunt(boss, job.name), Party: Hunt(boss, [job.name, .. companions]))).ToList();
        Assert.All(hunts, hunt =>
        {
            // An easy boss has to fall to the lone hero within the limit, but not before 60
            // seconds. For other bosses the party has to manage this, and the lone hero must fail.
            Assert.InRange(isEasy ? hunt.Alone : hunt.Party, MinSeconds, time);
            Assert.Equal(isEasy, hunt.Alone <= time);
        });
    }

    /// <summary>Returns the seconds until the boss is dead, or more than its time limit if it survives.</summary>
    static double Hunt(GuildHunterBossTemplate boss, params string[] party)
    {
        using var app = new App(new AppOptions { Seed = 1 });
        var fight = new WaveFight(1, [WaveFight.BossTurn(boss)], [.. party.Select(job => (job, boss.level.Value))]);
        // The loop goes on while the time is equal to the limit. If the boss survives, the result
        // is thus greater than the limit, and callers can tell it from a victory in the last
        // second.
        while (fight.Waves == 0 && CombatManager.GetInstance().Now <= boss.challengeTime.Value * 1000)
            fight.Run(1);
        return CombatManager.GetInstance().Now / 1000.0;
    }
}

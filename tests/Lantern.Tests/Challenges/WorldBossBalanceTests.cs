/*
 * Checks the balance of each shipped world boss by simulation. For every job, one fight is run
 * alone and one with three fixed companions, and the measured numbers are combined with an
 * estimate for the computer players, who aren't simulated. The length of the whole fight is then
 * calculated, since only its first 120 seconds are played.
 */
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;

namespace Lantern.Tests.Challenges;

/// <summary>Simulates fights of average heroes against the world bosses with the real combat code.</summary>
public sealed class WorldBossBalanceTests
{
    const double SimulatedSeconds = 120;

    /// <summary>Computer players who join: their number, their average share of the usual damage, and the average seconds until they arrive.</summary>
    const int Others = 8;
    const double MeanDamageShare = 0.85, MeanArrivalSeconds = 10;

    static readonly string[] companions = ["守护者", "游侠", "精灵牧师"];

    public static TheoryData<string> Bosses => [.. DataTemplate.Shipped.worldBossTemplates.Select(static boss => boss.name)];

    [Theory, MemberData(nameof(Bosses))]
    public void World_bosses_die_in_three_to_five_minutes_and_heroes_dont_die_too_often(string name)
    {
        var boss = DataTemplate.Shipped.worldBossTemplates.Single(boss => boss.name == name);
        var othersDamagePerSecond = Others * MeanDamageShare * BossFighters.DamagePerSecond(boss.level.Value);
        var parties = DataTemplate.Shipped.jobTemplates.SelectMany(static job => new[] { [job.name], companions.Append(job.name).ToArray() });
        Assert.All(parties.AsParallel().Select(party => Fight(boss, party)).ToList(), fight =>
        {
            // Solves for the time at which the boss has no health left, with the others missing
            // their first 10 seconds. With 139,000 health, 500 damage a second from the others and
            // 100 from the party, it's (139,000 + 5,000) / 600 = 240 seconds.
            Assert.InRange((boss.maxHp.Value + othersDamagePerSecond * MeanArrivalSeconds) / (othersDamagePerSecond + fight.DamageASecond), 180, 300);
            Assert.InRange(fight.DeathsOfEach, 0, 8);
        });
    }

    static (string Party, double DamageASecond, double DeathsOfEach) Fight(WorldBossTemplate boss, string[] party)
    {
        // The fixed seed makes a fight repeatable, so a failure comes from changed data or rules
        // and not from chance.
        using var app = new App(new AppOptions { Seed = 1 });
        var fight = new WaveFight(1, [WaveFight.BossTurn(boss)], [.. party.Select(job => (job, boss.level.Value))]);
        fight.Run(SimulatedSeconds);
        var damage = 0L;
        DamageManager.GetInstance().AddDamageListener(table => damage += table.Values.Sum(static hero => hero.totalDamage));
        return (string.Join(' ', party), damage / SimulatedSeconds, (double)fight.Deaths / party.Length);
    }
}

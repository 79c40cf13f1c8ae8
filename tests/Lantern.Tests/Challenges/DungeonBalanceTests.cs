/*
 * Runs each shipped dungeon once for each job with a lone hero and checks the time and the number
 * of deaths. Fight creates its own app with a fixed seed and steps the waves by one second, until
 * all are cleared or the time is up.
 */
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;

namespace Lantern.Tests.Challenges;

/// <summary>Simulates runs of average heroes through each dungeon with the real combat code, at the level at which the dungeon opens.</summary>
public sealed class DungeonBalanceTests
{
    const int MaxSeconds = 400, MaxDeaths = 6;

    public static TheoryData<string> Dungeons => [.. DataTemplate.Shipped.dungeonTemplates.Select(static dungeon => dungeon.name)];

    [Theory, MemberData(nameof(Dungeons))]
    public void A_lone_hero_clears_each_dungeon_in_time_without_dying_too_often(string name)
    {
        var dungeon = DataTemplate.Shipped.dungeonTemplates.Single(dungeon => dungeon.name == name);
        Assert.All(DataTemplate.Shipped.jobTemplates.AsParallel().Select(job => Fight(dungeon, job.name)).ToList(), static run =>
        {
            Assert.InRange(run.Seconds, 60, MaxSeconds);
            Assert.InRange(run.Deaths, 0, MaxDeaths);
        });
    }

    static (string Job, long Seconds, int Deaths) Fight(DungeonTemplate dungeon, string job)
    {
        using var app = new App(new AppOptions { Seed = 1 });
        var turns = dungeon.spawnDetail.turnValues;
        var fight = new WaveFight(1, turns, (job, dungeon.unlockLevel.Value));
        // Now counts milliseconds, so the loop stops at 800 seconds, twice the allowed time. A run
        // of 500 seconds is therefore still measured to its end, and the failed check can show by
        // how much it was too slow.
        while (fight.Waves < turns.Count && CombatManager.GetInstance().Now < MaxSeconds * 2000)
            fight.Run(1);
        return (job, CombatManager.GetInstance().Now / 1000, fight.Deaths);
    }
}

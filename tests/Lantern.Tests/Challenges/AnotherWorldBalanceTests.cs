/*
 * Fights every world with every job at three difficulties and demands that the party wins, neither
 * too fast nor too slowly. Each fight has its own App, spawns four heroes and the bosses, and
 * steps the combat without drawing. Fight also plays the server's part: it keeps the health of the
 * bosses, subtracts the reported damage and says which boss dies. The theory runs once per world,
 * and its fights run in parallel.
 */
using Lantern.Gallery.Fights;
using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Tests.Challenges;

/// <summary>Simulates fights of average heroes in Another World with the real combat code.</summary>
public sealed class AnotherWorldBalanceTests
{
    /// <summary>
    /// 15 minutes, or 900 seconds of fight time, not of real time.
    /// </summary>
    const int MaxSeconds = 15 * 60;

    /// <summary>
    /// Together with the hero under test they make a party of four.
    /// </summary>
    static readonly string[] companions = ["守护者", "游侠", "精灵牧师"];

    public static TheoryData<string> Worlds => [.. DataTemplate.Shipped.anotherWorldMonsterTemplates.Select(static world => world.name)];

    [Theory, MemberData(nameof(Worlds))]
    public void Average_parties_with_a_hero_of_any_job_beat_each_world(string name)
    {
        var world = DataTemplate.Shipped.anotherWorldMonsterTemplates.Single(world => world.name == name);
        var fights =
            from job in DataTemplate.Shipped.jobTemplates from difficulty in new[] { 1, 5, AnotherWorldRules.Hardest } select (job.name, difficulty);
        // ToList finishes all fights before the check, so a failure lists each job and difficulty
        // out of range. Less than 40 seconds counts as too easy, and a lost fight fails because
        // int.MaxValue is above the limit.
        Assert.All(fights.AsParallel().Select(fight =>
            (fight.name, fight.difficulty, Seconds: Fight(world, fight.difficulty, [fight.name, .. companions]))).ToList(),
            static fight => Assert.InRange(fight.Seconds, 40, MaxSeconds));
    }

    /// <summary>Returns the seconds until all bosses are dead, or int.MaxValue if the heroes die or the time runs out.</summary>
    static int Fight(AnotherWorldMonsterTemplate world, int difficulty, string[] party)
    {
        // The fixed seed keeps the random numbers the same from run to run.
        using var app = new App(new AppOptions { Seed = 1 });
        var (fight, stage, level) = (CombatManager.GetInstance(), world.mapModuleTemplate, AnotherWorldRules.LevelAt(difficulty));
        fight.Begin(1);
        foreach (var (index, job) in party.Index())
            CombatSpawner.GetInstance().SpawnHero(Heroes.Create(DataTemplate.Shipped, index + 1, job, level), stage.heroSpawnPoint)!.TeamIndex = index;
        Formation.SetPositions(stage.spawnPoints);
        var bosses = new ServerBosses();
        // Version is the position in the list, so reports that name a version can be used as an
        // index into bossesLeft.
        var bossesLeft = world.monsterTemplates.Select((monster, version) =>
            new BossDamage { Index = monster.index.Value, Version = version, BossHP = monster.GetDefaultBossHp(level) }).ToList();
        bosses.SpawnMissing(bossesLeft, stage, level, monster => world.StatsOf(monster, difficulty));
        for (var seconds = 1; seconds <= MaxSeconds && fight.GetCombatMods(CombatTag.PlayerHero).Any(static hero => !hero.IsDead()); seconds++)
        {
            // Steps until 1000 ms of fight time have passed, which makes one round of the outer
            // loop one second.
            for (var end = fight.Now + 1000; fight.Now < end;)
                fight.FixedStep();
            foreach (var hit in bosses.TakeReport().UploadVersionDamages)
                bossesLeft[(int)hit.Version].BossHP -= hit.Damage;
            // Bosses don't die from the damage they take in the fight; they are killed here once
            // their kept health is down to zero.
            bosses.KillOne(version => bossesLeft[(int)version].BossHP <= 0);
            if (bossesLeft.TrueForAll(static boss => boss.BossHP <= 0))
                return seconds;
        }
        return int.MaxValue;
    }
}

using Lantern.Game.Combat;
using Lantern.Rules.Data.World;

namespace Lantern.Gallery.Fights;

/// <summary>
/// Simulates fights of every job at some levels, alone and in a party of four, each in a place that suits the level. Prints the results, to
/// check the balance of jobs and places.
/// </summary>
public static class FightTable
{
    const int FightCount = 10;
    const double FightSeconds = 200;

    static readonly string[] usualCompanions = ["守护者", "游侠", "精灵牧师"];

    public static void Print(params int[] levels)
    {
        foreach (var companions in new[] { [], usualCompanions })
        {
            Console.WriteLine(companions.Length == 0 ? "Alone" : $"Beside {string.Join(", ", companions)}");
            Console.WriteLine("  level: seconds a wave, own damage a second, deaths in ten minutes");
            foreach (var job in Shipped.Data.jobTemplates)
            {
                var results = levels.Select(level => $"{level,3}: {Measure(job.name, level, companions)}");
                Console.WriteLine($"  {job.name.PadRight(4, '　')} {string.Join("  ", results)}");
            }
        }
    }

    /// <summary>Returns the time per wave, the damage of the hero with this job, and the deaths of the whole party.</summary>
    public static FightResult Measure(string job, int level, string[] companions, int fightCount = FightCount)
    {
        var (waves, deaths, seconds, damage) = (0, 0, 0.0, 0L);
        for (var seed = 1; seed <= fightCount; seed++)
        {
            using var app = new App(new AppOptions { Seed = seed });
            var fight = new WaveFight(seed, PlaceOf(level).spawnDetail.turnValues, [(job, level), .. companions.Select(other => (other, level))]);
            fight.Run(FightSeconds);
            waves += fight.Waves;
            deaths += fight.Deaths;
            seconds += fight.Seconds;
            DamageManager.GetInstance().AddDamageListener(table => damage += table.TryGetValue(1, out var heroRow) ? heroRow.totalDamage : 0);
        }
        return new(seconds / Math.Max(1, waves), damage / seconds, deaths * 600 / (fightCount * FightSeconds));
    }

    /// <summary>Returns the place with monsters that requires the highest soul level below this level, or 1 for level 1.</summary>
    static MapNodeTemplate PlaceOf(int level) => Shipped.Data.mapNodeTemplates
        .Where(place => place.spawnDetail.turnValues.Count > 0 && place.unlockLevel.Value <= Math.Max(1, level - 1))
        .MaxBy(place => place.unlockLevel.Value)!;
}

public readonly record struct FightResult(double SecondsPerWave, double DamagePerSecond, double DeathsInTenMinutes)
{
    public override string ToString() => $"{SecondsPerWave,4:0.0} s {DamagePerSecond,5:0} {DeathsInTenMinutes,4:0.0}";
}

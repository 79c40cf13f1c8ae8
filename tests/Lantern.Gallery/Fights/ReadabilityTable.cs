using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Rules.Data.World;

namespace Lantern.Gallery.Fights;

/// <summary>Simulates fights of parties of all jobs in several places, and prints how easily the player can see what happens in them.</summary>
public static class ReadabilityTable
{
    const int FightsPerRun = 8;
    const double RunSeconds = 120, FrameSeconds = 0.04;

    static readonly string[] jobs = ["守护者", "游侠", "炎术士", "精灵牧师", "战士", "盗贼", "巫师", "风灵", "森之灵"];

    static readonly Run[] usualRuns = [new("鬼火塘", 12), new("千灯谷", 34), new("龙门", 64)];

    static readonly Run[] swarms = [new("鬼火塘", 12, IsSwarm: true), new("千灯谷", 34, IsSwarm: true), new("龙门", 64, IsSwarm: true)];

    static readonly (string Name, int Heroes, Run[] Runs)[] columns =
    [
        ("1 hero", 1, usualRuns), ("2", 2, usualRuns), ("3", 3, usualRuns), ("4", 4, usualRuns),
        ("boss", 4, [new("鬼火塘", 12, Boss: "黑山老妖"), new("千灯谷", 44, Boss: "灯芯老人")]),
        ("all at once", 4, [new("月光溪", 34, AllAtOnce: true)]),
        ("swarm", 4, swarms), ("one archer", 1, [.. swarms.Select(static run => run with { Job = "游侠" })]),
    ];

    public static void Print()
    {
        var results = columns.AsParallel().AsOrdered().Select(static column => Measure(column.Heroes, column.Runs)).ToArray();
        Console.WriteLine($"{"",-38}{string.Concat(columns.Select(static column => $"{column.Name,12}"))}");
        foreach (var (index, name) in ReadabilityMeter.ValueNames.Index())
            Console.WriteLine($"{name,-38}{string.Concat(results.Select(result => $"{result[index],12:0.0}"))}");
    }

    /// <summary>Returns the percentage of figures that are more than a third covered in a fight of four heroes against sixteen monsters.</summary>
    public static double CoveredInASwarm(int seed) => Measure(seed, swarms[0], [.. jobs.Take(4).Select(static job => (job, swarms[0].HeroLevel))])[0];

    static double[] Measure(int heroes, Run[] runs)
    {
        var results = Enumerable.Range(0, FightsPerRun).SelectMany(round => runs.Select(run => (round, run))).AsParallel()
            .Select(fight => Measure(fight.round, fight.run,
                [.. Enumerable.Range(fight.round * heroes, heroes).Select(hero => (fight.run.Job ?? jobs[hero % jobs.Length], fight.run.HeroLevel))]))
            .ToArray();
        return [.. ReadabilityMeter.ValueNames.Select((_, index) => results.Average(result => result[index]))];
    }

    static double[] Measure(int seed, Run run, (string Job, int Level)[] heroes)
    {
        var time = new ManualTime();
        using var app = new App(new AppOptions { Time = time, Seed = seed });
        GameManager.GetInstance();
        ScreenFit.GetInstance();
        var stage = Shipped.Data.mapNodeTemplates.Named(run.Place).mapModuleTemplate;
        ColliderSystem.GetInstance().SetStage(stage);
        CombatShow.GetInstance().ShowScenery(stage);
        var fight = new WaveFight(seed, run.Turns, heroes);
        var picture = new DrawList(new Atlas());
        using var meter = new ReadabilityMeter();
        for (var frame = 0; frame < RunSeconds / FrameSeconds; frame++)
        {
            fight.SpawnDue();
            time.Advance(TimeSpan.FromSeconds(FrameSeconds));
            app.Frame();
            picture.Update(app);
            if (frame % 12 == 0)
                meter.Measure();
        }
        return meter.Result(fight.Kills * 60 / RunSeconds);
    }

    /// <summary>
    /// A fight to measure. The waves of the place come one after the other or all at once, or are replaced by a swarm or a boss. If
    /// <paramref name="Job"/> isn't null, all heroes have this job.
    /// </summary>
    sealed record Run(string Place, int HeroLevel, string? Boss = null, bool AllAtOnce = false, bool IsSwarm = false, string? Job = null)
    {
        public IEnumerable<TurnValue> Turns => Boss is not null
            ? [new() { mobInfoValues = [new() { monsterTemplate = Shipped.Data.monsterTemplates.Named(Boss) }] }]
            : AllAtOnce ? [new() { mobInfoValues = [.. WaveFight.TurnsOf(Place).SelectMany(static turn => turn.mobInfoValues)] }]
            : IsSwarm ? [WaveFight.SwarmOf(Place)]
            : WaveFight.TurnsOf(Place);
    }
}

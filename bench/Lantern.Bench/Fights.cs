/*
 * Measures fights between two parties of a Crowd in four ways: time of a fixed step, time of a
 * whole frame, growth of the step with the number of fighters, and memory allocated. Each
 * benchmark creates its own Crowd, whose constructor already runs 3000 steps, and disposes it at
 * the end. Results are medians, so a few disturbed samples don't matter.
 */
namespace Lantern.Bench;

/// <summary>Time of a fixed step. It has to be short, so that most of each frame is left for drawing.</summary>
sealed class FightStep : Benchmark
{
    public override string Meaning => "percent of its 20 ms that a fixed step of 200 fighters takes, with skills, buffs, pets and 100 areas";
    public override double Limit => 0.8;

    public override double Measure()
    {
        using var crowd = new Crowd(200);
        // Crowd.Time returns milliseconds for one step: 0.1 ms of 20 ms gives 0.5 percent.
        return Median(Enumerable.Range(0, 9).Select(_ => crowd.Time())) / 20 * 100;
    }
}

sealed class FightFrameTime : Benchmark
{
    public override string Meaning => "percent of a 60th of a second that a frame of the same fight takes, with its step, up to the drawing calls";
    public override double Limit => 20;

    public override double Measure()
    {
        const int Frames = 200;
        using var crowd = new Crowd(200);
        // Show sets the renderer and adds the fight to the scene, so it has to come before the
        // frames.
        crowd.Show();
        crowd.RunFrames(1000);
        // 2 ms for a frame give 2 * 60 / 1000 * 100 = 12 percent.
        return Median(Enumerable.Range(0, 9).Select(_ => Time(() => crowd.RunFrames(Frames)) / Frames)) * 60 / 1000 * 100;
    }
}

sealed class FightGrowth : Benchmark
{
    public override string Meaning => "a fixed step of 400 fighters to one of 200";
    public override double Limit => 3;

    public override double Measure()
    {
        var times = new List<double>();
        foreach (var size in new[] { 200, 400 })
        {
            using var crowd = new Crowd(size);
            times.Add(Median(Enumerable.Range(0, 9).Select(_ => crowd.Time())));
        }
        // Time in proportion to the fighters would give 2, time in proportion to their pairs 4.
        // The limit lies between them.
        return times[1] / times[0];
    }
}

/// <summary>Memory allocated during a fight. Garbage collections would make it stutter.</summary>
sealed class FightAllocation : Benchmark
{
    public override string Meaning => "bytes in a usual second of 200 fighters, once their pools are full";
    public override double Limit => 0;

    public override double Measure()
    {
        const int StepsPerSecond = 50;
        using var crowd = new Crowd(200);
        // 400 seconds of fighting at 50 steps a second, in which the pools grow to their final
        // size.
        crowd.Run(20_000);
        // The median is 0 as long as at least 50 of the 99 seconds allocate nothing on this
        // thread.
        return Median(Enumerable.Range(0, 99).Select(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            crowd.Run(StepsPerSecond);
            return (double)(GC.GetAllocatedBytesForCurrentThread() - before);
        }));
    }
}

namespace Lantern.Bench;

/// <summary>A measured value with an upper limit. The program finds all derived classes by itself.</summary>
abstract class Benchmark
{
    static double relativeSpeed = 1;

    public string Name => GetType().Name;

    /// <summary>Describes the value in the output.</summary>
    public abstract string Meaning { get; }

    public abstract double Limit { get; }

    /// <summary>Returns the value. Many values are ratios of two times measured side by side, so that they are comparable between machines.</summary>
    public abstract double Measure();

    /// <summary>
    /// Compares this machine with the one on which the limits were set, by the time of a fixed workload. Call it before each measurement,
    /// because the speed of a busy machine changes.
    /// </summary>
    public static void Calibrate()
    {
        const double ReferenceMilliseconds = 3;
        relativeSpeed = 1;
        relativeSpeed = ReferenceMilliseconds / Median(Enumerable.Range(0, 31).Select(static _ => Time(Workload)));
    }

    /// <summary>
    /// Returns the CPU time that this process uses for the work, in milliseconds, converted to the machine on which the limits were set. Other
    /// processes hardly affect it.
    /// </summary>
    public static double Time(Action work)
    {
        var start = Environment.CpuUsage.TotalTime;
        work();
        return (Environment.CpuUsage.TotalTime - start).TotalMilliseconds * relativeSpeed;
    }

    /// <summary>Does what the game does most: looks things up, computes and sorts.</summary>
    static void Workload()
    {
        var random = new Random(1);
        var values = new Dictionary<int, double>();
        for (var i = 0; i < 150_000; i++)
            values[random.Next(20_000)] = Math.Sqrt(i);
        Array.Sort(values.Values.ToArray());
    }

    public static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}

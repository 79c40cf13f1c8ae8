namespace Lantern.Bench;

/// <summary>A performance figure with an upper limit. The program finds all derived classes by itself.</summary>
abstract class Figure
{
    public string Name => GetType().Name;

    /// <summary>Describes the value in the output.</summary>
    public abstract string Meaning { get; }

    /// <summary>The highest acceptable value.</summary>
    public abstract double Limit { get; }

    /// <summary>Returns the value. Most values are ratios of two times measured side by side, so that they are comparable between machines.</summary>
    public abstract double Measure();

    /// <summary>Returns the CPU time of all threads of this process in milliseconds. Other processes don't affect it.</summary>
    public static double Time(Action work)
    {
        var start = Environment.CpuUsage.TotalTime;
        work();
        return (Environment.CpuUsage.TotalTime - start).TotalMilliseconds;
    }

    public static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}

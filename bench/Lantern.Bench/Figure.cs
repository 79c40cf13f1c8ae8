namespace Lantern.Bench;

/// <summary>One thing that must stay quick. A new figure is a new class; the program finds it by itself.</summary>
abstract class Figure
{
    public string Name => GetType().Name;

    /// <summary>What is compared with what.</summary>
    public abstract string Meaning { get; }

    /// <summary>The highest value that is still good.</summary>
    public abstract double Limit { get; }

    /// <summary>A ratio of two times taken side by side, so that it means the same on every machine.</summary>
    public abstract double Measure();

    /// <summary>Milliseconds that all threads of this process have worked, whatever else the machine was doing meanwhile.</summary>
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

namespace Lantern.Bench;

/// <summary>Time until the game's window appears. The limit allows for machines without a graphics card.</summary>
sealed class FirstFrame : Benchmark
{
    public override string Meaning => "time to the game's first frame to that of an empty window of the same library";
    public override double Limit => 1.4;

    public override double Measure() => Startup.Compare(Startup.Milestone.FirstFrame);
}

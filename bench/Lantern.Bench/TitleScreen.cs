namespace Lantern.Bench;

/// <summary>Time until the title screen appears. The limit allows for machines without a graphics card, where drawing takes most of that time.</summary>
sealed class TitleScreen : Benchmark
{
    public override string Meaning => "time to the title screen to that of an empty window of the same library";
    public override double Limit => 2.2;

    public override double Measure() => Startup.Compare(Startup.Milestone.TitleScreen);
}

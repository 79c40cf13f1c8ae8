namespace Lantern.Bench;

/// <summary>Time until the game's window appears.</summary>
sealed class FirstFrame : Figure
{
    public override string Meaning => "time to the game's first frame to that of an empty window of the same library";
    public override double Limit => 1.2;

    public override double Measure() => Startup.Compare(Startup.Moment.FirstFrame);
}

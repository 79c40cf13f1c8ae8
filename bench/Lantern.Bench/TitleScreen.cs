namespace Lantern.Bench;

/// <summary>Time until the title screen appears.</summary>
sealed class TitleScreen : Figure
{
    public override string Meaning => "time to the title screen to that of an empty window of the same library";
    public override double Limit => 1.55;

    public override double Measure() => Startup.Compare(Startup.Moment.TitleScreen);
}

namespace Lantern.Game.Data.Views;

/// <summary>A place that parties are taken to, and what that costs.</summary>
public sealed class TransInfo
{
    public MapNodeTemplate target = null!;
    public int cost;
}

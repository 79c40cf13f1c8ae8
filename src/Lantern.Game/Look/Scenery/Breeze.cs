using Lantern.Engine.Timing;

namespace Lantern.Game.Look.Scenery;

/// <summary>Keeps what stands on its object in slow motion: each child has a pose for every moment, by its place among them.</summary>
public sealed class Breeze : Component, IFrameStep
{
    public required Func<int, float, Pose> PoseAt { get; init; }

    public FramePhase FramePhase => FramePhase.Animate;

    public void FrameStep()
    {
        var time = App.Clock.Drift;
        for (var i = 0; i < Node.Children.Count; i++)
            Node.Children[i].Pose = PoseAt(i, time);
    }

    /// <summary>Nothing jumps when it is first drawn.</summary>
    protected override void OnEnable() => FrameStep();
}

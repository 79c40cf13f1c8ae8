using Lantern.Engine.Timing;

namespace Lantern.Game.Look.Scenery;

/// <summary>Animates the children of its node without end. <see cref="PoseAt"/> returns the pose for the index of a child and the time in seconds.</summary>
public sealed class ChildAnimation : Component, IFrameStep
{
    public required Func<int, float, Pose> PoseAt { get; init; }

    public FramePhase FramePhase => FramePhase.Animate;

    public void FrameStep()
    {
        var time = App.Clock.CyclicSeconds;
        for (var i = 0; i < Node.Children.Count; i++)
            Node.Children[i].Pose = PoseAt(i, time);
    }

    /// <summary>Sets the poses before the first drawing, so that nothing jumps.</summary>
    protected override void OnEnable() => FrameStep();
}

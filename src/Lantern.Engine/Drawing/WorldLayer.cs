using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Puts its node and all descendants on a separate layer, which only the camera of that layer shows.</summary>
public sealed class WorldLayer : Component
{
    public int Number { get; init; } = 1;
}

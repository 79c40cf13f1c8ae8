using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Puts its object and everything below it on a separate layer, which only the camera of that layer shows.</summary>
public sealed class WorldLayer : Component
{
    public int Number { get; init; } = 1;
}

using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Its object and all below stand on a layer of their own, which only the cameras of that layer see.</summary>
public sealed class WorldLayer : Component
{
    public int Number { get; init; } = 1;
}

using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Shows the picture of a camera on the canvas. The node's rectangle clips the picture, but doesn't move it.</summary>
public sealed class WorldView : Component
{
    public Camera? Camera { get; set; }
}

using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Shows the picture of another camera on the canvas. Its rectangle clips the picture, but doesn't move it.</summary>
public sealed class WorldView : Component
{
    public Camera? Camera { get; set; }
}

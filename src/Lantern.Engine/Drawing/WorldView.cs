using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>A window in the canvas onto what another camera sees; its rectangle cuts the picture, it doesn't move it.</summary>
public sealed class WorldView : Component
{
    public Camera? Camera { get; set; }
}

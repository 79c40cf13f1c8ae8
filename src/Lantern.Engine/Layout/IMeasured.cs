using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>A component whose content has a preferred size, such as a text, an image or a layout group.</summary>
public interface IMeasured
{
    /// <summary>Returns the preferred size of the content if it may be at most this wide.</summary>
    Vector2 Measure(float maxWidth);
}

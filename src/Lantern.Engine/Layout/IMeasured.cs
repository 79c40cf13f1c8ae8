using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>A component whose content has a size of its own: a text, a picture, a row of others.</summary>
public interface IMeasured
{
    /// <summary>The size it would like when it may be at most so wide.</summary>
    Vector2 Measure(float maxWidth);
}

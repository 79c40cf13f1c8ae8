using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Draws the descendants of its object only inside the object's rectangle, as in a scroll view.</summary>
public sealed class Clip : Component;

using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Draws everything below its object only inside the object's rectangle, as in a scroll view.</summary>
public sealed class Clip : Component;

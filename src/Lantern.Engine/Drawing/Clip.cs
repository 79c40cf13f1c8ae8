using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>What lies below its object is only drawn inside the object's rectangle, as in a scroll view.</summary>
public sealed class Clip : Component;

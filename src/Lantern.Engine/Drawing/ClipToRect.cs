using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Draws the descendants of its node only inside the node's rectangle, as in a scroll view.</summary>
public sealed class ClipToRect : Component;

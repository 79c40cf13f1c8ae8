using System.Numerics;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>How a joint hangs on another one.</summary>
/// <param name="Place">Where it turns, in the figure at rest.</param>
/// <param name="Softness">The way to the far end of something that bends, like a cape; nothing is stiff.</param>
/// <param name="Rest">Degrees by which it is turned already when the figure is at rest.</param>
readonly record struct Link(Joint Joint, Joint Parent, Vector2 Place, Vector2 Softness, float Rest);

using System.Numerics;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>Connects a joint to its parent.</summary>
/// <param name="Position">The point around which the joint rotates, in the figure at rest.</param>
/// <param name="FarEnd">Vector to the far end of a part that bends, such as a cape; zero for a stiff one.</param>
/// <param name="Rest">Degrees by which the joint is already rotated when the figure is at rest.</param>
readonly record struct Link(Joint Joint, Joint Parent, Vector2 Position, Vector2 FarEnd, float Rest);

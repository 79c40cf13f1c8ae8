using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>Something on the stage that says where it wants to be. All are moved together, and kept apart, at the end of each step.</summary>
public abstract class Body
{
    internal Vector2 Position;
    internal Vector2 Wanted;

    /// <summary>Between two obstacles in this step.</summary>
    internal bool IsStuck;

    /// <summary>Without one it is in nobody's way, and nobody is in its way.</summary>
    internal abstract float BodyRadius { get; }

    internal abstract void OnMovePosition(Vector2 position);
}

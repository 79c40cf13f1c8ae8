using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Something on the stage that can move. At the end of each step, <see cref="ColliderSystem"/> moves it towards <see cref="WantedPosition"/> and keeps it
/// apart from other bodies.
/// </summary>
public abstract class Body
{
    internal Vector2 Position;
    internal Vector2 WantedPosition;

    /// <summary>Whether the body is stuck between two obstacles in this step.</summary>
    internal bool IsStuck;

    /// <summary>In world units. A body without a radius neither blocks other bodies nor is blocked by them.</summary>
    internal abstract float BodyRadius { get; }

    internal abstract void OnMovePosition(Vector2 position);
}

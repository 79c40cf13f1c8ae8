using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Moves all bodies to where they want to be, and keeps them apart from each other and from the obstacles of the stage. Bodies are handled one after
/// another, and each pushes away the bodies that it touches.
/// </summary>
public sealed class ColliderSystem : Singleton<ColliderSystem>
{
    readonly BodyGrid grid = new();
    List<ObstacleInfo> roundObstacles = [];

    /// <summary>Lower left corners of squares that fighters can't enter. Their sides are 1 world unit long.</summary>
    Vector2[] blockedSquares = [];

    Body[] bodies = new Body[64];
    int bodyCount;

    /// <summary>
    /// The part of the field that fighters can't leave by walking, leaping or being pushed once they are inside. Between waves, heroes line up around its
    /// vertical middle.
    /// </summary>
    internal (Vector2 Min, Vector2 Max) FightBounds { get; private set; } = (Field.Min, Field.Max);

    /// <summary>Keeps the fight in the middle of the stage, because panels cover the edges.</summary>
    public void NarrowFightBounds() => FightBounds = (new(-4.5f, -2.8f), new(6.5f, 2.4f));

    /// <summary>Limits where a move ends: on the field, and no further outside <see cref="FightBounds"/> than where it starts.</summary>
    internal Vector2 ClampToBounds(Vector2 from, Vector2 to) =>
        Vector2.Clamp(Vector2.Clamp(to, Vector2.Min(from, FightBounds.Min), Vector2.Max(from, FightBounds.Max)), Field.Min, Field.Max);

    /// <summary>Sets the obstacles of a stage; null removes them. Also resets <see cref="FightBounds"/> to the whole field.</summary>
    public void SetStage(MapModuleTemplate? stage)
    {
        roundObstacles = stage?.tileBodyColliders ?? [];
        blockedSquares = stage?.fullTileColliders ?? [];
        FightBounds = (Field.Min, Field.Max);
    }

    internal void Add(Body body)
    {
        if (bodyCount == bodies.Length)
            Array.Resize(ref bodies, bodyCount * 2);
        bodies[bodyCount++] = body;
    }

    internal void FixedStep()
    {
        var all = bodies.AsSpan(0, bodyCount);
        grid.Sort(all);
        foreach (var body in all)
        {
            body.IsStuck = !PushApart(body);
            if (!body.IsStuck)
                KeepOutOfSquares(body);
        }
        // A stuck body stays where it is, even if other bodies push it.
        foreach (var body in all)
            body.OnMovePosition(body.IsStuck ? body.Position : body.WantedPosition);
        all.Clear();
        bodyCount = 0;
    }

    /// <summary>Pushes away the bodies that this one touches, and moves it out of an obstacle. Returns false if it is stuck between two obstacles.</summary>
    bool PushApart(Body body)
    {
        if (body.BodyRadius <= 0)
            return true;
        var wanted = body.WantedPosition;
        var middleRow = BodyGrid.Row(wanted.Y);
        for (var row = middleRow - 1; row <= middleRow + 1; row++)
            foreach (var other in grid.Near(wanted.X, row))
                if (other != body && other.BodyRadius > 0)
                    other.WantedPosition += Separation(other.Position - wanted, body.BodyRadius + other.BodyRadius);
        var touchedObstacles = 0;
        foreach (var obstacle in roundObstacles)
        {
            var push = Separation(wanted - obstacle.position, body.BodyRadius + obstacle.bodyRadius);
            if (push == Vector2.Zero)
                continue;
            if (++touchedObstacles > 1)
                return false;
            body.WantedPosition += push;
        }
        return true;
    }

    /// <summary>Returns the vector by which a body must be pushed to end an overlap; zero if the bodies don't overlap.</summary>
    /// <param name="offset">Vector from the other body to the one that is pushed.</param>
    /// <param name="minDistance">Distance at which the two bodies touch.</param>
    static Vector2 Separation(Vector2 offset, float minDistance)
    {
        var groundY = offset.Y / Field.Flatness;
        var distanceSq = offset.X * offset.X + groundY * groundY;
        if (distanceSq >= minDistance * minDistance)
            return Vector2.Zero;
        var length = offset.Length();
        // Bodies at the same point have no direction in which to push each other. That changes as soon as one of them moves.
        return length == 0 ? Vector2.Zero : offset / length * Field.Flat * (minDistance - MathF.Sqrt(distanceSq));
    }

    /// <summary>Moves the wanted position out of blocked squares, to the side from which the body comes.</summary>
    void KeepOutOfSquares(Body body)
    {
        var (x, y) = (body.Position.X, body.Position.Y);
        var radius = body.BodyRadius;
        var clearance = radius * 1.05f;
        ref var wanted = ref body.WantedPosition;
        foreach (var square in blockedSquares)
        {
            var (left, bottom) = (square.X, square.Y);
            if (wanted.Y < bottom - radius || wanted.X < left - radius || wanted.X > left + 1 + radius || wanted.Y > bottom + 1 + radius)
                continue;
            // Relative to the middle of the square.
            var (relativeX, relativeY) = (x - left - 0.5f, y - bottom - 0.5f);
            if (relativeY > radius && MathF.Abs(relativeX) < relativeY)
                wanted.Y = bottom + 1 + clearance;
            else if (relativeX > 0 && MathF.Abs(relativeY) < relativeX)
                wanted.X = left + 1 + clearance;
            else if (relativeY < 0 && MathF.Abs(relativeX) < -relativeY)
                wanted.Y = bottom - clearance;
            else if (relativeX < 0 && MathF.Abs(relativeY) < -relativeX)
                wanted.X = left - clearance;
        }
    }
}

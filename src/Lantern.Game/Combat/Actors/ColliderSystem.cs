using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Moves all bodies of a step to where they want to be and keeps them from standing in one another and in the obstacles of the
/// map. One after the other: each shoves aside whom it runs into, and whoever is moved later sees that.
/// </summary>
public sealed class ColliderSystem : Singleton<ColliderSystem>
{
    readonly BodyGrid grid = new();
    List<ObstacleInfo> tileColliders = [];
    Vector2[] fullTileColliders = [];
    Body[] bodies = new Body[64];
    int count;

    /// <summary>Where a fight stays, however its fighters are pushed. The party stands before the middle of it.</summary>
    internal (Vector2 Min, Vector2 Max) Sight { get; private set; } = (Field.Min, Field.Max);

    /// <summary>On this stage much hangs at the edges: what a boss has left, who else fights. So all stay before its middle.</summary>
    public void KeepTogether() => Sight = (new(-4.5f, -2.8f), new(6.5f, 2.4f));

    /// <summary>How far one gets who wants from one point to another: nobody leaves the field, nor gets farther out of sight than he is.</summary>
    internal Vector2 KeepInSight(Vector2 from, Vector2 to) =>
        Vector2.Clamp(Vector2.Clamp(to, Vector2.Min(from, Sight.Min), Vector2.Max(from, Sight.Max)), Field.Min, Field.Max);

    /// <summary>From now on fighters walk around what stands on this stage; without one nothing is in their way.</summary>
    public void SetStage(MapModuleTemplate? stage)
    {
        tileColliders = stage?.tileBodyColliders ?? [];
        fullTileColliders = stage?.fullTileColliders ?? [];
        Sight = (Field.Min, Field.Max);
    }

    internal void Join(Body body)
    {
        if (count == bodies.Length)
            Array.Resize(ref bodies, count * 2);
        bodies[count++] = body;
    }

    internal void FixedStep()
    {
        var all = bodies.AsSpan(0, count);
        grid.Sort(all);
        foreach (var body in all)
        {
            body.IsStuck = !Shove(body);
            if (!body.IsStuck)
                KeepOut(body);
        }
        // Who is stuck can't be shoved either.
        foreach (var body in all)
            body.OnMovePosition(body.IsStuck ? body.Position : body.Wanted);
        all.Clear();
        count = 0;
    }

    /// <summary>Pushes aside who stands where it wants to be. Between two obstacles it gets nowhere.</summary>
    bool Shove(Body body)
    {
        if (body.BodyRadius <= 0)
            return true;
        var wanted = body.Wanted;
        var middle = BodyGrid.Row(wanted.Y);
        for (var row = middle - 1; row <= middle + 1; row++)
            foreach (var other in grid.Near(wanted.X, row))
                if (other != body && other.BodyRadius > 0)
                    other.Wanted += Overlap(other.Position - wanted, body.BodyRadius + other.BodyRadius);
        var blocked = 0;
        foreach (var obstacle in tileColliders)
        {
            var push = Overlap(wanted - obstacle.position, body.BodyRadius + obstacle.bodyRadius);
            if (push == Vector2.Zero)
                continue;
            if (++blocked > 1)
                return false;
            body.Wanted += push;
        }
        return true;
    }

    /// <summary>How far something must yield that lies that way from something else.</summary>
    static Vector2 Overlap(Vector2 way, float reach)
    {
        var flat = way.Y / Field.Flatness;
        var distanceSq = way.X * way.X + flat * flat;
        if (distanceSq >= reach * reach)
            return Vector2.Zero;
        var length = way.Length();
        // Two in the very same place have no way apart; the next step that either of them takes finds one.
        return length == 0 ? Vector2.Zero : way / length * Field.Flat * (reach - MathF.Sqrt(distanceSq));
    }

    /// <summary>Out of blocked squares, on the side from which it comes.</summary>
    void KeepOut(Body body)
    {
        var (x, y) = (body.Position.X, body.Position.Y);
        var radius = body.BodyRadius;
        var away = radius * 1.05f;
        ref var wanted = ref body.Wanted;
        foreach (var cell in fullTileColliders)
        {
            var (left, bottom) = (cell.X, cell.Y);
            if (wanted.Y < bottom - radius || wanted.X < left - radius || wanted.X > left + 1 + radius || wanted.Y > bottom + 1 + radius)
                continue;
            // Seen from the middle of the square.
            var (fromX, fromY) = (x - left - 0.5f, y - bottom - 0.5f);
            if (fromY > radius && MathF.Abs(fromX) < fromY)
                wanted.Y = bottom + 1 + away;
            else if (fromX > 0 && MathF.Abs(fromY) < fromX)
                wanted.X = left + 1 + away;
            else if (fromY < 0 && MathF.Abs(fromX) < -fromY)
                wanted.Y = bottom - away;
            else if (fromX < 0 && MathF.Abs(fromY) < -fromX)
                wanted.X = left - away;
        }
    }
}

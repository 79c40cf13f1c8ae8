using System.Numerics;

namespace Lantern.Game.World;

/// <summary>The slightly curved road between a place and its parent in the tree of places. It is the same in both directions.</summary>
readonly struct Road
{
    /// <summary>How far the middle of the road is off the straight line, as a share of the road's length.</summary>
    const float Bend = 0.16f;

    readonly Vector2 from;
    readonly Vector2 controlPoint;
    readonly Vector2 to;

    /// <summary>Either place can be the parent of the other.</summary>
    public Road(MapNodeTemplate start, MapNodeTemplate end)
    {
        (from, to) = (start.mapNodePosition, end.mapNodePosition);
        var (child, parent) = end.rodeNode.parent == start ? (to, from) : (from, to);
        var offset = parent - child;
        var bend = (int)MathF.Floor(child.X * 3 + child.Y * 5) % 2 == 0 ? Bend : -Bend;
        controlPoint = (child + parent) / 2 + new Vector2(-offset.Y, offset.X) * bend * 2;
    }

    /// <summary>The straight distance between the two places, in units of the world map.</summary>
    public float Length => Vector2.Distance(from, to);

    /// <summary>Returns a point on the road: 0 is its start, 1 its end.</summary>
    public Vector2 PointAt(float progress) => Vector2.Lerp(Vector2.Lerp(from, controlPoint, progress), Vector2.Lerp(controlPoint, to, progress), progress);
}

using System.Numerics;

namespace Lantern.Game.World;

/// <summary>The slightly curved road between a place and its parent in the tree of places. It is the same in both directions.</summary>
readonly struct Road
{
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

    public float Length => Vector2.Distance(from, to);

    public Vector2 PointAt(float progress) => Vector2.Lerp(Vector2.Lerp(from, controlPoint, progress), Vector2.Lerp(controlPoint, to, progress), progress);
}

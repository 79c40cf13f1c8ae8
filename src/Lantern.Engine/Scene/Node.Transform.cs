using System.Numerics;

namespace Lantern.Engine.Scene;

public sealed partial class Node
{
    Vector3 localPosition;
    Vector2 scale = Vector2.One;
    float rotation;
    Pose pose = Pose.Rest;
    Matrix3x2 world;
    Color worldTint = Color.White;
    bool hasMoved = true;

    /// <summary>
    /// Grows when the object or one of its parents has moved since <see cref="World"/> was last read: what was worked out
    /// from the place can be kept until then.
    /// </summary>
    public int MoveCount { get; private set; }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            MarkMoved();
        }
    }

    /// <summary>A negative x mirrors.</summary>
    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale == value)
                return;
            scale = value;
            MarkMoved();
        }
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value)
                return;
            rotation = value;
            MarkMoved();
        }
    }

    /// <summary>Set by animation; see there.</summary>
    public Pose Pose
    {
        get => pose;
        set
        {
            if (pose == value)
                return;
            pose = value;
            MarkMoved();
        }
    }

    /// <summary>The place in the world. Depth adds up along the parents and is never scaled.</summary>
    public Vector3 Position
    {
        get
        {
            var matrix = World;
            return new Vector3(matrix.M31, matrix.M32, localPosition.Z + (Parent?.Position.Z ?? 0));
        }
        set
        {
            var place = new Vector2(value.X, value.Y);
            if (Parent is not null && Matrix3x2.Invert(Parent.World, out var inverse))
                place = Vector2.Transform(place, inverse);
            LocalPosition = new Vector3(place, value.Z - (Parent?.Position.Z ?? 0));
        }
    }

    public Vector2 WorldScale => Parent is null ? scale : scale * Parent.WorldScale;

    /// <summary>From the object's own space to the world (or the canvas).</summary>
    public Matrix3x2 World
    {
        get
        {
            if (!hasMoved)
                return world;
            world = Matrix3x2.CreateScale(scale);
            if (rotation != 0)
                world *= Matrix3x2.CreateRotation(rotation * MathF.PI / 180);
            world.M31 = localPosition.X;
            world.M32 = localPosition.Y;
            if (pose != Pose.Rest)
                world = PoseMatrix() * world;
            worldTint = pose.Tint;
            if (Parent is not null)
            {
                world *= Parent.World;
                worldTint *= Parent.worldTint;
            }
            hasMoved = false;
            return world;
        }
    }

    /// <summary>The poses' tints from the top of the tree down to here; follows <see cref="MoveCount"/> like the place.</summary>
    internal Color WorldTint
    {
        get
        {
            _ = World;
            return worldTint;
        }
    }

    Matrix3x2 PoseMatrix()
    {
        var matrix = Matrix3x2.CreateScale(pose.Scale) * Matrix3x2.CreateRotation(pose.Turn * MathF.PI / 180);
        matrix.Translation = pose.Shift;
        return matrix;
    }

    /// <summary>Below an object that nobody has looked at since it moved, all are marked already.</summary>
    void MarkMoved()
    {
        if (hasMoved)
            return;
        MoveCount++;
        hasMoved = true;
        foreach (var child in children)
            child.MarkMoved();
    }
}

using System.Numerics;

namespace Lantern.Engine.Scene;

public sealed partial class Node
{
    Vector3 localPosition;
    Vector2 scale = Vector2.One;
    Pose pose = Pose.Rest;
    bool isPosed;
    Vector3 position;
    Matrix3x2 world;
    Color worldTint = Color.White;
    bool hasMoved = true;

    /// <summary>
    /// Increases when the node or one of its parents moves, so that callers can cache values calculated from its position. Further moves only count
    /// after <see cref="Position"/> or <see cref="World"/> has been read again.
    /// </summary>
    public int MoveCount { get; private set; }

    public Vector3 LocalPosition { get => localPosition; set => Set(ref localPosition, value); }

    /// <summary>Scale relative to the parent. A negative x mirrors the node.</summary>
    public Vector2 Scale { get => scale; set => Set(ref scale, value); }

    /// <summary>What animation adds to the node's own position and scale.</summary>
    public Pose Pose
    {
        get => pose;
        set
        {
            Set(ref pose, value);
            isPosed = pose != Pose.Rest;
        }
    }

    /// <summary>Position in the world, without the node's own pose. Z is the sum of the depths of the node and its parents, and is never scaled.</summary>
    public Vector3 Position
    {
        get
        {
            if (hasMoved)
                Refresh();
            return position;
        }
        set
        {
            var point = new Vector2(value.X, value.Y);
            if (Parent is not null && Matrix3x2.Invert(Parent.World, out var inverse))
                point = Vector2.Transform(point, inverse);
            LocalPosition = new Vector3(point, value.Z - (Parent?.Position.Z ?? 0));
        }
    }

    public Vector2 WorldScale => Parent is null ? scale : scale * Parent.WorldScale;

    /// <summary>Matrix from the node's own space to the world or the canvas.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (hasMoved)
                Refresh();
            return world;
        }
    }

    /// <summary>Product of the pose tints of the node and all its parents. A change increases <see cref="MoveCount"/>, like a move.</summary>
    internal Color WorldTint
    {
        get
        {
            if (hasMoved)
                Refresh();
            return worldTint;
        }
    }

    void Refresh()
    {
        world = MatrixOf(new Vector2(localPosition.X, localPosition.Y), scale, 0);
        worldTint = Color.White;
        if (isPosed)
        {
            world = MatrixOf(pose.Shift, pose.Scale, pose.Angle) * world;
            worldTint = pose.Tint;
        }
        position = localPosition;
        if (Parent is not null)
        {
            if (Parent.hasMoved)
                Parent.Refresh();
            ref readonly var parentWorld = ref Parent.world;
            position = new Vector3(Vector2.Transform(new Vector2(localPosition.X, localPosition.Y), parentWorld), localPosition.Z + Parent.position.Z);
            world *= parentWorld;
            worldTint *= Parent.worldTint;
        }
        hasMoved = false;
    }

    static Matrix3x2 MatrixOf(Vector2 shift, Vector2 scale, float angle)
    {
        if (angle == 0)
            return new Matrix3x2(scale.X, 0, 0, scale.Y, shift.X, shift.Y);
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        return new Matrix3x2(scale.X * cos, scale.X * sin, -scale.Y * sin, scale.Y * cos, shift.X, shift.Y);
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkMoved();
    }

    /// <summary>Marks the node and all its children as moved. If the node is marked already, so are its children.</summary>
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

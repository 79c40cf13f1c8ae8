using System.Numerics;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>How far the joints of a figure have moved from the rest pose. Degrees count counter-clockwise, with the figure facing right.</summary>
public sealed class Stance
{
    readonly Move[] moves = new Move[(int)Joint.Count];

    public Stance() => Clear();

    internal ref Move this[Joint joint] => ref moves[(int)joint];

    /// <summary>Rotation of the whole figure. Unlike the joints it changes at once, because a delay would distort a fast rotation.</summary>
    internal Matrix3x2 Rotation { get; private set; }

    public void Clear()
    {
        Array.Fill(moves, Move.Rest);
        Rotation = Matrix3x2.Identity;
    }

    public Stance Rotate(Joint joint, float degrees)
    {
        moves[(int)joint].Rotate += degrees;
        return this;
    }

    /// <summary>Rotates the whole figure around a point at this height above its feet.</summary>
    public Stance Roll(float degrees, float height)
    {
        Rotation = Matrix3x2.CreateRotation(degrees * MathF.PI / 180, new Vector2(0, height));
        return this;
    }

    /// <summary>Rotates the whole figure around its upright axis, like a sheet of paper.</summary>
    public Stance Spin(float degrees)
    {
        Rotation = Matrix3x2.CreateScale(MathF.Cos(degrees * MathF.PI / 180), 1);
        return this;
    }

    /// <summary>Bends a soft part, whose far end rotates further than its start.</summary>
    public Stance Bend(Joint joint, float degrees)
    {
        moves[(int)joint].Bend += degrees;
        return this;
    }

    public Stance Shift(Joint joint, float x, float y)
    {
        moves[(int)joint].Shift += new Vector2(x, y);
        return this;
    }

    public Stance Stretch(Joint joint, float x, float y)
    {
        moves[(int)joint].Stretch *= new Vector2(x, y);
        return this;
    }

    /// <summary>Changes this stance gradually into another one. Soft parts change more slowly.</summary>
    internal void Approach(Stance goal, ReadOnlyList<Link> links, float seconds)
    {
        const float Stiff = 32, Soft = 9;
        var (stiff, soft) = (1 - MathF.Exp(-Stiff * seconds), 1 - MathF.Exp(-Soft * seconds));
        Rotation = goal.Rotation;
        moves[0] = Move.Lerp(moves[0], goal.moves[0], stiff);
        foreach (var link in links)
        {
            ref var move = ref moves[(int)link.Joint];
            move = Move.Lerp(move, goal.moves[(int)link.Joint], link.FarEnd == Vector2.Zero ? stiff : soft);
        }
    }

    internal struct Move
    {
        public static readonly Move Rest = new() { Stretch = Vector2.One };

        public float Rotate, Bend;
        public Vector2 Shift, Stretch;

        public static Move Lerp(in Move from, in Move to, float t) => new()
        {
            Rotate = float.Lerp(from.Rotate, to.Rotate, t),
            Bend = float.Lerp(from.Bend, to.Bend, t),
            Shift = Vector2.Lerp(from.Shift, to.Shift, t),
            Stretch = Vector2.Lerp(from.Stretch, to.Stretch, t),
        };
    }
}

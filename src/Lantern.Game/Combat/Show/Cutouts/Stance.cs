using System.Numerics;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>How far the joints of a figure have moved from the rest pose. Degrees count counter-clockwise, with the figure facing right.</summary>
public sealed class Stance
{
    readonly JointPose[] jointPoses = new JointPose[(int)Joint.Count];

    public Stance() => Clear();

    internal ref JointPose this[Joint joint] => ref jointPoses[(int)joint];

    /// <summary>Rotation of the whole figure. Unlike the joints it changes at once, because a delay would distort a fast rotation.</summary>
    internal Matrix3x2 Rotation { get; private set; }

    public void Clear()
    {
        Array.Fill(jointPoses, JointPose.Rest);
        Rotation = Matrix3x2.Identity;
    }

    public Stance Rotate(Joint joint, float degrees)
    {
        jointPoses[(int)joint].Angle += degrees;
        return this;
    }

    /// <summary>Rotates the whole figure around a point at the given height above its feet.</summary>
    public Stance Roll(float degrees, float height)
    {
        Rotation = Matrix3x2.CreateRotation(degrees * MathF.PI / 180, new Vector2(0, height));
        return this;
    }

    /// <summary>Rotates the whole figure around its upright axis, like a sheet of paper: at 90 degrees only its edge is visible.</summary>
    public Stance Spin(float degrees)
    {
        Rotation = Matrix3x2.CreateScale(MathF.Cos(degrees * MathF.PI / 180), 1);
        return this;
    }

    /// <summary>Bends a soft part. Its far end rotates by the given degrees, the rest of it by less.</summary>
    public Stance Bend(Joint joint, float degrees)
    {
        jointPoses[(int)joint].Bend += degrees;
        return this;
    }

    /// <summary>Moves a joint, in units of the drawing.</summary>
    public Stance Shift(Joint joint, float x, float y)
    {
        jointPoses[(int)joint].Shift += new Vector2(x, y);
        return this;
    }

    /// <summary>Multiplies the width and the height of the parts on a joint by two factors.</summary>
    public Stance Stretch(Joint joint, float x, float y)
    {
        jointPoses[(int)joint].Stretch *= new Vector2(x, y);
        return this;
    }

    /// <summary>Brings this stance closer to another one, by as much as fits the seconds since the last call. Soft parts change more slowly.</summary>
    internal void Approach(Stance goal, ReadOnlyList<Link> links, float seconds)
    {
        // Exponential rates per second.
        const float Stiff = 32, Soft = 9;
        var (stiff, soft) = (1 - MathF.Exp(-Stiff * seconds), 1 - MathF.Exp(-Soft * seconds));
        Rotation = goal.Rotation;
        jointPoses[0] = JointPose.Lerp(jointPoses[0], goal.jointPoses[0], stiff);
        foreach (var link in links)
        {
            ref var pose = ref jointPoses[(int)link.Joint];
            pose = JointPose.Lerp(pose, goal.jointPoses[(int)link.Joint], link.FarEnd == Vector2.Zero ? stiff : soft);
        }
    }

    internal struct JointPose
    {
        public static readonly JointPose Rest = new() { Stretch = Vector2.One };

        /// <summary>In degrees.</summary>
        public float Angle, Bend;
        /// <summary>A distance in units of the drawing, and factors for width and height.</summary>
        public Vector2 Shift, Stretch;

        public static JointPose Lerp(in JointPose from, in JointPose to, float t) => new()
        {
            Angle = float.Lerp(from.Angle, to.Angle, t),
            Bend = float.Lerp(from.Bend, to.Bend, t),
            Shift = Vector2.Lerp(from.Shift, to.Shift, t),
            Stretch = Vector2.Lerp(from.Stretch, to.Stretch, t),
        };
    }
}

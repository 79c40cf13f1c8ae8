/*
 * Poses two kinds of crawling bodies from a time, phase or strength, with values from Curve. Sway,
 * Slither, Lunge and Slump work mainly through neck, head, trunk and tail, while Breathe, Run,
 * Snap and Fall move legs, claws or a sting. Breathe, Run and Fall loop over the shared leg table
 * and rely on its order: the first four entries are the front half, and neighbours form a pair.
 */
using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>Movements of snakes, spiders and the like. Attacks and deaths start at phase 0 and end at 2; attacks hit at 1.</summary>
static class Creeper
{
    /// <summary>The joints that serve as the eight legs of a spider, in pairs from head to tail.</summary>
    static readonly Joint[] legs = [Arm, BackArm, Hand, BackHand, Leg, BackLeg, Foot, BackFoot];

    public static void Sway(Stance stance, float time) => stance.Rotate(Neck, 5 * Swing(time, 0.5f)).Bend(Neck, 9 * Swing(time, 0.5f, 0.2f))
        .Rotate(Head, -9 * Swing(time, 0.5f, 0.15f)).Bend(Tail, 16 * Swing(time, 0.8f)).Bend(Trunk, 3 * Swing(time, 0.4f));

    /// <summary>Contracts and stretches the body alternately.</summary>
    public static void Slither(Stance stance, float time)
    {
        // Length and height change in opposite directions, so the body keeps about the same area:
        // at a pull of 1 it is 1.08 long and 0.93 high. The shift swings back again, so it adds no
        // lasting travel.
        var pull = Swing(time, 1.5f);
        stance.Stretch(Root, 1 + 0.08f * pull, 1 - 0.07f * pull).Shift(Root, 3 * pull, 0).Rotate(Neck, -12 + 7 * pull).Bend(Neck, -10 * pull)
            .Rotate(Head, 8 - 5 * pull).Bend(Tail, 24 * Swing(time, 1.5f, 0.3f)).Bend(Trunk, 7 * Swing(time, 1.5f, 0.2f));
    }

    /// <summary>
    /// Head turns against Neck by a similar angle, which keeps it pointing forward as the neck
    /// rears and strikes.
    /// </summary>
    public static void Lunge(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -6, 12), 0).Rotate(Neck, Blow(phase, 30, -40))
        .Bend(Neck, Blow(phase, 24, -34)).Rotate(Head, Blow(phase, -34, 36)).Rotate(Jaw, Blow(phase, -40, 4)).Bend(Tail, Blow(phase, 20, -30))
        .Bend(Hair, Blow(phase, 12, -20));

    public static void Breathe(Stance stance, float time)
    {
        var breath = Swing(time, 0.6f);
        stance.Shift(Trunk, 0, 1.2f * breath).Bend(Tail, 7 * breath).Rotate(Jaw, 5 * Swing(time, 0.9f)).Rotate(Weapon, 5 * Swing(time, 0.5f))
            .Rotate(BackWeapon, -5 * Swing(time, 0.5f));
        // Front and hind legs turn in opposite directions as the trunk rises and sinks.
        for (var i = 0; i < legs.Length; i++)
            stance.Rotate(legs[i], -1.5f * breath * (i < 4 ? 1 : -1));
    }

    public static void Run(Stance stance, float time)
    {
        stance.Shift(Trunk, 0, 1.5f * MathF.Abs(Swing(time, 3))).Rotate(Trunk, 2 * Swing(time, 3)).Bend(Tail, 9 * Swing(time, 3))
            .Rotate(Weapon, 7 * Swing(time, 1.5f)).Rotate(BackWeapon, -7 * Swing(time, 1.5f));
        // Each leg runs 0.37 waves ahead of the one before. Without whole waves the shifts are 0,
        // 0.37, 0.74, 0.11, 0.48, 0.85, 0.22 and 0.59, so no two legs move in step.
        for (var i = 0; i < legs.Length; i++)
            stance.Rotate(legs[i], 15 * Swing(time, 3, i * 0.37f));
    }

    /// <summary>Attacks with claws, or with a sting at the tail.</summary>
    public static void Snap(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -6, 14), 0).Rotate(Trunk, Blow(phase, 8, -8))
        .Rotate(Weapon, Blow(phase, 34, -26)).Rotate(BackWeapon, Blow(phase, 24, -30)).Rotate(Spare, Blow(phase, 24, -6)).Rotate(SpareTip, Blow(phase, 24, -6))
        .Rotate(Jaw, Blow(phase, -24, 8)).Rotate(Tail, Blow(phase, 10, -30)).Bend(Tail, Blow(phase, 24, -64)).Rotate(TailTip, Blow(phase, 14, -30));

    public static void Flinch(Stance stance, float strength) => stance.Shift(Root, -6 * strength, 2 * strength).Rotate(Trunk, 9 * strength)
        .Rotate(Neck, 20 * strength).Bend(Tail, 20 * strength).Rotate(Weapon, 20 * strength).Rotate(BackWeapon, 20 * strength);

    /// <summary>Dies: rolls onto its back and curls up its legs.</summary>
    public static void Fall(Stance stance, float phase)
    {
        var roll = At(phase, (0, 0), (0.3f, -0.06f), (0.9f, 1));
        // A negative height mirrors the figure, which shows it on its back. The keys at 0.5 and
        // 0.51 jump from 0.3 to -0.3, so it is hardly ever seen squashed flat.
        stance.Stretch(Root, 1, At(phase, (0, 1), (0.5f, 0.3f), (0.51f, -0.3f), (0.95f, -0.86f), (1.1f, -0.8f)))
            .Shift(Root, -8 * roll, At(phase, (0.2f, 0), (0.5f, 24), (0.95f, 36), (1.05f, 33)));
        // The halves turn towards each other, which curls the legs up.
        for (var i = 0; i < legs.Length; i++)
            stance.Rotate(legs[i], roll * (i < 4 ? -34 : 34));
    }

    /// <summary>Dies: sinks to the ground.</summary>
    public static void Slump(Stance stance, float phase)
    {
        // The negative dip raises the neck by about 10 degrees at phase 0.3 before it sinks to
        // -62.
        var down = At(phase, (0, 0), (0.3f, -0.16f), (1.1f, 1));
        stance.Rotate(Neck, -62 * down).Bend(Neck, -40 * down).Rotate(Head, 40 * down).Rotate(Jaw, -20 * down).Stretch(Root, 1 + 0.1f * down, 1 - 0.34f * down)
            .Bend(Tail, 30 * down);
    }
}

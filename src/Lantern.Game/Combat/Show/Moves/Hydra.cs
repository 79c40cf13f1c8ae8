using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>Movements of a figure with nine heads on long necks. Attacks and deaths start at phase 0 and end at 2; attacks hit at 1.</summary>
static class Hydra
{
    /// <summary>The joints that serve as the nine heads.</summary>
    static readonly Joint[] heads = [Neck, Hand, Arm, Wing, BackWing, Hair, Cape, Spare, SpareTip];

    /// <summary>Sways each head at its own pace.</summary>
    public static void Sway(Stance stance, float time)
    {
        stance.Bend(Tail, 14 * Swing(time, 0.4f));
        for (var i = 0; i < heads.Length; i++)
            stance.Rotate(heads[i], 4 * Swing(time, 0.3f + i * 0.02f, i * 0.37f)).Bend(heads[i], 13 * Swing(time, 0.35f + i * 0.02f, i * 0.61f));
    }

    public static void Slither(Stance stance, float time)
    {
        Creeper.Slither(stance, time);
        Sway(stance, time * 2);
    }

    /// <summary>Strikes with one head after another.</summary>
    public static void Strike(Stance stance, float phase)
    {
        for (var i = 0; i < heads.Length; i++)
        {
            var headPhase = phase - i * 0.04f;
            stance.Rotate(heads[i], Blow(headPhase, 12, -16)).Bend(heads[i], Blow(headPhase, 22, -34));
        }
        stance.Shift(Root, Blow(phase, -5, 10), 0);
    }

    public static void Collapse(Stance stance, float phase)
    {
        for (var i = 0; i < heads.Length; i++)
            stance.Rotate(heads[i], At(phase, (i * 0.07f, 0), (0.6f + i * 0.07f, (i % 2 == 0 ? -1 : 1) * (44 + i * 5))))
                .Bend(heads[i], At(phase, (i * 0.07f, 0), (0.6f + i * 0.07f, (i % 2 == 0 ? -1 : 1) * 50)));
        stance.Stretch(Root, 1, At(phase, (0.3f, 1), (1.3f, 0.6f)));
    }
}

using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the fire mage looks and moves. An attack or skill starts at 0, hits at 1 and ends at 2.</summary>
public static class FireMage
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "fire-mage",
        AttackEffect = AttackEffects.Fire,
        Walk = Walker.Sweep,
        Attack = static (stance, time) => stance.Rotate(Trunk, Blow(time, 9, -11)).Rotate(BackArm, Blow(time, 44, -24)).Rotate(BackWeapon, Blow(time, 10, -34))
            .Rotate(Arm, Blow(time, -12, 22))
            .Stretch(Spare, 1 + Blow(time, 0.4f, 0.9f), 1 + Blow(time, 0.5f, 1.1f)).Bend(Skirt, Blow(time, 6, -12)).Bend(Hair, Blow(time, 10, -26)),
        Cast = static (stance, time) => stance.Rotate(Trunk, Hold(time, 7)).Rotate(Head, Hold(time, 9)).Rotate(BackArm, Hold(time, 52))
            .Rotate(BackWeapon, Hold(time, -30)).Rotate(Arm, Hold(time, 118)).Shift(Root, 0, Hold(time, 3))
            .Stretch(Spare, 1 + Hold(time, 1.1f), 1 + Hold(time, 1.3f)).Bend(Skirt, 8 * Swing(time, 2)).Bend(Hair, Hold(time, 24))
            .Bend(Sash, 14 * Swing(time, 2)),
    };
}

using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the wind spirit looks and moves. An attack or skill starts at 0, hits at 1 and ends at 2.</summary>
public static class WindSpirit
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "wind-spirit",
        AttackEffect = AttackEffects.Wind,
        Stand = Walker.Hover,
        Walk = Walker.Fly,
        Attack = static (stance, time) => stance.Shift(Root, Blow(time, -4, 6), 4).Rotate(Root, Blow(time, 8, -10)).Rotate(BackArm, Blow(time, 60, -34))
            .Rotate(BackWeapon, Blow(time, 34, -44)).Rotate(Arm, Blow(time, -20, 30))
            .Bend(Tail, Blow(time, 16, -30)).Bend(Hair, Blow(time, -14, 24)).Bend(Sash, Blow(time, -20, 30)),
        Cast = static (stance, time) => stance.Shift(Root, 0, 4 + Hold(time, 12)).Rotate(BackArm, Hold(time, 48)).Rotate(BackWeapon, 22 * Swing(time, 1.5f))
            .Rotate(Arm, Hold(time, 110)).Rotate(Head, Hold(time, 10))
            .Bend(Tail, 22 * Swing(time, 1.5f)).Bend(Hair, 18 * Swing(time, 1.5f)).Bend(Sash, 24 * Swing(time, 1.5f, 0.3f)),
    };
}

using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the guardian looks and moves. An attack or skill starts at 0, hits at 1 and ends at 2.</summary>
public static class Guardian
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "guardian",
        AttackEffect = AttackEffects.Stab,
        Walk = static (stance, time) =>
        {
            Walker.Stride(stance, time);
            stance.Rotate(Weapon, 10 * Swing(time, 1.7f));
        },
        Attack = static (stance, time) =>
        {
            var (body, arm, hand) = (Blow(time, 8, -14), Blow(time, -30, 115), Blow(time, -20, 90));
            stance.Rotate(Trunk, body).Rotate(Arm, arm).Rotate(Hand, hand).Rotate(Weapon, Hold(time, -92) - body - arm - hand)
                .Shift(Root, Blow(time, -4, 10), 0)
                .Rotate(BackArm, Blow(time, 10, -22))
                .Rotate(Leg, Blow(time, -6, 20)).Rotate(Foot, Blow(time, 0, -18)).Rotate(BackLeg, Blow(time, 4, -16)).Bend(Cape, Blow(time, 8, -22));
        },
        Strike = static (stance, time) => stance.Rotate(Trunk, Blow(time, 12, -20)).Shift(Root, Blow(time, -7, 16), Blow(time, 0, 3))
            .Rotate(BackArm, Blow(time, -26, 34)).Shift(BackHand, Blow(time, -6, 12), Blow(time, -4, 4)).Rotate(Arm, Blow(time, 10, -20))
            .Rotate(Leg, Blow(time, -8, 30)).Rotate(Foot, Blow(time, 0, -26)).Rotate(BackLeg, Blow(time, 4, -22)).Bend(Cape, Blow(time, 10, -34)),
        Cast = static (stance, time) => stance.Rotate(Trunk, Blow(time, -6, 6)).Shift(Weapon, 0, Blow(time, 16, -3)).Rotate(Arm, Hold(time, -14))
        .Shift(BackHand, 0, Hold(time, 12)).Rotate(Head, Hold(time, 10)).Bend(Cape, Blow(time, -10, 20)),
    };
}

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// Where the parts of a cut-out figure turn. All figures take from the same list, so that they can share movements; an animal's
/// forelegs are its arms.
/// </summary>
public enum Joint
{
    Root,
    Trunk,
    Neck,
    Head,
    Jaw,
    Arm,
    Hand,
    Weapon,
    BackArm,
    BackHand,
    BackWeapon,
    Leg,
    Foot,
    BackLeg,
    BackFoot,
    Skirt,
    Cape,
    Hair,
    Sash,
    Tail,
    TailTip,
    Wing,
    BackWing,
    Spare,
    SpareTip,
    Count,
}

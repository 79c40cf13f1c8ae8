namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// The joints of figures, which are the same for all of them so that they can share movements. Back means the far side, behind the body. An animal uses the
/// arms as forelegs, and unusual figures use joints for other parts, such as the heads of a hydra.
/// </summary>
public enum Joint
{
    /// <summary>Moves the whole figure.</summary>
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
    /// <summary>For parts that fit no other joint, such as a bowstring.</summary>
    Spare,
    /// <summary>A second joint of this kind, independent of <see cref="Spare"/>.</summary>
    SpareTip,
    Count,
}

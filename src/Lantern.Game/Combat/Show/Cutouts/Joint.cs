namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// The joints of cut-out figures. All figures use the same list, so that they can share movements. The forelegs of an animal are its
/// arms.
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
    /// <summary>For parts that fit no other joint, such as a bowstring.</summary>
    Spare,
    SpareTip,
    Count,
}

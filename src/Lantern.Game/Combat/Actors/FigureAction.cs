namespace Lantern.Game.Combat;

/// <summary>What a fighter does with its whole body for a while.</summary>
public enum FigureAction
{
    None,

    /// <summary>The normal attack, each in its own way.</summary>
    Attack,

    /// <summary>Skills: a blow with the weapon, a shot, a spell.</summary>
    Strike,
    Shoot,
    Cast,

    Die,
}

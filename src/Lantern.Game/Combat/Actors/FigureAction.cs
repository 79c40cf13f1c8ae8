namespace Lantern.Game.Combat;

/// <summary>An action that takes up the fighter's whole body.</summary>
public enum FigureAction
{
    None,

    /// <summary>The normal attack. Each kind of figure has its own movement for it.</summary>
    Attack,

    /// <summary>A skill with a weapon in the hand.</summary>
    Strike,

    /// <summary>A skill that shoots.</summary>
    Shoot,

    /// <summary>A skill that casts a spell.</summary>
    Cast,

    Die,
}

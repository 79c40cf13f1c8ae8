namespace Lantern.Game.Combat;

/// <summary>An action with its own animation. With None, the fighter stands or walks.</summary>
public enum FigureAction
{
    None,

    /// <summary>The normal attack.</summary>
    Attack,

    /// <summary>A skill with a weapon in the hand.</summary>
    Strike,

    /// <summary>A skill that shoots.</summary>
    Shoot,

    /// <summary>A skill that casts a spell.</summary>
    Cast,

    Die,
}

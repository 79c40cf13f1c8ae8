namespace Lantern.Game.Combat;

/// <summary>An action that takes up the fighter's whole body.</summary>
public enum FigureAction
{
    None,

    /// <summary>The normal attack. Each kind of figure has its own.</summary>
    Attack,

    /// <summary>A skill that strikes with a weapon. The next two are skills that shoot or cast a spell.</summary>
    Strike,
    Shoot,
    Cast,

    Die,
}

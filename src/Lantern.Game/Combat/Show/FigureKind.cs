using Lantern.Game.Combat.Show.Moves;

namespace Lantern.Game.Combat.Show;

/// <summary>A kind of figure: how it is drawn and how it moves.</summary>
public sealed record FigureKind
{
    /// <summary>Name of its file in assets/figures. If it is empty, the icon of the look is shown.</summary>
    public string Figure { get; init; } = "";

    public Movement Stand { get; init; } = Walker.Breathe;
    public Movement Walk { get; init; } = Walker.Stride;
    public Movement Attack { get; init; } = Golem.Hew;

    /// <summary>Effect of the normal attack; null for a plain spark.</summary>
    public EffectTemplate? AttackEffect { get; init; }

    /// <summary>Movements for skills. If one is null, <see cref="Attack"/> is used instead.</summary>
    public Movement? Strike { get; init; }
    public Movement? Shoot { get; init; }
    public Movement? Cast { get; init; }

    /// <summary>Movement of a figure that is hit. Instead of a time it gets the strength of the flinch, from at most 1 down to 0.</summary>
    public Movement Flinch { get; init; } = Walker.Flinch;
    public Movement Die { get; init; } = Walker.Fall;

    internal Movement MovementFor(FigureAction action) => action switch
    {
        FigureAction.Strike => Strike ?? Attack,
        FigureAction.Shoot => Shoot ?? Attack,
        FigureAction.Cast => Cast ?? Attack,
        FigureAction.Die => Die,
        _ => Attack,
    };
}

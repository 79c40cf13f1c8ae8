using Lantern.Game.Combat.Show.Moves;

namespace Lantern.Game.Combat.Show;

/// <summary>A kind of fighter on the stage: how it is cut and how it moves.</summary>
public sealed record FigureKind
{
    /// <summary>Its file in assets/figures; without one its icon hops.</summary>
    public string Figure { get; init; } = "";

    public Movement Stand { get; init; } = Walker.Breathe;
    public Movement Walk { get; init; } = Walker.Stride;
    public Movement Attack { get; init; } = Golem.Hew;

    /// <summary>What a normal attack leaves in the air; nothing for a plain spark.</summary>
    public EffectTemplate? Blow { get; init; }

    /// <summary>Skills; where a kind has no way of its own it does what it does best.</summary>
    public Movement? Strike { get; init; }
    public Movement? Shoot { get; init; }
    public Movement? Cast { get; init; }

    /// <summary>Takes how hard it was hit, from 1 to 0, in place of a time.</summary>
    public Movement Flinch { get; init; } = Walker.Flinch;
    public Movement Fall { get; init; } = Walker.Fall;

    internal Movement Of(FigureAction action) => action switch
    {
        FigureAction.Strike => Strike ?? Attack,
        FigureAction.Shoot => Shoot ?? Attack,
        FigureAction.Cast => Cast ?? Attack,
        FigureAction.Die => Fall,
        _ => Attack,
    };
}

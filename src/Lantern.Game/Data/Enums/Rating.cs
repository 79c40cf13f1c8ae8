namespace Lantern.Game.Data.Enums;

/// <summary>How good a job is at something, the best first.</summary>
public enum Rating
{
    SSS,
    SS,
    S,
    A,
    B,
    C,
    D,
}

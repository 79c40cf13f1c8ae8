namespace Lantern.Rules.Items;

/// <summary>Kind of forging that the client requests.</summary>
public enum ForgeType
{
    Step = 1,
    LuckyStep,

    /// <summary>Forges up to the safe level, as far as the stones last.</summary>
    Safe,
}

namespace Lantern.Rules.Items;

/// <summary>Kind of forging that the client requests.</summary>
public enum ForgeType
{
    Step = 1,
    StepWithLuckScroll,

    /// <summary>Forges up to the safe level, up to which forging never fails, or until the stones run out.</summary>
    Safe,
}

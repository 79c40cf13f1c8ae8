namespace Lantern.Rules.Items;

/// <summary>Kind of forging that the client requests.</summary>
public enum ForgeType
{
    Step = 1,
    StepWithLuckScroll,

    /// <summary>Repeats forging as long as it can't fail, which is up to the safe level, or until the stones run out.</summary>
    Safe,
}

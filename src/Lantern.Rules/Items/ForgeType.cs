namespace Lantern.Rules.Items;

/// <summary>How a piece is forged, as the server is asked.</summary>
public enum ForgeType
{
    Step = 1,
    LuckyStep,

    /// <summary>As far as nothing can go wrong, and the stones last.</summary>
    Safe,
}

namespace Lantern.Rules.Social;

public static class PartyRules
{
    public const int MaxMembers = 4;

    /// <summary>Range of the soul levels that a recruitment post can require.</summary>
    public const int MinSoulLevel = 1, MaxSoulLevel = 99;
}

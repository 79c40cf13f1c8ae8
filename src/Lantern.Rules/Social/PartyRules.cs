namespace Lantern.Rules.Social;

public static class PartyRules
{
    public const int MostMembers = 4;

    /// <summary>Range of the soul levels that a recruitment post can ask for.</summary>
    public const int LeastSoulLevel = 1, MostSoulLevel = 99;
}

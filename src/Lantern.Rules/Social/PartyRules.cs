namespace Lantern.Rules.Social;

public static class PartyRules
{
    public const int MostMembers = 4;

    /// <summary>A notice on the board can look for members from and up to these.</summary>
    public const int LeastSoulLevel = 1, MostSoulLevel = 99;
}

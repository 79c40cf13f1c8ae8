namespace Lantern.Rules.Social;

public static class PartyRules
{
    public const int MostMembers = 4;
}

namespace Lantern.Rules.Data;

/// <summary>
/// What a role has left to spend on its attributes: a general point for each level after the first, for strength, dexterity and
/// intelligence, and a special one for every ten levels and one more, which serve for mana and constitution too.
/// </summary>
public readonly record struct AttributePoints(int General, int Special)
{
    /// <summary>After so many points on the first three and on the last two. Special below 0: more than there are.</summary>
    public static AttributePoints Left(int level, int onFirstThree, int onLastTwo)
    {
        var general = level - 1 - onFirstThree;
        var special = level / 10 + 1 - onLastTwo;
        return general < 0 ? new(0, special + general) : new(general, special);
    }
}

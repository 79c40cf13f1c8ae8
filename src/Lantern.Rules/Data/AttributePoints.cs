namespace Lantern.Rules.Data;

/// <summary>
/// Unspent attribute points of a role. General points raise strength, dexterity or intelligence; special points raise any attribute, mana
/// and constitution included.
/// </summary>
public readonly record struct AttributePoints(int General, int Special)
{
    /// <summary>
    /// Returns the points left at a role's level. A negative <see cref="Special"/> means that more points were spent than the level gives.
    /// </summary>
    /// <param name="onFirstThree">Points spent on strength, dexterity and intelligence.</param>
    /// <param name="onLastTwo">Points spent on mana and constitution.</param>
    public static AttributePoints Left(int level, int onFirstThree, int onLastTwo)
    {
        var general = level - 1 - onFirstThree;
        var special = level / 10 + 1 - onLastTwo;
        return general < 0 ? new(0, special + general) : new(general, special);
    }
}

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
    /// <param name="spentOnFirstThree">Points spent on strength, dexterity and intelligence.</param>
    /// <param name="spentOnLastTwo">Points spent on mana and constitution.</param>
    public static AttributePoints Left(int level, int spentOnFirstThree, int spentOnLastTwo)
    {
        var general = level - 1 - spentOnFirstThree;
        var special = level / 10 + 1 - spentOnLastTwo;
        return general < 0 ? new(0, special + general) : new(general, special);
    }
}

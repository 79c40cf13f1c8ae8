namespace Lantern.Rules.Data;

/// <summary>Experience that each role level requires, and the limits and costs of soul levels.</summary>
public static class LevelTable
{
    static readonly long[] levelExp =
    [
        24, 43, 73, 119, 187, 284, 421, 613, 877, 1238,
        1727, 2385, 3263, 4430, 5970, 7996, 10649, 14110, 18610, 24440,
        31974, 41681, 54157, 70156, 90626, 116765, 150077, 192456, 246278, 314524,
        400929, 510169, 648094, 822013, 1041053, 1316599, 1662849, 2097487, 2642527, 3325358,
        4180030, 5248848, 6584341, 8251697, 10331765, 12924764, 16154858, 20175798, 25177879, 31396512,
        39122784, 48716466, 60622023, 75388321, 93692869, 116371639, 144455723, 179216400, 222220510, 275398476,
        341127852, 422335890, 522625450, 646429503, 799200687, 987643797, 1220000881, 1506400757, 1859287400, 2293944892,
    ];

    /// <summary>The last level that can be completed. Roles that complete it reach the highest level, which is one more.</summary>
    public static int LastCompletableLevel => levelExp.Length;

    public const int HighestSoulLevel = 66;

    /// <summary>Number of levels by which the soul level may exceed the role's level.</summary>
    public const int MaxSoulLevelLead = 7;

    public const int ExpPerSoul = 5;

    const int MinLevelForSouls = 65, ExpToExceedForSouls = 10_000_000;

    /// <summary>Returns whether the role may convert its experience into souls.</summary>
    public static bool CanConvertToSouls(int level, long exp) => level >= MinLevelForSouls && exp > ExpToExceedForSouls;

    /// <summary>Returns the reason why the soul level can't be raised, or null if it can.</summary>
    public static string? SoulLevelRefusal(int soulLevel, int level) =>
        soulLevel >= HighestSoulLevel ? $"{Word("魂力无法超过")} {Word("66级")}"
        : soulLevel >= level + MaxSoulLevelLead ? $"{Word("魂力无法超过")} {Word("等级")}+{MaxSoulLevelLead}"
        : null;

    /// <summary>
    /// Returns the experience that completes the level. Levels past the table return <see cref="long.MaxValue"/>, so they are never
    /// completed.
    /// </summary>
    public static long GetLevelUpExp(int level) => level > LastCompletableLevel ? long.MaxValue : levelExp[Math.Max(level, 1) - 1];

    /// <summary>Returns the price of the next soul level. It can be paid in souls or in soul stones.</summary>
    public static long GetSoulLevelCost(int soulLevel) => GetLevelUpExp(soulLevel) / 10;
}

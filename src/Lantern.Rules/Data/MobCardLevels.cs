using Proto;

namespace Lantern.Rules.Data;

/// <summary>Levels of the monster codex. Each level requires a number of kills on maps, in dungeons and of world bosses, and costs souls.</summary>
public static class MobCardLevels
{
    public const int HighestLevel = 10;

    /// <summary>Bonus of each codex level to the maximum health, the attack, and the critical rate in percent.</summary>
    public const int HpPerLevel = 80, AttackPerLevel = 6, CriticalPerLevel = 1;

    /// <summary>Total number of kills on maps, in dungeons and of world bosses that the next level requires, by the current level.</summary>
    static readonly (int Idle, int Dungeon, int Boss)[] neededKills =
    [
        (5, 0, 0), (10, 0, 0), (22, 0, 0), (38, 4, 4), (58, 10, 7), (82, 20, 11), (108, 32, 15), (130, 46, 18), (145, 60, 21), (155, 74, 23),
    ];

    public static (int Idle, int Dungeon, int Boss) GetNeededKills(int level) => neededKills[Math.Clamp(level, 0, HighestLevel - 1)];

    /// <summary>Returns the reason why the codex can't reach the next level, or null if it can. Doesn't check the price.</summary>
    public static string? NextLevelRefusal(MobCardUpgradeInfo info) =>
        info.CurrentLevel >= HighestLevel ? Word("已满级")
        : GetNeededKills(info.CurrentLevel) is var (idle, dungeon, boss) && (info.Idle < idle || info.Dungeon < dungeon || info.Boss < boss) ? Word("击败的怪物还不够")
        : null;

    /// <summary>Returns the price of the next level in souls.</summary>
    public static long GetCost(int level) => (long)Math.Round(Math.Pow(2.8, level + 1) * 7 * 10000);
}

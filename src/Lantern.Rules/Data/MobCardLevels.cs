using Proto;

namespace Lantern.Rules.Data;

/// <summary>How the codex of monsters grows: so many of each kind must have been beaten for the next level, and it costs souls.</summary>
public static class MobCardLevels
{
    public const int Highest = 10;

    /// <summary>Each level gives as much.</summary>
    public const int MaxHp = 80, Attack = 6, Critical = 1;

    /// <summary>For the step to the next level: monsters of the maps, of the dungeons, and world bosses.</summary>
    static readonly (int Idle, int Dungeon, int Boss)[] needed =
    [
        (5, 0, 0), (10, 0, 0), (22, 0, 0), (38, 4, 4), (58, 10, 7), (82, 20, 11), (108, 32, 15), (130, 46, 18), (145, 60, 21), (155, 74, 23),
    ];

    public static (int Idle, int Dungeon, int Boss) GetNeeded(int level) => needed[Math.Clamp(level, 0, Highest - 1)];

    /// <summary>Why it can't rise now, whoever pays for it; nothing when it can.</summary>
    public static string? Limit(MobCardUpgradeInfo info) =>
        info.CurrentLevel >= Highest ? Word("已满级")
        : GetNeeded(info.CurrentLevel) is var (idle, dungeon, boss) && (info.Idle < idle || info.Dungeon < dungeon || info.Boss < boss) ? Word("击败的怪物还不够")
        : null;

    /// <summary>In souls.</summary>
    public static long GetCost(int level) => (long)Math.Round(Math.Pow(2.8, level + 1) * 7 * 10000);
}

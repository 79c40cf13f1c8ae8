namespace Lantern.Rules.Data.Skills;

/// <summary>
/// How a role's skill grows: it is learned level by level, for money and at last with a book; raised as far as it is learned, a skill
/// point a step; and advanced once it is at the top. Each limit says why it can't go on; nothing when it can.
/// </summary>
public sealed partial class SkillTemplate
{
    /// <summary>The last level is learned with an empty book.</summary>
    const int LearnedForMoney = 3;

    const int PointsPerLevel = 2;
    const int MostAdvances = 20;

    public string? MoneyLimit(int learned) => skillBookUnlockOnly || learned >= LearnedForMoney ? Word("需要秘籍") : null;

    public string? BookLimit(int learned) => learned >= TopLevel || MoneyLimit(learned) is null ? Word("已学习") : null;

    public string? RaiseLimit(int learned, int raised, int soulLevel, int points) =>
        raised >= TopLevel ? Word("已满级")
        : raised >= learned ? $"Lv.{learned + 1} {Word("未学习")}"
        : SoulLimit(raised, soulLevel) ?? (points > 0 ? null : Word("技能点不足"));

    public string? SoulLimit(int raised, int soulLevel) =>
        GetNeededSoul(raised) is var needed && soulLevel < needed ? $"{Word("魂力需求")}{Colon}{needed}" : null;

    /// <summary>A level can be learned before it can be raised to, and does nothing until then.</summary>
    public string? UseLimit(int level, int soulLevel) =>
        GetNeededSoul(level - 1) is var needed && soulLevel < needed ? $"<color=#f33>{Word($"魂力{needed}起才用得上")}</color>" : null;

    public string? AdvanceLimit(int raised, int advanced) =>
        raised < TopLevel ? $"{Word("升级需求")}{Colon}Lv.{TopLevel}"
        : advanced >= Math.Min(skillAdvancedDetails.Count, MostAdvances) ? Word("已满级")
        : null;

    /// <summary>The soul power that the next level asks for.</summary>
    int GetNeededSoul(int raised) => learnLevels.ElementAtOrDefault(raised).Value;

    /// <summary>Each level of a role brings some, and each level of a skill has taken one.</summary>
    public static int GetPointsLeft(int roleLevel, IEnumerable<int> raisedLevels) => PointsPerLevel * roleLevel - raisedLevels.Sum();
}

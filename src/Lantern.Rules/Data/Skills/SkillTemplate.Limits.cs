namespace Lantern.Rules.Data.Skills;

/// <summary>
/// Rules for the growth of a role's skill. A role learns the first levels of a skill for money and the last one with a book. Skill points
/// raise the skill up to the learned level. At the top level, it can be advanced. The Refusal methods return the reason why a step isn't
/// possible, or null if it is.
/// </summary>
public sealed partial class SkillTemplate
{
    /// <summary>Number of levels that can be learned for money. The level after them requires an empty book.</summary>
    const int LearnedForMoney = 3;

    const int PointsPerLevel = 2;
    const int MaxAdvances = 20;

    public string? MoneyLearningRefusal(int learned) => skillBookUnlockOnly || learned >= LearnedForMoney ? Word("需要秘籍") : null;

    public string? BookLearningRefusal(int learned) => learned >= TopLevel || MoneyLearningRefusal(learned) is null ? Word("已学习") : null;

    public string? RaiseRefusal(int learned, int raised, int soulLevel, int points) =>
        raised >= TopLevel ? Word("已满级")
        : raised >= learned ? $"Lv.{learned + 1} {Word("未学习")}"
        : SoulLevelRefusal(raised, soulLevel) ?? (points > 0 ? null : Word("技能点不足"));

    public string? SoulLevelRefusal(int raised, int soulLevel) =>
        GetNeededSoul(raised) is var needed && soulLevel < needed ? $"{Word("魂力需求")}{Colon}{needed}" : null;

    /// <summary>Returns a warning if the soul level is too low for the skill level. It can be learned anyway, but not raised yet.</summary>
    public string? UseWarning(int level, int soulLevel) =>
        GetNeededSoul(level - 1) is var needed && soulLevel < needed ? $"<color=#f33>{Word($"魂力{needed}起才用得上")}</color>" : null;

    public string? AdvanceRefusal(int raised, int advanced) =>
        raised < TopLevel ? $"{Word("升级需求")}{Colon}Lv.{TopLevel}"
        : advanced >= Math.Min(skillAdvancedDetails.Count, MaxAdvances) ? Word("已满级")
        : null;

    /// <summary>Returns the soul level that the next skill level requires.</summary>
    int GetNeededSoul(int raised) => learnLevels.ElementAtOrDefault(raised).Value;

    /// <summary>Returns the unspent skill points of a role. Each raised level of a skill costs one point.</summary>
    public static int GetPointsLeft(int roleLevel, IEnumerable<int> raisedLevels) => PointsPerLevel * roleLevel - raisedLevels.Sum();
}

namespace Lantern.Rules.Data.Skills;

/// <summary>
/// Rules for the growth of a role's skill. A role learns the first levels of a skill for money and the last one with a book. Skill points
/// raise the skill up to the learned level. At the top level, it can be advanced. The Refusal methods return the reason why a
/// change isn't possible, or null if it is.
/// </summary>
public sealed partial class SkillTemplate
{
    /// <summary>Number of levels that can be learned for money. The level after them requires an empty book.</summary>
    const int LevelsForMoney = 3;

    const int PointsPerLevel = 2;
    const int MaxAdvances = 20;

    public string? MoneyLearningRefusal(int learnedLevel) => skillBookUnlockOnly || learnedLevel >= LevelsForMoney ? Word("需要秘籍") : null;

    public string? BookLearningRefusal(int learnedLevel) => learnedLevel >= TopLevel || MoneyLearningRefusal(learnedLevel) is null ? Word("已学习") : null;

    public string? LevelUpRefusal(int learnedLevel, int raisedLevel, int soulLevel, int skillPoints) =>
        raisedLevel >= TopLevel ? Word("已满级")
        : raisedLevel >= learnedLevel ? $"Lv.{learnedLevel + 1} {Word("未学习")}"
        : SoulLevelRefusal(raisedLevel, soulLevel) ?? (skillPoints > 0 ? null : Word("技能点不足"));

    public string? SoulLevelRefusal(int raisedLevel, int soulLevel) =>
        GetNeededSoulLevel(raisedLevel) is var needed && soulLevel < needed ? $"{Word("魂力需求")}{Colon}{needed}" : null;

    /// <summary>Returns a warning if the soul level is too low to raise the skill to the level, otherwise null. The level can be learned anyway.</summary>
    public string? UseWarning(int level, int soulLevel) =>
        GetNeededSoulLevel(level - 1) is var needed && soulLevel < needed ? $"<color=#f33>{Word($"魂力{needed}起才用得上")}</color>" : null;

    public string? AdvanceRefusal(int raisedLevel, int advanceLevel) =>
        raisedLevel < TopLevel ? $"{Word("升级需求")}{Colon}Lv.{TopLevel}"
        : advanceLevel >= Math.Min(skillAdvancedDetails.Count, MaxAdvances) ? Word("已满级")
        : null;

    /// <summary>Returns the soul level that the next skill level requires.</summary>
    int GetNeededSoulLevel(int raisedLevel) => learnLevels.ElementAtOrDefault(raisedLevel).Value;

    /// <summary>Returns the unspent skill points of a role. Each raised level of a skill costs one point.</summary>
    public static int GetPointsLeft(int roleLevel, IEnumerable<int> raisedLevels) => PointsPerLevel * roleLevel - raisedLevels.Sum();
}

using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>
/// Determines how the role can improve one of its skills now, and what that costs. A skill can be raised up to its learned level, and be advanced once it has
/// been raised to the highest level.
/// </summary>
sealed class SkillGrowth(LocalRoleSkillValue skill)
{
    public LocalRoleSkillValue Skill => skill;
    public SkillTemplate Template { get; } = skill.skillTemplate!;
    public int LearnedLevel { get; } = Math.Clamp(skill.SkillUnlockLevel.Value, 0, SkillTemplate.TopLevel);
    public int RaisedLevel { get; } = Math.Clamp(skill.SkillLearnLevel.Value, 0, SkillTemplate.TopLevel);
    public int AdvanceLevel { get; } = Math.Max(0, skill.SkillAdvanceLevel.Value);

    /// <summary>Level whose effect is shown: the raised level, but at least 1.</summary>
    public int ShownLevel => Math.Max(1, RaisedLevel);
    public bool IsAtTop => RaisedLevel == SkillTemplate.TopLevel;

    /// <summary>Whether the skill has an effect in fights: it is raised, and the player hasn't disabled it.</summary>
    public bool IsInUse => RaisedLevel > 0 && skill.Disable.Value != 1;

    public bool CanLearnForMoney => Template.MoneyLearningRefusal(LearnedLevel) is null;
    public bool CanLearnByBook => Template.BookLearningRefusal(LearnedLevel) is null;
    public Price LearnCost => Price.Of(Template.GetLearnCost(LearnedLevel));

    /// <summary>Why learning the next level would have no effect yet; null if it would have one.</summary>
    public string? UseWarning => Template.UseWarning(LearnedLevel + 1, SoulLevel);

    /// <summary>The soul level that the next level requires, if the role hasn't reached it; otherwise null.</summary>
    public string? SoulLevelRefusal => Template.SoulLevelRefusal(RaisedLevel, SoulLevel);

    /// <summary>Why the skill can't be raised now; null if it can.</summary>
    public string? RaiseRefusal => Template.LevelUpRefusal(LearnedLevel, RaisedLevel, SoulLevel, RoleSkillManager.GetInstance().GetSkillPoints());

    /// <summary>Cost of the next advance; null if the skill can't be advanced.</summary>
    public (Price Stones, Price Souls)? AdvanceCost
    {
        get
        {
            if (Template.AdvanceRefusal(RaisedLevel, AdvanceLevel) is not null)
                return null;
            var (stones, souls) = SkillTemplate.GetAdvanceCost(AdvanceLevel);
            return (new Price(ObtainType.SpriteStone, stones), new Price(ObtainType.SoulExp, souls));
        }
    }

    /// <summary>What learning the skill for money or advancing it costs now; empty if neither is possible.</summary>
    public Price[] Costs => CanLearnForMoney ? [LearnCost] : AdvanceCost is var (stones, souls) ? [stones, souls] : [];

    /// <summary>Whether the skill can be raised, or learned for the first time.</summary>
    public bool CanGrow => Next.IsPossible && (RaiseRefusal is null || LearnedLevel == 0);

    /// <summary>A short text about the next improvement, and whether it is possible now.</summary>
    public (string Text, bool IsPossible) Next
    {
        get
        {
            if (RaiseRefusal is not { } refusal)
                return (Word("可以升级"), true);
            if (SoulLevelRefusal is { } needed)
                return ($"<color=#f33>{needed}</color>", false);
            if (RaisedLevel < LearnedLevel)
                return (refusal, false);
            if (CanLearnForMoney)
                return ($"{Word("学习")} {(LearnedLevel > 0 ? $"Lv.{LearnedLevel + 1} " : "")}{LearnCost}", LearnCost.CanPay);
            if (CanLearnByBook)
                return (Word("需要秘籍"), OwnedBooks > 0);
            return AdvanceCost is var (stones, souls) ? ($"{Word("进阶")} {stones} {souls}", stones.CanPay && souls.CanPay) : (Word("已满级"), false);
        }
    }

    /// <summary>The blank book (空白秘籍), which teaches the levels that can't be learned for money.</summary>
    public static ItemTemplate BlankBook => ScriptObjectManager.GetInstance().GetItemTemplate(SkillTemplate.EmptyBook)!;
    public static int OwnedBooks => RoleInventoryManager.GetInstance().GetTargetItemNum(BlankBook, true);

    static int SoulLevel => RoleManager.GetInstance().SoulLevel;
}

using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>
/// What can become of a skill, and what that takes: it is learned level by level, for money and at last with a book; raised as far as
/// it is learned, a skill point a step; and advanced once it is at the top. The server decides by the same rules.
/// </summary>
sealed class SkillGrowth(LocalRoleSkillValue skill)
{
    readonly LocalRoleState? role = RoleManager.GetInstance().GetCurrentLocalRoleState();

    public LocalRoleSkillValue Skill => skill;
    public SkillTemplate Template { get; } = skill.skillTemplate!;
    public int Learned { get; } = Math.Clamp(skill.SkillUnlockLevel.Value, 0, SkillTemplate.TopLevel);
    public int Raised { get; } = Math.Clamp(skill.SkillLearnLevel.Value, 0, SkillTemplate.TopLevel);
    public int Advanced { get; } = Math.Max(0, skill.SkillAdvanceLevel.Value);

    /// <summary>The level whose effect is shown: a skill that isn't raised yet shows its first one.</summary>
    public int Shown => Math.Max(1, Raised);
    public bool IsAtTop => Raised == SkillTemplate.TopLevel;

    public bool IsForMoney => !Template.skillBookUnlockOnly && Learned < SkillTemplate.LearnedForMoney;
    public bool IsForBook => Learned < SkillTemplate.TopLevel && !IsForMoney;
    public Price LearnCost => Price.Of(Template.GetLearnCost(Learned), Souls, Stones);

    /// <summary>The soul power that the next level asks for.</summary>
    public int NeededSoul => Raised < Template.learnLevels.Length ? Template.learnLevels[Raised].Value : 0;
    public bool IsSoulTooLow => !IsAtTop && (role?.unlockLevel.Value ?? 0) < NeededSoul;
    public bool CanRaise => Raised < Learned && !IsSoulTooLow && RoleSkillManager.GetInstance().GetSkillPoints() > 0;

    public bool HasAdvances => IsAtTop && Template.skillAdvancedDetails.Count > 0;
    public (Price Stones, Price Souls)? AdvanceCost
    {
        get
        {
            if (!HasAdvances || Advanced >= SkillTemplate.MostAdvances)
                return null;
            var (stones, souls) = SkillTemplate.GetAdvanceCost(Advanced);
            return (new Price(ObtainType.SpriteStone, stones, Stones), new Price(ObtainType.SoulExp, souls, Souls));
        }
    }

    /// <summary>What is to be done next, in a few words, and whether it can be done now.</summary>
    public (string Text, bool IsPossible) Next
    {
        get
        {
            if (CanRaise)
                return (Word("可以升级"), true);
            if (IsSoulTooLow)
                return ($"{Word("魂力需求")}{Colon}{NeededSoul}", false);
            if (Raised < Learned)
                return (Word("技能点不足"), false);
            if (IsForMoney)
                return ($"{Word("学习")} {LearnCost}", LearnCost.IsCovered);
            if (IsForBook)
                return (Word("需要秘籍"), Books > 0);
            return AdvanceCost is var (stones, souls) ? ($"{Word("进阶")} {stones} {souls}", stones.IsCovered && souls.IsCovered) : (Word("已满级"), false);
        }
    }

    /// <summary>空白秘籍.</summary>
    public static ItemTemplate Book => ScriptObjectManager.GetInstance().GetItemTemplate(SkillTemplate.EmptyBook)!;
    public static int Books => RoleInventoryManager.GetInstance().GetTargetItemNum(Book, true);

    long Souls => role?.soulExp.Value ?? 0;
    static long Stones => RoleInventoryManager.GetInstance().GetSpriteStoneNum();
}

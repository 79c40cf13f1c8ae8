using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>What can become of one of the role's skills now, and what that takes.</summary>
sealed class SkillGrowth(LocalRoleSkillValue skill)
{
    public LocalRoleSkillValue Skill => skill;
    public SkillTemplate Template { get; } = skill.skillTemplate!;
    public int Learned { get; } = Math.Clamp(skill.SkillUnlockLevel.Value, 0, SkillTemplate.TopLevel);
    public int Raised { get; } = Math.Clamp(skill.SkillLearnLevel.Value, 0, SkillTemplate.TopLevel);
    public int Advanced { get; } = Math.Max(0, skill.SkillAdvanceLevel.Value);

    /// <summary>The level whose effect is shown: a skill that isn't raised yet shows its first one.</summary>
    public int Shown => Math.Max(1, Raised);
    public bool IsAtTop => Raised == SkillTemplate.TopLevel;

    public bool IsForMoney => Template.MoneyLimit(Learned) is null;
    public bool IsForBook => Template.BookLimit(Learned) is null;
    public Price LearnCost => Price.Of(Template.GetLearnCost(Learned));

    /// <summary>Why what is learned next would be of no use yet; nothing when it is.</summary>
    public string? UseLimit => Template.UseLimit(Learned + 1, SoulLevel);

    /// <summary>Why it can't be raised now; nothing when it can.</summary>
    public string? RaiseLimit => Template.RaiseLimit(Learned, Raised, SoulLevel, RoleSkillManager.GetInstance().GetSkillPoints());

    /// <summary>Nothing when it can't be advanced.</summary>
    public (Price Stones, Price Souls)? AdvanceCost
    {
        get
        {
            if (Template.AdvanceLimit(Raised, Advanced) is not null)
                return null;
            var (stones, souls) = SkillTemplate.GetAdvanceCost(Advanced);
            return (new Price(ObtainType.SpriteStone, stones), new Price(ObtainType.SoulExp, souls));
        }
    }

    /// <summary>What goes when it is learned or advanced now.</summary>
    public Price[] Costs => IsForMoney ? [LearnCost] : AdvanceCost is var (stones, souls) ? [stones, souls] : [];

    /// <summary>It can be raised now, or learned as a new one.</summary>
    public bool IsWaiting => Next.IsPossible && (RaiseLimit is null || Learned == 0);

    /// <summary>What is to be done next, in a few words, and whether it can be done now.</summary>
    public (string Text, bool IsPossible) Next
    {
        get
        {
            if (RaiseLimit is not { } limit)
                return (Word("可以升级"), true);
            if (Template.SoulLimit(Raised, SoulLevel) is { } needed)
                return (needed, false);
            if (Raised < Learned)
                return (limit, false);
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

    static int SoulLevel => RoleManager.GetInstance().SoulLevel;
}

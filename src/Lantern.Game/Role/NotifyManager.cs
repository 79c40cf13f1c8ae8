using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>Decides whether red dots show that the player can raise the soul level, a skill or an attribute. Advanced heroes get no dots.</summary>
public sealed class NotifyManager : Singleton<NotifyManager>, IStartsWithGame
{
    const int MinSoulLevelWithoutDot = 55, MaxLevelForPointDots = 30;

    public readonly Watched<bool> canRaiseSoulLevel = new(false);

    /// <summary>Whether one of the job's skills can be raised, or learned for the first time.</summary>
    public readonly Watched<bool> newSkillPoint = new(false);
    public readonly Watched<bool> hasAttributePoints = new(false);

    /// <summary>Updates all red dots for the current role.</summary>
    public void CheckUpSoulLevel()
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return;
        var (level, soulLevel, skills) = (role.level.Value, role.unlockLevel.Value, RoleSkillManager.GetInstance());
        canRaiseSoulLevel.Value = soulLevel < MinSoulLevelWithoutDot && soulLevel < level + LevelTable.MaxSoulLevelLead
            && Price.Of(LevelTable.GetSoulLevelCost(soulLevel)).CanPay;
        newSkillPoint.Value = level <= MaxLevelForPointDots && skills.isKnown.Value
            && skills.GetSkillsOfJob().Any(static skill => skill.Disable.Value != 1 && new SkillGrowth(skill).CanGrow);
        hasAttributePoints.Value = level <= MaxLevelForPointDots && role.PointsLeft() is var (general, special) && general + special > 0;
    }

    /// <summary>Also updates the dots when the role's money changes, because money pays for skills and soul levels.</summary>
    protected override void Init() => RoleInventoryManager.GetInstance().roleInventoryData.AddListener(_ => CheckUpSoulLevel());

    /// <summary>Removes all dots before a role enters the game.</summary>
    public void Clear() => canRaiseSoulLevel.Value = newSkillPoint.Value = hasAttributePoints.Value = false;
}

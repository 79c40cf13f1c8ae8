using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>The red dots that say: the soul power can be raised, or a skill, or an attribute. Who has come so far knows it by himself.</summary>
public sealed class NotifyManager : Singleton<NotifyManager>, IStartsWithGame
{
    const int HighestSoulLevel = 55, LastLevelForSkills = 30;

    public readonly Watched<bool> upSoulLevel = new(false);
    public readonly Watched<bool> newSkillPoint = new(false);
    public readonly Watched<bool> newPoints = new(false);

    /// <summary>Decides all for the current role.</summary>
    public void CheckUpSoulLevel()
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return;
        var (level, soulLevel, skills) = (role.level.Value, role.unlockLevel.Value, RoleSkillManager.GetInstance());
        upSoulLevel.Value = soulLevel < HighestSoulLevel && soulLevel < level + LevelTable.SoulLead
            && Price.Of(LevelTable.GetSoulLevelCost(soulLevel)).IsCovered;
        newSkillPoint.Value = level <= LastLevelForSkills && skills.isKnown.Value
            && skills.GetSkillsOfJob().Any(static skill => skill.Disable.Value != 1 && new SkillGrowth(skill).IsWaiting);
        newPoints.Value = level <= LastLevelForSkills && role.PointsLeft() is var (general, special) && general + special > 0;
    }

    /// <summary>Money that comes without a fight can pay for a skill or the soul power, too.</summary>
    protected override void Init() => RoleInventoryManager.GetInstance().roleInventoryData.AddListener(_ => CheckUpSoulLevel());

    /// <summary>Takes the dots away until it is decided anew: another role enters the game.</summary>
    public void Clear() => upSoulLevel.Value = newSkillPoint.Value = newPoints.Value = false;
}

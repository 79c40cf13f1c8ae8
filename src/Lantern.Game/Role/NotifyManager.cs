namespace Lantern.Game.Role;

/// <summary>The red dots that say: the soul power can be raised, there are new skill points and a skill to spend them on.</summary>
public sealed class NotifyManager : Singleton<NotifyManager>
{
    const int HighestSoulLevel = 55, SoulLevelsAhead = 7, LastLevelForSkills = 30;

    /// <summary>The player has looked at that many: only more of them are news.</summary>
    int seenPoints;

    public readonly Watched<bool> upSoulLevel = new(false);
    public readonly Watched<bool> newSkillPoint = new(false);

    /// <summary>Decides both for the current role.</summary>
    public void CheckUpSoulLevel()
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return;
        var (level, soulLevel) = (role.level.Value, role.unlockLevel.Value);
        upSoulLevel.Value = soulLevel < HighestSoulLevel && soulLevel < level + SoulLevelsAhead;
        var skills = RoleSkillManager.GetInstance();
        var points = skills.GetSkillPoints();
        seenPoints = Math.Min(seenPoints, Math.Max(0, points));
        newSkillPoint.Value = level <= LastLevelForSkills && points > seenPoints
            && skills.GetSkillsOfJob().Any(static skill => new SkillGrowth(skill).Next.IsPossible);
    }

    public void SeeSkillPoints()
    {
        seenPoints = RoleSkillManager.GetInstance().GetSkillPoints();
        CheckUpSoulLevel();
    }

    /// <summary>Takes the dots away until it is decided anew: another role enters the game.</summary>
    public void Clear()
    {
        seenPoints = 0;
        upSoulLevel.Value = newSkillPoint.Value = false;
    }
}

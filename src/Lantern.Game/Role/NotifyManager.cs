namespace Lantern.Game.Role;

/// <summary>The red dots that say: the soul power can be raised, skill points are left.</summary>
public sealed class NotifyManager : Singleton<NotifyManager>
{
    const int HighestSoulLevel = 55, SoulLevelsAhead = 7, LastLevelForSkills = 30, SkillPointsPerLevel = 2;

    bool _upSoulLevel;
    bool _hasNewSkillPoint;
    Action<bool>? _soulLevelListener;
    Action<bool>? _newSkillPointListener;

    /// <summary>Decides both for the current role.</summary>
    public void CheckUpSoulLevel()
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return;
        var (level, soulLevel) = (role.level.Value, role.unlockLevel.Value);
        _upSoulLevel = soulLevel < HighestSoulLevel && soulLevel < level + SoulLevelsAhead;
        App.Current.Notify(_soulLevelListener, _upSoulLevel);
        var spent = RoleSkillManager.GetInstance().GetLocalRoleSkillValue().Values.Sum(static skill => skill.SkillLearnLevel.Value);
        _hasNewSkillPoint = level <= LastLevelForSkills && SkillPointsPerLevel * level > spent;
        App.Current.Notify(_newSkillPointListener, _hasNewSkillPoint);
    }

    /// <summary>Takes the dots away until it is decided anew: another role enters the game.</summary>
    public void Clear()
    {
        App.Current.Notify(_soulLevelListener, false);
        App.Current.Notify(_newSkillPointListener, false);
    }

    /// <summary>All listeners are called at once.</summary>
    public void AddUpSoulLevelListener(Action<bool> listener)
    {
        _soulLevelListener += listener;
        App.Current.Notify(_soulLevelListener, _upSoulLevel);
    }

    /// <summary>All listeners are called at once.</summary>
    public void AddNewSkillPointListener(Action<bool> listener)
    {
        _newSkillPointListener += listener;
        App.Current.Notify(_newSkillPointListener, _hasNewSkillPoint);
    }
}

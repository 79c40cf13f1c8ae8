using Proto;

namespace Lantern.Game.Role;

/// <summary>Holds the skills that the current role has learned.</summary>
public sealed class RoleSkillManager : Singleton<RoleSkillManager>, IStartsWithGame
{
    readonly Dictionary<int, LocalRoleSkillValue> localRoleSkillValues = [];

    /// <summary>Whether the server has sent the role's skills.</summary>
    public readonly Watched<bool> isKnown = RoleInGame.Value(false);

    event Action<Dictionary<int, LocalRoleSkillValue>>? RoleSkillListChanged;

    /// <summary>Returns the learned skills by skill index.</summary>
    public Dictionary<int, LocalRoleSkillValue> GetLocalRoleSkillValue() => localRoleSkillValues;

    public void AddLocalRoleSkillChangedListener(Action<Dictionary<int, LocalRoleSkillValue>> listener) => RoleSkillListChanged += listener;

    public void RemoveLocalRoleSkillChangedListener(Action<Dictionary<int, LocalRoleSkillValue>> listener) => RoleSkillListChanged -= listener;

    /// <summary>
    /// Returns what a skill book for this skill and level would do: 1 = teach the level, 2 = nothing, because the hero already knows it, 0 = nothing, because
    /// the skill isn't for the hero's job, -1 = unknown, because the server hasn't sent the skills yet.
    /// </summary>
    public int CheckSkillStatus(int skillIndex, int skillLevel)
    {
        if (localRoleSkillValues.TryGetValue(skillIndex, out var skill))
            return skill.SkillUnlockLevel.Value < skillLevel ? 1 : 2;
        if (!isKnown.Value)
            return -1;
        var job = RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value ?? -1;
        var canLearn = ScriptObjectManager.GetInstance().GetJobTemplate(job)?.skillTemplates.Exists(entry => entry.value.index.Value == skillIndex);
        return canLearn == true ? 1 : 0;
    }

    /// <summary>Returns whether the role hasn't learned the skill up to this level.</summary>
    public bool IsNotLearn(int skillIndex, int skillLevel) =>
        !localRoleSkillValues.TryGetValue(skillIndex, out var skill) || skill.SkillUnlockLevel.Value < skillLevel;

    public int GetSkillPoints() => SkillTemplate.GetPointsLeft(RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0,
        localRoleSkillValues.Values.Select(static skill => skill.SkillLearnLevel.Value));

    /// <summary>Returns the skills of the hero's job in learning order. Skills that only a book teaches are left out until they are learned.</summary>
    public IEnumerable<LocalRoleSkillValue> GetSkillsOfJob() =>
        from skill in ScriptObjectManager.GetInstance().GetJobTemplate(RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value
            ?? -1)?.skillTemplates ?? []
        orderby skill.key.Value, skill.value.index.Value
        where !skill.value.hideInList
        let known = localRoleSkillValues.GetValueOrDefault(skill.value.index.Value)
        where known is not null || !skill.value.skillBookUnlockOnly
        select known ?? new LocalRoleSkillValue { SkillIndex = skill.value.index, skillTemplate = skill.value };

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.RoleSkills, RefreshSkillList);
        messages.On(Messages.SkillUpgrade, RefreshSkill);
        messages.On(Messages.SkillSwitch, RefreshSkill);
        RoleInGame.GetInstance().AddListener(OnRoleEvent);
    }

    void OnRoleEvent(RoleEvent roleEvent)
    {
        if (roleEvent != RoleEvent.Changes)
            return;
        localRoleSkillValues.Clear();
        App.Current.Notify(RoleSkillListChanged, localRoleSkillValues);
    }

    void RefreshSkillList(RoleSkillData data)
    {
        isKnown.Value = true;
        localRoleSkillValues.Clear();
        foreach (var skill in data.RoleSkillValues)
            localRoleSkillValues[skill.SkillIndex] = LocalRoleSkillValue.Of(skill);
        App.Current.Notify(RoleSkillListChanged, localRoleSkillValues);
        NotifyManager.GetInstance().CheckUpSoulLevel();
    }

    void RefreshSkill(RoleSkillValue skill)
    {
        localRoleSkillValues[skill.SkillIndex] = LocalRoleSkillValue.Of(skill);
        App.Current.Notify(RoleSkillListChanged, localRoleSkillValues);
        NotifyManager.GetInstance().CheckUpSoulLevel();
    }
}

namespace Lantern.Game.Combat;

public sealed partial class SkillMod
{
    /// <summary>Minimum for the stat that shortens cooldowns. At -100 the cooldown formula would divide by 0.</summary>
    const int MinRapidCasting = -99;

    readonly Dictionary<int, SkillTemplate> replacements = [];
    readonly List<StateTransValue> stateTransValues = [];
    EncryptionRoleSkillData? roleSkills;
    int[]? passiveState;

    /// <summary>One bit per <see cref="StatusCondition"/>.</summary>
    uint immunities;

    /// <summary>Returns the stats that the skills give; null before the fighter has skills.</summary>
    public int[]? GetPassiveState() => passiveState;

    public List<StateTransValue> GetStateTransValues() => stateTransValues;

    public bool CheckStateConditionImmune(StatusCondition statusCondition) => (immunities & 1u << (int)statusCondition) != 0;

    /// <summary>Returns the skill that replaces this one because of other skills, or the skill itself.</summary>
    public SkillTemplate CheckStrengthen(SkillTemplate skillTemplate) => replacements.GetValueOrDefault(skillTemplate.index.Value, skillTemplate);

    /// <summary>Builds a hero's skill list again, with all cooldowns at their values for the start of a fight.</summary>
    public void SkillRefresh()
    {
        if (roleSkills is null)
            return;
        skills = [];
        foreach (var learned in roleSkills.roleSkillValues)
            if (!learned.skillDisable && learned.skillLearnLevel > 0
                && ScriptObjectManager.GetInstance().GetSkillTemplate(learned.skillIndex) is { } template && SuitsWeapon(template))
                Add(template, learned.skillLearnLevel, learned.skillAdvanceLevel);
        RemoveOtherJobsSkills();
        foreach (var job in roleSkills.roleJobValues)
            foreach (var shared in ScriptObjectManager.GetInstance().GetJobTemplate(job.jobIndex)?.shareSkills ?? [])
                AddSharedSkill(shared, job.jobLevel);
        SortSkillList(static (_, skill) => skill);
        RefreshPassiveStates();
        RefreshChargeSkill();
        // The refresh has found out which skills are replaced. Sort again, by the cooldowns of the replacements.
        SortSkillList(static (owner, skill) => owner.CheckStrengthen(skill));
    }

    void Add(SkillTemplate template, int level, int advanceLevel = 0) => skills.Add(new CombatSkillData
    {
        skillTemplate = template,
        skillLevel = level,
        skillCoolDownCounter = StartingCooldown(template, level),
        advanceLevel = advanceLevel,
    });

    bool SuitsWeapon(SkillTemplate skill)
    {
        if (skill.weaponTypes.Length == 0 && skill.subHandsTypes.Length == 0)
            return true;
        if (owner.GetEquipmentMod()?.GetWeaponState() is not { } weapon)
            return false;
        return (skill.weaponTypes.Length == 0 || weapon.weaponType is { } type && skill.weaponTypes.Contains(type))
            && (skill.subHandsTypes.Length == 0 || skill.subHandsTypes.Any(weapon.subHandsTypes.Contains));
    }

    void RemoveOtherJobsSkills()
    {
        if (owner.GetJobTemplate() is { } job)
            skills.RemoveAll(skill => !job.skillTemplates.Exists(known => known.value.index.Value == skill.skillTemplate.index.Value));
    }

    /// <summary>
    /// Adds a skill that one job of the hero shares with its other jobs, at the level that the sharing job allows, unless the player has switched the
    /// skill off.
    /// </summary>
    void AddSharedSkill(SkillTemplate template, int jobLevel)
    {
        var index = template.index.Value;
        var level = template.learnLevels.TakeWhile(needed => needed.Value <= jobLevel).Count();
        if (level == 0 || roleSkills!.roleSkillValues.Exists(learned => learned.skillIndex == index && learned.skillDisable))
            return;
        if (skills.Find(skill => skill.skillTemplate.index.Value == index) is not { } existing)
        {
            Add(template, level);
            return;
        }
        existing.skillCoolDownCounter = StartingCooldown(template, existing.skillLevel);
        existing.skillLevel = Math.Max(level, existing.skillLevel);
    }

    /// <summary>Returns the cooldown at the start of a fight: half the usual one, times the factor that the skill may define.</summary>
    float StartingCooldown(SkillTemplate template, int level)
    {
        var factor = template.joinBattleCoolTime.Value > 0 ? template.joinBattleCoolTime.Value : 1;
        var rapidCasting = Math.Max(MinRapidCasting, owner.GetCombatState(StateType.RapidCasting));
        return template.coolTime.At(level) * 0.5f * factor * 100 / (100f + rapidCasting);
    }

    void RefreshPassiveStates()
    {
        replacements.Clear();
        stateTransValues.Clear();
        immunities = 0;
        passiveState = new int[CombatMod.StateCount];
        foreach (var skill in skills)
            AddPassives(skill.skillTemplate, skill.skillLevel, skill.AdvanceStep);
        owner.OnPassiveStateChanged();
    }

    void AddPassives(SkillTemplate template, int level, SkillAdvancedDetail? advanceStep)
    {
        foreach (var passive in template.passives)
            passiveState![(int)passive.key] += passive.value.At(level);
        foreach (var addition in advanceStep?.stateAdditions ?? [])
            passiveState![(int)addition.key] += addition.value.Value;
        if (advanceStep?.strengthenSkillTemplate is { } replacement)
            replacements[template.index.Value] = replacement;
        foreach (var condition in template.immuneConditions)
            immunities |= 1u << (int)condition;
        foreach (var transfer in template.stateTransDetails)
            stateTransValues.Add(new StateTransValue
            {
                originStateType = transfer.originStateType,
                proportionValue = transfer.proportionValue.At(level),
                scaleValue = transfer.scaleValue.At(level),
                targetStateType = transfer.targetStateType,
            });
        foreach (var detail in template.skillStrengthenDetails)
            if (detail.strengthenSkillTemplate is not null)
                replacements[detail.skillTemplate.index.Value] = detail.strengthenSkillTemplate;
    }

    void RefreshChargeSkill()
    {
        charges.Clear();
        foreach (var skill in skills)
            if (skill.skillTemplate.skillUseType == SkillUseType.Charge)
            {
                var advanceStep = skill.AdvanceStep;
                var template = owner.CheckStrengthen(advanceStep?.strengthenSkillTemplate ?? skill.skillTemplate);
                charges.Add(template.chargeDetails, skill.skillLevel, advanceStep);
            }
    }

    /// <summary>Sorts the skills by cooldown, then by number of targets, the highest first.</summary>
    void SortSkillList(Func<CombatMod, SkillTemplate, SkillTemplate> templateOf) => skills = [.. skills
        .Select(skill => (skill, level: skill.skillLevel, template: templateOf(owner, skill.skillTemplate)))
        .OrderByDescending(entry => entry.template.coolTime.At(entry.level))
        .ThenByDescending(entry => entry.template.skillTargetDetail?.influenceNumber.At(entry.level) ?? 0)
        .Select(entry => entry.skill)];
}

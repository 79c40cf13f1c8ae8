namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>A skill with a short cooldown that affects several opponents is only used if there are at least this many opponents.</summary>
    const int MinEnemies = 3;
    /// <summary>Seconds below which a cooldown counts as short.</summary>
    const float ShortCooldown = 2;

    /// <summary>Squared range in which an opponent must be before a fighter creates an area around itself.</summary>
    const float AreaReachSq = 999;

    /// <summary>Returns the target to use the skill on now; null if it can't be paid, has no target or isn't worth using.</summary>
    public CombatMod? GetTargetCombat(CombatMod user, SkillTemplate skill, int skillLevel, SkillAdvancedDetail? advanceStep)
    {
        if (skill.skillTargetDetail is not { } detail || !CanPay(user, skill.costList, skill.costBuffList, skillLevel, advanceStep))
            return null;
        if (detail.targetInfluenceType == TargetInfluenceType.Enemy
            && skill.coolTime.At(skillLevel) < ShortCooldown
            && detail.influenceNumber.At(skillLevel) >= 2
            && CountEnemies(user) < MinEnemies)
            return null;
        var target = FindTarget(user, detail, skillLevel, skill.aoeEffects is [{ targetInfluenceType: TargetInfluenceType.Enemy }, ..]);
        return target is not null && Allows(detail.skillUseLimit, user, target) ? target : null;
    }

    /// <summary>Returns the squared range in which a skill picks its target.</summary>
    public float GetSkillDistance(CombatMod user, SkillTargetDetail detail, int skillLevel)
    {
        var attackDistance = user.GetAttackDistance();
        var pickDistance = detail.pickDistance.At(skillLevel);
        var distance = detail.skillDistanceValueType switch
        {
            SkillDistanceValueType.AttackDistance => attackDistance,
            SkillDistanceValueType.SKillDistance => pickDistance,
            SkillDistanceValueType.AttackSKillMaxDistance => Math.Max(pickDistance, attackDistance),
            _ => Math.Min(pickDistance, attackDistance),
        };
        return distance * distance;
    }

    static CombatMod? FindPreferred(CombatMod user, SkillTargetDetail detail, CombatTag[] tags, float distanceSq) =>
        user.Fight.GetNearCombat(detail.precedenceType, user, tags, distanceSq);

    static int CountEnemies(CombatMod user) => user.Fight.GetCombatCount(user.GetTargetTags());

    /// <summary>Returns the target of a skill. A skill that affects opponents around its user has no target until an opponent is near.</summary>
    CombatMod? FindTarget(CombatMod user, SkillTargetDetail detail, int level, bool createsArea)
    {
        switch (detail.pickTargetType)
        {
            case PickTargetType.Enemy:
                return FindPreferred(user, detail, user.GetTargetTags(), GetSkillDistance(user, detail, level));
            case PickTargetType.Friendly:
                return FindPreferred(user, detail, user.GetFriendlyTag(), GetSkillDistance(user, detail, level));
            case PickTargetType.Own when detail is { targetInfluenceType: TargetInfluenceType.Enemy, influenceArea.baseValue.Value: > 0 }:
                var area = detail.influenceArea.At(level);
                return FindPreferred(user, detail, user.GetTargetTags(), area * area) is null ? null : user;
            case PickTargetType.Own when createsArea:
                return FindPreferred(user, detail, user.GetTargetTags(), AreaReachSq) is null ? null : user;
            case PickTargetType.Own:
                return user;
            default:
                return null;
        }
    }

    static bool Allows(SkillUseLimit limit, CombatMod user, CombatMod target) => limit switch
    {
        SkillUseLimit.NoUseWhenMaxHp => HpIsAtMost(target, 0.95f),
        SkillUseLimit.NoUseWhenMaxMp => MpIsAtMost(target, 0.95f),
        SkillUseLimit.NoUseWhen75Hp => HpIsAtMost(target, 0.75f),
        SkillUseLimit.NoUseWhen75Mp => MpIsAtMost(target, 0.75f),
        SkillUseLimit.NoUseWhen50Hp => HpIsAtMost(target, 0.5f),
        SkillUseLimit.NoUseWhen50Mp => MpIsAtMost(target, 0.5f),
        SkillUseLimit.NoUseWhen25Hp => HpIsAtMost(target, 0.25f),
        SkillUseLimit.NoUseWhen25Mp => MpIsAtMost(target, 0.25f),
        SkillUseLimit.NoUseWhen10Hp => HpIsAtMost(target, 0.1f),
        SkillUseLimit.NoUseWhen10Mp => MpIsAtMost(target, 0.1f),
        SkillUseLimit.TargetMoreThan0 => CountEnemies(user) > 0,
        SkillUseLimit.TargetMoreThan1 => CountEnemies(user) > 1,
        SkillUseLimit.TargetMoreThan2 => CountEnemies(user) > 2,
        SkillUseLimit.TargetMoreThan3 => CountEnemies(user) > 3,
        _ => true,
    };

    static bool HpIsAtMost(CombatMod target, float share) => IsAtMost(target.GetTempCombatState().hp, target.GetCombatState(StateType.MaxHp), share);

    static bool MpIsAtMost(CombatMod target, float share) => IsAtMost(target.GetTempCombatState().mp, target.GetCombatState(StateType.MaxMp), share);

    /// <summary>Returns whether a value is at most this share of its maximum. This is also true for 0 of 0.</summary>
    static bool IsAtMost(int current, int maximum, float share) => !((float)current / maximum > share);

    /// <summary>Adds to the list the fighters that an effect around <paramref name="centre"/> reaches.</summary>
    static void AddReached(CombatMod user, CombatMod? centre, SkillTargetDetail detail, int level, List<CombatMod> found)
    {
        var area = detail.influenceArea.At(level);
        if (area != 0 && centre is null)
            return;
        if (detail.targetInfluenceType == TargetInfluenceType.Own)
            found.Add(user);
        else if (area == 0 && centre is not null)
            found.Add(centre);
        else if (centre is not null)
            user.Fight.GetNearCombat(
                detail.targetInfluenceType == TargetInfluenceType.Enemy ? user.GetTargetTags() : user.GetFriendlyTag(),
                centre.GetPosition(), area * area, detail.influenceNumber.At(level),
                detail.targetInfluenceType == TargetInfluenceType.Friendly ? null : user, found);
    }
}

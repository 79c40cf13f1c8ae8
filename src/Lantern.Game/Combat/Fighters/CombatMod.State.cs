using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class CombatMod
{
    /// <summary>A muted fighter still makes a sound now and then. Minimum time between two of them, in milliseconds.</summary>
    const int MutedSoundInterval = 500;

    static readonly CombatTag[] nobody = [CombatTag.None];
    static readonly CombatTag[] players = [CombatTag.PlayerHero, CombatTag.PlayerBattlePet];
    static readonly CombatTag[] mobs = [CombatTag.Mob];
    static readonly CombatTag[] enemies = [CombatTag.EnemyHero, CombatTag.EnemyHeroBattlePet];
    static readonly CombatTag[] playerTargets = [CombatTag.Mob, CombatTag.EnemyHero];

    CombatState combatState;
    CombatTag[] targetTags = nobody;
    CombatTag[] friendlyTags = nobody;
    EncryptionRoleArtifactData? artifactData;
    int baseThreatValue;
    bool isMuted;
    long latestSoundTime = -MutedSoundInterval;

    public CombatTag GetTag() => combatState.combatTag;

    /// <summary>Returns the tags of the fighters that this one attacks.</summary>
    public CombatTag[] GetTargetTags() => targetTags;

    /// <summary>Returns the tags of the fighters that this one supports, including its own.</summary>
    public CombatTag[] GetFriendlyTag() => friendlyTags;

    public CombatState GetCombatState() => combatState;

    public int GetLevel() => combatState.level;

    public CombatTempState GetTempCombatState() => tempState;

    public JobTemplate? GetJobTemplate() => jobTemplate;

    public EncryptionRoleArtifactData? GetCombatArtifactData() => artifactData;

    public BuffMod GetBuffMod() => buffMod;

    public SkillMod GetSkillMod() => skillMod;

    /// <summary>Returns the equipment of a hero; null for monsters.</summary>
    public EquipmentMod? GetEquipmentMod() => equipmentMod;

    public CombatModule GetCombatModule() => combatModule!;

    public void SetCombatModule(CombatModule module) => combatModule = module;

    public CombatActionState GetCombatActionState() => combatActionState;

    public void SetCombatActionState(CombatActionState state) => combatActionState = state;

    /// <summary>Returns whether the fighter is dead, has left the fight or is hidden.</summary>
    public bool IsDead() =>
        hasLeft || combatActionState is CombatActionState.Dead or CombatActionState.Destroy || combatModule is { IsActive: false };

    /// <summary>Whether the fighter has left the fight for good. Its actor may already serve another fighter.</summary>
    public bool HasLeft => hasLeft;

    /// <summary>Returns the fighter's position. If it has left the fight, this is where it was at that time.</summary>
    public Vector2 GetPosition() => hasLeft || combatModule is null ? leavingPosition : combatModule.GetMovementModule().GetPosition();

    /// <summary>Returns the fighter's target; null if it has none or has left the fight.</summary>
    public CombatMod? GetCurrentTarget() => hasLeft ? null : combatModule?.GetCurrentTarget();

    /// <summary>Returns the attack distance in world units.</summary>
    public float GetAttackDistance() => GetCombatState(StateType.AttackDistance) / 100f;

    /// <summary>Returns the attacks per second.</summary>
    public float GetAttackSpeed() => GetCombatState(StateType.AttackSpeed) / 100f;

    public int GetThreatValue() => baseThreatValue + GetCombatState(StateType.Threat) - GetCombatState(StateType.Hide);

    /// <summary>Returns whether enough time has passed for the next normal attack.</summary>
    public bool CheckAttack() => tempState.attackCounter > 1;

    public void AttackDone() => tempState.attackCounter = 0;

    /// <summary>Returns the lowest and highest attack value of the normal attack.</summary>
    public (int Min, int Max) GetNormalAttack()
    {
        var element = equipmentMod is null ? defaultElement
            : equipmentMod.GetWeaponState() is { attackSpeed: > 0 } weapon ? weapon.weaponMainElement
            : jobTemplate!.attackDamageElementType;
        return GetAttack(element);
    }

    public (int Min, int Max) GetAttack(DamageElementType element) => element switch
    {
        DamageElementType.Melee => (GetCombatState(StateType.MeleeMinAttack), GetCombatState(StateType.MeleeMaxAttack)),
        DamageElementType.Range => (GetCombatState(StateType.RangeMinAttack), GetCombatState(StateType.RangeMaxAttack)),
        DamageElementType.Magic => (GetCombatState(StateType.MagicMinAttack), GetCombatState(StateType.MagicMaxAttack)),
        _ => (0, 0),
    };

    /// <summary>Returns the skill that replaces this one because of the fighter's skills, equipment or buffs, or the skill itself.</summary>
    public SkillTemplate CheckStrengthen(SkillTemplate skillTemplate)
    {
        var skill = skillMod.CheckStrengthen(skillTemplate);
        return buffMod.CheckStrengthen(equipmentMod?.CheckStrengthen(skill) ?? skill);
    }

    public void SetCombatSkillState(EncryptionRoleSkillData skillData) => skillMod.SetCombatSkillState(skillData);

    public void SetCombatSkillState(List<CombatSkillData> skills) => skillMod.SetCombatSkillState(skills);

    public void SetCombatEquipmentData(EncryptionRoleEquipmentData equipmentData) => equipmentMod?.SetEquipmentData(equipmentData);

    /// <summary>Applies new role data from the server. The skin that gives stats only changes when the hero is spawned again.</summary>
    public void RefreshRoleState(EncryptionRoleStateData role)
    {
        combatState = CombatState.Of(role, combatState.combatTag) with { stateSkinIndex = combatState.stateSkinIndex };
        RefreshTotalState();
        NotifyStateChanged();
    }

    public void SetMute(bool value) => isMuted = value;

    /// <summary>
    /// Returns whether to skip a sound. Call this only right before playing one: if it returns false for a muted fighter, the fighter's next sounds
    /// are skipped for a while.
    /// </summary>
    public bool IsMute()
    {
        if (!isMuted)
            return false;
        if (fight.Now - latestSoundTime < MutedSoundInterval)
            return true;
        latestSoundTime = fight.Now;
        return false;
    }
}

using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class CombatMod
{
    /// <summary>Sounds of others than the player's own hero are heard no more often, in milliseconds.</summary>
    const int MuteTime = 500;

    static readonly CombatTag[] nobody = [CombatTag.None];
    static readonly CombatTag[] players = [CombatTag.PlayerHero, CombatTag.PlayerBattlePet];
    static readonly CombatTag[] mobs = [CombatTag.Mob];
    static readonly CombatTag[] enemies = [CombatTag.EnemyHero, CombatTag.EnemyHeroBattlePet];
    static readonly CombatTag[] againstPlayers = [CombatTag.Mob, CombatTag.EnemyHero];

    CombatState combatState;
    CombatTag[] targetTags = nobody;
    CombatTag[] friendlyTags = nobody;
    EncryptionRoleArtifactData? artifactData;
    int baseThreatValue;
    bool isMuted;
    long previousPlayTime = -MuteTime;

    public CombatTag GetTag() => combatState.combatTag;

    /// <summary>The sides that it attacks.</summary>
    public CombatTag[] GetTargetTags() => targetTags;

    /// <summary>The sides that it treats as its own.</summary>
    public CombatTag[] GetFriendlyTag() => friendlyTags;

    public CombatState GetCombatState() => combatState;

    public int GetLevel() => combatState.level;

    public CombatTempState GetTempCombatState() => tempState;

    public JobTemplate? GetJobTemplate() => jobTemplate;

    public EncryptionRoleArtifactData? GetCombatArtifactData() => artifactData;

    public BuffMod GetBuffMod() => buffMod;

    public SkillMod GetSkillMod() => skillMod;

    /// <summary>Heroes have one.</summary>
    public EquipmentMod? GetEquipmentMod() => equipmentMod;

    public CombatModule GetCombatModule() => combatModule!;

    public void SetCombatModule(CombatModule module) => combatModule = module;

    public CombatActionState GetCombatActionState() => combatActionState;

    public void SetCombatActionState(CombatActionState state) => combatActionState = state;

    /// <summary>Also true of who has been hidden.</summary>
    public bool IsDead() =>
        isOver || combatActionState is CombatActionState.Dead or CombatActionState.Destroy || combatModule is { IsActive: false };

    /// <summary>It is out of the fight for good. Its actor may serve another by now.</summary>
    public bool HasLeft => isOver;

    /// <summary>Where it stands, or where it last stood.</summary>
    public Vector2 GetPosition() => isOver || combatModule is null ? lastPosition : combatModule.GetMovementModule().GetPosition();

    /// <summary>Whom its actor fights now.</summary>
    public CombatMod? GetCurrentTarget() => isOver ? null : combatModule?.GetCurrentTarget();

    public float GetAttackDistance() => GetCombatState(StateType.AttackDistance) / 100f;

    /// <summary>Attacks a second.</summary>
    public float GetAttackSpeed() => GetCombatState(StateType.AttackSpeed) / 100f;

    public int GetThreatValue() => baseThreatValue + GetCombatState(StateType.Threat) - GetCombatState(StateType.Hide);

    public bool CheckAttack() => tempState.attackCounter > 1;

    public void AttackDone() => tempState.attackCounter = 0;

    /// <summary>The range of its normal attack.</summary>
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

    /// <summary>The skill that acts in place of this one, after its skills, its equipment and its buffs.</summary>
    public SkillTemplate CheckStrengthen(SkillTemplate skillTemplate)
    {
        var skill = skillMod.CheckStrengthen(skillTemplate);
        return buffMod.CheckStrengthen(equipmentMod?.CheckStrengthen(skill) ?? skill);
    }

    public void SetCombatSkillState(EncryptionRoleSkillData skillData) => skillMod.SetCombatSkillState(skillData);

    public void SetCombatSkillState(List<CombatSkillData> skills) => skillMod.SetCombatSkillState(skills);

    public void SetCombatEquipmentData(EncryptionRoleEquipmentData equipmentData) => equipmentMod?.SetEquipmentData(equipmentData);

    /// <summary>What the server says of the role has changed. The skin whose stats count stays until the hero is spawned anew.</summary>
    public void RefreshRoleState(EncryptionRoleStateData role)
    {
        combatState = CombatState.Of(role, combatState.combatTag) with { stateSkinIndex = combatState.stateSkinIndex };
        RefreshTotalState();
        TellStateChanged();
    }

    public void SetMute(bool value) => isMuted = value;

    /// <summary>Ask right before a sound: the answer "no" keeps the next sounds away for a while.</summary>
    public bool IsMute()
    {
        if (!isMuted)
            return false;
        if (fight.Now - previousPlayTime < MuteTime)
            return true;
        previousPlayTime = fight.Now;
        return false;
    }
}

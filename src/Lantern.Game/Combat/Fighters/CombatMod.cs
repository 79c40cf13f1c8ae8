using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// The state of one fighter: its stats, health, buffs, skills and equipment. Each fighter gets a new instance, which is never
/// reused, so a reference to a dead fighter never leads to another one.
/// </summary>
public sealed partial class CombatMod
{
    const int DefaultThreat = 100;
    /// <summary>Seconds between two time events, which fill those charges that count time.</summary>
    const float TimeChargeInterval = 0.1f;
    /// <summary>Seconds between two regenerations of health and mana.</summary>
    const float RecoveryInterval = 5;

    readonly CombatManager fight = CombatManager.GetInstance();
    readonly BuffMod buffMod;
    readonly SkillMod skillMod;
    EquipmentMod? equipmentMod;
    CombatModule? combatModule;
    JobTemplate? jobTemplate;
    DamageElementType defaultElement;
    CombatActionState combatActionState;
    CombatTempState tempState = new();
    Vector2 leavingPosition;

    /// <summary>Set by the fatal hit, so that no later hit counts.</summary>
    bool isKilled;

    /// <summary>Whether the fighter has left the fight, dead or removed.</summary>
    bool hasLeft;
    float timeChargeCounter;
    float hpRecoverCounter;
    float mpRecoverCounter;

    public CombatMod()
    {
        buffMod = new BuffMod(this);
        skillMod = new SkillMod(this);
    }

    /// <summary>The fight that the fighter belongs to, with its clock and random source.</summary>
    internal CombatManager Fight => fight;

    /// <summary>Number of the fighter in the fight, from 1 on, in the order of joining; 0 before it has joined.</summary>
    public int FighterNumber { get; internal set; }

    /// <summary>Whether the fighter takes part in the fight: it acts, and others can target it.</summary>
    internal bool IsRegistered { get; set; }

    /// <summary>Joins the fight. Only heroes have a job, and only fighters with a job have equipment.</summary>
    public void Init(CombatState state, JobTemplate? job, DamageElementType damageElementType)
    {
        combatState = state;
        jobTemplate = job;
        defaultElement = damageElementType;
        (targetTags, friendlyTags) = TagsOf(state.combatTag);
        if (job is not null)
            equipmentMod = new EquipmentMod(this);
        baseThreatValue = job?.baseThreatValue.Value ?? DefaultThreat;
        fight.AddCombat(this);
        RefreshTotalState();
        Birth();
    }

    /// <summary>Fills health and mana, and sets the cooldowns to their values at the start of a fight.</summary>
    public void Birth()
    {
        tempState = new CombatTempState
        {
            hp = Math.Max(0, GetCombatState(StateType.MaxHp)),
            mp = Math.Max(0, GetCombatState(StateType.MaxMp)),
        };
        NotifyStateChanged();
        skillMod.RefreshAllSkillCoolDown();
    }

    /// <summary>Runs one fixed step of the fighter's own state: attack gauge, timed charges and regeneration.</summary>
    public void OnFixedStep(float delta)
    {
        if (combatModule is not { IsActive: true } || combatModule.GetAiModule().IsNoBattle())
            return;
        tempState.attackCounter += delta * GetAttackSpeed();
        hpRecoverCounter += delta;
        mpRecoverCounter += delta;
        timeChargeCounter += delta;
        if (timeChargeCounter >= TimeChargeInterval)
        {
            timeChargeCounter -= TimeChargeInterval;
            skillMod.OnCombatAction(this, ChargeType.Time, TimeChargeInterval);
            equipmentMod?.OnCombatAction(this, ChargeType.Time, TimeChargeInterval);
            buffMod.OnCombatAction(this, ChargeType.Time, TimeChargeInterval);
        }
        Recover(ref hpRecoverCounter, SkillCostType.HP, StateType.HpRecover);
        Recover(ref mpRecoverCounter, SkillCostType.MP, StateType.MpRecover);
    }

    /// <summary>Lets the fighter die: it leaves the fight and falls.</summary>
    public void Destroy()
    {
        if (LeaveFight())
            combatModule?.OnDead();
    }

    /// <summary>Removes the fighter from the fight at once, without a death.</summary>
    public void ClearDestroy()
    {
        if (LeaveFight())
            combatModule?.Destroy();
    }

    void Recover(ref float counter, SkillCostType costType, StateType amountStat)
    {
        if (counter < RecoveryInterval)
            return;
        counter -= RecoveryInterval;
        if (GetCombatState(amountStat) > 0)
            ModifyState(costType, GetCombatState(amountStat));
    }

    /// <summary>
    /// Ends the fighter's shields, buffs and pets. Returns false if it had already left the fight. Its actor may then serve another fighter, so leave
    /// the actor alone.
    /// </summary>
    bool LeaveFight()
    {
        if (hasLeft)
            return false;
        leavingPosition = GetPosition();
        hasLeft = true;
        skillShields.Clear();
        buffMod.Destroy();
        equipmentMod?.Destroy();
        GetDamage = null;
        MakeDamage = null;
        StateChanged = null;
        return true;
    }

    static (CombatTag[] Targets, CombatTag[] Friends) TagsOf(CombatTag combatTag) => combatTag switch
    {
        CombatTag.PlayerHero or CombatTag.PlayerBattlePet => (playerTargets, players),
        CombatTag.Mob => (players, mobs),
        CombatTag.EnemyHero or CombatTag.EnemyHeroBattlePet => (players, enemies),
        _ => (nobody, nobody),
    };
}

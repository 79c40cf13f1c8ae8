using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// The state of one fighter: what it is, what it has left, and its three parts, which are its buffs, its skills and what it
/// wears. Every fighter gets a new one, so who still holds that of a dead fighter reaches nobody else. Death is final.
/// </summary>
public sealed partial class CombatMod
{
    const int DefaultThreat = 100;
    const float ActionEvery = 0.1f;
    const float RecoverEvery = 5;

    readonly CombatManager fight = CombatManager.GetInstance();
    readonly BuffMod buffMod;
    readonly SkillMod skillMod;
    EquipmentMod? equipmentMod;
    CombatModule? combatModule;
    JobTemplate? jobTemplate;
    DamageElementType defaultElement;
    CombatActionState combatActionState;
    CombatTempState tempState = new();
    Vector2 lastPosition;

    /// <summary>A blow has ended it. From here on no other can.</summary>
    bool isKilled;

    /// <summary>It has left the fight, dead or taken away.</summary>
    bool isOver;
    float timeCounter;
    float hpRecoverCounter;
    float mpRecoverCounter;

    public CombatMod()
    {
        buffMod = new BuffMod(this);
        skillMod = new SkillMod(this);
    }

    /// <summary>The fight that it belongs to, with its clock and its chance.</summary>
    internal CombatManager Fight => fight;

    /// <summary>Its number in the fight, from 1 on, in the order of coming.</summary>
    public int FighterNumber { get; internal set; }

    /// <summary>In the fight: others find it and it acts.</summary>
    internal bool IsRegistered { get; set; }

    /// <summary>Enters the fight. Only heroes have a job, and only who has a job wears equipment.</summary>
    public void Init(CombatState state, JobTemplate? job, DamageElementType damageElementType)
    {
        combatState = state;
        jobTemplate = job;
        defaultElement = damageElementType;
        (targetTags, friendlyTags) = Sides(state.combatTag);
        if (job is not null)
            equipmentMod = new EquipmentMod(this);
        baseThreatValue = job?.baseThreatValue.Value ?? DefaultThreat;
        fight.AddCombat(this);
        RefreshTotalState();
        Birth();
    }

    /// <summary>Starts with all its life, and with half of every cooldown still to wait.</summary>
    public void Birth()
    {
        tempState = new CombatTempState
        {
            hp = Math.Max(0, GetCombatState(StateType.MaxHp)),
            mp = Math.Max(0, GetCombatState(StateType.MaxMp)),
        };
        TellStateChanged();
        skillMod.RefreshAllSkillCoolDown();
    }

    /// <summary>One fixed step of its own: attack gauge, the beat of its charges, regeneration.</summary>
    public void OnFixedStep(float delta)
    {
        if (combatModule is not { IsActive: true } || combatModule.GetAiModule().IsNoBattle())
            return;
        tempState.attackCounter += delta * GetAttackSpeed();
        hpRecoverCounter += delta;
        mpRecoverCounter += delta;
        timeCounter += delta;
        if (timeCounter >= ActionEvery)
        {
            timeCounter -= ActionEvery;
            skillMod.OnCombatAction(this, ChargeType.Time, ActionEvery);
            equipmentMod?.OnCombatAction(this, ChargeType.Time, ActionEvery);
            buffMod.OnCombatAction(this, ChargeType.Time, ActionEvery);
        }
        Recover(ref hpRecoverCounter, SkillCostType.HP, StateType.HpRecover);
        Recover(ref mpRecoverCounter, SkillCostType.MP, StateType.MpRecover);
    }

    /// <summary>Leaves the fight and falls.</summary>
    public void Destroy()
    {
        if (End())
            combatModule?.OnDead();
    }

    /// <summary>Leaves the fight at once, without dying.</summary>
    public void ClearDestroy()
    {
        if (End())
            combatModule?.Destroy();
    }

    void Recover(ref float counter, SkillCostType costType, StateType amount)
    {
        if (counter < RecoverEvery)
            return;
        counter -= RecoverEvery;
        if (GetCombatState(amount) > 0)
            ModifyState(costType, GetCombatState(amount));
    }

    /// <summary>Only the first end counts. Its actor may serve another fighter by the second.</summary>
    bool End()
    {
        if (isOver)
            return false;
        lastPosition = GetPosition();
        isOver = true;
        skillShields.Clear();
        buffMod.Destroy();
        equipmentMod?.Destroy();
        GetDamage = null;
        MakeDamage = null;
        StateChanged = null;
        return true;
    }

    static (CombatTag[] Targets, CombatTag[] Friends) Sides(CombatTag combatTag) => combatTag switch
    {
        CombatTag.PlayerHero or CombatTag.PlayerBattlePet => (againstPlayers, players),
        CombatTag.Mob => (players, mobs),
        CombatTag.EnemyHero or CombatTag.EnemyHeroBattlePet => (players, enemies),
        _ => (nobody, nobody),
    };
}

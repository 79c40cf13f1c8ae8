using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed partial class SkillTemplate : IndexTemplate
{
    /// <summary>The highest level of a skill. Growing numbers get an additional bonus there.</summary>
    public const int TopLevel = 4;

    /// <summary>
    /// The numbers in the description by level, in the format of <see cref="DescriptionUtil"/>. Computed from the skill while the data is
    /// loaded.
    /// </summary>
    public string descriptionValues { get; set; } = "";

    /// <summary>The jobs that can learn the skill. Set while the data is loaded.</summary>
    public List<JobTemplate> JobTemplates { get; } = [];
    [Short("kind")] public EditSkillType editSkillType;
    [Short("shout"), Shown] public string[] skillDialogues = [];
    public IntValue maxLevel = 4;

    /// <summary>Loaded, but has no effect.</summary>
    public IntValue perSkillLevelRequireLevel;
    [Short("use")] public SkillUseType skillUseType;
    [Short("weapon")] public WeaponType[] weaponTypes = [];
    [Short("offHand")] public SubHandsType[] subHandsTypes = [];
    public Rarity rarity;
    [Short("hide")] public bool hideInList;
    [Short("bookOnly")] public bool skillBookUnlockOnly;

    /// <summary>Soul level that each level of the skill requires. For skills that jobs share, it is the job level.</summary>
    public IntValue[] learnLevels = [];
    [Flat] public GFXDetail gfxDetail = new();

    /// <summary>Cooldown in seconds.</summary>
    [Short("cooldown")] public GrowFloatValue coolTime;

    /// <summary>The first cooldown in a fight is half the normal one, multiplied by this factor. 0 means 1.</summary>
    [Short("firstCooldown")] public FloatValue joinBattleCoolTime;

    /// <summary>How the skill chooses its targets; null if it only has stats and charges.</summary>
    [Flat] public SkillTargetDetail? skillTargetDetail;
    [Short("cost")] public List<KeyValue<SkillCostType, GrowIntValue>> costList = [];
    [Short("costBuff")] public List<KeyValue<BuffTemplate, GrowIntValue>> costBuffList = [];

    /// <summary>Buffs that the user loses if a charge or a buff triggers the skill and the user can't pay for it.</summary>
    [Short("keepBuff")] public List<BuffTemplate> cantCostRemoveBuffs = [];
    [Short("move")] public SkillMoveDetail skillMoveDetail = new();
    [Short("push")] public TargetMoveDetail targetMoveDetail = new();
    [Short("damage")] public List<SkillDamageDetail> skillDamageDetails = [];
    [Short("heal")] public List<SkillHealDetail> skillHealDetails = [];
    [Short("ownBuff")] public List<SkillBuffDetail> ownerSkillBuffDetails = [];
    [Short("buff")] public List<SkillBuffDetail> targetSkillBuffDetails = [];

    /// <summary>Buffs that the user loses. The key is the chance in percent.</summary>
    [Short("removeOwnBuff")] public List<KeyValue<IntValue, BuffTemplate>> ownerRemoveBuffs = [];

    /// <summary>Buffs that each target loses. The key is the chance in percent.</summary>
    [Short("removeBuff")] public List<KeyValue<IntValue, BuffTemplate>> targetRemoveBuffs = [];
    [Short("area")] public List<AoeDetail> aoeEffects = [];
    [Short("instead")] public List<SpecialSkillEffectDetail> specialSkillEffectDetails = [];

    /// <summary>Loaded, but has no effect.</summary>
    [Short("insteadWhenHit")] public List<SpecialSkillEffectDetail> specialSkillEffectedDetails = [];
    [Short("charge")] public List<ChargeDetail> chargeDetails = [];
    [Short("stat")] public List<KeyValue<StateType, GrowIntValue>> passives = [];
    [Short("convert")] public List<StateTransDetail> stateTransDetails = [];

    /// <summary>
    /// Conditions that the fighter is immune to. Only matters for those that change what a fighter does, see <see cref="StatusCondition"/>.
    /// </summary>
    [Short("immune")] public List<StatusCondition> immuneConditions = [];
    [Short("advance")] public List<SkillAdvancedDetail> skillAdvancedDetails = [];
    [Short("strengthen")] public List<SkillStrengthenDetail> skillStrengthenDetails = [];

    /// <summary>Returns the advance step of a level, or null for level 0. Levels past the last step use the last one.</summary>
    public SkillAdvancedDetail? FindAdvanceStep(int advanceLevel) =>
        advanceLevel < 1 || skillAdvancedDetails.Count == 0 ? null : skillAdvancedDetails[Math.Min(advanceLevel, skillAdvancedDetails.Count) - 1];
}

/// <summary>How a skill acts: used by the fighter, triggered by its charges, or only through its stats.</summary>
public enum SkillUseType
{
    Release,
    Charge,
    Passive,
}

/// <summary>Category of a skill for authors. The game doesn't use it.</summary>
public enum EditSkillType
{
    Normal,
    TriggerDamage,
    TriggerSupport,
    MonsterSkill,
    EquipmentSkill,
    EnchantSkill,
}

/// <summary>What the user of a skill pays with.</summary>
public enum SkillCostType
{
    HP,
    MP,
    CP,
    HPMaxPercent,
    MPMaxPercent,
    CPMaxPercent,
    HPCurrentPercent,
    MPCurrentPercent,
    CPCurrentPercent,
    Shield,
}

/// <summary>How a skill looks and sounds.</summary>
public sealed class GFXDetail
{
    /// <summary>Number of the animation. 0 or less = none, the skill acts at once.</summary>
    [Short("animation")] public int animationIndex = -1;
    [Sound] public string? useVoice;
    [Sound] public string? effectVoice;
    [Sound] public string? hitVoice;
    [Sound] public string? hitCriticalVoice;
    public EffectTemplate? startEffect;
    public EffectTemplate? useEffect;
    public EffectTemplate? effect;
    public EffectTemplate? hitEffect;
    public EffectTemplate? hitCriticalEffect;
}

/// <summary>Another skill that acts in place of this one if the user or the target has a certain buff.</summary>
public sealed class SpecialSkillEffectDetail
{
    [Short("when")] public SpecialCheckTarget specialCheckTarget;
    [Short("has")] public BuffTemplate targetBuffTemplate = null!;
    [Short("stack")] public IntValue targetBuffTemplateStack = 1;
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    [Short("level")] public IntValue skillLevel;
}

/// <summary>Replaces a skill of the fighter by another one.</summary>
public sealed class SkillStrengthenDetail
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    [Short("by")] public SkillTemplate strengthenSkillTemplate = null!;
}

/// <summary>Converts a percentage of one stat into another stat. The scale is a bonus in percent on the converted amount.</summary>
public sealed class StateTransDetail
{
    [Short("from")] public StateType originStateType;
    [Short("proportion")] public GrowIntValue proportionValue;
    [Short("scale")] public GrowIntValue scaleValue;
    [Short("to")] public StateType targetStateType;
}

/// <summary>A <see cref="StateTransDetail"/> with the values of one level.</summary>
public sealed class StateTransValue
{
    public StateType originStateType;
    public IntValue proportionValue;
    public IntValue scaleValue;
    public StateType targetStateType;
}

using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed partial class SkillTemplate : IndexTemplate
{
    /// <summary>The level at which growing numbers get their last bonus.</summary>
    public const int TopLevel = 4;

    /// <summary>The numbers in the description, level by level; made from the skill itself when the data is read.</summary>
    public string descriptionValues { get; set; } = "";

    /// <summary>The jobs that learn it.</summary>
    public List<JobTemplate> JobTemplates { get; } = [];
    [Short("kind")] public EditSkillType editSkillType;
    [Short("shout"), Shown] public string[] skillDialogues = [];
    public IntValue maxLevel = 4;
    public IntValue perSkillLevelRequireLevel;
    [Short("use")] public SkillUseType skillUseType;
    [Short("weapon")] public WeaponType[] weaponTypes = [];
    [Short("offHand")] public SubHandsType[] subHandsTypes = [];
    public Rarity rarity;
    [Short("hide")] public bool hideInList;
    [Short("bookOnly")] public bool skillBookUnlockOnly;
    public IntValue[] learnLevels = [];
    [Flat] public GFXDetail gfxDetail = new();
    [Short("cooldown")] public GrowFloatValue coolTime;
    [Short("firstCooldown")] public FloatValue joinBattleCoolTime;

    /// <summary>Without one the skill is never used directly.</summary>
    [Flat] public SkillTargetDetail? skillTargetDetail;
    [Short("cost")] public List<KeyValue<SkillCostType, GrowIntValue>> costList = [];
    [Short("costBuff")] public List<KeyValue<BuffTemplate, GrowIntValue>> costBuffList = [];
    [Short("keepBuff")] public List<BuffTemplate> cantCostRemoveBuffs = [];
    [Short("move")] public SkillMoveDetail skillMoveDetail = new();
    [Short("push")] public TargetMoveDetail targetMoveDetail = new();
    [Short("damage")] public List<SkillDamageDetail> skillDamageDetails = [];
    [Short("heal")] public List<SkillHealDetail> skillHealDetails = [];
    [Short("ownBuff")] public List<SkillBuffDetail> ownerSkillBuffDetails = [];
    [Short("buff")] public List<SkillBuffDetail> targetSkillBuffDetails = [];
    [Short("removeOwnBuff")] public List<KeyValue<IntValue, BuffTemplate>> ownerRemoveBuffs = [];
    [Short("removeBuff")] public List<KeyValue<IntValue, BuffTemplate>> targetRemoveBuffs = [];
    [Short("area")] public List<AoeDetail> aoeEffects = [];
    [Short("instead")] public List<SpecialSkillEffectDetail> specialSkillEffectDetails = [];
    [Short("insteadWhenHit")] public List<SpecialSkillEffectDetail> specialSkillEffectedDetails = [];
    [Short("charge")] public List<ChargeDetail> chargeDetails = [];
    [Short("stat")] public List<KeyValue<StateType, GrowIntValue>> passives = [];
    [Short("convert")] public List<StateTransDetail> stateTransDetails = [];
    [Short("immune")] public List<StatusCondition> immuneConditions = [];
    [Short("advance")] public List<SkillAdvancedDetail> skillAdvancedDetails = [];
    [Short("strengthen")] public List<SkillStrengthenDetail> skillStrengthenDetails = [];

    /// <summary>The step that an advance level stands for, none at level 0. Beyond the last one it is the last one.</summary>
    public SkillAdvancedDetail? GetAdvanceStep(int advanceLevel) =>
        advanceLevel < 1 || skillAdvancedDetails.Count == 0 ? null : skillAdvancedDetails[Math.Min(advanceLevel, skillAdvancedDetails.Count) - 1];
}

public enum SkillUseType
{
    Release,
    Charge,
    Passive,
}

public enum EditSkillType
{
    Normal,
    TriggerDamage,
    TriggerSupport,
    MonsterSkill,
    EquipmentSkill,
    EnchantSkill,
}

/// <summary>What using a skill is paid with.</summary>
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
    /// <summary>Without an animation (0 and less) the skill acts at once.</summary>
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

/// <summary>Another skill that acts in place of this one when someone carries a buff.</summary>
public sealed class SpecialSkillEffectDetail
{
    [Short("when")] public SpecialCheckTarget specialCheckTarget;
    [Short("has")] public BuffTemplate targetBuffTemplate = null!;
    [Short("stack")] public IntValue targetBuffTemplateStack = 1;
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    [Short("level")] public IntValue skillLevel;
}

public sealed class SkillStrengthenDetail
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    [Short("by")] public SkillTemplate strengthenSkillTemplate = null!;
}

public sealed class StateTransDetail
{
    [Short("from")] public StateType originStateType;
    [Short("proportion")] public GrowIntValue proportionValue;
    [Short("scale")] public GrowIntValue scaleValue;
    [Short("to")] public StateType targetStateType;
}

/// <summary>A stat conversion at one level.</summary>
public sealed class StateTransValue
{
    public StateType originStateType;
    public IntValue proportionValue;
    public IntValue scaleValue;
    public StateType targetStateType;
}

using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

public sealed class EquipmentTemplate : ItemTemplate
{
    [Short("transfer")] public List<EquipmentTransferCost> equipmentTransferCostList = [];

    /// <summary>Fixed forge level of a piece that can't be forged; 0 = it can be forged.</summary>
    [Short("forge")] public IntValue defaultForgeLevel;

    /// <summary>Reforge stones that one roll costs. By default, the number depends on the level.</summary>
    public IntValue reforgeCost;

    /// <summary>Reforge stones that one roll costs if the piece is bound or can't be traded.</summary>
    public IntValue bindingReforgeCost;
    public bool cantRepair;

    /// <summary>Whether wearing the piece binds it to the role.</summary>
    public bool useBound;
    public Color forgeColor;

    /// <summary>Loaded, but not used.</summary>
    public Color showRarityColor;
    [Short("armor")] public ArmorType armorType;
    public IntValue level;
    [Short("slot")] public EquipmentType equipmentType;
    [Short("weapon")] public WeaponType weaponType;
    [Short("offHand")] public SubHandsType subHandsType;
    [Short("alsoOffHand")] public SubHandsType[] additionSubHandsTypes = [];
    [Short("element")] public DamageElementType attackDamageElementType;

    /// <summary>In hundredths of an attack per second.</summary>
    [Short("attackSpeed")] public IntValue mainAttackSpeed;

    /// <summary>In hundredths of a world unit.</summary>
    public IntValue attackDistance;

    /// <summary>Percent of the attack that counts for each kind of damage. The values of both hands are added up.</summary>
    public IntValue meleeDamageScale;
    public IntValue rangeDamageScale;
    public IntValue magicDamageScale;

    /// <summary>The main stats. For a weapon, the first two are its minimum and maximum attack.</summary>
    [Short("main")] public List<EquipmentMainState> mainState = [];
    [Short("sub")] public List<EquipmentSubState> subState = [];
    [Short("random")] public RandomStateTemplate? randomStateTemplate;
    [Short("coefficients")] public StateCoefficientTemplate? stateCoefficientTemplate;
    [Short("skill")] public List<MobSkillDetail> mobSkillDetails = [];
    public List<EquipmentSetTemplate> equipmentSetTemplates { get; } = [];

    /// <summary>The series that the piece belongs to, or null.</summary>
    public SeriesTemplate? series { get; internal set; }

    [Short("pet")] public List<PetModuleTemplate> petModules = [];

    /// <summary>Values of <c>ItemParam</c> that contain no packed stats: the piece isn't identified yet, or has no rolled stats.</summary>
    public const int Unidentified = -1, NoRolledStats = 1;

    /// <summary>Whether the stats differ between pieces of this kind.</summary>
    public bool HasRolledStats => randomStateTemplate is not null || subState.Exists(static state => state.extraValue.Value > 0);

    /// <summary>The <c>ItemParam</c> of a new piece.</summary>
    public int NewItemParam => HasRolledStats ? Unidentified : NoRolledStats;

    /// <summary>The name without the name of the series.</summary>
    public string KindName => name[(series?.name.Length ?? 0)..];

    public override string GetName(LanguageType languageType) => series is null
        ? base.GetName(languageType)
        : string.Format(DisplayLanguage.GetWord(series.NamePattern, languageType), DisplayLanguage.GetWord(KindName, languageType));
}

public enum ArmorType
{
    UnKnow,
    Plate,
    Leather,
    Cloth,
}

public struct EquipmentMainState
{
    public StateType stateType;
    public IntValue fixedValue;
}

/// <summary>A stat that every piece of the kind has. Its rolled value lies between fixedValue and fixedValue + extraValue.</summary>
public struct EquipmentSubState
{
    public StateType stateType;
    public IntValue fixedValue;
    public IntValue extraValue;
}

/// <summary>A kind of equipment into which the piece can be converted, and the items that this costs.</summary>
public sealed class EquipmentTransferCost
{
    [Short("to")] public EquipmentTemplate targetEquipmentTemplate = null!;
    [Short("cost")] public List<KeyValue<ItemTemplate, IntValue>> costItems = [];
}

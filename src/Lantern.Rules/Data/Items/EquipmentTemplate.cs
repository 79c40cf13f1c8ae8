using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>An item that is worn.</summary>
public sealed class EquipmentTemplate : ItemTemplate
{
    [Short("transfer")] public List<EquipmentTransferCost> equipmentTransferCostList = [];
    [Short("forge")] public IntValue defaultForgeLevel;

    /// <summary>In reforge stones, for one roll; follows from the level unless written.</summary>
    public IntValue reforgeCost;

    /// <summary>The same for a roll that leaves the piece bound.</summary>
    public IntValue bindingReforgeCost;
    public bool cantRepair;

    /// <summary>Bound to the role once worn.</summary>
    public bool useBound;
    public Color forgeColor;
    public Color showRarityColor;
    [Short("armor")] public ArmorType armorType;
    public IntValue level;
    [Short("slot")] public EquipmentType equipmentType;
    [Short("weapon")] public WeaponType weaponType;
    [Short("offHand")] public SubHandsType subHandsType;
    [Short("alsoOffHand")] public SubHandsType[] additionSubHandsTypes = [];
    [Short("element")] public DamageElementType attackDamageElementType;
    [Short("attackSpeed")] public IntValue mainAttackSpeed;
    public IntValue attackDistance;
    public IntValue meleeDamageScale;
    public IntValue rangeDamageScale;
    public IntValue magicDamageScale;

    /// <summary>A weapon's first two are its least and greatest attack.</summary>
    [Short("main")] public List<EquipmentMainState> mainState = [];
    [Short("sub")] public List<EquipmentSubState> subState = [];
    [Short("random")] public RandomStateTemplate? randomStateTemplate;
    [Short("coefficients")] public StateCoefficientTemplate? stateCoefficientTemplate;
    [Short("skill")] public List<MobSkillDetail> mobSkillDetails = [];
    public List<EquipmentSetTemplate> equipmentSetTemplates { get; } = [];

    /// <summary>What it is one piece of; most equipment comes in series.</summary>
    public SeriesTemplate? series { get; internal set; }

    [Short("pet")] public List<PetModuleTemplate> petModules = [];

    /// <summary>In place of a piece's rolls: they have still to be found out, or there is nothing to find out.</summary>
    public const int Unidentified = -1, Plain = 1;

    /// <summary>Whether its stats differ from piece to piece.</summary>
    public bool IsRolled => randomStateTemplate is not null || subState.Exists(static state => state.extraValue.Value > 0);

    /// <summary>What it is called within its series.</summary>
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

public struct EquipmentSubState
{
    public StateType stateType;
    public IntValue fixedValue;
    public IntValue extraValue;
}

public sealed class EquipmentTransferCost
{
    [Short("to")] public EquipmentTemplate targetEquipmentTemplate = null!;
    [Short("cost")] public List<KeyValue<ItemTemplate, IntValue>> costItems = [];
}

namespace Lantern.Rules.Items;

public sealed partial class ItemUtil
{
    public bool isPercentStateType(StateType stateType) => stateType switch
    {
        StateType.HitRate or StateType.Dodge or StateType.Block or StateType.Critical or StateType.CriticalDamage => true,
        StateType.MoveSpeedPercent or StateType.DamageReducePercent or StateType.DamageIncrease or StateType.SkillArea => true,
        >= StateType.BuffDuring and <= StateType.Resistance => true,
        StateType.PVEDamagePercent or StateType.PVEDamageReducePercent or StateType.PVPDamagePercent or StateType.PVPDamageReducePercent => true,
        >= StateType.IgnoreBlocking and <= StateType.CriticalResist => true,
        >= StateType.MaxHPPercent and <= StateType.PVPFinalDamagePercent => true,
        _ => false,
    };

    /// <summary>A stat and what it gains, in red what it loses.</summary>
    public string GetStateString(StateType stateType, int value)
    {
        var name = EnumUtil.GetInstance().Enum2Name(stateType);
        var number = GetStateValueString(stateType, value);
        return value < 0 ? $"<color=#f33>{name}{DisplayLanguage.Colon}{number}</color>" : $"{name}{DisplayLanguage.Colon}+{number}";
    }

    /// <summary>A stat whose value shows only later.</summary>
    public string GetStateString(StateType stateType) => $"{EnumUtil.GetInstance().Enum2Name(stateType)}{DisplayLanguage.Colon}+{GetStateValueString(stateType)}";

    /// <summary>What a stat can become, from the least on.</summary>
    public string GetStateMinString(StateType stateType, int minValue) =>
        $"{EnumUtil.GetInstance().Enum2Name(stateType)}{DisplayLanguage.Colon}{GetStateMinValueString(stateType, minValue)}";

    public string GetStateMinString(StateType stateType, int minValue, int maxValue) =>
        $"{EnumUtil.GetInstance().Enum2Name(stateType)}{DisplayLanguage.Colon}{Number(stateType, minValue)}-{GetStateValueString(stateType, maxValue)}";

    /// <summary>The value alone.</summary>
    public string GetStateValueString(StateType stateType, int value) => $"{Number(stateType, value)}{Unit(stateType)}";

    public string GetStateValueString(StateType stateType) => $"?{Unit(stateType)}";

    public string GetStateMinValueString(StateType stateType, int minValue) => $"{Number(stateType, minValue)}-?{Unit(stateType)}";

    /// <summary>As a fighter has it in all: every blow starts with its hundred percent, a critical one with two hundred.</summary>
    public string GetCombatStateValueString(StateType stateType, int value) => GetStateValueString(stateType, stateType switch
    {
        StateType.HitRate => value + 100,
        StateType.CriticalDamage => value + 200,
        _ => value,
    });

    /// <summary>Without its unit. Attack speed is kept in hundredths.</summary>
    public static string Number(StateType stateType, int value) => stateType == StateType.AttackSpeed ? $"{value / 100f:N2}" : $"{value}";

    string Unit(StateType stateType) => isPercentStateType(stateType) ? "%" : "";
}

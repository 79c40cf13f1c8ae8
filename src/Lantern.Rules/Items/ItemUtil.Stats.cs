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

    /// <summary>Returns the name of a stat and its bonus. A negative bonus is red.</summary>
    public string GetStateString(StateType stateType, int value)
    {
        var name = EnumUtil.GetInstance().Enum2Name(stateType);
        var number = GetStateValueString(stateType, value);
        return value < 0 ? $"<color=#f33>{name}{DisplayLanguage.Colon}{number}</color>" : $"{name}{DisplayLanguage.Colon}+{number}";
    }

    /// <summary>Returns the name of a stat whose value isn't known yet.</summary>
    public string GetStateString(StateType stateType) => $"{EnumUtil.GetInstance().Enum2Name(stateType)}{DisplayLanguage.Colon}+{GetStateValueString(stateType)}";

    /// <summary>Returns the name of a stat and its lowest possible value.</summary>
    public string GetStateMinString(StateType stateType, int minValue) =>
        $"{EnumUtil.GetInstance().Enum2Name(stateType)}{DisplayLanguage.Colon}{GetStateMinValueString(stateType, minValue)}";

    public string GetStateMinString(StateType stateType, int minValue, int maxValue) =>
        $"{EnumUtil.GetInstance().Enum2Name(stateType)}{DisplayLanguage.Colon}{Number(stateType, minValue)}-{GetStateValueString(stateType, maxValue)}";

    /// <summary>Returns the value with its unit, but without the name of the stat.</summary>
    public string GetStateValueString(StateType stateType, int value) => $"{Number(stateType, value)}{Unit(stateType)}";

    public string GetStateValueString(StateType stateType) => $"?{Unit(stateType)}";

    public string GetStateMinValueString(StateType stateType, int minValue) => $"{Number(stateType, minValue)}-?{Unit(stateType)}";

    /// <summary>Returns the total value of a fighter's stat. Includes the base hit rate of 100% and the base critical damage of 200%.</summary>
    public string GetCombatStateValueString(StateType stateType, int value) => GetStateValueString(stateType, stateType switch
    {
        StateType.HitRate => value + 100,
        StateType.CriticalDamage => value + 200,
        _ => value,
    });

    /// <summary>Returns the value without its unit. Attack speed is stored in hundredths.</summary>
    public static string Number(StateType stateType, int value) => stateType == StateType.AttackSpeed ? $"{value / 100f:N2}" : $"{value}";

    string Unit(StateType stateType) => isPercentStateType(stateType) ? "%" : "";
}

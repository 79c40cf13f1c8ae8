/*
 * Turns a stat and its number into display text, in three forms: a known value, an unknown one
 * shown as a question mark, and a range of which only the lower end is known. The methods ending
 * in ValueString format the number alone, and the others put the stat's name before it. All rely
 * on isPercentStateType for the percent sign.
 */
namespace Lantern.Game.Items;

public sealed partial class ItemUtil
{
    /// <summary>
    /// The range patterns compare the numeric values of the enum, so a member placed inside a range
    /// becomes a percentage without any change here. Members outside the listed cases are plain
    /// numbers.
    /// </summary>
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
        // A negative number brings its own minus sign, so only the other branch adds a sign. For a
        // percentage, -5 gives a red "-5%" and 5 gives "+5%"; zero shows as "+0%".
        return value < 0 ? $"<color=#f33>{name}: {number}</color>" : $"{name}: +{number}";
    }

    /// <summary>The value alone. Attack speed is kept in hundredths.</summary>
    public string GetStateValueString(StateType stateType, int value) =>
        stateType == StateType.AttackSpeed ? $"{value / 100f:N2}"
        : isPercentStateType(stateType) ? $"{value}%"
        : $"{value}";

    /// <summary>A stat that isn't known yet.</summary>
    public string GetStateString(StateType stateType) => $"{EnumUtil.GetInstance().Enum2Name(stateType)}: +{GetStateValueString(stateType)}";

    public string GetStateValueString(StateType stateType) => isPercentStateType(stateType) ? "?%" : "?";

    /// <summary>A stat of which only the least is known.</summary>
    public string GetStateMinString(StateType stateType, int minValue) => $"{EnumUtil.GetInstance().Enum2Name(stateType)}: {GetStateMinValueString(stateType, minValue)}";

    /// <summary>
    /// The percent sign comes only from the unknown upper end: a least value of 5 gives "5-?%" for
    /// a percentage and "5-?" for a plain number. Attack speed is divided by 100 as in
    /// GetStateValueString, so 150 starts with "1.50-".
    /// </summary>
    public string GetStateMinValueString(StateType stateType, int minValue) =>
        $"{(stateType == StateType.AttackSpeed ? $"{minValue / 100f:N2}" : minValue)}-{GetStateValueString(stateType)}";
}

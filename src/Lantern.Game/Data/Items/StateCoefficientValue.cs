/*
 * Rates one stat by a value, an extra value and plain numbers from l25 to l65.
 */
namespace Lantern.Game.Data.Items;

public sealed class StateCoefficientValue
{
    public StateType stateType;
    public IntValue value;
    public IntValue extraValue;
    public int l25;
    public int l35;
    public int l45;
    public int l55;
    public int l65;
}

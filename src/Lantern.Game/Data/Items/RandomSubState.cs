/*
 * Describes one stat that can be rolled: its value range and its weight.
 */
namespace Lantern.Game.Data.Items;

public struct RandomSubState
{
    public StateType stateType;
    public IntValue baseValue;
    public IntValue maxValue;
    public IntValue weight;
    public IntValue referenceValue;
}

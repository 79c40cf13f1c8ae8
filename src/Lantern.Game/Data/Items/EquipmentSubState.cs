/*
 * Holds one sub stat with a fixed and an extra part, copied on assignment.
 */
namespace Lantern.Game.Data.Items;

public struct EquipmentSubState
{
    public StateType stateType;
    public IntValue fixedValue;
    public IntValue extraValue;
}

/*
 * Holds one main stat and its value; being a struct, it is copied on assignment.
 */
namespace Lantern.Game.Data.Items;

public struct EquipmentMainState
{
    public StateType stateType;
    public IntValue fixedValue;
}

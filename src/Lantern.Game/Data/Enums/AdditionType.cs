/*
 * Picks what an AdditionValue scales: a state, a fixed value or a cost.
 */
namespace Lantern.Game.Data.Enums;

public enum AdditionType
{
    UserState,
    TargetState,
    FixedValue,
    CostHp,
    CostMp,
    CostCp,
}

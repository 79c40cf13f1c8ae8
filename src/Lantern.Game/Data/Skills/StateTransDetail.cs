/*
 * Describes a conversion of one stat into another by values that grow with level; StateTransValue
 * has the same fields for a single level.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class StateTransDetail
{
    [Short("from")] public StateType originStateType;
    [Short("proportion")] public GrowIntValue proportionValue;
    [Short("scale")] public GrowIntValue scaleValue;
    [Short("to")] public StateType targetStateType;
}

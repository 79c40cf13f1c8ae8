namespace Lantern.Game.Data.Skills;

/// <summary>A stat conversion at one level.</summary>
public sealed class StateTransValue
{
    public StateType originStateType;
    public IntValue proportionValue;
    public IntValue scaleValue;
    public StateType targetStateType;
}

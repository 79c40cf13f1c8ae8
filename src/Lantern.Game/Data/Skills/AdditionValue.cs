/*
 * Scales an amount chosen by additionType; additionStateType names the stat for the state kinds.
 */
namespace Lantern.Game.Data.Skills;

public sealed class AdditionValue
{
    public AdditionType additionType;
    public StateType additionStateType;
    public GrowIntValue additionScale;
}

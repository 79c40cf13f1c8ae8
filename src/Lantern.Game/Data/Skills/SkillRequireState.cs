/*
 * Lists stats, each with the value that is required of it.
 */
namespace Lantern.Game.Data.Skills;

public sealed class SkillRequireState
{
    public List<KeyValue<StateType, IntValue>> stateRequire = [];
}

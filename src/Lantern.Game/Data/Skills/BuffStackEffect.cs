/*
 * Lists the stats a buff gives at a given stack, growing with level.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class BuffStackEffect
{
    [Short("stack")] public IntValue targetStack;
    [Short("stat")] public List<KeyValue<StateType, GrowIntValue>> passives = [];
}

/*
 * Wraps area effects in a list, so one owner can hold several.
 */
namespace Lantern.Game.Data.Skills;

public sealed class AoeEffectList
{
    public List<AoeDetail> aoeEffects = [];
}

/*
 * Pairs a buff's lasting effect, null if none, with an animation number.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class BuffGFXDetail
{
    [Short("look")] public EffectTemplate? duringEffect;
    public int animationTrans;
}

using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

/// <summary>Another skill that acts in place of this one when someone carries a buff.</summary>
public sealed class SpecialSkillEffectDetail
{
    [Short("when")] public SpecialCheckTarget specialCheckTarget;
    [Short("has")] public BuffTemplate targetBuffTemplate = null!;
    [Short("stack")] public IntValue targetBuffTemplateStack = 1;
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    [Short("level")] public IntValue skillLevel;
}

/*
 * Holds the type and area of an influence, and its number of targets, 1 by default.
 */
namespace Lantern.Game.Data.Skills;

public sealed class SkillInfluenceAreaDetail
{
    public TargetInfluenceType targetInfluenceType;
    public IntValue targetNum = 1;
    public float targetArea;
}

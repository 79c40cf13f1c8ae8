namespace Lantern.Rules.Values;

/// <summary>Computes the growing numbers of skills and buffs, which all have the same top level.</summary>
public static class Growth
{
    public static int At(this GrowIntValue value, int level) => value.GetValue(level, SkillTemplate.TopLevel);

    public static float At(this GrowFloatValue value, int level) => value.GetValue(level, SkillTemplate.TopLevel);
}

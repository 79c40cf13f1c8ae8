namespace Lantern.Rules.Values;

/// <summary>Values of growing numbers at a level, with the top level that skills and buffs have in fights.</summary>
public static class Growth
{
    public static int At(this GrowIntValue value, int level) => value.GetValue(level, SkillTemplate.TopLevel);

    public static float At(this GrowFloatValue value, int level) => value.GetValue(level, SkillTemplate.TopLevel);
}

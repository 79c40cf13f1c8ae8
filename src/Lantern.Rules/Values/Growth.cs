namespace Lantern.Rules.Values;

/// <summary>Numbers that grow with the level of a skill or a buff. In fights the top level is the same for all.</summary>
public static class Growth
{
    public static int At(this GrowIntValue value, int level) => value.GetValue(level, SkillTemplate.TopLevel);

    public static float At(this GrowFloatValue value, int level) => value.GetValue(level, SkillTemplate.TopLevel);
}

namespace Lantern.LocalServer.Features;

/// <summary>How strong a role is in all. Places and fights ask for some of it.</summary>
static class HunterValue
{
    /// <summary>By how far a skill is advanced.</summary>
    static readonly int[] advanceValues = [0, 1, 2, 3, 4, 5, 7, 9, 11, 13, 15, 18, 21, 24, 27, 30, 34, 38, 42, 46, 50];

    public static int Of(RoleData role)
    {
        var level = role.StateData.Level;
        return (3 * level + 20) * level + role.SkillData.RoleSkillValues.Sum(Of);
    }

    static int Of(RoleSkillValue skill) => skill.SkillLearnLevel + skill.SkillLearnLevel / 4 + advanceValues[skill.SkillAdvanceLevel];
}

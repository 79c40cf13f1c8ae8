/*
 * Calculates a role's attack power from its level, worn equipment, skills and artifacts. Add
 * registers Refresh for both the role's data and its artifact data, since the sum depends on both.
 */
using Lantern.Game.Items;

namespace Lantern.LocalServer.Features;

/// <summary>How strong a role is in all. Places and fights ask for some of it.</summary>
static class HunterValue
{
    /// <summary>By how far a skill is advanced.</summary>
    static readonly int[] advanceValues = [0, 1, 2, 3, 4, 5, 7, 9, 11, 13, 15, 18, 21, 24, 27, 30, 34, 38, 42, 46, 50];

    public static void Add(Routes routes)
    {
        routes.Derive<RoleData>(Refresh);
        routes.Derive<RoleArtifactData>((session, _) => Refresh(session, session.Role));
    }

    /// <summary>
    /// The equipment's power is summed first, then halved and cut to a whole number, so fractions
    /// of single pieces still add up.
    /// </summary>
    static void Refresh(Session session, RoleData role) => role.StateData.AttackPower =
        5 * role.StateData.Level
        + (int)(role.RoleEquipmentData.EquipmentValue.Sum(worn => PowerOf(session, worn.EquipmentData)) / 2)
        + role.SkillData.RoleSkillValues.Sum(Of)
        + session.Get<RoleArtifactData>().HunterValue;

    /// <summary>
    /// Broken or unknown pieces count as 0.
    /// </summary>
    static float PowerOf(Session session, ItemData piece) => session.Data.equipmentTemplates[piece.ItemIndex] is { } template && !piece.IsBroken
        ? ItemUtil.GetInstance().GetAttackPower(template, piece.ItemExtraValue2, piece.EnchantExp)
        : 0;

    /// <summary>
    /// Learn level 10 and advance level 6 give 10 + 2 + 7 = 19. Advance levels above 20 count as
    /// 20.
    /// </summary>
    static int Of(RoleSkillValue skill) =>
        skill.SkillLearnLevel + skill.SkillLearnLevel / 4 + advanceValues[Math.Clamp(skill.SkillAdvanceLevel, 0, advanceValues.Length - 1)];
}

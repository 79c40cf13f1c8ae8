/*
 * Recalculates AttackPower from level, worn equipment, skills and artifacts, as a derivation of
 * both the role data and the artifact data, because the artifacts are stored apart from the role.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Calculates the hunter value, the total strength of a role. Places and fights can require a minimum.</summary>
static class HunterValue
{
    public static void Add(Routes routes)
    {
        routes.Derive<RoleData>(Refresh);
        routes.Derive<RoleArtifactData>((session, _) => Refresh(session, session.Role));
    }

    /// <summary>
    /// The equipment's power is summed, halved and only then truncated, so two pieces of 50.5 add
    /// 50, and level 10 adds another 50.
    /// </summary>
    public static void Refresh(Session session, RoleData role) => role.StateData.AttackPower =
        5 * role.StateData.Level
        + (int)(role.RoleEquipmentData.EquipmentValue.Sum(worn => PowerOf(session, worn.EquipmentData)) / 2)
        + role.SkillData.RoleSkillValues.Sum(static skill => SkillTemplate.GetHunterValue(skill.SkillLearnLevel, skill.SkillAdvanceLevel))
        + session.Get<RoleArtifactData>().HunterValue;

    static float PowerOf(Session session, ItemData piece) => session.Data.equipmentTemplates[piece.ItemIndex] is { } template && !piece.IsBroken
        ? ItemUtil.GetInstance().GetAttackPower(template, piece.ItemExtraValue2, piece.EnchantExp)
        : 0;
}

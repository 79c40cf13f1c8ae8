namespace Lantern.LocalServer.Features;

/// <summary>Bonuses to the experience and soul stones that a role earns in fights.</summary>
static class Bonuses
{
    /// <summary>Returns the current bonus, including buffs. 0.1 = 10 % more.</summary>
    public static float Current(Session session, StateType stateType) => WithoutBuffs(session, stateType) + FromBuffs(session, stateType, static _ => 1);

    /// <summary>
    /// Returns the average bonus during a period of an absence that has just ended. Buffs count until they ran out. <paramref name="start"/> is a
    /// Unix time in milliseconds.
    /// </summary>
    public static float During(Session session, StateType stateType, long start, TimeSpan period) => WithoutBuffs(session, stateType)
        + FromBuffs(session, stateType, buff => Math.Clamp((buff.BuffOverTime * 1000 - start) / period.TotalMilliseconds, 0, 1));

    static float FromBuffs(Session session, StateType stateType, Func<BuffValue, double> activeShareOf) => (float)session.Get<BuffData>().BuffValues
        .Sum(buff => activeShareOf(buff) * Sum(session.Data.buffTemplates[buff.BuffIndex]?.passives, stateType, buff.BuffLevel)) / 100;

    /// <summary>Returns the bonus from equipment, skills and artifacts, without buffs.</summary>
    static float WithoutBuffs(Session session, StateType stateType)
    {
        var worn = session.Role.RoleEquipmentData.EquipmentValue.Sum(piece => Sum(session, piece.EquipmentData, stateType));
        var learned = session.Role.SkillData.RoleSkillValues.Where(static skill => skill is { SkillDisable: false, SkillLearnLevel: > 0 })
            .Sum(skill => Sum(session.Data.skillTemplates[skill.SkillIndex]?.passives, stateType, skill.SkillLearnLevel));
        var collected = session.Get<RoleArtifactData>().RoleArtifactValues.Where(value => value.StateType == (int)stateType)
            .Sum(static value => value.StateValue);
        return (worn + learned + collected) / 100f;
    }

    static int Sum(Session session, ItemData piece, StateType stateType)
    {
        if (session.Data.equipmentTemplates[piece.ItemIndex] is not { } template)
            return 0;
        var item = new EncryptionItemData { ItemParam = piece.ItemParam, ItemExtraValue2 = piece.ItemExtraValue2, IsBroken = piece.IsBroken };
        return ItemUtil.GetInstance().GetEquipmentState(template, item).Where(state => state.stateType == stateType).Sum(static state => state.value);
    }

    static int Sum(List<KeyValue<StateType, GrowIntValue>>? passives, StateType stateType, int level) =>
        passives?.Where(passive => passive.key == stateType).Sum(passive => passive.value.GetValue(level, SkillTemplate.TopLevel)) ?? 0;
}

using Lantern.Game.Items;

namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>The stats that a skill gives at a level, in one line; empty when it gives none.</summary>
    public string GetPassiveString(SkillTemplate skillTemplate, int level) =>
        string.Join(',', skillTemplate.passives.Select(passive => Gain(passive.key, passive.value.At(level), 42)));

    /// <summary>The stats that an advance step adds, below a heading; empty when it adds none. A step past the last is the last.</summary>
    public string GetAdvancePassiveString(SkillTemplate skillTemplate, int advanceLevel)
    {
        if (skillTemplate.GetAdvanceStep(advanceLevel)?.stateAdditions is not { } additions)
            return "";
        return additions.Count == 0
            ? ""
            : $"<color=#ccc>[{Word("被动属性")}]</color>\n{string.Join(',', additions.Select(addition => Gain(addition.key, addition.value.Value, 36)))}";
    }

    static string Gain(StateType stateType, int value, int size)
    {
        var number = ItemUtil.GetInstance().GetStateValueString(stateType, value);
        return $"{EnumUtil.GetInstance().Enum2Name(stateType)} <b><size={size}><color=#14CC14>{(value >= 1 ? "+" : "")}{number}</color></size></b>";
    }
}

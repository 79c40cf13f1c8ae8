using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

/// <summary>Texts about enchantments and their chances, shared by the dialogs.</summary>
static class EnchantTexts
{
    static readonly int[] maxGradeExp = [500, 2000, 8000];

    /// <summary>Returns the text for an empty skill slot, with the skill levels that are possible there.</summary>
    public static string EmptySlot(int highestLevel) => $"[Lv.{(highestLevel > 1 ? "1~" : "")}{highestLevel} {Word("附魔槽")}]";

    /// <summary>Returns the enchanted skills, followed by the empty slots.</summary>
    public static string Skills(EquipmentTemplate piece, long enchantValue)
    {
        var (slots, highestLevel) = ItemUtil.GetEnchantSlots(piece.rarity);
        var usedSlots = ItemUtil.GetInstance().LongValue2SkillValue(enchantValue).TakeWhile(static value => value > 0).Count();
        return SkillTexts.Lines(
        [
            .. ItemUtil.GetInstance().GetEnchantedSkills(enchantValue)
                .Select(static entry => Colored(entry.skill, $"[Lv.{entry.level} {entry.skill.GetName()}]")),
            .. Enumerable.Repeat(EmptySlot(highestLevel), Math.Max(0, slots - usedSlots)),
        ]);
    }

    /// <summary>Returns the effect of the enchanted skill if there is only one. There isn't enough space for the effects of several skills.</summary>
    public static string Effect(long enchantValue) =>
        ItemUtil.GetInstance().GetEnchantedSkills(enchantValue).ToList() is [var (skill, level)] ? SkillTexts.Effect(skill, level) : "";

    /// <summary>Returns the enchant level that players see, from 1 to 4, and the highest experience of that level, which is null for level 4.</summary>
    public static (int Grade, int? Most) GradeOf(long enchantExp)
    {
        var grade = maxGradeExp.Count(max => enchantExp > max);
        return (grade + 1, grade < maxGradeExp.Length ? maxGradeExp[grade] : null);
    }

    public static string Experience(long enchantExp, int gain)
    {
        var (grade, max) = GradeOf(enchantExp);
        var gainText = gain > 0 ? $"<b><color=#14CC14>+{gain}</color></b>" : "";
        return $"<color=#3bf>{Word("附魔等级")}{Colon}{grade}({enchantExp}{gainText}{(max is null ? "" : $"/{max}")})</color>";
    }

    public static string Bonus(EquipmentType slot, long enchantExp) => SkillTexts.Lines(ItemUtil.GetInstance().GetEnchantStates(slot, enchantExp)
        .Select(static state => $"<color=#3bf>- {ItemUtil.GetInstance().GetStateString(state.stateType, state.value)}</color>"));

    /// <summary>Returns the chance of each skill level, and all possible skills with their effects.</summary>
    public static string Chances(EnchantTemplate enchant, EquipmentTemplate piece)
    {
        var levels = ItemUtil.GetEnchantLevels(enchant, piece.rarity);
        var totalWeight = Math.Max(1, levels.Sum(static level => level.Weight));
        var skills = ItemUtil.GetEnchantItems(enchant, piece.equipmentType).Select(static item => item.skillTemplate).ToList();
        var range = levels.Count > 1 ? $"1~{levels.Count}" : "1";
        return SkillTexts.Lines(
        [
            string.Join("  ", levels.Select(level => $"Lv.{level.Level} {(float)level.Weight / totalWeight:P1}")) + "\n",
            Word("可获得技能:"),
            .. skills.Select(skill => Colored(skill, $"[Lv.{range} {skill.GetName()}]")),
            "\n" + Word("技能介绍:"),
            string.Join("\n\n", skills.Select(skill => SkillTexts.Lines(levels.Select(level => Introduction(skill, level.Level))))),
        ]);
    }

    static string Introduction(SkillTemplate skill, int level) =>
        SkillTexts.Lines(Colored(skill, $"<b>[Lv.{level} {skill.GetName()}]</b>"), SkillTexts.Effect(skill, level));

    static string Colored(SkillTemplate skill, string text) => ItemUtil.GetInstance().GetRarityColorString(skill.rarity, text);
}

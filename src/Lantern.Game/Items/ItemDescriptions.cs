/*
 * Composes the description texts of items. GetTargetDesc describes a particular item and falls
 * back on GetTargetBaseDesc, which describes a kind, for everything but equipment; equipment text
 * comes from GetEquipmentStateString. Other items get lines for bag slots, requirements and
 * effects, then their own description, and only if all of that is empty a list of recipes. Level
 * and skill status are read from the current role at each call, so a text has to be fetched again
 * after they change.
 */
using Lantern.Game.Role;

namespace Lantern.Game.Items;

/// <summary>Describes items for the current role, taking its level and skills into account.</summary>
public static class ItemDescriptions
{
    const int MaxRecipes = 6;

    /// <summary>
    /// Passes a callback to the other GetDescString, which asks it for the label of a skill. Status
    /// 2 means learned, 1 not yet learned, 0 wrong profession; other values add nothing. Only
    /// status 1 appends a warning, and TrimEnd drops the space if that is empty.
    /// </summary>
    extension(ItemTemplate template)
    {
        /// <summary>Returns the item's description. If the item teaches a skill, the text also says whether the role already knows the skill.</summary>
        public string GetDescString() =>
            template.GetDescString(static skill => RoleSkillManager.GetInstance().CheckSkillStatus(skill.skillTemplate.index.Value, skill.skillLevel) switch
        {
            2 => $"<color=#f33>[{Word("已学习")}]</color>",
            1 => $"<color=#59C134>[{Word("未学习")}]</color> {skill.skillTemplate.UseWarning(skill.skillLevel, SoulLevel)}".TrimEnd(),
            0 => $"<color=#f33>[{Word("职业不符")}]</color>",
            _ => "",
        });
    }

    extension(ItemUtil util)
    {
        /// <summary>Returns the description of a kind of item.</summary>
        public string GetTargetBaseDesc(ItemTemplate? template)
        {
            if (template is null)
                return "";
            // A kind has no stats, enchantment or binding of its own, so fixed values are passed
            // and those sections hidden. GetTargetDesc passes the real values and keeps the
            // binding visible.
            if (template is EquipmentTemplate piece)
                return util.GetEquipmentStateString(piece, 0, -1, false, false, 0, ItemDialogSettings.HideEnchant | ItemDialogSettings.HideBinding);
            // Empty sources add no lines. Trim removes the line breaks left at the end when an
            // item has costs but no description.
            var text = string.Join('\n', [.. SlotLines(template), .. RequirementLines(template), .. BuffLines(template), template.GetDescString()]).Trim();
            // A material with any other text doesn't list its recipes.
            return text == "" ? RecipeText(template) : text;
        }

        /// <summary>Returns the description of a particular item, with its own stats and whether it is bound.</summary>
        public string GetTargetDesc(EncryptionItemData? item) => item is null || util.FindTemplate(item) is not { } template ? ""
            : template is EquipmentTemplate piece ? util.GetEquipmentStateString(piece, item.ItemExtraValue2, item.ItemParam, item.IsBroken, item.IsBinding,
                item.EnchantExp, ItemDialogSettings.HideEnchant)
            : $"{util.GetTargetBaseDesc(template)}\n{ItemUtil.BindingTag(template, item.IsBinding)}".Trim();
    }

    /// <summary>
    /// Without a role state this is 0, the lowest value for the warning about a skill.
    /// </summary>
    static int SoulLevel => RoleManager.GetInstance().GetCurrentLocalRoleState()?.unlockLevel.Value ?? 0;

    static IEnumerable<string> SlotLines(ItemTemplate template) =>
        template.bagState.Select(static slots => $"[{Word("背包")}-{EnumUtil.GetInstance().Enum2Name(slots.key)}] {Word("格子")}+{slots.value}");

    static IEnumerable<string> RequirementLines(ItemTemplate template)
    {
        var (level, costs) = (template.suppliesDetail.requireLevel.Value, template.suppliesDetail.requireCostItems);
        // A required level of 0 or 1 gets no line. For 30, a role at 29 sees it in red and one at
        // 30 in plain text; a missing role counts as level 0.
        if (level > 1)
            yield return (RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0) < level
                ? $"<color=#f33>{Word("等级需求")}{Colon}{level}</color>"
                : $"{Word("等级需求")}{Colon}{level}";
        // The break at the end leaves an empty line between the costs and the text that follows.
        if (costs.Count > 0)
            yield return $"{Word("使用需要消耗")}{Colon}\n{string.Join('\n', costs.Select(static cost => $" [{cost.key.GetRarityName()} x{cost.value}]"))}\n";
    }

    /// <summary>Returns the effects of a potion and their duration.</summary>
    static IEnumerable<string> BuffLines(ItemTemplate template) => template.suppliesDetail.buffAttackDetails.Select(static detail =>
        $"{SkillTexts.Buff(detail.buffTemplate, detail.buffLevel.Value).TrimEnd()} ({TimeUtils.GetInstance().GetTimeStringDetail(detail.buffDuring.Value)})");

    /// <summary>Returns what can be crafted from a material.</summary>
    static string RecipeText(ItemTemplate material)
    {
        var craftableItems = CombineManager.GetInstance().GetCraftList(material);
        // Lists at most MaxRecipes names: with 7 recipes, 6 names and a line of dots follow the
        // heading; with 6, there are no dots.
        return craftableItems.Count == 0 ? "" : string.Join('\n',
        [
            Word("用于打造"),
            .. craftableItems.Take(MaxRecipes).Select(static item => $" -[{NameOf(item)}]"),
            .. craftableItems.Count > MaxRecipes ? [" -[......]"] : Array.Empty<string>(),
        ]);
        static string NameOf(ItemTemplate item) => item is EquipmentTemplate piece
            ? ItemUtil.GetInstance().GetRarityColorString(piece, $"Lv.{piece.level} {piece.GetName()}")
            : item.GetRarityName();
    }
}

/*
 * Builds the description text of an item, either for its template alone or for one that somebody
 * has. Equipment goes to GetEquipmentStateString. For other items, small iterators each yield
 * lines only for what the template has, and these are joined in a fixed order. GetTargetDesc
 * builds on GetTargetBaseDesc and adds the binding tag.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Role;
using Lantern.Game.RoleModel;

namespace Lantern.Game.Items;

public sealed partial class ItemUtil
{
    const int MostRecipes = 6;

    /// <summary>What an item is good for, whoever has it.</summary>
    public string GetTargetBaseDesc(ItemTemplate? template)
    {
        // A missing template gives empty text, so callers need no check of their own.
        if (template is null)
            return "";
        // A template belongs to nobody, so the binding part is hidden here along with the enchant
        // part. GetTargetDesc hides only the latter.
        if (template is EquipmentTemplate piece)
            return GetEquipmentStateString(piece, 0, -1, false, false, 0, ItemDialogSettings.HideEnchant | ItemDialogSettings.HideBinding);
        // Trim removes the blank ends that an empty description or the line break after the costs
        // would leave. The test for empty text below relies on it.
        var text = string.Join('\n', [.. SlotLines(template), .. NeedLines(template), .. BuffLines(template), template.GetDescString()]).Trim();
        // Recipes are only a fallback: a material with any other text doesn't list them.
        return text == "" ? RecipeText(template) : text;
    }

    /// <summary>The same for one that somebody has.</summary>
    public string GetTargetDesc(EncryptionItemData? item) => item is null || Find(item) is not { } template ? ""
        : template is EquipmentTemplate piece ? GetEquipmentStateString(piece, item.ItemExtraValue2, item.ItemParam, item.IsBroken, item.IsBinding, item.EnchantExp, ItemDialogSettings.HideEnchant)
        : $"{GetTargetBaseDesc(template)}\n{BindingTag(template, item.IsBinding)}".Trim();

    /// <summary>
    /// Index and type together identify a template. The result is null if the game data has none,
    /// which GetTargetDesc turns into empty text.
    /// </summary>
    public ItemTemplate? Find(EncryptionItemData item) => ScriptObjectManager.GetInstance().dataTemplate.FindItem(item.ItemIndex, item.ItemType);

    /// <summary>Whether it can be passed on; nothing when it can.</summary>
    public static string BindingTag(ItemTemplate template, bool isBound) =>
        template.cantTrade ? Tag("ccc", Word("不可交易")) : isBound ? Tag("ccc", Word("已绑定")) : "";

    static IEnumerable<string> SlotLines(ItemTemplate template) =>
        template.bagState.Select(static slots => $"[{Word("背包")}-{EnumUtil.GetInstance().Enum2Name(slots.key)}] {Word("格子")}+{slots.value}");

    static IEnumerable<string> NeedLines(ItemTemplate template)
    {
        var (level, costs) = (template.suppliesDetail.requireLevel.Value, template.suppliesDetail.requireCostItems);
        // A requirement of 1 or less isn't shown. Without a role state the level counts as 0, so
        // the line is red. With a requirement of 10, level 9 gives red and level 10 plain text.
        if (level > 1)
            yield return (RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0) < level ? $"<color=#f33>{Word("等级需求")}:{level}</color>" : $"{Word("等级需求")}:{level}";
        // The line break at the end separates the costs from the text that follows.
        if (costs.Count > 0)
            yield return $"{Word("使用需要消耗")}:\n{string.Join('\n', costs.Select(static cost => $" [{cost.key.GetRarityName()} x{cost.value}]"))}\n";
    }

    /// <summary>What a potion does, and for how long.</summary>
    static IEnumerable<string> BuffLines(ItemTemplate template) => template.suppliesDetail.buffAttackDetails.Select(static detail =>
        $"{SkillTexts.Buff(detail.buffTemplate, detail.buffLevel.Value).TrimEnd()} ({TimeUtils.GetInstance().GetTimeStringDetail(detail.buffDuring.Value)})");

    /// <summary>What materials are for.</summary>
    string RecipeText(ItemTemplate material)
    {
        var made = CombineManager.GetInstance().GetCraftList(material);
        // Returning early avoids a heading with nothing below it. With 8 products, six are listed
        // and a line of dots stands for the rest; with exactly 6 there are no dots.
        return made.Count == 0 ? "" : string.Join('\n',
        [
            Word("用于打造"),
            .. made.Take(MostRecipes).Select(item => $" -[{(item is EquipmentTemplate piece ? GetRarityColorString(piece, $"Lv.{piece.level} {piece.GetName()}") : item.GetRarityName())}]"),
            .. made.Count > MostRecipes ? [" -[......]"] : Array.Empty<string>(),
        ]);
    }
}

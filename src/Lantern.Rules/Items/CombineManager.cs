namespace Lantern.Rules.Items;

/// <summary>Finds crafting recipes.</summary>
public sealed class CombineManager : Rules<CombineManager>
{
    public TemplateList<CombineTargetDetail> GetAllCombineTargetDetail() => ScriptObjectManager.GetInstance().dataTemplate.combineTargetDetails;

    /// <summary>Returns the recipe for an item, even if it is hidden, or null if there is none.</summary>
    public CombineTargetDetail? GetCombineTargetDetail(ItemTemplate itemTemplate) =>
        GetAllCombineTargetDetail().FirstOrDefault(recipe => recipe.targetItemTemplate == itemTemplate);

    /// <summary>Returns the visible recipes that use the item as a material.</summary>
    public List<CombineTargetDetail> GetCraftDetailList(ItemTemplate itemTemplate) => [.. GetAllCombineTargetDetail()
        .Where(recipe => !recipe.craftHide && recipe.materialItems.Exists(material => material.itemTemplate == itemTemplate))];

    /// <summary>Returns the items that can be crafted from this one. Equipment comes first, in descending order of level.</summary>
    public List<ItemTemplate> GetCraftList(ItemTemplate itemTemplate) => [.. GetCraftDetailList(itemTemplate).Select(static recipe => recipe.targetItemTemplate)
        .OrderBy(static item => item.itemType).ThenByDescending(static item => (item as EquipmentTemplate)?.level.Value ?? 0)];
}

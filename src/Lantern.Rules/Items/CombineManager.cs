namespace Lantern.Rules.Items;

/// <summary>What can be made of what.</summary>
public sealed class CombineManager : Rules<CombineManager>
{
    public TemplateList<CombineTargetDetail> GetAllCombineTargetDetail() => ScriptObjectManager.GetInstance().dataTemplate.combineTargetDetails;

    /// <summary>How a thing is made, also where that is a secret; nothing when it can't be.</summary>
    public CombineTargetDetail? GetCombineTargetDetail(ItemTemplate itemTemplate) =>
        GetAllCombineTargetDetail().FirstOrDefault(recipe => recipe.targetItemTemplate == itemTemplate);

    /// <summary>The recipes that take it as a material.</summary>
    public List<CombineTargetDetail> GetCraftDetailList(ItemTemplate itemTemplate) => [.. GetAllCombineTargetDetail()
        .Where(recipe => !recipe.craftHide && recipe.materialItems.Exists(material => material.itemTemplate == itemTemplate))];

    /// <summary>What is made of it, equipment first and of that the best.</summary>
    public List<ItemTemplate> GetCraftList(ItemTemplate itemTemplate) => [.. GetCraftDetailList(itemTemplate).Select(static recipe => recipe.targetItemTemplate)
        .OrderBy(static item => item.itemType).ThenByDescending(static item => (item as EquipmentTemplate)?.level.Value ?? 0)];
}

/*
 * Builds the crafting dialog and fills it from the current recipe. Build creates the controls that
 * the rest of the class reads. Refresh redraws everything and ends in RefreshNumber, which is
 * enough by itself when only the number of crafts or the waiting state changes.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

public sealed partial class CraftDialog
{
    ItemHead head = null!;
    Sparks sparks = null!;
    Label txOwned = null!;
    ItemDetails details = null!;
    Button btPieceDetails = null!;
    RowList<Material, UiCraftItem> materialListContent = null!;
    Toggle tgUseBindingMaterial = null!;
    CountField craftTimes = null!;
    Button btCraft = null!;

    protected override void Refresh()
    {
        var item = Product;
        head.Show(item, combineTargetDetail.craftNum.Value, string.Join(' ', Traits().Select(static word => $"<color=#f33>[{Word(word)}]</color>")));
        txOwned.Text = $"{Word("已有")}{Colon}{ownedNumber:N0}";
        details.Show(item);
        // The link's handler casts Product to EquipmentTemplate and would throw for other items,
        // so it is hidden for them.
        btPieceDetails.Node.Active = item is EquipmentTemplate;
        // An untradable item uses bound materials anyway, through AllowsBoundMaterials, which
        // leaves nothing to choose.
        tgUseBindingMaterial.Node.Active = !item.cantTrade;
        RefreshNumber();
    }

    /// <summary>
    /// Yields Chinese source words; Refresh translates and colours them.
    /// </summary>
    IEnumerable<string> Traits()
    {
        if (combineTargetDetail.craftHide)
            yield return "隐藏";
        // The first two conditions suffice alone. The toggle counts only if the player owns a
        // bound piece of at least one material.
        if (Product.cantTrade || combineTargetDetail.isBinding || tgUseBindingMaterial.IsOn && combineTargetDetail.materialItems.Exists(
            static material => RoleInventoryManager.GetInstance().GetTargetBindingItemNum(material.itemTemplate) > 0))
            yield return "不可交易";
        if (Product is EquipmentTemplate { cantRepair: true })
            yield return "不可修复";
    }

    void RefreshNumber()
    {
        var materials = Materials();
        materialListContent.Show(materials);
        // Checking isCrafting here keeps the button disabled when the number is changed while an
        // answer is awaited.
        btCraft.Interactable = !isCrafting && !materials.Exists(static material => material.IsInsufficient);
    }

    /// <summary>
    /// The toggle needs a full Refresh because it affects the traits as well as the materials.
    /// </summary>
    protected override Node Build() => Window("打造",
        Layer(sparks = Layer().Size(144, 144).Pin(0, 0.5f).Node.AddComponent<Sparks>(), (head = Node.Create<ItemHead>()).Stretch()).Height(150),
        details = Node.Create<ItemDetails>(),
        Row(txOwned = Muted().GrowX(), btPieceDetails = Link("详情", () => View<EquipmentDialog>().Show((EquipmentTemplate)Product))),
        materialListContent = Rows<Material, UiCraftItem>(Column().Spacing(12)),
        tgUseBindingMaterial = Toggle("使用绑定材料,成品也会绑定", _ => Refresh()),
        craftTimes = CountField(_ => RefreshNumber(), hasMaxButton: false),
        btCraft = PrimaryButton("打造", OnCraftClick));
}

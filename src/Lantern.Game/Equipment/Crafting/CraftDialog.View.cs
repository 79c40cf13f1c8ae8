using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

public sealed partial class CraftDialog
{
    ItemHead head = null!;
    Sparks sparks = null!;
    Label txHas = null!;
    Label txState = null!;
    Button btCheckPiece = null!;
    Button btCheckBox = null!;
    ComparisonView comparison = null!;
    RowList<Material, UiCraftItem> materialListContent = null!;
    Toggle tgUseBindingMaterial = null!;
    CountField count = null!;
    Button btCraft = null!;

    protected override void Refresh()
    {
        var item = Product;
        head.Show(item, combineTargetDetail.craftNum.Value, string.Join(' ', Marks().Select(static word => $"<color=#f33>[{Word(word)}]</color>")));
        txHas.Text = $"{Word("已有")}{Colon}{owned:N0}";
        txState.Text = ItemUtil.GetInstance().GetTargetBaseDesc(item);
        comparison.Node.Active = false;
        if (item is EquipmentTemplate piece)
            comparison.Show(piece, new() { ItemParam = -1 });
        btCheckPiece.Node.Active = item is EquipmentTemplate;
        btCheckBox.Node.Active = item.suppliesDetail.dropItemValues.Length > 0;
        tgUseBindingMaterial.Node.Active = !item.cantTrade;
        RefreshNumber();
    }

    IEnumerable<string> Marks()
    {
        if (combineTargetDetail.craftHide)
            yield return "隐藏";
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
        btCraft.Interactable = !isCrafting && !materials.Exists(static material => material.IsShort);
    }

    protected override Node Build() => Window("打造",
        Layer(sparks = Layer().Size(144, 144).Pin(0, 0.5f).Node.AddComponent<Sparks>(), (head = Node.Create<ItemHead>()).Stretch()).Height(150),
        Scroll(Column(
            txState = Text(),
            btCheckPiece = Link("装备详情", () => View<EquipmentDialog>().Show((EquipmentTemplate)Product)),
            btCheckBox = Link("查看内容", () => View<BoxInfoDialog>().Show(Product)),
            comparison = Node.Create<ComparisonView>())),
        txHas = Muted(),
        materialListContent = Rows<Material, UiCraftItem>(Column().Spacing(12)),
        tgUseBindingMaterial = Toggle("使用绑定材料,成品也会绑定", _ => Refresh()),
        count = CountField(_ => RefreshNumber(), offersAll: false),
        btCraft = PrimaryButton("打造", OnCraftClick));
}

using Lantern.Engine.Drawing;
using Lantern.Game.Foundation.Lists;
using Lantern.Game.Items;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Lets the player choose one of a list. The listener gets the place of the chosen row. Lists of items are in TextChooseDialog.Stock.cs.</summary>
public sealed partial class TextChooseDialog : BaseDialog<TextChooseDialog>
{
    readonly Template<UiTextChooseItem> rowTemplate = new();
    readonly List<UiTextChooseItem> rows = [];
    StackLayout listContent = null!;
    Action<int>? listener;

    public TextChooseDialog Create() => this;

    /// <summary>Stays until another one takes its place.</summary>
    public TextChooseDialog SetListener(Action<int>? listener)
    {
        this.listener = listener;
        return this;
    }

    public TextChooseDialog AddItem(string itemString) => AddItems([itemString]);

    public TextChooseDialog AddItems(IEnumerable<string> itemStrings) =>
        Fill(itemStrings, (row, index, text) => row.SetData(index, text, Choose));

    public TextChooseDialog AddItems(string[] itemStrings, Sprite[] sprites, Color color) =>
        Fill(itemStrings, (row, index, text) => row.SetData(index, sprites[index], color, text, Choose));

    public TextChooseDialog AddItems(IEnumerable<EquipmentTransferCost> equipmentTransferCosts) =>
        Fill(equipmentTransferCosts, (row, index, cost) => Show(row, index, cost.targetEquipmentTemplate));

    TextChooseDialog Fill<T>(IEnumerable<T> items, Action<UiTextChooseItem, int, T> show)
    {
        UiItemCacheUtils.GetInstance().RecycleAll(rowTemplate);
        rows.Clear();
        _productNumbers = null;
        foreach (var item in items)
        {
            rows.Add(UiItemCacheUtils.GetInstance().GetView(rowTemplate, listContent));
            show(rows[^1], rows.Count - 1, item);
        }
        return this;
    }

    void Show(UiTextChooseItem row, int index, ItemTemplate template, string ending = "")
    {
        var name = template is EquipmentTemplate equipment ? $"Lv.{equipment.level} {template.GetName()}" : template.GetName();
        var color = ItemUtil.GetInstance().GetRarityColor(template);
        row.SetData(index, Icons.Get(template.sprite), color, ItemUtil.GetInstance().GetRarityColorString(template, name + ending), Choose);
    }

    /// <summary>The listener may open the next list.</summary>
    void Choose(int index)
    {
        Hide();
        listener?.Invoke(index);
    }

    protected override Node Build() => Window("请选择", Scroll(listContent = Column().Spacing(Theme.SmallGap))).Sized(820);
}

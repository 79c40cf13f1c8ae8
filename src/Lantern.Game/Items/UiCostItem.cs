namespace Lantern.Game.Items;

/// <summary>An item that something costs or brings in, and how many of it.</summary>
public sealed class UiCostItem : Component
{
    ItemSlot slot = null!;
    Label text = null!;

    public void SetData(ItemTemplate itemTemplate, int number) => SetData(itemTemplate, number, 0);

    /// <summary>
    /// Shows an item and how many of it. <paramref name="additionScale"/> is an additional bonus, as a fraction of <paramref name="number"/>.
    /// </summary>
    public void SetData(ItemTemplate itemTemplate, int number, float additionScale)
    {
        var util = ItemUtil.GetInstance();
        var bonus = additionScale > 0 ? $"(+{number * additionScale:N0})" : "";
        slot.Show(itemTemplate);
        text.Text = util.GetRarityColorString(itemTemplate, $"{itemTemplate.GetName()} x{number}{bonus}");
        Node.MoveToFront();
    }

    protected override Node Build() => Row(slot = ItemSlot(80), text = Text("", 30).GrowX());
}

namespace Lantern.Game.Items;

/// <summary>An item of a cost or an income, with its number.</summary>
public sealed class UiCostItem : Component
{
    ItemSlot slot = null!;
    Label text = null!;

    public void SetData(ItemTemplate itemTemplate, int number) => SetData(itemTemplate, number, 0);

    /// <summary>Shows an item with its number. <paramref name="additionScale"/> is an additional bonus, as a fraction of the number.</summary>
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

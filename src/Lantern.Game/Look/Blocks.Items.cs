namespace Lantern.Game.Look;

public static partial class Blocks
{
    /// <summary>A slot whose content is set by the view. For a fixed <paramref name="icon"/> the view only sets the colour.</summary>
    public static ItemSlot ItemSlot(float size = 120, string icon = "")
    {
        var image = Icon(icon).Stretch(size * 0.13f);
        var count = Text("", Theme.SmallText).Bold().Outlined(3).Pin(1, 0, -8, 4);
        var slot = Layer(image, count).Size(size, size).Background(Theme.EmptySlot).Named("ItemSlot").Node.AddComponent<ItemSlot>();
        slot.Init(slot.GetComponent<Panel>()!, image, count);
        return slot;
    }

    /// <summary>A row with a button, its effect and its cost.</summary>
    /// <param name="front">Blocks at the start of the row, such as the item that is consumed.</param>
    public static CostRow CostRow(Button button, params Node[] front)
    {
        var (effect, cost) = (Text().Bold(), Text("", Theme.SmallText));
        var row = Row([.. front, Column(effect, cost).Spacing(2).GrowX(), button.Width(250)]).Padding(new Insets(Theme.Margin, 12, 12, 12))
            .Background(Theme.Card).Named("CostRow").Node.AddComponent<CostRow>();
        row.Init(effect, cost, button);
        return row;
    }
}

namespace Lantern.Game.Look;

public static partial class Blocks
{
    public static ItemSlot ItemSlot(float size = 120)
    {
        var icon = Icon().Stretch(size * 0.13f);
        var count = Text("", Theme.SmallText).Bold().Pin(1, 0, -8, 4);
        count.Outline = new Outline(Theme.Night, 3);
        var slot = Layer(icon, count).Size(size, size).On(Theme.EmptySlot).Named("ItemSlot").Node.AddComponent<ItemSlot>();
        slot.Fill(slot.GetComponent<Panel>()!, icon, count);
        return slot;
    }
}

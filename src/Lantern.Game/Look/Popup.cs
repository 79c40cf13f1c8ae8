using System.Numerics;

namespace Lantern.Game.Look;

/// <summary>
/// Something to choose from, above every other view for a moment and beside its owner. A click elsewhere closes it; an owner that is
/// hidden has to close it, and to destroy it at its own end.
/// </summary>
public sealed class Popup : Component
{
    public readonly Watched<bool> isOpen = new(false);

    Rect content = null!;

    public static Popup Of(Component content)
    {
        var popup = Layer(content.Pin(0.5f, 0.5f)).Stretch().Hidden().Named(nameof(Popup)).Node.AddComponent<Popup>();
        popup.content = content.Node.Rect!;
        popup.Node.AddComponent<Button>().AddListener(popup.Close);
        return popup;
    }

    public void OpenBelow(Component owner) => Open(owner.Node.Rect!.Min - new Vector2(0, Theme.SmallGap), new Vector2(0, 1), owner);

    public void OpenAbove(Component owner) => Open(new Vector2(owner.Node.Rect!.Min.X, owner.Node.Rect.Max.Y + Theme.SmallGap), Vector2.Zero, owner);

    public void Close() => isOpen.Value = Node.Active = false;

    void Open(Vector2 corner, Vector2 pivot, Component owner)
    {
        var home = UiRoot.GetInstance().Notices;
        Matrix3x2.Invert(home.World, out var inverse);
        content.Pivot = pivot;
        content.Position = Vector2.Transform(corner, owner.Node.World * inverse);
        Node.SetParent(home);
        isOpen.Value = Node.Active = true;
    }
}

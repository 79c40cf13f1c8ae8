using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>
/// Something to choose from, above every other view for a moment and beside its owner. A click elsewhere closes it; an owner that is
/// hidden has to close it, and to destroy it at its own end.
/// </summary>
public sealed class Popup : Component, IFrameStep
{
    public readonly Watched<bool> isOpen = new(false);

    Rect content = null!;
    Component owner = null!;
    float gap;

    public static Popup Of(Component content)
    {
        var popup = Layer(content.Pin(0.5f, 0.5f)).Stretch().Hidden().Named(nameof(Popup)).Node.AddComponent<Popup>();
        popup.content = content.Node.Rect!;
        popup.Node.AddComponent<Button>().AddListener(popup.Close);
        // There from the start, it follows the language also before it is first opened.
        popup.Node.SetParent(UiRoot.GetInstance().Notices);
        return popup;
    }

    public void OpenBelow(Component owner, float gap = Theme.SmallGap) => Open(owner, -gap);

    public void OpenAbove(Component owner) => Open(owner, Theme.SmallGap);

    public void Close() => isOpen.Value = Node.Active = false;

    /// <summary>The window may get another shape meanwhile.</summary>
    public void FrameStep()
    {
        var (rect, home) = (owner.Node.Rect!, UiRoot.GetInstance().Notices);
        var corner = new Vector2(rect.Min.X, (gap < 0 ? rect.Min.Y : rect.Max.Y) + gap);
        Matrix3x2.Invert(home.World, out var inverse);
        content.Position = Vector2.Transform(corner, owner.Node.World * inverse);
    }

    void Open(Component owner, float gap)
    {
        (this.owner, this.gap) = (owner, gap);
        content.Pivot = new Vector2(0, gap < 0 ? 1 : 0);
        Node.MoveToFront();
        isOpen.Value = Node.Active = true;
        FrameStep();
    }
}

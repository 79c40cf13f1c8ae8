using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>
/// A menu in front of all views, above or below its owner. A click elsewhere closes the menu. The owner has to close the menu in its OnDisable, and destroy
/// it in its OnDestroy.
/// </summary>
public sealed class Popup : Component, IFrameStep
{
    public readonly Watched<bool> isOpen = new(false);

    Rect content = null!;
    Component owner = null!;
    /// <summary>Distance from the owner, in canvas units. Negative if the menu is below its owner.</summary>
    float gap;

    public static Popup Of(Component content)
    {
        var stageCover = Layer().Stretch();
        var popup = Layer(content.Pin(0.5f, 0.5f), stageCover).Stretch().Hidden().Named(nameof(Popup)).Node.AddComponent<Popup>();
        popup.content = content.Node.Rect!;
        foreach (var node in (ReadOnlySpan<Node>)[popup.Node, stageCover.Node])
            node.AddComponent<Button>().AddListener(popup.Close);
        UiRoot.GetInstance().CoverStage(stageCover);
        // Added to the scene at once, so that it is translated even before it first opens.
        popup.Node.SetParent(UiRoot.GetInstance().Notices);
        return popup;
    }

    public void OpenBelow(Component owner, float gap = Theme.SmallGap) => Open(owner, -gap);

    public void OpenAbove(Component owner) => Open(owner, Theme.SmallGap);

    public void Close() => isOpen.Value = Node.Active = false;

    /// <summary>Moves the menu along with its owner, which moves when the window changes its shape.</summary>
    public void FrameStep()
    {
        var (rect, layer) = (owner.Node.Rect!, UiRoot.GetInstance().Notices);
        var corner = new Vector2(rect.Min.X, (gap < 0 ? rect.Min.Y : rect.Max.Y) + gap);
        Matrix3x2.Invert(layer.World, out var inverse);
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

using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Widgets;

/// <summary>Finds the foremost node at a point. Controls smaller than a fingertip also accept presses just beside them that hit no other control.</summary>
ref struct HitTest
{
    /// <summary>Size in canvas units. Smaller controls accept presses as if they were this wide and high.</summary>
    const float Fingertip = 88;

    Vector2 point;
    Node? nearbyControl;
    Node? ignored;

    public static Node? Run(Node scene, Vector2 pixels, Node? ignored = null)
    {
        for (var i = scene.Children.Count - 1; i >= 0; i--)
        {
            if (scene.Children[i].GetComponent<Canvas>() is not { } canvas)
                continue;
            var test = new HitTest { point = canvas.FromScreen(pixels), ignored = ignored };
            var found = test.Find(canvas.Node);
            if (Pointer.ControlFrom(found) is null or ScrollView)
                found = test.nearbyControl ?? found;
            if (found is not null)
                return found;
        }
        return null;
    }

    /// <summary>Searches from front to back: later children are in front of earlier ones, and children in front of their parent.</summary>
    Node? Find(Node node)
    {
        if (!node.Active || node == ignored)
            return null;
        if (node.GetComponent<ClipToRect>() is not null && node.Rect is { } frame && !frame.Contains(point))
            return null;
        for (var i = node.Children.Count - 1; i >= 0; i--)
            if (Find(node.Children[i]) is { } found)
                return found;
        if (node.Rect is not { } rect || !Catches(node))
            return null;
        if (rect.Contains(point))
            return node;
        var margin = Vector2.Max(Vector2.Zero, (new Vector2(Fingertip) - rect.Size) / 2);
        if (nearbyControl is null && margin != Vector2.Zero && node.GetComponent<Control>() is not null && rect.Contains(point, margin))
            nearbyControl = node;
        return null;
    }

    static bool Catches(Node node)
    {
        foreach (var component in node.Components)
            if (component is IPointerSurface { CatchesPointer: true } && component.Enabled)
                return true;
        return false;
    }
}

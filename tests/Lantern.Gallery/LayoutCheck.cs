using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.World;

namespace Lantern.Gallery;

/// <summary>Finds what a player would call broken on a screen: cut texts, buttons that lie on each other, and what sticks out of its window.</summary>
public sealed class LayoutCheck
{
    /// <summary>So much may overlap or stick out, in units of the canvas.</summary>
    const float Tolerance = 6;

    /// <summary>What must be left of a text's font size, as a share.</summary>
    const float LeastShrinkage = 0.7f;

    /// <summary>Those that can be seen so far, from back to front.</summary>
    readonly List<(Control Control, Area Area)> controls = [];
    readonly HashSet<string> faults = [];

    public static IReadOnlyCollection<string> FaultsOf(Node canvas)
    {
        var check = new LayoutCheck();
        var screen = Area.Of(canvas.Rect!);
        check.Visit(canvas, screen, screen);
        return check.faults;
    }

    /// <summary>
    /// Goes through all that is shown, in the order of drawing, with what of the screen it can be seen in and the window that it has to
    /// stay inside; what scrolls has none.
    /// </summary>
    void Visit(Node node, Area? window, Area visible)
    {
        if (!node.Active)
            return;
        if (node.Rect is { } rect)
        {
            var area = Area.Of(rect);
            if (node.GetComponent<Clip>() is not null)
                (visible, window) = (visible.Common(area), null);
            if (IsFrame(node))
                window = area;
            // What has been scrolled away is no fault.
            if (area.Common(visible).IsSeen)
                Judge(node, area, window ?? visible, isScrolled: window is null);
        }
        foreach (var child in node.Children)
            Visit(child, window, visible);
    }

    void Judge(Node node, Area area, Area room, bool isScrolled)
    {
        var label = node.GetComponent<Label>();
        if (label is { IsCut: true, IsRich: true })
            faults.Add($"'{label.Text}' is cut: it has {area.Size.X:0} x {area.Size.Y:0}.");
        else if (label is { IsRich: true, Shrinkage: < LeastShrinkage })
            faults.Add($"'{label.Text}' is too small to read: it has {area.Size.X:0} x {area.Size.Y:0} and wants a shorter word, or more room.");
        var control = node.GetComponent<Control>();
        if (!isScrolled && (label is { Text.Length: > 0 } || control is not null) && area.SticksOutOf(room))
            faults.Add($"{NameOf(node)} sticks out of its window.");
        if (control is not (null or ScrollView))
            Compare(control, area.Common(room), isBackdrop: !room.SticksOutOf(area));
        else if (node.GetComponent<Panel>() is { CatchesPointer: true } && !controls.Exists(shown => IsInside(node, shown.Control.Node)))
            // A menu or a window hides what lies below it.
            controls.RemoveAll(shown => shown.Area.Common(area).IsSeen);
    }

    void Compare(Control control, Area area, bool isBackdrop)
    {
        // It catches every click beside what lies on it.
        if (isBackdrop)
        {
            controls.Clear();
            return;
        }
        foreach (var shown in controls)
            if (shown.Area.Common(area).IsSeen && !IsInside(control.Node, shown.Control.Node) && !StandTogether(control, shown.Control))
                faults.Add($"{NameOf(control.Node)} lies on {NameOf(shown.Control.Node)}.");
        controls.Add((control, area));
    }

    /// <summary>In a picture whoever stands nearer hides part of the others, and takes the taps there.</summary>
    static bool StandTogether(Control one, Control other) =>
        one.Node.GetComponentInParent<Poster>() is { } picture && other.Node.GetComponentInParent<Poster>() == picture;

    static bool IsFrame(Node node) => node.Parent?.GetComponent<WindowFrame>() is { } window && window.Frame == node.Rect;

    static bool IsInside(Node node, Node other)
    {
        for (var above = node; above is not null; above = above.Parent)
            if (above == other)
                return true;
        return false;
    }

    /// <summary>By the text that a player reads on it.</summary>
    static string NameOf(Node node)
    {
        var text = TextIn(node);
        return text is null ? $"{node.Name} in {node.Parent?.Name}" : $"'{text}'";
    }

    static string? TextIn(Node node) => node.GetComponent<Label>()?.Text is { Length: > 0 } text
        ? text
        : node.Children.Select(TextIn).FirstOrDefault(static found => found is not null);

    /// <summary>Where something is on the screen.</summary>
    readonly record struct Area(Vector2 Min, Vector2 Max)
    {
        public Vector2 Size => Max - Min;

        public bool IsSeen => Size.X > Tolerance && Size.Y > Tolerance;

        public static Area Of(Rect rect)
        {
            var (one, other) = (Vector2.Transform(rect.Min, rect.Node.World), Vector2.Transform(rect.Max, rect.Node.World));
            return new Area(Vector2.Min(one, other), Vector2.Max(one, other));
        }

        public Area Common(Area other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

        public bool SticksOutOf(Area room) =>
            Min.X < room.Min.X - Tolerance || Min.Y < room.Min.Y - Tolerance || Max.X > room.Max.X + Tolerance || Max.Y > room.Max.Y + Tolerance;
    }
}

using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.World;

namespace Lantern.Gallery;

/// <summary>
/// Finds layout faults that a player would notice: cut texts, texts or buttons that overlap, and parts that stick out of their window or row.
/// </summary>
public sealed class LayoutCheck
{
    /// <summary>How far something may overlap or stick out, in canvas units.</summary>
    const float Tolerance = 6;

    /// <summary>Smallest allowed font size, as a share of the size that the text should have.</summary>
    const float MinFontScale = 0.7f;

    /// <summary>Empty space above and below the characters of a line, as a share of the font size.</summary>
    const float LineMargin = 0.2f;

    /// <summary>The visible controls found so far, from back to front.</summary>
    readonly List<(Control Control, Area Area)> controls = [];

    /// <summary>The visible texts found so far, from back to front.</summary>
    readonly List<(Label Label, Area Area)> texts = [];
    readonly HashSet<string> faults = [];

    public static IReadOnlyCollection<string> FaultsOf(Node canvas)
    {
        var check = new LayoutCheck();
        var screen = Area.Of(canvas.Rect!);
        check.Visit(canvas, screen, screen);
        return check.faults;
    }

    /// <summary>
    /// Checks a node and its children in the order in which they are drawn. <paramref name="visible"/> is the part of the screen in which they can
    /// be seen. <paramref name="window"/> is the area that they must stay inside, or null in a clipped area such as a scrolled list.
    /// </summary>
    void Visit(Node node, Area? window, Area visible)
    {
        if (!node.Active)
            return;
        // Notices may cover any text.
        if (node == UiRoot.GetInstance().Notices)
            texts.Clear();
        if (node.Rect is { } rect)
        {
            var area = Area.Of(rect);
            if (node.GetComponent<ClipToRect>() is not null)
                (visible, window) = (visible.Intersect(area), null);
            if (IsFrame(node))
                window = area;
            // Parts that are scrolled out of sight aren't checked.
            if (area.Intersect(visible).IsVisible)
            {
                CheckNode(node, area, window ?? visible, isScrolled: window is null);
                CheckTexts(node, visible);
            }
            if (IsListRow(node))
                CheckTextsInRow(node, area);
        }
        foreach (var child in node.Children)
            Visit(child, window, visible);
    }

    void CheckNode(Node node, Area area, Area bounds, bool isScrolled)
    {
        var label = node.GetComponent<Label>();
        if (label is { IsCut: true, IsRich: true })
            faults.Add($"'{label.Text}' is cut: it has {area.Size.X:0} x {area.Size.Y:0}.");
        else if (label is { IsRich: true, FontScale: < MinFontScale })
            faults.Add($"'{label.Text}' is too small to read: it has {area.Size.X:0} x {area.Size.Y:0} and wants a shorter word, or more room.");
        var control = node.GetComponent<Control>();
        if (!isScrolled && (label is { Text.Length: > 0 } || control is not null) && area.SticksOutOf(bounds))
            faults.Add($"{NameOf(node)} sticks out of its window.");
        if (control is not (null or ScrollView))
            CheckOverlap(control, area.Intersect(bounds), isBackdrop: !bounds.SticksOutOf(area));
        else if (node.GetComponent<Panel>() is { CatchesPointer: true } && !controls.Exists(shown => IsInside(node, shown.Control.Node)))
            // A menu or a window hides what lies behind it.
            controls.RemoveAll(shown => shown.Area.Intersect(area).IsVisible);
    }

    /// <summary>Checks that no text lies on another one, unless there is a background between them.</summary>
    void CheckTexts(Node node, Area visible)
    {
        if (node.GetComponent<Panel>() is { Style.Fill.A: > 0.8f })
            texts.RemoveAll(shown => shown.Area.Intersect(Area.Of(node.Rect!)).IsVisible);
        if (node.GetComponent<Label>() is not { Text.Length: > 0, Color.A: > 0 } label)
            return;
        var area = Area.Of(label).Intersect(visible);
        foreach (var shown in texts)
            if (shown.Area.Intersect(area).IsVisible)
                faults.Add($"'{label.Text}' lies on '{shown.Label.Text}'.");
        texts.Add((label, area));
    }

    /// <summary>Checks that no text of a list's row reaches into the next row.</summary>
    void CheckTextsInRow(Node node, Area row)
    {
        if (node.Active && node.GetComponent<Label>() is { Text.Length: > 0 } && Area.Of(node.Rect!).SticksOutOf(row))
            faults.Add($"{NameOf(node)} sticks out of its row.");
        foreach (var child in node.Children)
            CheckTextsInRow(child, row);
    }

    void CheckOverlap(Control control, Area area, bool isBackdrop)
    {
        // A backdrop catches all clicks beside the controls on it, so the controls behind it can't be reached.
        if (isBackdrop)
        {
            controls.Clear();
            texts.Clear();
            return;
        }
        foreach (var shown in controls)
            if (shown.Area.Intersect(area).IsVisible && !IsInside(control.Node, shown.Control.Node) && !AreInSamePicture(control, shown.Control))
                faults.Add($"{NameOf(control.Node)} lies on {NameOf(shown.Control.Node)}.");
        controls.Add((control, area));
    }

    /// <summary>Returns whether both controls are fighters in the same picture of a fight, where the front one may cover others and catch their taps.</summary>
    static bool AreInSamePicture(Control one, Control other) =>
        one.Node.GetComponentInParent<Poster>() is { } picture && other.Node.GetComponentInParent<Poster>() == picture;

    static bool IsFrame(Node node) => node.Parent?.GetComponent<WindowRoot>() is { } window && window.Frame == node.Rect;

    static bool IsListRow(Node node) => node.Components.Any(static component =>
        component.GetType().BaseType is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(ListRow<>));

    static bool IsInside(Node node, Node other)
    {
        for (var ancestor = node; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor == other)
                return true;
        return false;
    }

    /// <summary>Returns the text on a node, or the name of the node if there is none.</summary>
    static string NameOf(Node node)
    {
        var text = FindText(node);
        return text is null ? $"{node.Name} in {node.Parent?.Name}" : $"'{text}'";
    }

    static string? FindText(Node node) => node.GetComponent<Label>()?.Text is { Length: > 0 } text
        ? text
        : node.Children.Select(FindText).FirstOrDefault(static found => found is not null);

    /// <summary>A rectangle on the screen.</summary>
    readonly record struct Area(Vector2 Min, Vector2 Max)
    {
        public Vector2 Size => Max - Min;

        public bool IsVisible => Size.X > Tolerance && Size.Y > Tolerance;

        public static Area Of(Rect rect) => Of(rect, rect.Min, rect.Max);

        /// <summary>Returns the area of a label's text, which can be smaller or larger than its rectangle.</summary>
        public static Area Of(Label label)
        {
            var rect = label.Node.Rect!;
            var scale = label.FontScale;
            var size = label.Measure(label.Wraps || label.HasEllipsis ? rect.Size.X / scale : float.PositiveInfinity) * scale;
            var min = rect.Min + (rect.Size - size) * new Vector2(ShareOf(label.Align), 1 - ShareOf(label.VerticalAlign));
            var margin = new Vector2(0, label.FontSize * scale * LineMargin);
            return Of(rect, min + margin, min + size - margin);

            static float ShareOf(Align align) => align switch { Align.Center => 0.5f, Align.End => 1, _ => 0 };
        }

        static Area Of(Rect rect, Vector2 min, Vector2 max)
        {
            var (one, other) = (Vector2.Transform(min, rect.Node.World), Vector2.Transform(max, rect.Node.World));
            return new Area(Vector2.Min(one, other), Vector2.Max(one, other));
        }

        public Area Intersect(Area other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

        public bool SticksOutOf(Area bounds) =>
            Min.X < bounds.Min.X - Tolerance || Min.Y < bounds.Min.Y - Tolerance || Max.X > bounds.Max.X + Tolerance || Max.Y > bounds.Max.Y + Tolerance;
    }
}

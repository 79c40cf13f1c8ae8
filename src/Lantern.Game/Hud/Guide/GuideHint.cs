using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>
/// Shows the current step of the guide for new players: a highlight around the control to tap, and a note with a hint. Nothing is dimmed or disabled, and
/// the note avoids covering other controls. It disappears after a while; the highlight stays.
/// </summary>
public sealed class GuideHint : SceneSingleton<GuideHint>, IFrameStep
{
    const float LookEvery = 0.2f, Gap = 36, LongestThread = 130, Edge = 16;
    const float ReadingTime = 30;

    static readonly PanelStyle light = new() { Border = Color.FromHex("#FFE3AC"), BorderWidth = 5, Radius = Theme.Radius };
    static readonly PanelStyle paper = new()
    {
        Fill = Color.FromHex("#FBF0D8"), FillBottom = Color.FromHex("#EFDDB6"), Border = Theme.Gold, BorderWidth = 2, Radius = Theme.SmallRadius,
        Glow = Color.Black.WithAlpha(0.5f), GlowSize = 24
    };

    /// <summary>Number of rings that make up the highlight. Each is fainter than the one inside it.</summary>
    const int Rings = 12;

    static readonly Color ink = Color.FromHex("#4A2A12"), faint = Color.FromHex("#9A7442");

    Rect lit = null!;
    Rect thread = null!;
    StackLayout note = null!;
    Label txText = null!;
    Label txProgress = null!;
    Node? target;

    /// <summary>Step and target of the last note. <see cref="isRead"/> is set when the player has had enough time to read it.</summary>
    (GuideStep? Step, Node? Target) lastNote;
    bool isRead;
    (Vector2 Min, Vector2 Max) shown;
    float untilLook;

    public FramePhase FramePhase => FramePhase.Animate;

    /// <summary>Left edge of the column with the screens when it is beside the stage, on the canvas.</summary>
    static float ColumnStart => UiRoot.GetInstance().Canvas.Node.Rect!.Size.X / 2 - UiRoot.ColumnWidth;

    static NewbieGuideManager Guide => NewbieGuideManager.GetInstance();

    /// <summary>Close button of the top view, or null if there is none. Questions don't count.</summary>
    static Node? WayBack => PanelManager.GetInstance().FindTop() is { IsQuestion: false, CloseButton: { } close } ? close.Node : null;

    protected override Node Home => UiRoot.GetInstance().Canvas.Node;

    /// <summary>Searches for a target at intervals. In between, the highlight follows the target when it is scrolled.</summary>
    public void FrameStep()
    {
        if ((untilLook -= App.Clock.Delta) <= 0)
            Look();
        else if (target is { ActiveInHierarchy: true } && AreaOf(target) is { } area && area != shown)
            Show(area);
    }

    protected override void Init()
    {
        Guide.current.BindAlways(this, step =>
        {
            Enabled = step is not null;
            // The next hero starts with an unread note.
            if (step is null)
                lastNote = default;
            Look();
        });
        lit.GetComponent<Panel>()!.CatchesPointer = thread.GetComponent<Panel>()!.CatchesPointer = false;
    }

    /// <summary>Finds the target of the current step, and shows the hint there. Without a target, it is hidden.</summary>
    void Look()
    {
        untilLook = LookEvery;
        target = Guide.current.Value is { } step ? Find(step.Event) : null;
        // Show the note for a new step or target. If the player has just opened another view, the highlight on its close button is enough.
        if (target is not null && (lastNote.Step != Guide.current.Value || target != lastNote.Target && target != WayBack))
            Tell();
        lit.Node.Active = target is not null;
        note.Node.Active = target is not null && !isRead;
        thread.Node.Active &= note.Node.Active;
        if (target is null || AreaOf(target) is not { } area)
            return;
        Fill();
        Show(area);
    }

    void Tell()
    {
        lastNote = (Guide.current.Value, target);
        isRead = false;
        Later(ReadingTime, () => isRead = true, this);
    }

    void Show((Vector2 Min, Vector2 Max) area)
    {
        shown = area;
        lit.Size(area.Max.X - area.Min.X, area.Max.Y - area.Min.Y).Position = (area.Min + area.Max) / 2;
        PlaceSlip(area.Min, area.Max);
    }

    void Fill()
    {
        var step = Guide.current.Value!;
        txText.Text = Word(step.Text);
        txProgress.Text = $"{Array.IndexOf(NewbieGuideManager.steps, step) + 1}/{NewbieGuideManager.steps.Length}";
    }

    /// <summary>
    /// Returns the control closest to the goal that can be tapped now. If there is none, returns the close button of the top view, unless that view is a
    /// question.
    /// </summary>
    static Node? Find(int goal)
    {
        var way = GuideMark.All.Select(mark => (mark.Node, Place: mark.PlaceOnWayTo(goal))).Where(static way => way.Place >= 0)
            .OrderByDescending(static way => way.Place);
        foreach (var (node, _) in way)
            if (CanBeTapped(node))
                return node;
        return WayBack is { } back && CanBeTapped(back) ? back : null;
    }

    /// <summary>Returns the area of a node on the canvas, even if the node is in the world. Returns null without a camera.</summary>
    static (Vector2 Min, Vector2 Max)? AreaOf(Node node)
    {
        var (min, max) = (Vector2.Transform(node.Rect!.Min, node.World), Vector2.Transform(node.Rect.Max, node.World));
        return IsOnCanvas(node) ? (min, max) : OnCanvas(min, max);
    }

    static (Vector2 Min, Vector2 Max)? OnCanvas(Vector2 min, Vector2 max)
    {
        if (Camera.Main is not { } camera)
            return null;
        var canvas = UiRoot.GetInstance().Canvas;
        return (canvas.FromScreen(camera.ToScreen(min)), canvas.FromScreen(camera.ToScreen(max)));
    }

    static bool IsOnCanvas(Node node) => node.GetComponentInParent<Canvas>() is not null;

    /// <summary>Returns the foremost node at a point. Ignores this hint, because its note can move.</summary>
    static Node? FrontAt(Vector2 point) => App.Current.Pointer.FindAt(UiRoot.GetInstance().Canvas.ToScreen(point), ignored: GetInstance().Node);

    static bool CanBeTapped(Node node)
    {
        if (AreaOf(node) is not { } area)
            return false;
        var front = FrontAt((area.Min + area.Max) / 2);
        if (!IsOnCanvas(node))
            return front is null;
        for (; front is not null; front = front.Parent)
            if (front == node)
                return node.GetComponentInChildren<Button>() is null or { Interactable: true };
        return false;
    }

    /// <summary>Moves the note where it covers no controls if possible, and connects it to the highlight with a line if it is near.</summary>
    void PlaceSlip(Vector2 min, Vector2 max)
    {
        note.Node.Rect!.Rebuild();
        var half = note.Node.Rect.Size / 2;
        var window = target!.GetComponentInParent<WindowFrame>() is { } frame ? AreaOf(frame.Frame.Node) : null;
        // If the window fills the screen, there is no room outside it. The note then avoids the card around the control, which may contain more information.
        var card = target.Parent?.GetComponentInParent<Panel>() is { } panel ? AreaOf(panel.Node) : null;
        var place = FindPlace(min, max, half, window, mayHide: false) ?? FindPlace(min, max, half, card, mayHide: false)
            ?? FindBeside(min, max, half) ?? FindPlace(min, max, half, null, mayHide: false)
            ?? FindPlace(min, max, half, null, mayHide: true) ?? default;
        note.Node.Rect.Position = place;
        PlaceThread(place, half, min, max);
    }

    void PlaceThread(Vector2 place, Vector2 half, Vector2 min, Vector2 max)
    {
        var isBeside = place.X + half.X < min.X;
        var middle = (min + max) / 2;
        var (from, to) = isBeside ? (place.X + half.X, min.X) : place.Y > max.Y ? (max.Y, place.Y - half.Y) : (place.Y + half.Y, min.Y);
        thread.Node.Active = note.Node.Active && to - from is > 0 and < LongestThread && (!isBeside || Math.Abs(place.Y - middle.Y) < half.Y);
        var length = Math.Max(0, to - from);
        (isBeside ? thread.Size(length, 4) : thread.Size(4, length)).Position = isBeside ? new((from + to) / 2, middle.Y) : new(middle.X, (from + to) / 2);
    }

    /// <summary>
    /// Finds the nearest position for the note above or below the target, in the same part of the window. It has to be outside <paramref name="window"/>, and
    /// mustn't cover controls unless <paramref name="mayHide"/> is set.
    /// </summary>
    Vector2? FindPlace(Vector2 min, Vector2 max, Vector2 half, (Vector2 Min, Vector2 Max)? window, bool mayHide)
    {
        const float Step = 60;
        var room = UiRoot.GetInstance().Canvas.Node.Rect!.Size / 2 - half - new Vector2(Edge);
        var (left, right) = (-room.X, room.X);
        if (UiRoot.GetInstance().IsStageBeside)
            (left, right) = (min.X + max.X) / 2 > ColumnStart ? (ColumnStart + half.X + Edge, right) : (left, ColumnStart - half.X - Edge);
        var x = Math.Clamp((min.X + max.X) / 2, left, right);
        for (var way = Gap + half.Y; way < 2 * room.Y; way += Step)
            foreach (var y in (ReadOnlySpan<float>)[max.Y + way, min.Y - way])
                if (Math.Abs(y) < room.Y && (window is not { } taken || y - half.Y > taken.Max.Y || y + half.Y < taken.Min.Y)
                    && (mayHide || HidesNothing(new(x, y), half)))
                    return new(x, y);
        return null;
    }

    /// <summary>Finds a position on the stage beside the column, for a column that is full of controls.</summary>
    Vector2? FindBeside(Vector2 min, Vector2 max, Vector2 half)
    {
        if (!UiRoot.GetInstance().IsStageBeside || min.X < ColumnStart)
            return null;
        var highest = UiRoot.GetInstance().Canvas.Node.Rect!.Size.Y / 2 - half.Y - Edge;
        var place = new Vector2(ColumnStart - half.X - Edge, Math.Clamp((min.Y + max.Y) / 2, -highest, highest));
        return HidesNothing(place, half) ? place : null;
    }

    bool HidesNothing(Vector2 place, Vector2 half)
    {
        for (var column = -4; column <= 4; column++)
            for (var row = -1; row <= 1; row++)
                if (FrontAt(place + new Vector2(column / 4f, row) * half) is { } front && IsOfUse(front))
                    return false;
        return MapManager.GetInstance().currentBaseMapModule?.Template.npcInfos.Exists(person => HidesPerson(person, place, half)) != true;
    }

    /// <summary>Returns whether a tap on this node does something. Empty slots in the bag are buttons, but do nothing.</summary>
    static bool IsOfUse(Node front) => front.GetComponentInParent<Control>() is not null and not ScrollView
        && front.GetComponentInParent<UiInventoryItem>() is not { IsFree: true };

    /// <summary>Returns whether the note would cover an NPC in a village, who can be tapped as well. NPCs behind an open view don't count.</summary>
    static bool HidesPerson(NpcInfo person, Vector2 place, Vector2 half)
    {
        if (OnCanvas(person.position - new Vector2(1.2f, 0), person.position + new Vector2(1.2f, 2.4f)) is not var (min, max))
            return false;
        var middle = (min + max) / 2;
        var apart = Vector2.Abs(place - middle) - half - (max - min) / 2;
        return apart is { X: < 0, Y: < 0 } && FrontAt(middle) is null;
    }

    protected override Node Build()
    {
        lit = Layer([.. Enumerable.Range(0, Rings).Select(Ring)]).On(light).Pin(0.5f, 0.5f);
        thread = Layer().On(new PanelStyle { Fill = Theme.Gold }).Pin(0.5f, 0.5f);
        var skip = Press(Row(Text("跳过", 26, faint).Bold().OneLine()).Height(Theme.TouchSize), static () => Guide.TriggerEvent(Guide.current.Value!.Event));
        // The next step appears at once. Ignore the second of two quick taps, so that the player can read it.
        skip.ClosesView().AddListener(() => skip.MarkAsNew());
        note = Row(
            Icon("lantern-flame", 56, Theme.Cinnabar), txText = Text("", 30, ink).Bold().GrowX(), txProgress = Text("", Theme.SmallText, faint).Bold(), skip,
            Press(Layer(Icon("cross", 28, faint).Pin(0.5f, 0.5f)).Size(64, Theme.TouchSize), Guide.Skip).ClosesView())
            .Padding(new Insets(Theme.Gap, Theme.SmallGap)).On(paper).Width(940).Pin(0.5f, 0.5f);
        return Layer(lit, thread, note).Stretch().Named(nameof(GuideHint));
    }

    /// <summary>Creates one ring of the highlight. The rings are around the control, so that its text stays readable.</summary>
    static Node Ring(int number)
    {
        const float Width = 60f / Rings;
        var strength = 1 - number / (float)Rings;
        var ring = Layer().On(new PanelStyle
        {
            Border = Theme.Gold.WithAlpha(0.5f * strength * strength), BorderWidth = Width + 1, Radius = Theme.Radius + Width * (number + 1)
        }).Stretch(-Width * (number + 1));
        ring.GetComponent<Panel>()!.CatchesPointer = false;
        return ring;
    }
}

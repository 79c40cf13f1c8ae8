using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>
/// Shows the current step of the guide for new players: a highlight around the control to tap, and a note with a hint. Nothing is dimmed or disabled, and
/// the note avoids covering other controls. The note disappears after a while; the highlight stays.
/// </summary>
public sealed class GuideHint : SceneSingleton<GuideHint>, IFrameStep
{
    /// <summary>Seconds between two searches for the control to highlight, and lengths in canvas units.</summary>
    const float SearchInterval = 0.2f, NoteDistance = 36, Step = 60, MaxLineLength = 130, Margin = Theme.Margin;

    /// <summary>Seconds for which the note is shown.</summary>
    const float ReadingSeconds = 30;

    static readonly PanelStyle highlightStyle = new() { Border = Color.FromHex("#FFE3AC"), BorderWidth = 5, Radius = Theme.Radius };
    static readonly PanelStyle noteStyle = new()
    {
        Fill = Color.FromHex("#FBF0D8"), FillBottom = Color.FromHex("#EFDDB6"), Border = Theme.Gold, BorderWidth = 2, Radius = Theme.SmallRadius,
        Glow = Color.Black.WithAlpha(0.5f), GlowSize = 24
    };

    /// <summary>Number of rings that make up the highlight. Each is fainter than the one inside it.</summary>
    const int Rings = 12;

    static readonly Color ink = Color.FromHex("#4A2A12"), faint = Color.FromHex("#9A7442");

    Rect highlight = null!;
    Rect line = null!;
    StackLayout note = null!;
    Label txText = null!;
    Label txProgress = null!;
    Node? target;

    /// <summary>Step and target of the latest note. <see cref="isRead"/> is set when the player has had enough time to read it.</summary>
    (GuideStep? Step, Node? Target) latestNote;
    bool isRead;
    (Vector2 Min, Vector2 Max) shownArea;
    float secondsUntilSearch;

    public FramePhase FramePhase => FramePhase.Animate;

    /// <summary>X coordinate on the canvas at which the column with the screens begins when it is beside the stage.</summary>
    static float ColumnStart => UiRoot.GetInstance().Canvas.Node.Rect!.Size.X / 2 - UiRoot.ColumnWidth;

    static NewbieGuideManager Guide => NewbieGuideManager.GetInstance();

    /// <summary>Close button of the top view. Null if there is none, or if that view is a question.</summary>
    static Node? CloseButton => PanelManager.GetInstance().FindTop() is { IsQuestion: false, CloseButton: { } close } ? close.Node : null;

    protected override Node DefaultParent => UiRoot.GetInstance().Guide;

    /// <summary>Searches for a target at intervals. In between, the highlight follows the target when it is scrolled.</summary>
    public void FrameStep()
    {
        if ((secondsUntilSearch -= App.Clock.Delta) <= 0)
            UpdateTarget();
        else if (target is { ActiveInHierarchy: true } && FindArea(target) is { } area && area != shownArea)
            Show(area);
    }

    protected override void Init()
    {
        Guide.current.BindAlways(this, step =>
        {
            Enabled = step is not null;
            // The next hero starts with an unread note.
            if (step is null)
                latestNote = default;
            UpdateTarget();
        });
        highlight.GetComponent<Panel>()!.CatchesPointer = line.GetComponent<Panel>()!.CatchesPointer = false;
    }

    /// <summary>Finds the target of the current step, and shows the hint there. Without a target, the hint is hidden.</summary>
    void UpdateTarget()
    {
        secondsUntilSearch = SearchInterval;
        target = Guide.current.Value is { } step ? FindControl(step.Event) : null;
        // Show the note for a new step or target. While the player looks at another view, the highlight on its close button is enough.
        if (target is not null && (latestNote.Step != Guide.current.Value || target != latestNote.Target && target != CloseButton))
            StartReadingTime();
        highlight.Node.Active = target is not null;
        note.Node.Active = target is not null && target == latestNote.Target && !isRead;
        line.Node.Active &= note.Node.Active;
        if (target is null || FindArea(target) is not { } area)
            return;
        FillNote();
        Show(area);
    }

    void StartReadingTime()
    {
        latestNote = (Guide.current.Value, target);
        isRead = false;
        Later(ReadingSeconds, () => isRead = true, this);
    }

    void Show((Vector2 Min, Vector2 Max) area)
    {
        shownArea = area;
        highlight.Size(area.Max.X - area.Min.X, area.Max.Y - area.Min.Y).Position = (area.Min + area.Max) / 2;
        ArrangeNote(area.Min, area.Max);
    }

    void FillNote()
    {
        var step = Guide.current.Value!;
        txText.Text = Word(step.Text);
        txProgress.Text = $"{Array.IndexOf(NewbieGuideManager.steps, step) + 1}/{NewbieGuideManager.steps.Length}";
    }

    /// <summary>
    /// Returns the control closest to the goal that can be tapped now, or after the answer to a request. If there is none, returns the close button of the
    /// top view, unless that view is a question.
    /// </summary>
    static Node? FindControl(int goal)
    {
        var marks = GuideMark.All.Select(mark => (mark.Node, Step: mark.StepTowards(goal))).Where(static mark => mark.Step >= 0)
            .OrderByDescending(static mark => mark.Step);
        foreach (var (node, _) in marks)
            if (CanBeTapped(node))
                return node;
        return CloseButton is { } back && CanBeTapped(back) ? back : null;
    }

    /// <summary>Returns the area that a node covers on the canvas. For a node in the world, this is null if there is no camera.</summary>
    static (Vector2 Min, Vector2 Max)? FindArea(Node node)
    {
        var (min, max) = (Vector2.Transform(node.Rect!.Min, node.World), Vector2.Transform(node.Rect.Max, node.World));
        return IsOnCanvas(node) ? (min, max) : FindAreaOnCanvas(min, max);
    }

    static (Vector2 Min, Vector2 Max)? FindAreaOnCanvas(Vector2 min, Vector2 max)
    {
        if (Camera.Main is not { } camera)
            return null;
        var canvas = UiRoot.GetInstance().Canvas;
        return (canvas.FromScreen(camera.ToScreen(min)), canvas.FromScreen(camera.ToScreen(max)));
    }

    static bool IsOnCanvas(Node node) => node.GetComponentInParent<Canvas>() is not null;

    /// <summary>Returns the foremost node at a point. Ignores this hint, because its note can move.</summary>
    static Node? FindFrontNode(Vector2 point) => App.Current.Pointer.FindAt(UiRoot.GetInstance().Canvas.ToScreen(point), ignored: GetInstance().Node);

    static bool CanBeTapped(Node node)
    {
        if (FindArea(node) is not { } area)
            return false;
        var front = FindFrontNode((area.Min + area.Max) / 2);
        if (!IsOnCanvas(node))
            return front is null;
        for (; front is not null; front = front.Parent)
            if (front == node)
                return node.GetComponentInChildren<Button>() is null or { Interactable: true } or { IsWaitingForAnswer: true };
        return false;
    }

    /// <summary>Moves the note where it covers no controls if possible, and connects the note to the highlight with a line if both are close.</summary>
    void ArrangeNote(Vector2 min, Vector2 max)
    {
        note.Node.Rect!.Rebuild();
        var halfSize = note.Node.Rect.Size / 2;
        var window = target!.GetComponentInParent<WindowRoot>() is { } frame ? FindArea(frame.Frame.Node) : null;
        // If the window fills the screen, there is no space outside it. The note then avoids the card around the control, which may contain more information.
        var card = target.Parent?.GetComponentInParent<Panel>() is { } panel ? FindArea(panel.Node) : null;
        var position = FindPosition(min, max, halfSize, window ?? card, mayCover: false) ?? FindPosition(min, max, halfSize, card, mayCover: false)
            ?? FindPositionOnStage(min, max, halfSize) ?? FindPosition(min, max, halfSize, null, mayCover: false)
            ?? FindPosition(min, max, halfSize, null, mayCover: true) ?? default;
        note.Node.Rect.Position = position;
        ArrangeLine(position, halfSize, min, max);
    }

    void ArrangeLine(Vector2 position, Vector2 halfSize, Vector2 min, Vector2 max)
    {
        var isBeside = position.X + halfSize.X < min.X;
        var middle = (min + max) / 2;
        var (from, to) = isBeside ? (position.X + halfSize.X, min.X) : position.Y > max.Y ? (max.Y, position.Y - halfSize.Y) : (position.Y + halfSize.Y, min.Y);
        line.Node.Active = note.Node.Active && to - from is > 0 and < MaxLineLength && (!isBeside || Math.Abs(position.Y - middle.Y) < halfSize.Y);
        var length = Math.Max(0, to - from);
        (isBeside ? line.Size(length, 4) : line.Size(4, length)).Position = isBeside ? new((from + to) / 2, middle.Y) : new(middle.X, (from + to) / 2);
    }

    /// <summary>
    /// Finds the nearest position for the note above or below the target. If the stage is beside the column, the note stays on the target's side.
    /// The note is above or below <paramref name="area"/>, if given, and covers controls only if <paramref name="mayCover"/> is set.
    /// </summary>
    Vector2? FindPosition(Vector2 min, Vector2 max, Vector2 halfSize, (Vector2 Min, Vector2 Max)? area, bool mayCover)
    {
        var maxPosition = UiRoot.GetInstance().Canvas.Node.Rect!.Size / 2 - halfSize - new Vector2(Margin);
        var (left, right) = (-maxPosition.X, maxPosition.X);
        if (UiRoot.GetInstance().HasColumn)
            (left, right) = (min.X + max.X) / 2 > ColumnStart ? (ColumnStart + halfSize.X + Margin, right) : (left, ColumnStart - halfSize.X - Margin);
        var x = Math.Clamp((min.X + max.X) / 2, left, right);
        for (var distance = NoteDistance + halfSize.Y; distance < 2 * maxPosition.Y; distance += Step)
            foreach (var y in (ReadOnlySpan<float>)[max.Y + distance, min.Y - distance])
                if (Math.Abs(y) < maxPosition.Y && (area is not { } taken || y - halfSize.Y > taken.Max.Y || y + halfSize.Y < taken.Min.Y)
                    && (mayCover || CoversNoControl(new(x, y), halfSize)))
                    return new(x, y);
        return null;
    }

    /// <summary>Finds a position on the stage beside the column or below that, for a column that is full of controls.</summary>
    Vector2? FindPositionOnStage(Vector2 min, Vector2 max, Vector2 halfSize)
    {
        if (!UiRoot.GetInstance().HasColumn || min.X < ColumnStart)
            return null;
        var maxY = UiRoot.GetInstance().Canvas.Node.Rect!.Size.Y / 2 - halfSize.Y - Margin;
        for (var y = Math.Clamp((min.Y + max.Y) / 2, -maxY, maxY); y >= -maxY; y -= Step)
            if (new Vector2(ColumnStart - halfSize.X - Margin, y) is var position && CoversNoControl(position, halfSize))
                return position;
        return null;
    }

    bool CoversNoControl(Vector2 position, Vector2 halfSize)
    {
        for (var column = -6; column <= 6; column++)
            for (var row = -1; row <= 1; row++)
                if (FindFrontNode(position + new Vector2(column / 6f, row) * halfSize) is { } front && ReactsToTap(front))
                    return false;
        return !CoversPlace(position, halfSize)
            && MapManager.GetInstance().currentBaseMapModule?.Template.npcInfos.Exists(npc => CoversNpc(npc, position, halfSize)) != true;
    }

    /// <summary>Returns whether a tap on this node does something. Empty slots in the bag are buttons, but do nothing.</summary>
    static bool ReactsToTap(Node front) => front.GetComponentInParent<Control>() is not null and not ScrollView and not MapSurface
        && front.GetComponentInParent<UiInventoryItem>() is not { IsEmpty: true };

    /// <summary>Returns whether the note would cover the name of the place on the stage, or the facts below it.</summary>
    static bool CoversPlace(Vector2 position, Vector2 halfSize) =>
        View<StageFrame>().Place is { ActiveInHierarchy: true } place && CoversOnStage(FindArea(place), position, halfSize);

    /// <summary>Returns whether the note would cover an NPC in a village, who can be tapped as well.</summary>
    static bool CoversNpc(NpcInfo npc, Vector2 position, Vector2 halfSize) =>
        CoversOnStage(FindAreaOnCanvas(npc.position - new Vector2(1.2f, 0), npc.position + new Vector2(1.2f, 2.4f)), position, halfSize);

    /// <summary>Returns whether the note would cover an area of the stage. Areas behind an open view are ignored.</summary>
    static bool CoversOnStage((Vector2 Min, Vector2 Max)? area, Vector2 position, Vector2 halfSize)
    {
        if (area is not var (min, max))
            return false;
        var middle = (min + max) / 2;
        var clearance = Vector2.Abs(position - middle) - halfSize - (max - min) / 2;
        return clearance is { X: < 0, Y: < 0 } && FindFrontNode(middle) is null;
    }

    protected override Node Build()
    {
        highlight = Layer([.. Enumerable.Range(0, Rings).Select(Ring)]).Background(highlightStyle).Pin(0.5f, 0.5f);
        line = Layer().Background(new PanelStyle { Fill = Theme.Gold }).Pin(0.5f, 0.5f);
        var skip = Pressable(Row(Text("跳过", 26, faint).Bold().OneLine()).Height(Theme.TouchSize), static () => Guide.TriggerEvent(Guide.current.Value!.Event));
        // The next step appears at once. Ignore the second of two quick taps, so that the player can read that step.
        skip.ClosesView().AddListener(() => skip.IgnoreSecondTap());
        note = Row(
            Icon("lantern-flame", 56, Theme.Cinnabar), txText = Text("", 30, ink).Bold().GrowX(), txProgress = Text("", Theme.SmallText, faint).Bold(), skip,
            Pressable(Layer(Icon("cross", 28, faint).Pin(0.5f, 0.5f)).Size(64, Theme.TouchSize), Guide.Skip).ClosesView())
            .Padding(new Insets(Theme.Gap, Theme.SmallGap)).Background(noteStyle).Width(940).Pin(0.5f, 0.5f);
        return Layer(highlight, line, note).Stretch().Named(nameof(GuideHint));
    }

    /// <summary>Creates one ring of the highlight. The rings are around the control, so that its text stays readable.</summary>
    static Node Ring(int index)
    {
        const float Width = 60f / Rings;
        var strength = 1 - index / (float)Rings;
        var ring = Layer().Background(new PanelStyle
        {
            Border = Theme.Gold.WithAlpha(0.5f * strength * strength), BorderWidth = Width + 1, Radius = Theme.Radius + Width * (index + 1)
        }).Stretch(-Width * (index + 1));
        ring.GetComponent<Panel>()!.CatchesPointer = false;
        return ring;
    }
}

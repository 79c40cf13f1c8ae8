using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>
/// Shows the current step of the guide for new players: a highlight around the control to tap, and a note with a hint. Nothing is dimmed or disabled, and
/// the note avoids covering other controls. The note disappears after a while; the highlight stays.
/// </summary>
public sealed class GuideHint : SceneSingleton<GuideHint>, IFrameStep
{
    /// <summary>Seconds between two searches for the control to highlight.</summary>
    const float SearchInterval = 0.2f;

    /// <summary>Seconds for which the note is shown.</summary>
    const float ReadingSeconds = 30;

    /// <summary>Length in canvas units up to which a line connects the note to the highlight.</summary>
    const float MaxLineLength = 130;

    static readonly PanelStyle highlightStyle = new() { Border = Color.FromHex("#FFE3AC"), BorderWidth = 5, Radius = Theme.Radius };
    static readonly PanelStyle noteStyle = new()
    {
        Fill = Color.FromHex("#FBF0D8"), FillBottom = Color.FromHex("#EFDDB6"), Border = Theme.Gold, BorderWidth = 2, Radius = Theme.SmallRadius,
        Glow = Color.Black.WithAlpha(0.5f), GlowSize = 24
    };

    /// <summary>Number of rings that make up the highlight. Each is fainter than the one inside it.</summary>
    const int Rings = 12;

    static readonly Color ink = Color.FromHex("#4A2A12"), faint = Color.FromHex("#7E5C32");

    Rect highlight = null!;
    Rect line = null!;
    StackLayout note = null!;
    Label txText = null!;
    Label txProgress = null!;
    Node? target;

    (GuideStep? Step, Node? Target) latestNote;

    /// <summary>Seconds for which the latest note is still shown. They don't pass while it is hidden because the player looks at another view.</summary>
    float readingSecondsLeft;
    CanvasArea shownArea;
    float secondsUntilSearch;

    public FramePhase FramePhase => FramePhase.Animate;

    static NewbieGuideManager Guide => NewbieGuideManager.GetInstance();

    protected override Node DefaultParent => UiRoot.GetInstance().Guide;

    /// <summary>Returns the foremost node at a point of the canvas. Ignores this hint, because its note can move.</summary>
    public static Node? FindFrontNode(Vector2 point) => App.Current.Pointer.FindAt(UiRoot.GetInstance().Canvas.ToScreen(point), ignored: GetInstance().Node);

    /// <summary>Searches for a target at intervals. In between, the highlight follows the target when it is scrolled.</summary>
    public void FrameStep()
    {
        if (note.Node.Active)
            readingSecondsLeft -= App.Clock.Delta;
        if ((secondsUntilSearch -= App.Clock.Delta) <= 0)
            UpdateTarget();
        else if (target is { ActiveInHierarchy: true } && CanvasArea.Of(target) is { } area && area != shownArea)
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
        target = Guide.current.Value is { } step ? GuideTarget.Find(step.Event) : null;
        // Show the note for a new step or target. While the player looks at another view, the highlight on its close button is enough.
        if (target is not null && (latestNote.Step != Guide.current.Value || target != latestNote.Target && target != GuideTarget.CloseButton))
            (latestNote, readingSecondsLeft) = ((Guide.current.Value, target), ReadingSeconds);
        highlight.Node.Active = target is not null;
        note.Node.Active = target is not null && target == latestNote.Target && readingSecondsLeft > 0;
        line.Node.Active &= note.Node.Active;
        if (target is null || CanvasArea.Of(target) is not { } area)
            return;
        FillNote();
        Show(area);
    }

    void Show(CanvasArea area)
    {
        shownArea = area;
        highlight.Size(area.Size.X, area.Size.Y).Position = area.Middle;
        ArrangeNote();
    }

    void FillNote()
    {
        var step = Guide.current.Value!;
        txText.Text = Word(step.Text);
        txProgress.Text = $"{Array.IndexOf(NewbieGuideManager.steps, step) + 1}/{NewbieGuideManager.steps.Length}";
    }

    /// <summary>Places the note near the highlight, and connects both with a line if they are close.</summary>
    void ArrangeNote()
    {
        note.Node.Rect!.Rebuild();
        var (position, halfSize) = (new NotePosition(target!, shownArea, note.Node.Rect.Size).Find(), note.Node.Rect.Size / 2);
        note.Node.Rect.Position = position;
        var (min, max) = (shownArea.Min, shownArea.Max);
        var isBeside = position.X + halfSize.X < min.X;
        var (from, to) = isBeside ? (position.X + halfSize.X, min.X) : position.Y > max.Y ? (max.Y, position.Y - halfSize.Y) : (position.Y + halfSize.Y, min.Y);
        line.Node.Active = note.Node.Active && to - from is > 0 and < MaxLineLength && (!isBeside || Math.Abs(position.Y - shownArea.Middle.Y) < halfSize.Y);
        var length = Math.Max(0, to - from);
        (isBeside ? line.Size(length, 4) : line.Size(4, length)).Position =
            isBeside ? new((from + to) / 2, shownArea.Middle.Y) : new(shownArea.Middle.X, (from + to) / 2);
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

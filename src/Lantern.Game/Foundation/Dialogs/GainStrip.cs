using Lantern.Engine.Animation;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>A gain or loss to show: an amount, or a text if the amount is 0, with an optional icon in front of it.</summary>
readonly record struct GainNotice(string Text, Sprite? Icon, Color Color, long Amount = 0);

/// <summary>
/// Shows gains side by side, up to three in a line and up to four lines, each gain for <see cref="SecondsShown"/>. While there is no space, further gains
/// wait in a queue. If too many wait, the one that has waited longest is never shown.
/// </summary>
sealed class GainStrip : Component
{
    const int MaxInLine = 3, MaxShown = 4 * MaxInLine, MaxWaiting = 6;
    const float SecondsShown = 1.5f;

    /// <summary>Background of each line of gains, for a strip that covers other content.</summary>
    public PanelStyle Background { get; set; } = new();

    readonly List<UiGain> views = [];
    readonly Queue<GainNotice> waitingGains = [];
    Node newestLine = null!;

    public void Add(GainNotice notice)
    {
        // Adds gains to a visible gain of the same kind, and losses to a loss. The sum of a gain and a price would mean nothing to the player.
        if (notice.Amount != 0 && views.Find(gain => gain.Node.Active && Math.Sign(gain.Notice.Amount) == Math.Sign(notice.Amount)
            && gain.Notice.Icon == notice.Icon) is { } same)
        {
            Show(same, notice with { Amount = same.Notice.Amount + notice.Amount });
            return;
        }
        waitingGains.Enqueue(notice);
        if (FindFreeView() is { } free)
            ShowNext(free);
        else if (waitingGains.Count > MaxWaiting)
            waitingGains.Dequeue();
    }

    UiGain? FindFreeView()
    {
        var free = views.Find(static gain => !gain.Node.Active);
        if (free is not null || views.Count == MaxShown)
            return free;
        if (views.Count % MaxInLine == 0)
        {
            (newestLine = Row().Spacing(Theme.SmallGap).Background(Background)).SetParent(Node);
            newestLine.GetComponent<Panel>()!.CatchesPointer = false;
        }
        views.Add(free = newestLine.Add<UiGain>());
        return free;
    }

    /// <summary>Shows the next waiting gain in this view, or hides the view if none waits.</summary>
    void ShowNext(UiGain gain)
    {
        gain.Node.Active = waitingGains.TryDequeue(out var notice);
        gain.Node.Parent!.Active = gain.Node.Parent.Children.Any(static other => other.Active);
        if (!gain.Node.Active)
            return;
        gain.Node.MoveToFront();
        gain.SlideIn();
        Show(gain, notice);
    }

    void Show(UiGain gain, GainNotice notice)
    {
        gain.Show(notice);
        Later(SecondsShown, () => ShowNext(gain), gain);
    }

    protected override Node Build() => Column().Spacing(Theme.SmallGap);
}

sealed class UiGain : Component
{
    static readonly PanelStyle background = new() { Fill = Theme.Night.WithAlpha(0.92f), Border = Theme.Line.WithAlpha(0.8f), Radius = 999 };

    Image icon = null!;
    Label text = null!;

    public GainNotice Notice { get; private set; }

    public void Show(GainNotice notice)
    {
        Notice = notice;
        text.Text = notice.Amount switch { 0 => notice.Text, > 0 => $"+{notice.Amount:N0}", _ => $"{notice.Amount:N0}" };
        icon.Sprite = notice.Icon;
        icon.Color = notice.Color;
        icon.Node.Active = notice.Icon is not null;
    }

    public void SlideIn() => this.Tween(0.2f, t => Node.Pose = Pose.Rest with { Shift = new(60 * (1 - t), 0), Tint = Color.White.WithAlpha(t) });

    protected override void Wake() => GetComponent<Panel>()!.CatchesPointer = false;

    protected override Node Build() => Row(icon = Icon("", 36), text = Text("", 26).OneLine(14))
        .Spacing(10).Padding(new Insets(20, 8)).Height(56).Background(background);
}

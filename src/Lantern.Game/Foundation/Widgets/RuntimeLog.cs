/*
 * Queues the latest messages and rebuilds the label's whole text from them on each print; it
 * starts hidden, so Print does nothing until isOpen is set.
 */
namespace Lantern.Game.Foundation.Widgets;

/// <summary>A log for testers, shown over the game.</summary>
public sealed class RuntimeLog : SceneSingleton<RuntimeLog>
{
    const int MaxLines = 40;

    readonly Queue<string> lines = [];
    Label txLog = null!;

    /// <summary>Whether the log is shown. While it isn't, printed lines are ignored.</summary>
    public bool isOpen
    {
        get => Node.Active;
        set => Node.Active = value;
    }

    protected override Node DefaultParent => UiRoot.GetInstance().Notices;

    public void Print(string msg)
    {
        if (!isOpen)
            return;
        lines.Enqueue(msg);
        // Each call adds one entry, so dropping one is enough: the 41st pushes out the oldest.
        if (lines.Count > MaxLines)
            lines.Dequeue();
        txLog.Text = string.Join('\n', lines);
    }

    protected override void Init() => isOpen = false;

    void Clear()
    {
        // Without emptying the queue, the next Print would bring the old lines back.
        lines.Clear();
        txLog.Text = "";
    }

    protected override Node Build() => Layer(
        txLog = Text("", 22, Theme.Jade).Verbatim().Pin(0, 1, Theme.Margin, -Theme.Margin),
        Button("清空", Clear).Pin(1, 1, -Theme.Margin, -Theme.Margin)).Stretch();
}

using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Tells the player what was gained, a line each, the newest last. When more comes than can be read, the oldest that still waits is left out.</summary>
public sealed class ObtainDialog : SceneSingleton<ObtainDialog>
{
    /// <summary>So many lines have room below the stage, and twice as many may wait for it.</summary>
    const int MostRows = 8, MostWaiting = 16;

    /// <summary>The menus of most screens end below this.</summary>
    const float MenuHeight = 330;

    const float SecondsShown = 1.5f;

    readonly List<ObtainDialogItem> cache = [];
    readonly Queue<(string Text, Sprite? Sprite, Color Color)> waiting = [];
    StackLayout content = null!;

    /// <summary>Something else on the screen tells of the gains.</summary>
    public bool IsQuiet { get; set; }

    protected override Node Home => UiRoot.GetInstance().Notices;

    public void Create(string? textString, Sprite? sprite, ObtainType obtainType)
    {
        if (IsQuiet || string.IsNullOrEmpty(textString))
            return;
        var color = Theme.Paper;
        if (sprite is null && TextIcons.Of(obtainType) is { Icon: not "" } money)
            (sprite, color) = (Icons.Get(money.Icon), money.Color);
        waiting.Enqueue((Word(textString), sprite, color));
        if (FindFreeRow() is { } row)
            ShowNext(row);
        else if (waiting.Count > MostWaiting)
            waiting.Dequeue();
    }

    ObtainDialogItem? FindFreeRow()
    {
        var row = cache.Find(static item => !item.Node.Active);
        if (row is null && cache.Count < MostRows)
            cache.Add(row = content.Node.Add<ObtainDialogItem>());
        return row;
    }

    /// <summary>A line that has had its time gives way to the next that waits, or goes.</summary>
    void ShowNext(ObtainDialogItem row)
    {
        row.Node.Active = waiting.TryDequeue(out var notice);
        if (!row.Node.Active)
            return;
        row.Node.MoveToFront();
        row.SetData(notice.Text, notice.Sprite, notice.Color);
        Later(SecondsShown, () => ShowNext(row), row);
    }

    /// <summary>On the right, below the stage so that no fighter is hidden, growing upwards from the menu.</summary>
    protected override Node Build() => Layer(
        content = Column().Spacing(Theme.SmallGap).Aligned(Align.End, Align.End).Pin(1, 0, -Theme.Margin, MenuHeight)).Stretch();
}

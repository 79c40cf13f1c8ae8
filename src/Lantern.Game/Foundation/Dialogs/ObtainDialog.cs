using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Tells the player what was gained, a line each, the newest last. When more comes than can be read, the oldest that still waits is left out.</summary>
public sealed class ObtainDialog : SceneSingleton<ObtainDialog>
{
    /// <summary>So many lines have room on the stage, and twice as many may wait for it.</summary>
    const int MostRows = 12, MostWaiting = 24;

    const float SecondsShown = 1.5f;

    readonly List<ObtainDialogItem> cache = [];
    readonly Queue<(string Text, Sprite? Sprite, Color Color)> waiting = [];
    StackLayout content = null!;

    protected override Node Home => UiRoot.GetInstance().Notices;

    public void Create(string? textString, Sprite? sprite, ObtainType obtainType)
    {
        if (string.IsNullOrEmpty(textString))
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

    /// <summary>At the left of the stage, above the controls on its edge, growing upwards.</summary>
    protected override Node Build()
    {
        var stage = Layer(content = Column().Spacing(Theme.SmallGap).Aligned(Align.End, Align.Start).Pin(0, 0, Theme.Margin, Theme.TouchSize + Theme.Gap)).Stretch();
        stage.AnchorMin = new Vector2(0, 1 - UiRoot.StageShare);
        return stage;
    }
}

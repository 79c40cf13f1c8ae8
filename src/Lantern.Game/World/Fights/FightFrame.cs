namespace Lantern.Game.World;

/// <summary>Base of the views that a fight shows on the edges of the stage, arranged as described in <see cref="StageEdge"/>.</summary>
public abstract class FightFrame<T> : StageDialog<T> where T : FightFrame<T>, new()
{
    /// <summary>Space left at the top for the name of the place.</summary>
    const float PlaceNameHeight = 48;

    protected FightFrame() => keepCurrentDeep = true;

    /// <summary>Creates the button that leaves the fight after a confirmation.</summary>
    protected static Button Exit(Action leave) => Exit(() => leave);

    /// <summary>
    /// Creates the same button for fights that may end, and be followed by another fight, before the player answers. When the question
    /// is asked, <paramref name="leave"/> returns the action that leaves only the current fight.
    /// </summary>
    protected static Button Exit(Func<Action> leave) => ActionButton("exit-door", "退出", () =>
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent("确定退出吗?").AddOkButton(leave()).AddCancelButton(null).Show());

    /// <summary>Creates the button for another action of the fight. It is shown beside <see cref="Exit(Action)"/>.</summary>
    protected static Button ActionButton(string icon, string name, Action action) =>
        Button(Row(Icon(icon, 40), Text(name, Theme.ButtonText).Bold().OneLine()).Spacing(Theme.SmallGap)
            .Padding(new Insets(Theme.Margin, 0)).Height(72), action);

    /// <summary>Creates a label for the time or the progress of the fight. Long texts shrink to the room beside the opponent.</summary>
    protected static Label TimeLabel() => Text("", 32).Bold().Right().OneLine().Width(364);

    /// <summary>Creates a label that counts down to the end of the fight.</summary>
    protected static Label TimeLabel(Func<Deadline> end, Func<long, string>? format = null) => TimeLabel().CountsDown(end, format);

    /// <summary>Returns the time left with its name, such as 剩余时间:01:15.</summary>
    protected static string TimeLeft(long secondsLeft) => $"{Word("剩余时间")}{Colon}{TimeUtils.GetInstance().GetTimeStringDetail(secondsLeft)}";

    /// <param name="progress">Blocks below the name of the place: a <see cref="TimeLabel()"/>, the turns of a dungeon, <see cref="OtherFoes"/>.</param>
    /// <param name="pinned">Blocks that position themselves: a <see cref="FoePanel"/> or <see cref="TwoSides"/>, and <see cref="LiveRanks"/>.</param>
    protected static Rect Edges(Node[] progress, Node[] pinned, params Node[] buttons)
    {
        var edges = Layer(pinned).Stretch();
        Column(progress).Spacing(4).Aligned(Align.Start, Align.End).Pin(1, 1, -Theme.Margin, -Theme.SmallGap - PlaceNameHeight).Node.SetParent(edges);
        Row(buttons).Spacing(Theme.Gap).Pin(0, 0, Theme.Margin, Theme.Gap).Node.SetParent(edges);
        return edges;
    }
}

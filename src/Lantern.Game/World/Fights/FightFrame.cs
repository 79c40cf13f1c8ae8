namespace Lantern.Game.World;

/// <summary>
/// Base of what a running fight shows on the edges of its stage, each thing where <see cref="StageEdge"/> has it. The fight opens it when its
/// fighters come, and hides it when they leave.
/// </summary>
public abstract class FightFrame<T> : StageDialog<T> where T : FightFrame<T>, new()
{
    /// <summary>The name of the place stands above it.</summary>
    const float BelowPlace = 48;

    protected FightFrame() => keepCurrentDeep = true;

    /// <summary>Leaves the fight, once the player has said so again.</summary>
    protected static Button Exit(Action leave) => Exit(() => leave);

    /// <summary>Where the next fight may begin before he answers: he is asked for the way out of the one that he is in now.</summary>
    protected static Button Exit(Func<Action> leave) => Act("exit-door", "退出", () =>
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent("确定退出吗?").AddOkButton(leave()).AddCancelButton(null).Show());

    /// <summary>What else one can do with this fight; it stands beside <see cref="Exit(Action)"/>.</summary>
    protected static Button Act(string icon, string name, Action what) =>
        Button(Row(Icon(icon, 40), Text(name, Theme.ButtonText).Bold().OneLine()).Spacing(Theme.SmallGap)
            .Padding(new Insets(Theme.Margin, 0)).Height(72), what);

    /// <summary>How far it is.</summary>
    protected static Label Clock() => Text("", 32).Bold().Right();

    /// <summary>How long it still goes.</summary>
    protected static Label Clock(Func<Deadline> end, Func<long, string>? words = null) => Clock().CountsDown(end, words);

    /// <param name="progress">Below the name of the place: a <see cref="Clock()"/>, a dungeon's turns, <see cref="OtherFoes"/>.</param>
    /// <param name="foe">A <see cref="FoePanel"/> or <see cref="TwoSides"/>, and <see cref="LiveRanks"/>: whatever hangs by itself.</param>
    protected static Rect Edges(Node[] progress, Node[] foe, params Node[] acts)
    {
        var edges = Layer(foe).Stretch();
        Column(progress).Spacing(4).Aligned(Align.Start, Align.End).Pin(1, 1, -Theme.Gap, -Theme.SmallGap - BelowPlace).Node.SetParent(edges);
        Row(acts).Spacing(Theme.Gap).Pin(0, 0, Theme.Gap, Theme.Gap).Node.SetParent(edges);
        return edges;
    }
}

using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>
/// A fight in a list. A <see cref="Condition"/>, such as a required soul level, locks it. The <see cref="Note"/> is shown in the upper left corner.
/// </summary>
public sealed record FightCard(MapModuleTemplate Stage, string Name, string Facts, Action Open)
{
    public IReadOnlyList<PosterFigure> Heroes { get; init; } = [];
    public IReadOnlyList<PosterFigure> Foes { get; init; } = [];
    public string Condition { get; init; } = "";

    /// <summary>Whether a tap opens the page of the fight even while the fight is locked.</summary>
    public bool OpensWhenLocked { get; init; }

    public string Note { get; init; } = "";

    /// <summary>Whether the fight is highlighted as the one that the player has chosen.</summary>
    public bool IsChosen { get; init; }

    /// <summary>If set, a countdown to this time is shown after the facts.</summary>
    public Deadline? CountdownEnd { get; init; }

    /// <summary>Returns the condition of a fight that requires a soul level, or an empty text if the player has reached that level.</summary>
    public static string SoulLevelCondition(int level) => RoleManager.GetInstance().SoulLevel < level ? $"{Word("魂力")}{Colon}{level}" : "";
}

/// <summary>
/// A row with the picture of a fight. If there are only a few rows, they share the height of the page:
/// <c>Rows&lt;FightCard, FightRow&gt;(Column().GrowY())</c>. Longer lists scroll:
/// <c>Scroll(Rows&lt;FightCard, FightRow&gt;(FightRow.Height, "…"))</c>.
/// </summary>
public sealed class FightRow : ListRow<FightCard>
{
    public const float Height = 188;

    const float CornerRadius = Theme.Radius, RingWidth = 10;

    /// <summary>A border around the row that covers the square corners of the picture.</summary>
    static readonly PanelStyle ring = new() { Border = Theme.PanelShade, BorderWidth = RingWidth, Radius = CornerRadius + RingWidth };

    readonly PanelStyle border = new() { Border = Theme.Line, BorderWidth = 2, Radius = CornerRadius };
    Poster poster = null!;
    Rect shade = null!;
    Rect frame = null!;
    Label txName = null!;
    Label txFacts = null!;
    Label txTime = null!;
    Label txCondition = null!;
    Label txNote = null!;
    StackLayout condition = null!;
    Button button = null!;

    protected override void Show(FightCard fight)
    {
        var isOpen = fight.Condition == "";
        poster.Show(fight.Stage).Left(fight.Heroes.Select(FigureOf)).Right(fight.Foes.Select(FigureOf));
        condition.Node.Active = !isOpen;
        // A disabled button is dark already.
        shade.Node.Active = !isOpen && fight.OpensWhenLocked;
        button.Interactable = isOpen || fight.OpensWhenLocked;
        frame.Background(border with
        {
            BorderWidth = fight.IsChosen ? 4 : 2, Border = fight.IsChosen ? Theme.Gold : isOpen ? Color.Lerp(fight.Stage.sky, Theme.Line, 0.3f) : Theme.Line
        });
        txName.Text = fight.Name;
        txName.Color = isOpen ? Theme.Gold : Theme.MutedPaper;
        txFacts.Text = fight.Facts;
        txTime.Node.Active = fight.CountdownEnd is not null;
        txCondition.Text = fight.Condition;
        txNote.Text = fight.Note;

        PosterFigure FigureOf(PosterFigure figure) => isOpen ? figure : figure with { IsShadow = true };
    }

    static Label Fact() => Text("", 26, Theme.Paper).Bold().OneLine().Outlined();

    protected override Node Build() => button = Pressable(Layer(
        poster = Node.Create<Poster>().InRow().Stretch(),
        shade = Layer().Background(new PanelStyle { Fill = Theme.Night.WithAlpha(0.62f) }).Stretch(),
        Column(txName = Text("", 36, Theme.Gold).Bold().OneLine().Outlined(), Row(txFacts = Fact(), txTime = Fact().CountsDown(() => Item.CountdownEnd ?? default,
            TimeUtils.GetInstance().GetCountdownTimeStringFull)).Spacing(Theme.Gap)).Spacing(0).Pin(0, 0, Theme.Margin, 8),
        (txNote = Text("", 28, Theme.Jade).Bold().OneLine().Outlined()).Pin(0, 1, Theme.Margin, -6),
        condition = Row(Icon("padlock", 36, Theme.Paper), txCondition = Text("", 28, Theme.Paper).Bold().OneLine().Outlined()).Spacing(Theme.SmallGap)
            .Pin(1, 0.5f, -Theme.Margin, 0),
        Layer().Background(ring).Stretch(new Insets(-RingWidth)),
        frame = Layer().Stretch()).GrowX().GrowY().Named(nameof(FightRow)), () => Item.Open());
}

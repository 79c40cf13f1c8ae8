/*
 * Lays out the card of one guild boss and lets its owner fill it. Build creates the nodes, so it
 * must have run before With adds buttons or Show sets the picture and texts. Show leaves the time
 * and the progress bar alone; the owner sets those through the public properties.
 */
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>A guild boss: a picture with its name, a progress bar and, if the guild's level is too low, the required one. Buttons are below.</summary>
sealed class BossCard : Component
{
    const float Height = 330, BarHeight = 40;

    Poster poster = null!;
    Label txName = null!;
    StackLayout buttonRow = null!;

    public Label Condition { get; private set; } = null!;
    public Label TimeLeft { get; private set; } = null!;
    public Slider ProgressBar { get; private set; } = null!;
    public Label ProgressText { get; private set; } = null!;

    /// <summary>
    /// Adds to the buttons already in the row instead of replacing them, and returns the card so
    /// that the call can be chained.
    /// </summary>
    public BossCard With(params Node[] buttons)
    {
        foreach (var button in buttons)
            button.SetParent(buttonRow);
        return this;
    }

    /// <summary>
    /// An empty condition means that the boss is available. Any other text also turns the figure
    /// into a shadow and mutes the name.
    /// </summary>
    public void Show(MapModuleTemplate stage, FighterTemplate boss, string name, string condition)
    {
        poster.Show(stage).Right(PosterFigure.Foe(boss) with { IsShadow = condition != "" });
        txName.Text = name;
        txName.Color = condition == "" ? Theme.Gold : Theme.MutedPaper;
        Condition.Text = condition;
    }

    protected override Node Build()
    {
        ProgressText = Text("", Theme.SmallText, Theme.Paper).Bold().OneLine().Outlined();
        ProgressBar = Bar(Theme.Cinnabar, BarHeight);
        ProgressText.Pin(1, 0.5f, -Theme.Gap).Node.SetParent(ProgressBar);
        var edge = Layer(ProgressBar.Stretch());
        // The bar is placed by the anchors below, not by the layout. They span the bottom edge of
        // the picture; the negative width leaves one gap on each side, and the offset lifts the
        // bar by one gap.
        edge.IgnoresLayout = true;
        (edge.AnchorMin, edge.AnchorMax, edge.Pivot, edge.SizeDelta, edge.Position) =
            (new(0, 0), new(1, 0), new(0.5f, 0), new(-2 * Theme.Gap, BarHeight), new(0, Theme.Gap));
        return Column(
            Layer(
                poster = Node.Create<Poster>().InRow().Stretch(),
                Column(txName = Text("", 36, Theme.Gold).Bold().OneLine().Outlined(), Condition = Text("", 26, Theme.Paper).Bold().OneLine().Outlined()).Spacing(0)
                    .Pin(0, 1, Theme.Margin, -Theme.Gap),
                (TimeLeft = Text("", 26, Theme.Paper).Bold().OneLine().Outlined()).Pin(1, 1, -Theme.Margin, -Theme.Gap),
                edge).Height(Height).GrowY(),
            buttonRow = Row()).Spacing(Theme.SmallGap).Padding(new Insets(12)).Background(Theme.Card).GrowY();
    }
}

using Lantern.Game.Role;

namespace Lantern.Game.Social;

/// <summary>Shows the first three players of a ranking on pedestals. A tap on a pedestal opens that player's profile.</summary>
sealed class Podium : Component
{
    const float PodiumHeight = 440;

    Pedestal[] pedestals = [];

    /// <summary>Shows the players with the ranks 1 to 3. The pedestal of a missing rank stays empty.</summary>
    public void Show(IReadOnlyCollection<RankEntry> topThree)
    {
        foreach (var pedestal in pedestals)
            pedestal.Show(topThree.FirstOrDefault(entry => entry.Rank == pedestal.Rank));
    }

    protected override Node Build()
    {
        pedestals = [new Pedestal(2, 180, 210), new Pedestal(1, 210, 250), new Pedestal(3, 164, 210)];
        return Layer(Row([.. pedestals.Select(static pedestal => pedestal.Build())]).Spacing(0).Stretch(new Insets(Theme.Margin, 0)))
            .Height(PodiumHeight).Background(Theme.FigureBox);
    }

    sealed class Pedestal(int rank, float height, float figureHeight)
    {
        readonly HeroFigure figure = Node.Create<HeroFigure>();
        readonly Label txName = Text("", 28).Verbatim().Bold().Centered().OneLine();
        readonly Label txValue = Text("", 30, RankRow.ColorOf(rank)).Bold().Centered().OneLine();
        RankEntry? entry;

        public int Rank => rank;

        public void Show(RankEntry? entry)
        {
            this.entry = entry;
            figure.Node.Active = entry is not null;
            if (entry is not null)
                figure.SetData(entry.Job, entry.Skin);
            txName.Text = entry?.Name ?? "";
            txValue.Text = entry?.Value ?? "";
        }

        /// <summary>Creates the pedestal with the figure on it. The figure on rank 1 reaches beyond the upper edge of the view.</summary>
        public Node Build()
        {
            var color = RankRow.ColorOf(rank);
            var block = Column(Text($"{rank}", 44, color).Bold().Centered(), txName, txValue).Spacing(2).Padding(new Insets(12, 8))
                .Background(new PanelStyle
                {
                    Fill = Color.Lerp(Theme.Night, color, 0.3f), FillBottom = Theme.Night, Border = color, BorderWidth = 3, Radius = Theme.SmallRadius
                });
            return Pressable(Layer(
                block.Stretch(new Insets(0, PodiumHeight - height, 0, 0)),
                figure.Stretch(new Insets(0, PodiumHeight - height - figureHeight, 0, height))).Height(PodiumHeight), OpenProfile).GrowX();
        }

        void OpenProfile()
        {
            if (entry is not null)
                ProfileManager.GetInstance().ShowWithoutActions(entry.RoleId);
        }
    }
}

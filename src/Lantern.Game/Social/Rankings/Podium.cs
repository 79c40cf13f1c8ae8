using Lantern.Game.Role;

namespace Lantern.Game.Social;

/// <summary>The first three of a ranking, in the light of the stage. A tap shows who it is.</summary>
sealed class Podium : Component
{
    const float StageHeight = 440;

    Stand[] stands = [];

    /// <summary>A place that nobody has reached stays empty.</summary>
    public void Show(IReadOnlyCollection<Ranked> first)
    {
        foreach (var stand in stands)
            stand.Show(first.FirstOrDefault(place => place.Rank == stand.Rank));
    }

    protected override Node Build()
    {
        stands = [new Stand(2, 180, 210), new Stand(1, 210, 250), new Stand(3, 164, 210)];
        return Layer(Row([.. stands.Select(static stand => stand.Build())]).Spacing(0).Stretch(new Insets(Theme.Margin, 0)))
            .Height(StageHeight).On(Theme.SmallStage);
    }

    sealed class Stand(int rank, float height, float figureHeight)
    {
        readonly HeroFigure figure = Node.Create<HeroFigure>();
        readonly Label txName = Text("", 28).Plain().Bold().Centered().OneLine();
        readonly Label txValue = Text("", 30, RankRow.ColorOf(rank)).Bold().Centered().OneLine();
        Ranked? place;

        public int Rank => rank;

        public void Show(Ranked? place)
        {
            this.place = place;
            figure.Node.Active = place is not null;
            if (place is not null)
                figure.SetData(place.Job, place.Skin);
            txName.Text = place?.Name ?? "";
            txValue.Text = place?.Value ?? "";
        }

        /// <summary>The first one reaches over the edge of the stage.</summary>
        public Node Build()
        {
            var color = RankRow.ColorOf(rank);
            var block = Column(Text($"{rank}", 44, color).Bold().Centered(), txName, txValue).Spacing(2).Padding(new Insets(12, 8))
                .On(new PanelStyle
                {
                    Fill = Color.Lerp(Theme.Night, color, 0.3f), FillBottom = Theme.Night, Border = color, BorderWidth = 3, Radius = Theme.SmallRadius
                });
            return Press(Layer(
                block.Stretch(new Insets(0, StageHeight - height, 0, 0)),
                figure.Stretch(new Insets(0, StageHeight - height - figureHeight, 0, height))).Height(StageHeight), Look).GrowX();
        }

        void Look()
        {
            if (place is not null)
                ProfileManager.GetInstance().Glance(place.RoleId);
        }
    }
}

using Lantern.Engine.Drawing;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.World;

/// <summary>Who is ahead in a fight that many fight, on the stage's left edge. It can be folded away.</summary>
public sealed class LiveRanks : Component
{
    const float Width = 236, Top = 246, RowHeight = 36, MostRows = 9;

    RowList<RoleTempRankValue, PlaceRow> rows = null!;
    Image sign = null!;
    RoleTempRank? shown;

    /// <summary>The best first; what is shown is the value divided by the rate.</summary>
    public void Show(RoleTempRank? rank, int rate = 1)
    {
        shown = rank;
        Node.Active = rank is { RoleTempRankValues.Count: > 0 };
        if (rank is null)
            return;
        var place = 0;
        rows.Show(rank.RoleTempRankValues.Take((int)MostRows).Select(value =>
        {
            var row = value.Clone();
            row.RankValue /= rate;
            return row;
        }));
        foreach (var row in rows.Node.Children)
            row.GetComponent<PlaceRow>()!.Number(++place);
    }

    /// <summary>Hangs where all fights show their ranks.</summary>
    public LiveRanks OnStage() => this.Width(Width).Pin(0, 1, Theme.SmallGap, -Top);

    void Fold()
    {
        rows.Node.Active = !rows.Node.Active;
        sign.Sprite = Icons.Get(rows.Node.Active ? "chevron-left" : "chevron-down");
    }

    protected override Node Build() => Column(
        rows = Rows<RoleTempRankValue, PlaceRow>(Column().Spacing(0)),
        Press(Row(sign = Icon("chevron-left", 28, Theme.Paper)).Aligned(Align.Center, Align.Center).Height(RowHeight + 8), Fold)).Spacing(0).On(Theme.Glass with { Fill = Theme.Night.WithAlpha(0.34f), Radius = Theme.SmallRadius });

    sealed class PlaceRow : ListRow<RoleTempRankValue>
    {
        Label txRank = null!;
        Label txName = null!;
        Label txScore = null!;

        public void Number(int rank)
        {
            txRank.Text = $"{rank}";
            txRank.Color = RankRow.ColorOf(rank);
        }

        protected override void Show(RoleTempRankValue place)
        {
            txName.Text = place.RoleName;
            txName.Color = place.RoleId == SyncUtils.GetInstance().GetRoleId() ? Theme.Jade : Theme.Paper;
            txScore.Text = $"{place.RankValue:N0}";
        }

        /// <summary>Heroes fight behind it, so all but the words is thin.</summary>
        protected override Node Build()
        {
            var row = Press(Row(
                (txRank = Text("", 22)).Bold().Width(24), txName = Text("", 22).Plain().Bold().OneLine(14).GrowX(), (txScore = Text("", 20)).Bold().Right())
                .Spacing(6).Padding(new Insets(10, 0)).Height(RowHeight), () => ProfileManager.GetInstance().Glance(Item.RoleId)).Node;
            txRank.Outline = txName.Outline = txScore.Outline = new Engine.Text.Outline(Theme.Night, 3);
            return row;
        }
    }
}

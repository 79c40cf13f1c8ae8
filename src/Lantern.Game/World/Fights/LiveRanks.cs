using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.World;

/// <summary>The current ranking in a fight with many players, on the left edge of the stage. It can be collapsed.</summary>
public sealed class LiveRanks : Component
{
    const float RowHeight = 36;

    /// <summary>Number of visible rows: on a low stage, where more would hide the party, and on one of full height.</summary>
    const int RowsInSight = 5, RowsBesideColumn = 9;

    RowList<Place, PlaceRow> rows = null!;
    ScrollView list = null!;
    Image sign = null!;

    /// <summary>Shows a ranking with the best first. The values are divided by <paramref name="rate"/>.</summary>
    public void Show(RoleTempRank? rank, int rate = 1)
    {
        Node.Active = rank is { RoleTempRankValues.Count: > 0 };
        if (rank is not null)
            rows.Show(rank.RoleTempRankValues.Select((role, number) => new Place(number + 1, role, role.RankValue / rate)));
    }

    /// <summary>Puts the ranking where all fights show it.</summary>
    public LiveRanks OnStage() => StageEdge.Beside(this);

    /// <summary>Expands the ranking. Called at the beginning of each fight.</summary>
    public void Unfold() => Fold(false);

    void Fold(bool isFolded)
    {
        list.Node.Active = !isFolded;
        sign.Sprite = Icons.Get(isFolded ? "chevron-down" : "chevron-left");
    }

    protected override Node Build()
    {
        list = Scroll(rows = Rows<Place, PlaceRow>(Column().Spacing(0)));
        UiRoot.GetInstance().stageWidth.BindAlways(list,
            _ => list.Node.Rect!.MaxHeight = RowHeight * (UiRoot.GetInstance().IsStageBeside ? RowsBesideColumn : RowsInSight));
        var foot = Row(sign = Icon("chevron-left", 28, Theme.Paper)).Aligned(Align.Center, Align.Center).Height(RowHeight + 8);
        return Column(list, Press(foot, () => Fold(list.Node.Active))).Spacing(0)
            .On(Theme.Glass with { Fill = Theme.Night.WithAlpha(0.34f), Radius = Theme.SmallRadius });
    }

    sealed record Place(int Number, RoleTempRankValue Role, long Score);

    sealed class PlaceRow : ListRow<Place>
    {
        Label txRank = null!;
        Image job = null!;
        Label txName = null!;
        Label txScore = null!;

        protected override void Show(Place place)
        {
            txRank.Text = $"{place.Number}";
            txRank.Color = RankRow.ColorOf(place.Number);
            txName.Text = place.Role.RoleName;
            job.Sprite = Icons.OfHero(place.Role.RoleJobIndex, place.Role.RoleSkinIndex);
            txScore.Color = place.Role.RoleId == SyncUtils.GetInstance().GetRoleId() ? Theme.Jade : Theme.Paper;
            var look = ItemUtil.GetInstance().GetRedStarNameColor(place.Role.RedStarNumber, txScore.Color);
            (txName.Color, txName.Gradient) = (look.color, look.colorGradient);
            txScore.Text = $"{place.Score:N0}";
        }

        /// <summary>The rows have no background, so that the heroes behind them stay visible.</summary>
        protected override Node Build() => Press(Row(
            txRank = Text("", 22).Bold().Outlined(3).Width(24), job = Icon("", 24), txName = Text("", 22).Plain().Bold().OneLine(14).Outlined(3).GrowX(),
            txScore = Text("", 20).Bold().Outlined(3).Right())
            .Spacing(6).Padding(new Insets(10, 0)).Height(RowHeight), () => ProfileManager.GetInstance().ShowWithoutActions(Item.Role.RoleId));
    }
}

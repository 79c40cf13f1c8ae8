using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.World;

/// <summary>The current ranking in a fight with many players, on the left edge of the stage. It can be collapsed.</summary>
public sealed class LiveRanks : Component
{
    const float RowHeight = 36;

    /// <summary>Number of visible rows: on a low stage, where more would hide the party, and on a stage as high as the window.</summary>
    const int RowsOnLowStage = 5, RowsOnHighStage = 9;

    RowList<LiveRank, LiveRankRow> rows = null!;
    ScrollView list = null!;
    Image foldIcon = null!;

    /// <summary>Shows a ranking, which has to be sorted from the best to the worst. The values are divided by <paramref name="divisor"/>.</summary>
    public void Show(RoleTempRank? ranking, int divisor = 1)
    {
        Node.Active = ranking is { RoleTempRankValues.Count: > 0 };
        if (ranking is not null)
            rows.Show(ranking.RoleTempRankValues.Select((role, index) => new LiveRank(index + 1, role, role.RankValue / divisor)));
    }

    /// <summary>Puts the ranking where all fights show it.</summary>
    public LiveRanks PinToStage() => StageEdge.PutAtLeft(this);

    /// <summary>Expands the ranking. Called at the beginning of each fight.</summary>
    public void Unfold() => SetFolded(false);

    void SetFolded(bool isFolded)
    {
        list.Node.Active = !isFolded;
        foldIcon.Sprite = Icons.Get(isFolded ? "chevron-down" : "chevron-left");
    }

    protected override Node Build()
    {
        list = Scroll(rows = Rows<LiveRank, LiveRankRow>(Column().Spacing(0)));
        UiRoot.GetInstance().stageWidthShare.BindAlways(list,
            _ => list.Node.Rect!.MaxHeight = RowHeight * (UiRoot.GetInstance().HasColumn ? RowsOnHighStage : RowsOnLowStage));
        var foot = Row(foldIcon = Icon("chevron-left", 28, Theme.Paper)).Aligned(Align.Center, Align.Center).Height(RowHeight + 8);
        return Column(list, Pressable(foot, () => SetFolded(list.Node.Active))).Spacing(0)
            .Background(Theme.Glass with { Fill = Theme.Night.WithAlpha(0.34f), Radius = Theme.SmallRadius });
    }

    sealed record LiveRank(int Rank, RoleTempRankValue Role, long Score);

    sealed class LiveRankRow : ListRow<LiveRank>
    {
        Label txRank = null!;
        Image jobIcon = null!;
        Label txName = null!;
        Label txScore = null!;

        protected override void Wake() => txName.HasEllipsis = true;

        protected override void Show(LiveRank rank)
        {
            txRank.Text = $"{rank.Rank}";
            txRank.Color = RankRow.ColorOf(rank.Rank);
            txName.Text = rank.Role.RoleName;
            jobIcon.Sprite = Icons.OfHero(rank.Role.RoleJobIndex, rank.Role.RoleSkinIndex);
            txScore.Color = rank.Role.RoleId == SyncUtils.GetInstance().GetRoleId() ? Theme.Jade : Theme.Paper;
            var nameStyle = ItemUtil.GetInstance().GetRedStarNameColor(rank.Role.RedStarNumber, txScore.Color);
            (txName.Color, txName.Gradient) = (nameStyle.color, nameStyle.colorGradient);
            txScore.Text = $"{rank.Score:N0}";
        }

        /// <summary>The rows have no background, so that the heroes behind them stay visible.</summary>
        protected override Node Build() => Pressable(Row(
            txRank = Text("", 22).Bold().Outlined(3).Width(24), jobIcon = Icon("", 24), txName = Text("", 22).Verbatim().Bold().OneLine().Outlined(3).GrowX(),
            txScore = Text("", 20).Bold().Outlined(3).Right())
            .Spacing(6).Padding(new Insets(10, 0)).Height(RowHeight), () => ProfileManager.GetInstance().ShowWithoutActions(Item.Role.RoleId));
    }
}

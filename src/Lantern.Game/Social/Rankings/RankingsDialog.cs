using Proto;

namespace Lantern.Game.Social;

/// <summary>Shows the players with the highest levels, hunter values and artifacts, and the player's own rank.</summary>
public sealed class RankingsDialog : BaseDialog<RankingsDialog>
{
    /// <summary>The messages of the rankings. The index is the rank type in the answer.</summary>
    static readonly Message<RankArtifactData>[] rankings = [Messages.LevelRanking, Messages.HunterRanking, Messages.ArtifactRanking];

    readonly WatchedList<RankEntry> rows = new();
    int currentRankType;
    Podium podium = null!;
    RowList<RankEntry, RankRow> ownRow = null!;

    protected override void SetUp()
    {
        foreach (var ranking in rankings)
            ServerMsgManager.GetInstance().On(ranking, RefreshData);
    }

    protected override void OnShow() => RequestRefreshData();

    void RequestRefreshData()
    {
        rows.Forget();
        podium.Show([]);
        ownRow.Show([RankEntry.Own(null)]);
        MixDPUtils.GetInstance().BaseRequest(rankings[currentRankType]);
    }

    /// <summary>Shows a ranking, unless the player has changed to another one before the answer.</summary>
    void RefreshData(RankArtifactData data)
    {
        if (data.RankType != currentRankType)
            return;
        var entries = data.RankArtifactValues.Select(RankEntry.Of).ToList();
        var topThree = entries.Where(static entry => entry.Rank is >= 1 and <= 3).DistinctBy(static entry => entry.Rank).ToList();
        podium.Show(topThree);
        rows.Reset(entries.Except(topThree));
        ownRow.Show([RankEntry.Own(data.OwnRankArtifactValue)]);
    }

    Toggle RankingTab(string name, int type) => Tab(name, isOn =>
    {
        if (!isOn || currentRankType == type)
            return;
        currentRankType = type;
        RequestRefreshData();
    }).GrowX();

    protected override Node Build()
    {
        var level = RankingTab("等级", 0);
        level.IsOn = true;
        return Page("排行",
            Tabs(level, RankingTab("狩猎值", 1), RankingTab("神器", 2)),
            podium = Node.Create<Podium>(),
            Scroll(Rows<RankEntry, RankRow>(RankRow.Height, "榜上还有空位。").Shows(rows)),
            ownRow = Rows<RankEntry, RankRow>(Column()));
    }
}

using Proto;

namespace Lantern.Game.Social;

/// <summary>Shows the players with the highest levels, hunter values and artifacts, and the player's own rank.</summary>
public sealed class RankingsDialog : BaseDialog<RankingsDialog>
{
    /// <summary>The messages of the rankings, in the order of the rank types in the answer.</summary>
    static readonly Message<RankArtifactData>[] rankings = [Messages.LevelRanking, Messages.HunterRanking, Messages.ArtifactRanking];

    readonly WatchedList<Ranked> rows = new();
    int currentRankType;
    Podium podium = null!;
    RowList<Ranked, RankRow> mine = null!;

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
        mine.Show([Ranked.Own(null)]);
        MixDPUtils.GetInstance().BaseRequest(rankings[currentRankType]);
    }

    /// <summary>Shows a ranking, unless the player has changed to another one before the answer.</summary>
    void RefreshData(RankArtifactData data)
    {
        if (data.RankType != currentRankType)
            return;
        var places = data.RankArtifactValues.Select(Ranked.Of).ToList();
        var first = places.Where(static place => place.Rank is >= 1 and <= 3).DistinctBy(static place => place.Rank).ToList();
        podium.Show(first);
        rows.Reset(places.Except(first));
        mine.Show([Ranked.Own(data.OwnRankArtifactValue)]);
    }

    Toggle Ranking(string name, int type) => Tab(name, isOn =>
    {
        if (!isOn || currentRankType == type)
            return;
        currentRankType = type;
        RequestRefreshData();
    }).GrowX();

    protected override Node Build()
    {
        var level = Ranking("等级", 0);
        level.IsOn = true;
        return Page("排行",
            Tabs(level, Ranking("狩猎值", 1), Ranking("神器", 2)),
            podium = Node.Create<Podium>(),
            Scroll(Rows<Ranked, RankRow>(RankRow.Height, "榜上还有空位。").Shows(rows)),
            mine = Rows<Ranked, RankRow>(Column()));
    }
}

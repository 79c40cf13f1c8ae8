using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The rankings of all jobs in the job arena, beginning with the player's own job.</summary>
public sealed class ArenaRankingsDialog : BaseDialog<ArenaRankingsDialog>
{
    const float SignSize = 92;

    readonly Dictionary<int, ItemSlot> jobs = [];
    readonly WatchedList<Ranked> rows = new();
    RowList<Ranked, RankRow> mine = null!;
    int currentJobIndex;

    protected override void OnShow() => Choose(RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value ?? 0);

    void Choose(int job)
    {
        currentJobIndex = job;
        foreach (var (index, sign) in jobs)
            sign.Color = index == job ? Theme.Gold : Theme.Line;
        RequestRefreshData();
    }

    /// <summary>Requests the ranking of the chosen job. The answer is ignored if another job has been chosen in the meantime.</summary>
    void RequestRefreshData()
    {
        var job = currentJobIndex;
        rows.Forget();
        mine.Show([Ranked.Own(null)]);
        MixDPUtils.GetInstance().BaseRequest(new Int32Data { Value = job }, Messages.JobArenaRanks, (isOk, ranks) =>
        {
            if (job != currentJobIndex || !IsShown)
                return;
            if (!isOk)
            {
                SyncUtils.GetInstance().BadNetWork(RequestRefreshData, Hide);
                return;
            }
            rows.Reset(ranks?.RankArtifactValues.Select(Ranked.Of) ?? []);
            mine.Show([Ranked.Own(ranks?.OwnRankArtifactValue)]);
        });
    }

    ItemSlot Sign(JobTemplate job)
    {
        var sign = jobs[job.index.Value] = ItemSlot(SignSize);
        sign.Sprite = Icons.OfHero(job.index.Value, 0);
        sign.Tapped = () => Choose(job.index.Value);
        return sign;
    }

    protected override Node Build() => Window("排行",
        Row([.. ScriptObjectManager.GetInstance().dataTemplate.jobTemplates.Where(static job => job.isOpenCreate).Select(job => Sign(job).Node)])
            .Spacing(Theme.SmallGap),
        Scroll(Rows<Ranked, RankRow>(RankRow.Height, "榜上还有空位。").Shows(rows)),
        mine = Rows<Ranked, RankRow>(Column()));
}

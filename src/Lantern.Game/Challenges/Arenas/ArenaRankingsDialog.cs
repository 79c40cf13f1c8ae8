/*
 * Shows one job's ranking at a time, with the player's own entry in a separate row below the list.
 * Choosing a job, on opening or by tapping an icon, colours the icons, empties the rows and sends
 * a request whose callback fills them again. The chosen index is what decides whether an answer
 * may still be shown.
 */
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The rankings of all jobs in the job arena, beginning with the player's own job.</summary>
public sealed class ArenaRankingsDialog : BaseDialog<ArenaRankingsDialog>
{
    const float IconSize = 92;

    readonly Dictionary<int, ItemSlot> jobIcons = [];
    readonly WatchedList<RankEntry> rows = new();
    RowList<RankEntry, RankRow> ownRow = null!;
    int currentJobIndex;

    protected override void OnShow() => Choose(RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value ?? 0);

    void Choose(int job)
    {
        currentJobIndex = job;
        foreach (var (index, icon) in jobIcons)
            icon.Color = index == job ? Theme.Gold : Theme.Line;
        RequestRefreshData();
    }

    /// <summary>Requests the ranking of the chosen job. The answer is ignored if another job has been chosen in the meantime.</summary>
    void RequestRefreshData()
    {
        // Kept in a local, so that the callback can compare the job it asked for with the one
        // chosen by then.
        var job = currentJobIndex;
        rows.Forget();
        ownRow.Show([RankEntry.Own(null)]);
        MixDPUtils.GetInstance().BaseRequest(new Int32Data { Value = job }, Messages.JobArenaRanks, (isOk, ranks) =>
        {
            if (job != currentJobIndex || !IsShown)
                return;
            if (!isOk)
            {
                // The retry reads the chosen job again instead of repeating this one.
                SyncUtils.GetInstance().BadNetWork(RequestRefreshData, Hide);
                return;
            }
            // An answer without data leaves the list empty.
            rows.Reset(ranks?.RankArtifactValues.Select(RankEntry.Of) ?? []);
            ownRow.Show([RankEntry.Own(ranks?.OwnRankArtifactValue)]);
        });
    }

    ItemSlot JobIcon(JobTemplate job)
    {
        // Registered under the job's index, because Choose recolours the icons through this
        // dictionary.
        var icon = jobIcons[job.index.Value] = ItemSlot(IconSize);
        icon.Sprite = Icons.OfHero(job.index.Value, 0);
        icon.Tapped = () => Choose(job.index.Value);
        return icon;
    }

    protected override Node Build() => Window("排行",
        Row([.. ScriptObjectManager.GetInstance().dataTemplate.jobTemplates.Where(static job => job.isOpenCreate).Select(job => JobIcon(job).Node)])
            .Spacing(Theme.SmallGap),
        Scroll(Rows<RankEntry, RankRow>(RankRow.Height, "榜上还有空位。").Shows(rows)),
        ownRow = Rows<RankEntry, RankRow>(Column()));
}

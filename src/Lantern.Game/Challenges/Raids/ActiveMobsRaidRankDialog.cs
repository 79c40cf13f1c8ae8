using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The ranking of the mobs raid or of a world boss, with the rewards of each rank.</summary>
public sealed class ActiveMobsRaidRankDialog : BaseDialog<ActiveMobsRaidRankDialog>
{
    readonly WatchedList<RankEntry> entries = new();

    /// <summary>Index of the world boss that is shown; 0 for the mobs raid.</summary>
    int bossIndex;

    protected override void SetUp()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MobsRaidRanks, Refresh);
        messages.On(Messages.WorldBossRanks, RefreshWorldBossRankInfo);
    }

    /// <summary>Shows the ranking of the current or most recent mobs raid.</summary>
    public void OpenForMobsRaid()
    {
        bossIndex = 0;
        entries.Forget();
        Show();
        Request(Messages.MobsRaidRanks);
    }

    public void OpenForWorldBoss(int index)
    {
        bossIndex = index;
        entries.Forget();
        Show();
        Request(Messages.WorldBossRanks, index);
    }

    void Refresh(DamageRankInfo info)
    {
        if (bossIndex == 0)
            Refresh(info, ScriptObjectManager.GetInstance().GetActiveMobsRaidTemplate(info.ActiveIndex)?.mobsRaidSpawnDetail.killMobRankDrops, 1);
    }

    /// <summary>Applies a ranking, unless it belongs to another boss. Some servers don't say which boss it belongs to.</summary>
    void RefreshWorldBossRankInfo(DamageRankInfo info)
    {
        if (bossIndex > 0 && (info.ActiveIndex == 0 || info.ActiveIndex == bossIndex))
            Refresh(info, ScriptObjectManager.GetInstance().GetWorldBossTemplate(bossIndex)?.dropDetail.killMobRankDrops, WorldBossTemplate.ScorePerDamage);
    }

    void Refresh(DamageRankInfo info, List<KillMobRankDrop>? rewards, int divisor) => entries.Reset(info.DamageRankValues.Select(entry =>
        new RankEntry(entry.Rank, entry.RoleId, entry.RoleName, entry.JobIndex, entry.SkinIndex, $"{entry.RankValue / divisor:N0}") { ValueName = "得分" }
            .WithRewards(rewards, showsOne: bossIndex == 0)));

    protected override Node Build() => Window("排行", Scroll(Rows<RankEntry, RankRow>(RankRow.Height, "榜上还有空位。").Shows(entries)));
}

using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The ranking of the mobs raid or of a world boss, with the rewards of each rank.</summary>
public sealed class ActiveMobsRaidRankDialog : BaseDialog<ActiveMobsRaidRankDialog>
{
    readonly WatchedList<Ranked> places = new();

    /// <summary>Index of the world boss that is shown; 0 for the mobs raid.</summary>
    int boss;

    protected override void SetUp()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MobsRaidRanks, Refresh);
        messages.On(Messages.WorldBossRanks, RefreshWorldBossRankInfo);
    }

    /// <summary>Shows the ranking of the current or the last mobs raid.</summary>
    public void AskForMobsRaid()
    {
        boss = 0;
        places.Forget();
        Show();
        Request(Messages.MobsRaidRanks);
    }

    public void AskForWorldBoss(int index)
    {
        boss = index;
        places.Forget();
        Show();
        Request(Messages.WorldBossRanks, index);
    }

    void Refresh(DamageRankInfo info)
    {
        if (boss == 0)
            Refresh(info, ScriptObjectManager.GetInstance().GetActiveMobsRaidTemplate(info.ActiveIndex)?.mobsRaidSpawnDetail.killMobRankDrops, 1);
    }

    /// <summary>Applies a ranking, unless it belongs to another boss. Some servers don't say which boss it belongs to.</summary>
    void RefreshWorldBossRankInfo(DamageRankInfo info)
    {
        if (boss > 0 && (info.ActiveIndex == 0 || info.ActiveIndex == boss))
            Refresh(info, ScriptObjectManager.GetInstance().GetWorldBossTemplate(boss)?.dropDetail.killMobRankDrops, WorldBossTemplate.ScoreRate);
    }

    void Refresh(DamageRankInfo info, List<KillMobRankDrop>? rewards, int rate) => places.Reset(info.DamageRankValues.Select(place =>
        new Ranked(place.Rank, place.RoleId, place.RoleName, place.JobIndex, place.SkinIndex, $"{place.RankValue / rate:N0}")
        {
            Rewards = Ranked.RewardsOf(rewards, place.Rank),
        }));

    protected override Node Build() => Window("排行", Scroll(Rows<Ranked, RankRow>(RankRow.Height, "榜上还有空位。").Shows(places)));
}

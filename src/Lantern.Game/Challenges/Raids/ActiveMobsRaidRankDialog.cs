using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Who has done most against the swarms, or against a boss of the world, and what each place brings.</summary>
public sealed class ActiveMobsRaidRankDialog : BaseDialog<ActiveMobsRaidRankDialog>
{
    readonly WatchedList<Ranked> places = new();

    /// <summary>The boss of the world that it is about; 0 for the swarms.</summary>
    int boss;

    protected override void SetUp()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MobsRaidRanks, Refresh);
        messages.On(Messages.WorldBossRanks, RefreshWorldBossRankInfo);
    }

    /// <summary>Of the swarms that come now, or were the last.</summary>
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

    /// <summary>That of another boss comes too late. Not every server says whose it is.</summary>
    void RefreshWorldBossRankInfo(DamageRankInfo info)
    {
        if (boss > 0 && (info.ActiveIndex == 0 || info.ActiveIndex == boss))
            Refresh(info, ScriptObjectManager.GetInstance().GetWorldBossTemplate(boss)?.dropDetail.killMobRankDrops, WorldBossTemplate.ScoreRate);
    }

    void Refresh(DamageRankInfo info, List<KillMobRankDrop>? rewards, int rate) => places.Reset(info.DamageRankValues.Select(place =>
        new Ranked(place.Rank, place.RoleId, place.RoleName, place.JobIndex, place.SkinIndex, $"{place.RankValue / rate:N0}")
        {
            Gains = Ranked.GainsOf(rewards, place.Rank),
        }));

    protected override Node Build() => Window("排行", Scroll(Rows<Ranked, RankRow>(RankRow.Height, "榜上还有空位。").Shows(places)));
}

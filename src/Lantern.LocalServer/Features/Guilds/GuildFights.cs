namespace Lantern.LocalServer.Features;

/// <summary>
/// A member's fight against a guild boss. It ends when the boss dies, the time is up or the player leaves. Clients don't report leaving, so
/// this is checked every second. After the end, the player still sees the result for a few seconds.
/// </summary>
static class GuildFights
{
    static readonly TimeSpan resultDuration = TimeSpan.FromSeconds(5);

    static readonly Dictionary<Fight, Kind> kinds = new()
    {
        [Fight.GuildHunt] = new(Messages.GuildHunterBossEnd, GuildHunts.Reward, GuildHunts.SendState),
        [Fight.GuildKillableBoss] = new(Messages.GuildShareBossEnd, GuildKillableBosses.Reward, GuildKillableBosses.SendState),
        [Fight.GuildSharedBoss] = new(Messages.GuildShareBossV2End, GuildSharedBosses.Reward, GuildSharedBosses.SendState),
    };

    public static void Add(Routes routes) => routes.EverySecond(static session =>
    {
        var bossFight = session.Get<GuildStrike>();
        if (bossFight.Fight == Fight.None)
            return;
        if (!IsFighting(session, bossFight))
            Close(session, bossFight);
        else if (bossFight.EndsAt <= session.Now && !bossFight.IsOver)
            Finish(session, bossFight);
        else if (bossFight.EndsAt <= session.Now)
        {
            session.Send(kinds[bossFight.Fight].End);
            Fights.End(session, bossFight.Fight);
            Close(session, bossFight);
        }
    });

    public static void SendState(Session session)
    {
        if (session.Get<GuildStrike>() is { Fight: not Fight.None } bossFight && IsFighting(session, bossFight))
            kinds[bossFight.Fight].SendState(session, bossFight);
    }

    /// <summary>Starts a fight, or shows the running fight again.</summary>
    /// <param name="pay">Charges the price of the fight. Not called for a repeated request.</param>
    public static void Begin(Session session, Fight fight, FighterTemplate boss, int seconds, Action pay)
    {
        var bossFight = session.Get<GuildStrike>();
        if ((bossFight.Fight, bossFight.Boss, bossFight.IsOver) != (fight, boss.index.Value, false) || !IsFighting(session, bossFight))
        {
            pay();
            Close(session, bossFight);
            Fights.Begin(session, fight);
            (bossFight.Fight, bossFight.Boss, bossFight.GuildId, bossFight.IsOver) = (fight, boss.index.Value, Guilds.Of(session).Id, false);
            (bossFight.Version, bossFight.EndsAt, bossFight.Damage) = (session.NewId(), session.Now + seconds * 1000L, 0);
        }
        kinds[fight].SendState(session, bossFight);
    }

    /// <summary>
    /// Returns the fight that a client's report belongs to, or null if the report comes too late. If the role is in no such fight, its client is
    /// notified that the fight is over.
    /// </summary>
    public static GuildStrike? Find(Session session, Fight fight, Int64Array2Data report, out long damage)
    {
        damage = Math.Max(0, report.Values.ElementAtOrDefault(1));
        var bossFight = session.Get<GuildStrike>();
        if (bossFight.Fight == fight && IsFighting(session, bossFight))
            return bossFight.Version == report.Values.ElementAtOrDefault(0) && !bossFight.IsOver ? bossFight : null;
        session.Send(kinds[fight].End);
        return null;
    }

    /// <summary>Ends the fight and gives its reward at once.</summary>
    public static void Finish(Session session, GuildStrike bossFight)
    {
        (bossFight.IsOver, bossFight.EndsAt) = (true, session.Now);
        kinds[bossFight.Fight].Reward(session, bossFight);
        kinds[bossFight.Fight].SendState(session, bossFight);
        // Extended only after SendState, so that the client gets a fight without time left.
        bossFight.EndsAt += (long)resultDuration.TotalMilliseconds;
    }

    /// <summary>Rewards the player for a fight against a boss that can be killed, in proportion to the damage dealt.</summary>
    public static void RewardDamage(Session session, GuildHunterBossTemplate boss, long damage)
    {
        var (fullReward, rewardShare) = (boss.dropDetail, Math.Min(1, damage / Math.Max(1f, boss.dropDetail.calculateHP.Value)));
        session.Give(Money.Experience, (long)(fullReward.exp.Value * rewardShare));
        if ((int)(fullReward.guildCoinsNumber.Value * rewardShare) is > 0 and var coins)
            session.GiveOrMail(session.Data.itemTemplates[GuildDonation.CoinItem]!, coins);
    }

    /// <summary>Returns the state of a boss that can be killed.</summary>
    public static GuildBossValue ToBossValue(GuildHunterBossTemplate boss, long damage, long guildId)
    {
        var health = GuildHunts.MaxHealthOf(boss);
        return new()
        {
            Index = boss.index.Value,
            MaxHp = health,
            CurrentHp = health - damage,
            GuildId = guildId,
            TotalDamage = damage,
            IsDead = damage >= health,
        };
    }

    /// <summary>Returns the state of a boss for the player who is fighting it, with the time left.</summary>
    public static GuildBossValue ToBossValue(Session session, GuildStrike bossFight, GuildHunterBossTemplate boss,
        long damage) => new(ToBossValue(boss, damage, bossFight.GuildId))
    {
        Version = bossFight.Version,
        EndTime = bossFight.EndsAt / 1000,
        LeftTime = session.SecondsUntil(bossFight.EndsAt),
    };

    public static IEnumerable<DropInfoValue> SpoilsOf(GuildHunterBossTemplate boss) => boss.dropDetail.allDropValues.Concat(boss.dropDetail.randomDropValues);

    /// <summary>Returns whether the player is still in the fight and in the same guild.</summary>
    static bool IsFighting(Session session, GuildStrike bossFight) => Fights.IsIn(session, bossFight.Fight) && Guilds.Find(session)?.Id == bossFight.GuildId;

    /// <summary>Removes the fight. If it was interrupted, gives its reward first.</summary>
    static void Close(Session session, GuildStrike bossFight)
    {
        if (bossFight is { Fight: not Fight.None, IsOver: false })
            kinds[bossFight.Fight].Reward(session, bossFight);
        bossFight.Fight = Fight.None;
    }

    sealed record Kind(Message End, Action<Session, GuildStrike> Reward, Action<Session, GuildStrike> SendState);
}

/// <summary>A whole fight of a role against one of its guild's bosses, not a single strike.</summary>
sealed class GuildStrike
{
    public Fight Fight;
    public int Boss;
    public long GuildId;
    public long Version;

    /// <summary>When the time is up; once the fight is over, when the player returns to the map.</summary>
    public long EndsAt;
    public long Damage;
    public bool IsOver;
}

namespace Lantern.LocalServer.Features;

/// <summary>
/// Today's rankings of raid damage, by each role's best raid. With a day's first result in a raid, three computer players of similar strength
/// enter the ranking; they try once more some hours later. After midnight the best ranks are rewarded and the rankings start over.
/// </summary>
static class RaidRanks
{
    const int PeopleCount = 3;
    const float MinDamageShare = 0.3f, MaxDamageShare = 0.8f;

    static readonly TimeSpan minRetryTime = TimeSpan.FromHours(1), maxRetryTime = TimeSpan.FromHours(6);

    public static void Add(Routes routes)
    {
        routes.On(Messages.RaidBossRanks, static (session, raid) => FightRanks.ByDamage(session, CurrentDay(session).Of(raid.Value)));
        routes.EverySecond(SimulateRetries);
    }

    public static void AddResult(Session session, RaidBossTemplate raid, long damage)
    {
        var fights = CurrentDay(session).Fights;
        if (!fights.Exists(fight => fight.Raid == raid.index.Value))
            fights.AddRange(Rivals.GetEqualRivals(session, PeopleCount).Select(rival => new RaidFight
            {
                Raid = raid.index.Value, Role = rival, Damage = EstimateDamage(session.For(rival)),
                AgainAt = session.Now + session.Random.Range((int)minRetryTime.TotalMilliseconds, (int)maxRetryTime.TotalMilliseconds),
            }));
        var best = fights.Find(fight => fight.Raid == raid.index.Value && fight.Role == session.RoleId);
        if (best is null)
            fights.Add(best = new RaidFight { Raid = raid.index.Value, Role = session.RoleId });
        best.Damage = Math.Max(best.Damage, damage);
    }

    /// <summary>Returns a computer player's result: a random share of what a full party of its level deals in five minutes of constant attack.</summary>
    static long EstimateDamage(Session rival) =>
        (long)(300 * PartyRules.MaxMembers * BossFighters.DamagePerSecond(rival.Role.StateData.Level) * rival.Random.Range(MinDamageShare, MaxDamageShare));

    static void SimulateRetries(Session session)
    {
        foreach (var fight in CurrentDay(session).Fights.FindAll(fight => fight.AgainAt != 0 && fight.AgainAt <= session.Now))
            (fight.Damage, fight.AgainAt) = (Math.Max(fight.Damage, EstimateDamage(session.For(fight.Role))), 0);
    }

    static RaidDay CurrentDay(Session session)
    {
        var day = session.Get<RaidDay>(0);
        if (day.Day == session.Today)
            return day;
        foreach (var raid in session.Data.raidBossTemplates)
            foreach (var fighter in FightRanks.ByDamage(session, day.Of(raid.index.Value)).RoleDamageRankValues)
                if (session.For(fighter.RoleId) is var winner && !ComputerPlayers.IsOne(winner))
                    Reward(winner, raid, fighter.Rank);
        (day.Day, day.Fights) = (session.Today, []);
        return day;
    }

    static void Reward(Session winner, RaidBossTemplate raid, int rank)
    {
        if (raid.rankRewards.Find(reward => reward.Includes(rank)) is not { } reward)
            return;
        Mails.Send(winner, MailTitle.ChallengeReward,
            $"{DisplayLanguage.GetWord(raid.name, winner.Language)}\n{DisplayLanguage.GetWord("排名", winner.Language)}{DisplayLanguage.ColonIn(winner.Language)}{rank}",
            Drops.Roll(winner.Random, reward.dropDetail.dropInfoValues));
    }

    sealed class RaidDay
    {
        public int Day;
        public List<RaidFight> Fights = [];

        public IEnumerable<(long Role, long Damage)> Of(int raid) =>
            Fights.Where(fight => fight.Raid == raid).Select(static fight => (fight.Role, fight.Damage));
    }

    sealed class RaidFight
    {
        public int Raid;
        public long Role;
        public long Damage;

        /// <summary>Time of a computer player's second try; 0 after it, and for players.</summary>
        public long AgainAt;
    }
}

namespace Lantern.LocalServer.Features;

/// <summary>
/// Who has dealt most in a raid today, each in his best fight. As soon as a player has a place there, three others of his strength have
/// theirs. At midnight the first places are paid, and all is new.
/// </summary>
static class RaidRanks
{
    const int Others = 3;
    const float LeastSkill = 0.3f, MostSkill = 0.8f;

    public static void Add(Routes routes)
    {
        routes.On(Messages.RaidBossRanks, (session, raid) => new RoleDamageRankListData
        {
            RoleDamageRankValues =
            {
                Ranked(session, Today(session), raid.Value).Select(static (fighter, place) => new RoleDamageRankValue
                {
                    RoleId = fighter.Role.Id, RoleName = fighter.Role.Name, JobIndex = fighter.Role.JobId, SkinIndex = fighter.Role.SkinIndex,
                    Damage = fighter.Damage, Rank = place + 1,
                }),
            },
        });
        routes.EverySecond(static session => Today(session));
    }

    public static void Note(Session session, RaidBossTemplate raid, long damage)
    {
        var fights = Today(session).Fights;
        if (!fights.Exists(fight => fight.Raid == raid.index.Value))
            fights.AddRange(Rivals.Party(session, Others).Select(rival => new RaidFight
                { Raid = raid.index.Value, Role = rival, Damage = (long)(Usual(session) * (LeastSkill + session.Random.Value * (MostSkill - LeastSkill))) }));
        var best = fights.Find(fight => fight.Raid == raid.index.Value && fight.Role == session.RoleId);
        if (best is null)
            fights.Add(best = new RaidFight { Raid = raid.index.Value, Role = session.RoleId });
        best.Damage = Math.Max(best.Damage, damage);
    }

    /// <summary>If everybody in a party of that level did nothing but strike, from the first second to the last.</summary>
    static double Usual(Session session) => 300 * Parties.MostMembers * Crowd.DamageASecond(session.Role.StateData.Level);

    static RaidDay Today(Session session)
    {
        var day = session.Get<RaidDay>(0);
        if (day.Day == session.Today)
            return day;
        foreach (var raid in session.Data.raidBossTemplates)
            foreach (var (place, fighter) in Ranked(session, day, raid.index.Value).Index())
                if (session.For(fighter.Role.Id) is var winner && !People.IsOne(winner))
                    Pay(winner, raid, place + 1);
        (day.Day, day.Fights) = (session.Today, []);
        return day;
    }

    /// <summary>Without those who are no more.</summary>
    static IEnumerable<(RoleCard Role, long Damage)> Ranked(Session session, RaidDay day, int raid) => day.Fights
        .Where(fight => fight.Raid == raid && session.Get<RoleData>(fight.Role).StateData is not null)
        .OrderByDescending(static fight => fight.Damage).Select(fight => (RoleCard.Of(session.For(fight.Role)), fight.Damage));

    static void Pay(Session winner, RaidBossTemplate raid, int rank)
    {
        if (raid.rankRewards.Find(reward => reward.Holds(rank)) is not { } reward)
            return;
        Mails.Send(winner, Mails.ChallengeReward, $"{DisplayLanguage.GetWord(raid.name, winner.Language)}\n{DisplayLanguage.GetWord("排名", winner.Language)}:{rank}",
            Drops.Roll(winner.Random, reward.dropDetail.dropInfoValues));
    }

    sealed class RaidDay
    {
        public int Day;
        public List<RaidFight> Fights = [];
    }

    sealed class RaidFight
    {
        public int Raid;
        public long Role;
        public long Damage;
    }
}

namespace Lantern.LocalServer.Features;

/// <summary>
/// Computer players in guilds. They have guilds of their own, answer applications there, donate, and apply to the guilds of players. What
/// they would have done while nobody played is simulated later.
/// </summary>
static class GuildPeople
{
    const int MostWaiting = 3;

    /// <summary>Only a guild with more members than this loses computer players to a player's guild.</summary>
    const int FewestMembers = 5;

    static readonly TimeSpan betweenLooks = TimeSpan.FromSeconds(30);
    static readonly TimeSpan betweenGifts = TimeSpan.FromHours(3);
    static readonly TimeSpan betweenApplications = TimeSpan.FromMinutes(20);
    static readonly TimeSpan longestAbsence = TimeSpan.FromDays(30);

    /// <summary>The guilds of the computer players, strongest first. Their names stay in the language of the world's first player.</summary>
    static readonly Plan[] plans =
    [
        new("灯下客", 4, 8, "先到的人点灯,后到的人添油。"),
        new("夜归人", 2, 8, "回来最晚的人讲故事。"),
        new("慢茶会", 1, 8, "不急,水还没开。"),
        new("空灯巷", 1, 3, "会长出门买灯油,至今未归。", IsLed: false),
    ];

    public static void Add(Routes routes) => routes.EverySecond(Live);

    /// <summary>Translates the notice of a computer players' guild for the reader. Notices by players stay as they are.</summary>
    public static string Read(Session reader, string notice) =>
        Array.Exists(plans, plan => plan.Notice == notice) ? DisplayLanguage.GetWord(notice, reader.Language) : notice;

    /// <summary>Founds the guilds of the computer players, once in each world.</summary>
    public static void Settle(Session session)
    {
        var times = session.Get<GuildTimes>(0);
        if (times.IsSettled)
            return;
        (times.IsSettled, times.PlayedUntil) = (true, session.Now);
        var people = new Queue<Session>(ComputerPlayers.All(session).Select(session.For).OrderByDescending(static person => person.Role.StateData.Level));
        foreach (var plan in plans)
            Create(session, plan, people);
    }

    static void Create(Session session, Plan plan, Queue<Session> people)
    {
        var guild = Guilds.Make(session, DisplayLanguage.GetWord(plan.Name));
        (guild.Notice, guild.Level) = (plan.Notice, plan.Level);
        if (!plan.IsLed)
            guild.Recruiting = GuildRecruiting.Open;
        for (var i = 0; i < plan.Members && people.TryDequeue(out var person); i++)
        {
            Guilds.Enter(person, guild);
            if (i == 0 && plan.IsLed)
                Guilds.Lead(guild, person.RoleId);
        }
        guild.Exp = (GuildRules.GetLevelUpExp(guild.Level) ?? 0) / 3;
        ShareOut(session, guild, guild.Exp + Enumerable.Range(1, guild.Level - 1).Sum(static level => GuildRules.GetLevelUpExp(level) ?? 0));
    }

    /// <summary>Distributes the guild's experience among its members as their contributions, in whole donations. Earlier members get more.</summary>
    static void ShareOut(Session session, Guild guild, long exp)
    {
        var (count, gift) = (guild.MemberIds.Count, GuildDonation.OfSoulStones.Exp);
        for (var i = 0; i < count; i++)
            session.Get<GuildMember>(guild.MemberIds[i]).Contribution = exp * 2 * (count - i) / (count * (count + 1)) / gift * gift;
    }

    static void Live(Session session)
    {
        Settle(session);
        var (times, until) = (session.Get<GuildTimes>(0), session.Now);
        if (Math.Abs(until - times.PlayedUntil) < betweenLooks.TotalMilliseconds)
            return;
        var from = Math.Clamp(times.PlayedUntil, until - (long)longestAbsence.TotalMilliseconds, until);
        times.PlayedUntil = until;
        var people = ComputerPlayers.All(session).ToHashSet();
        foreach (var guild in Guilds.All(session))
        {
            GiveAll(session, guild, people, from, until);
            AnswerAll(session, guild, people);
            if (!RunsItself(guild, people))
                Apply(session, guild, people, until - from);
        }
    }

    static bool RunsItself(Guild guild, HashSet<long> people) => guild.LeaderId == GuildRules.NoLeader || people.Contains(guild.LeaderId);

    /// <summary>Counts the donations of computer players in a period. Each donates at its own times, and only while it is online.</summary>
    static void GiveAll(Session session, Guild guild, HashSet<long> people, long from, long until)
    {
        var gap = (long)betweenGifts.TotalMilliseconds;
        foreach (var person in guild.MemberIds.Where(people.Contains))
            for (var turn = from / gap; turn <= until / gap; turn++)
            {
                var time = (long)((turn + new Random((int)(person * 7919 + turn)).NextDouble()) * gap);
                if (time > from && time <= until && session.For(person) is var giver && ComputerPlayers.IsOnline(giver, time))
                    GuildDonations.Count(giver, guild, GuildDonation.OfSoulStones, session.DayOf(time));
            }
    }

    static void AnswerAll(Session session, Guild guild, HashSet<long> people)
    {
        var runsItself = RunsItself(guild, people);
        foreach (var application in guild.Applications.FindAll(application => application.AnswerAt <= session.Now && (application.IsInvited || runsItself)))
            GuildEntries.Answer(session, guild, application, Guilds.HasRoom(guild));
    }

    static void Apply(Session session, Guild guild, HashSet<long> people, long during)
    {
        var coming = guild.Recruiting == GuildRecruiting.Closed
            ? 0
            : Drops.RoundAtRandom(session.Random, (float)(during / betweenApplications.TotalMilliseconds));
        for (; coming > 0 && Guilds.HasRoom(guild) && GuildEntries.Waiting(guild).Count < MostWaiting; coming--)
        {
            var free = people.Select(session.For).Where(CanCome).OrderBy(static person => Guilds.Find(person) is not null)
                .ThenBy(_ => session.Random.Value).FirstOrDefault();
            if (free is null)
                return;
            Guilds.RemoveMember(free);
            if (guild.Recruiting == GuildRecruiting.Open)
                Guilds.Enter(free, guild);
            else
                GuildEntries.Apply(free, guild);
        }

        bool CanCome(Session person) => Guilds.Find(person) is { } own
            ? own.MemberIds.Count > FewestMembers && RunsItself(own, people) && Guilds.PositionIn(own, person.RoleId) == GuildPosition.Member
            : !guild.Applications.Exists(application => application.RoleId == person.RoleId);
    }

    sealed record Plan(string Name, int Level, int Members, string Notice, bool IsLed = true);

    /// <summary>The time up to which the computer players' part in guilds is simulated.</summary>
    sealed class GuildTimes
    {
        public bool IsSettled;
        public long PlayedUntil;
    }
}

namespace Lantern.LocalServer.Features;

/// <summary>
/// Computer players in guilds. They have guilds of their own, answer applications there, donate, and apply to the guilds of players. What
/// they would have done while nobody played is simulated later.
/// </summary>
static class GuildPeople
{
    const int MaxApplications = 3;

    /// <summary>Only a guild with more members than this loses computer players to a player's guild.</summary>
    const int MinMembers = 5;

    static readonly TimeSpan updateInterval = TimeSpan.FromSeconds(30);
    static readonly TimeSpan donationInterval = TimeSpan.FromHours(3);
    static readonly TimeSpan applicationInterval = TimeSpan.FromMinutes(20);
    static readonly TimeSpan maxAbsence = TimeSpan.FromDays(30);

    /// <summary>Time for which a computer player doesn't apply to players' guilds after one has turned it down or removed it.</summary>
    static readonly TimeSpan rejectionPause = TimeSpan.FromDays(3);

    /// <summary>The notice of a guild whose leader is gone.</summary>
    public const string LeaderlessNotice = "会长出门买灯油,至今未归。";

    /// <summary>The guilds of the computer players, strongest first. Their names stay in the language of the world's first player.</summary>
    static readonly Plan[] plans =
    [
        new("灯下客", 4, 8, "先到的人点灯,后到的人添油。"),
        new("夜归人", 2, 8, "回来最晚的人讲故事。"),
        new("慢茶会", 1, 8, "不急,水还没开。"),
        new("空灯巷", 1, 3, LeaderlessNotice, IsLed: false),
    ];

    public static void Add(Routes routes) => routes.EverySecond(Update);

    /// <summary>Translates the notice of a computer players' guild for the reader. Notices by players stay as they are.</summary>
    public static string TranslateNotice(Session reader, string notice) =>
        Array.Exists(plans, plan => plan.Notice == notice) ? DisplayLanguage.GetWord(notice, reader.Language) : notice;

    /// <summary>Founds the guilds of the computer players, once in each world.</summary>
    public static void EnsureFounded(Session session)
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
        for (var i = 0; i < plan.MemberCount && people.TryDequeue(out var person); i++)
        {
            Guilds.AddMember(person, guild);
            if (i == 0 && plan.IsLed)
                Guilds.SetLeader(guild, person.RoleId);
        }
        guild.Exp = (GuildRules.GetLevelUpExp(guild.Level) ?? 0) / 3;
        DistributeExp(session, guild, guild.Exp + Enumerable.Range(1, guild.Level - 1).Sum(static level => GuildRules.GetLevelUpExp(level) ?? 0));
    }

    /// <summary>Distributes the guild's experience among its members as their contributions, in whole donations. Earlier members get more.</summary>
    static void DistributeExp(Session session, Guild guild, long exp)
    {
        var (count, donation) = (guild.MemberIds.Count, GuildDonation.OfSoulStones.Exp);
        for (var i = 0; i < count; i++)
            session.Get<GuildMember>(guild.MemberIds[i]).Contribution = exp * 2 * (count - i) / (count * (count + 1)) / donation * donation;
    }

    static void Update(Session session)
    {
        EnsureFounded(session);
        var (times, until) = (session.Get<GuildTimes>(0), session.Now);
        if (Math.Abs(until - times.PlayedUntil) < updateInterval.TotalMilliseconds)
            return;
        var from = Math.Clamp(times.PlayedUntil, until - (long)maxAbsence.TotalMilliseconds, until);
        times.PlayedUntil = until;
        var people = ComputerPlayers.All(session).ToHashSet();
        foreach (var guild in Guilds.All(session))
        {
            AddDonations(session, guild, from, until);
            AnswerApplications(session, guild);
            if (!IsComputerRun(session, guild))
                SendApplications(session, guild, people, from, until);
        }
    }

    /// <summary>Must be called when a player's guild turns down or removes someone. Otherwise computer players would apply again at once.</summary>
    public static void OnRejected(Session person) => person.Get<GuildMember>().AppliesAgainAt = person.Now + (long)rejectionPause.TotalMilliseconds;

    static bool IsComputerRun(Session session, Guild guild) =>
        guild.LeaderId == GuildRules.NoLeader || ComputerPlayers.IsOne(session.For(guild.LeaderId));

    /// <summary>Counts the donations of computer players in a period. Each donates at its own times, and only while it is online.</summary>
    static void AddDonations(Session session, Guild guild, long from, long until)
    {
        var interval = (long)donationInterval.TotalMilliseconds;
        foreach (var person in guild.MemberIds.Where(member => ComputerPlayers.IsOne(session.For(member))))
            for (var period = from / interval; period <= until / interval; period++)
            {
                var time = (long)((period + new Random((int)(person * 7919 + period)).NextDouble()) * interval);
                if (time > from && time <= until && session.For(person) is var giver && ComputerPlayers.IsOnline(giver, time))
                    GuildDonations.TryAdd(giver, guild, GuildDonation.OfSoulStones, session.DayOf(time));
            }
    }

    static void AnswerApplications(Session session, Guild guild)
    {
        var isComputerRun = IsComputerRun(session, guild);
        foreach (var application in guild.Applications.FindAll(application =>
            !session.IsStillAhead(application.AnswerAt, GuildEntries.maxAnswerTime) && (application.IsInvited || isComputerRun)))
            GuildEntries.Answer(session, guild, application, Guilds.HasFreeSlot(guild));
    }

    /// <summary>Lets computer players who were online in a period apply to a player's guild, or join it if it is open to all.</summary>
    static void SendApplications(Session session, Guild guild, HashSet<long> people, long from, long until)
    {
        var applicantCount = guild.Recruiting == GuildRecruiting.Closed
            ? 0
            : Drops.RoundAtRandom(session.Random, (float)((until - from) / applicationInterval.TotalMilliseconds));
        for (; applicantCount > 0 && Guilds.HasFreeSlot(guild)
            && (guild.Recruiting == GuildRecruiting.Open || GuildEntries.PendingApplications(guild).Count < MaxApplications); applicantCount--)
        {
            var applicant = people.Select(session.For).Where(CanApply).OrderBy(static person => Guilds.Find(person) is not null)
                .ThenBy(_ => session.Random.Value).FirstOrDefault();
            if (applicant is null)
                return;
            Guilds.RemoveMember(applicant);
            if (guild.Recruiting == GuildRecruiting.Open)
                Guilds.AddMember(applicant, guild);
            else
                GuildEntries.Apply(applicant, guild);
        }

        bool CanApply(Session person) => ComputerPlayers.SeenAt(person, until) >= from
            && !session.IsStillAhead(person.Get<GuildMember>().AppliesAgainAt, rejectionPause)
            && !BlackList.Contains(session.For(guild.LeaderId), person.RoleId) && (Guilds.Find(person) is { } own
            ? own.MemberIds.Count > MinMembers && IsComputerRun(session, own) && Guilds.OfficeIn(own, person.RoleId) == GuildOffice.Member
            : !guild.Applications.Exists(application => application.RoleId == person.RoleId));
    }

    sealed record Plan(string Name, int Level, int MemberCount, string Notice, bool IsLed = true);

    /// <summary>Whether the guilds of the computer players exist, and the time up to which their actions in guilds are simulated.</summary>
    sealed class GuildTimes
    {
        public bool IsSettled;
        public long PlayedUntil;
    }
}

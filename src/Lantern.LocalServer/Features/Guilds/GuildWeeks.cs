namespace Lantern.LocalServer.Features;

/// <summary>
/// The weekly fights against the bosses that all members of a guild attack together. A week begins on Monday. Each member can fight each of these
/// bosses once a day. Computer players do so at random times, even while nobody plays.
/// </summary>
static class GuildWeeks
{
    /// <summary>Days in a week. Day number 0 was a Monday, so a day number divided by 7 gives weeks that begin on Monday.</summary>
    const int DaysPerWeek = 7;

    public const int FightSeconds = 300;

    static readonly TimeSpan day = TimeSpan.FromDays(1);
    static readonly TimeSpan updateInterval = TimeSpan.FromMinutes(1);

    public static void Add(Routes routes) => routes.EverySecond(static session =>
    {
        if (Guilds.Find(session) is { } guild && Math.Abs(session.Now - session.Get<GuildWeek>(guild.Id).PlayedUntil) >= updateInterval.TotalMilliseconds)
            Of(session, guild);
    });

    /// <summary>Returns the guild's current week, including the computer players' fights up to now.</summary>
    public static GuildWeek Of(Session session, Guild guild)
    {
        var (week, number) = (session.Get<GuildWeek>(guild.Id), session.Today / DaysPerWeek);
        // If a new week has begun, this completes the old one before its rewards are sent.
        Update(session, guild, week);
        if (week.Number == number)
            return week;
        GuildSharedBosses.SendUnclaimedRewards(session, week);
        (week.Number, week.PlayedUntil) = (number, session.Now - DaysPerWeek * (long)day.TotalMilliseconds);
        week.Bosses.Clear();
        Update(session, guild, week);
        return week;
    }

    /// <summary>Returns the seconds until the end of the week.</summary>
    public static long SecondsLeft(Session session) => session.SecondsUntilMidnight(DaysPerWeek - session.Today % DaysPerWeek);

    /// <summary>Simulates the computer players' fights since the last call. Each fights at a random time every day, unless it is offline then.</summary>
    static void Update(Session session, Guild guild, GuildWeek week)
    {
        var (from, until, dayLength) = (week.PlayedUntil, session.Now, (long)day.TotalMilliseconds);
        week.PlayedUntil = until;
        if (from == 0)
            return;
        foreach (var person in guild.MemberIds.Select(session.For).Where(ComputerPlayers.IsOne).ToList())
            for (var dayNumber = Math.Max(from, until - DaysPerWeek * dayLength) / dayLength; dayNumber <= until / dayLength; dayNumber++)
            {
                var random = new Random((int)(person.RoleId * 7919 + dayNumber));
                var time = (long)((dayNumber + random.NextDouble()) * dayLength);
                if (time > from && time <= until && time > person.Get<GuildMember>().JoinedAt && session.DayOf(time) / DaysPerWeek == week.Number
                    && ComputerPlayers.IsOnline(person, time))
                    SimulateFights(person, guild, week, random);
            }
    }

    static void SimulateFights(Session person, Guild guild, GuildWeek week, Random random)
    {
        foreach (var boss in person.Data.GuildShareBossTemplates.Where(boss => GuildSharedBosses.IsOpen(boss, guild)))
            GuildSharedBosses.AddDamage(person, guild, week, boss, Damage(person, boss, random));
        foreach (var boss in person.Data.guildHunterBossTemplates.Where(boss => GuildKillableBosses.IsOpen(boss, guild)))
            GuildKillableBosses.AddDamage(person, week, boss, Damage(person, boss, random));
    }

    /// <summary>Returns the damage of a computer player in one fight. It is much lower if the boss has a higher level.</summary>
    static long Damage(Session person, FighterTemplate boss, Random random)
    {
        var levelRatio = Math.Min(1, (double)person.Role.StateData.Level / boss.level.Value);
        return (long)(BossFighters.DamagePerSecond(person.Role.StateData.Level) * FightSeconds * levelRatio * levelRatio
            * BossFighters.Strength(random.NextSingle()));
    }
}

/// <summary>The damage to these bosses in one week, stored under the guild's id.</summary>
sealed class GuildWeek
{
    public int Number;
    /// <summary>The time up to which the fights of computer players are simulated.</summary>
    public long PlayedUntil;

    /// <summary>The bosses by name.</summary>
    public Dictionary<string, GuildWeekBoss> Bosses = [];

    public GuildWeekBoss Of(FighterTemplate boss) => Bosses.TryGetValue(boss.name, out var known) ? known : Bosses[boss.name] = new();
}

sealed class GuildWeekBoss
{
    /// <summary>Damage by role id.</summary>
    public Dictionary<long, long> Damages = [];

    /// <summary>Number of shared rewards that each member has collected, by role id.</summary>
    public Dictionary<long, int> Claimed = [];

    public long Damage => Damages.Values.Sum();

    public void AddDamage(long roleId, long damage) => Damages[roleId] = Damages.GetValueOrDefault(roleId) + damage;
}

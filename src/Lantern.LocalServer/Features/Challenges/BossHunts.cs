namespace Lantern.LocalServer.Features;

/// <summary>
/// Automatic challenges of world bosses. A role with challenges left for a boss is sent into the fight when the boss is alive and the role
/// isn't busy, but only once a day until the boss dies. Players can switch this on and off for each boss.
/// </summary>
static class BossHunts
{
    /// <summary>Challenges that a ticket (an item) adds for one boss, and the maximum for each boss.</summary>
    const int ChallengesPerTicket = 10, MaxChallenges = 20;

    /// <summary>Challenges that the boss hunter service adds each day, for each boss within the role's soul level.</summary>
    const int ChallengesPerDay = 2;

    /// <summary>Waiting time after the role was busy, so that it isn't sent off while returning from another fight.</summary>
    static readonly TimeSpan pause = TimeSpan.FromSeconds(20);

    public static void Add(Routes routes)
    {
        routes.On(Messages.BossAuto, StateOf);
        routes.On(Messages.BossAutoSwitch, Toggle);
        routes.EverySecond(StartNext);
    }

    /// <summary>Adds challenges for a random boss and switches its automatic fights on.</summary>
    public static void AddChallenges(Session session)
    {
        session.RequireSoulLevel(session.Data.worldBossTemplates.Min(static boss => boss.level.Value));
        var candidates = session.Data.worldBossTemplates
            .Where(boss => boss.level.Value <= session.Role.StateData.UnlockLevel && Of(session, boss).Times + ChallengesPerTicket <= MaxChallenges).ToList();
        if (candidates.Count == 0)
            throw new Refusal("自动次数已满");
        var boss = candidates[session.Random.Range(0, candidates.Count)];
        var hunt = Of(session, boss);
        (hunt.Times, hunt.IsOn) = (hunt.Times + ChallengesPerTicket, true);
        session.Say($"{boss.GetName()} · {DisplayLanguage.GetWord("剩余自动次数")}{DisplayLanguage.Colon}{hunt.Times}/{MaxChallenges}");
        session.Send(Messages.BossAuto, StateOf(session));
    }

    static Hunt Of(Session session, WorldBossTemplate boss)
    {
        var hunts = session.Get<Hunts>().Bosses;
        if (!hunts.TryGetValue(boss.index.Value, out var hunt))
            hunts.Add(boss.index.Value, hunt = new Hunt());
        return hunt;
    }

    static BossAutoInfo StateOf(Session session) => new()
    {
        BossAutoValues =
        {
            session.Data.worldBossTemplates.Select(boss => (boss, hunt: Of(session, boss))).Select(static entry => new BossAutoValue
                { BossIndex = entry.boss.index.Value, AutoTimes = entry.hunt.Times, IsOpenAuto = entry.hunt.IsOn, MaxAutoTimes = MaxChallenges }),
        },
    };

    static void Toggle(Session session, Int32Data boss)
    {
        var hunt = Of(session, session.Data.worldBossTemplates[boss.Value] ?? throw new Refusal(404));
        hunt.IsOn = !hunt.IsOn;
        session.Send(Messages.BossAuto, StateOf(session));
    }

    static void StartNext(Session session)
    {
        var hunts = session.Get<Hunts>();
        AddDailyChallenges(session, hunts);
        if (session.Data.worldBossTemplates.FirstOrDefault(IsDue) is not { } boss)
            return;
        if (!Fights.IsAvailable(session) || session.Role.MapData.ChangeMapIndexes.Count > 0)
        {
            hunts.RestsUntil = session.Now + (long)pause.TotalMilliseconds;
            return;
        }
        if (session.IsStillAhead(hunts.RestsUntil, pause))
            return;
        var hunt = Of(session, boss);
        (hunt.Times, hunt.Version, hunt.Day) = (hunt.Times - 1, WorldBosses.VersionOf(session, boss), session.Today);
        WorldBosses.StartFight(session, boss);
        session.Send(Messages.BossAuto, StateOf(session));

        bool IsDue(WorldBossTemplate boss) => Of(session, boss) is { IsOn: true, Times: > 0 } hunt
            && WorldBosses.CanFight(session, boss) && (hunt.Version != WorldBosses.VersionOf(session, boss) || hunt.Day != session.Today);
    }

    static void AddDailyChallenges(Session session, Hunts hunts)
    {
        if (hunts.Day == session.Today || Vip.DaysLeft(session, VipTypes.VIPBossHunter) == 0)
            return;
        hunts.Day = session.Today;
        foreach (var boss in session.Data.worldBossTemplates.Where(boss => boss.level.Value <= session.Role.StateData.UnlockLevel))
            Of(session, boss).Times = Math.Min(MaxChallenges, Of(session, boss).Times + ChallengesPerDay);
        session.Send(Messages.BossAuto, StateOf(session));
    }

    sealed class Hunts
    {
        /// <summary>The last day on which the boss hunter service has added challenges, counted like <see cref="Session.Today"/>.</summary>
        public int Day;
        public long RestsUntil;
        public Dictionary<int, Hunt> Bosses = [];
    }

    sealed class Hunt
    {
        public int Times;
        public bool IsOn;

        /// <summary>
        /// The boss's <see cref="WorldBosses.VersionOf"/> in the role's last automatic fight. Until it changes, the role isn't sent again on that day.
        /// </summary>
        public int Version;

        /// <summary>The day of the last automatic fight, counted like <see cref="Session.Today"/>.</summary>
        public int Day;
    }
}

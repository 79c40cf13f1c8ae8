namespace Lantern.LocalServer.Features;

/// <summary>
/// Rival parties. In places with treasure, a party about as strong as the player's appears now and then and starts a fight. The client simulates it
/// and reports each fighter's health every second; the server decides who has won. Losing costs nothing.
/// </summary>
static class RivalParties
{
    const int ArenaTokensPerVictory = 2;

    static readonly TimeSpan minInterval = TimeSpan.FromMinutes(10), maxInterval = TimeSpan.FromMinutes(20);

    /// <summary>Rivals don't appear within this time after another fight. If they are overdue for longer, the player was away, and they come later.</summary>
    static readonly TimeSpan pause = TimeSpan.FromMinutes(1);

    /// <summary>If the fight isn't decided within this time, the rivals retreat.</summary>
    static readonly TimeSpan maxDuration = TimeSpan.FromMinutes(5);

    public static void Add(Routes routes)
    {
        routes.On(Messages.MapBattleReport, HandleReport);
        routes.On(Messages.MapBattleExit, GiveUp);
        routes.EverySecond(Update);
    }

    static void Update(Session session)
    {
        var encounter = session.Get<Encounter>();
        if (encounter.Version != 0)
        {
            if (!Fights.IsIn(session, Fight.RivalParty))
                (encounter.Version, encounter.ComesAt) = (0, 0);
            else if (Math.Abs(session.Now - encounter.ComesAt) > maxDuration.TotalMilliseconds)
            {
                session.Say("对方无心恋战,退走了");
                End(session);
                session.Send(Messages.MapBattleEnd);
            }
            return;
        }
        if (Maps.PlaceOf(session).mapPvpType != MapPVPType.Share || session.Role.MapData.ChangeMapIndexes.Count > 0)
            encounter.ComesAt = 0;
        // No visit is planned, or the player was away when the rivals were due.
        else if (encounter.ComesAt == 0
            || !session.IsStillAhead(encounter.ComesAt, maxInterval) && Math.Abs(session.Now - encounter.ComesAt) > pause.TotalMilliseconds)
            encounter.ComesAt = session.Now + session.Random.Range((int)minInterval.TotalMilliseconds, (int)maxInterval.TotalMilliseconds);
        else if (Fights.IsInAny(session))
            encounter.ComesAt = Math.Max(encounter.ComesAt, session.Now + (long)pause.TotalMilliseconds);
        else if (session.Now >= encounter.ComesAt)
            BeginFight(session);
    }

    public static void BeginFight(Session session)
    {
        var encounter = session.Get<Encounter>();
        encounter.Own = Parties.MemberIds(session);
        (encounter.Version, encounter.ComesAt, encounter.Rivals) = (session.NewId(), session.Now, Rivals.GetOpponents(session, encounter.Own));
        Fights.Begin(session, Fight.RivalParty);
        SendState(session);
    }

    /// <summary>Sends the fight. The player's party is the challenger, which the client puts on the left.</summary>
    public static void SendState(Session session)
    {
        var encounter = session.Get<Encounter>();
        session.Send(Messages.MapBattle, new MapBattleStatus
        {
            Version = encounter.Version,
            ChallengerRoleId = session.RoleId,
            TargetRoleId = encounter.Rivals[0],
            ChallengerTeamMembers = { encounter.Own.Select(MemberOf) },
            EnemiesTeamMembers = { encounter.Rivals.Select(MemberOf) },
            ChallengerTotalLevel = LevelOf(encounter.Own),
            TargetTotalLevel = LevelOf(encounter.Rivals),
            BattleStartTime = encounter.ComesAt / 1000,
        });

        int LevelOf(List<long> party) => party.Sum(member => session.For(member).Role.StateData.Level);

        // The client knows how much health each fighter has left.
        static MapBattleTeamMemberValue MemberOf(long role) => new() { RoleId = role, CurrentHp = MapBattle.UnknownHp };
    }

    static void HandleReport(Session session, MapBattleStatus report)
    {
        if (report.Version != session.Get<Encounter>().Version || report.Version == 0)
            session.Send(Messages.MapBattleEnd);
        else if (IsBeaten(report.EnemiesTeamMembers))
            Finish(session, report, isWon: true);
        else if (IsBeaten(report.ChallengerTeamMembers))
            Finish(session, report, isWon: false);

        static bool IsBeaten(IEnumerable<MapBattleTeamMemberValue> party) => party.All(static member => member.CurrentHp == 0);
    }

    static void GiveUp(Session session)
    {
        if (session.Get<Encounter>().Version is > 0 and var version)
            Finish(session, new MapBattleStatus { Version = version, ChallengerRoleId = session.RoleId }, isWon: false);
        else
            session.Send(Messages.MapBattleEnd);
    }

    static void Finish(Session session, MapBattleStatus status, bool isWon)
    {
        End(session);
        session.Send(Messages.MapBattle, new MapBattleStatus(status) { Status = MapBattle.Over, Result = isWon });
        if (isWon)
            Arenas.GiveTokens(session, ArenaTokensPerVictory);
    }

    static void End(Session session)
    {
        var encounter = session.Get<Encounter>();
        (encounter.Version, encounter.ComesAt) = (0, 0);
        Fights.End(session, Fight.RivalParty);
    }

    sealed class Encounter
    {
        /// <summary>Id of the running fight, or 0.</summary>
        public long Version;

        /// <summary>Time at which the rivals appear or have appeared. 0 if none are expected.</summary>
        public long ComesAt;

        /// <summary>Role ids of the player's party.</summary>
        public List<long> Own = [];
        public List<long> Rivals = [];
    }
}

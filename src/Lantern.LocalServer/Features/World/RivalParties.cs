namespace Lantern.LocalServer.Features;

/// <summary>
/// Where treasure lies, a party of rivals comes along now and then, as strong as the player's, and wants the place for itself. The
/// client fights for both and tells every second who has how much life left; here it is decided. Who loses loses nothing.
/// </summary>
static class RivalParties
{
    const int Prize = 2;

    static readonly TimeSpan soonest = TimeSpan.FromMinutes(10), latest = TimeSpan.FromMinutes(20);

    /// <summary>Nobody is met on the way out of another fight, or into the game.</summary>
    static readonly TimeSpan rest = TimeSpan.FromMinutes(1);

    /// <summary>Rivals who haven't won by then have had enough.</summary>
    static readonly TimeSpan longestFight = TimeSpan.FromMinutes(5);

    public static void Add(Routes routes)
    {
        routes.On(Messages.MapBattleReport, Judge);
        routes.On(Messages.MapBattleExit, GiveUp);
        routes.EverySecond(GoOn);
    }

    static void GoOn(Session session)
    {
        var encounter = session.Get<Encounter>();
        if (encounter.Version != 0)
        {
            if (!Fights.IsIn(session, Fight.RivalParty))
                (encounter.Version, encounter.ComesAt) = (0, 0);
            else if (session.Now - encounter.ComesAt > longestFight.TotalMilliseconds)
            {
                session.Say("对方无心恋战,退走了");
                End(session);
                session.Send(Messages.MapBattleEnd);
            }
            return;
        }
        if (Maps.Place(session).mapPvpType != MapPVPType.Share || session.Role.MapData.ChangeMapIndexes.Count > 0)
            encounter.ComesAt = 0;
        // Who was away when they came has missed them.
        else if (encounter.ComesAt == 0 || session.Now - encounter.ComesAt > rest.TotalMilliseconds)
            encounter.ComesAt = session.Now + session.Random.Range((int)soonest.TotalMilliseconds, (int)latest.TotalMilliseconds);
        else if (Fights.IsInAny(session))
            encounter.ComesAt = Math.Max(encounter.ComesAt, session.Now + (long)rest.TotalMilliseconds);
        else if (session.Now >= encounter.ComesAt)
            Meet(session);
    }

    public static void Meet(Session session)
    {
        var encounter = session.Get<Encounter>();
        encounter.Own = Parties.Members(session);
        (encounter.Version, encounter.ComesAt, encounter.Rivals) = (session.NewId(), session.Now, Rivals.Against(session, encounter.Own));
        Fights.Begin(session, Fight.RivalParty);
        Show(session);
    }

    /// <summary>Who was here first stands on the left.</summary>
    public static void Show(Session session)
    {
        var encounter = session.Get<Encounter>();
        session.Send(Messages.MapBattle, new MapBattleStatus
        {
            Version = encounter.Version,
            ChallengerRoleId = session.RoleId,
            TargetRoleId = encounter.Rivals[0],
            ChallengerTeamMembers = { encounter.Own.Select(Unsaid) },
            EnemiesTeamMembers = { encounter.Rivals.Select(Unsaid) },
            ChallengerTotalLevel = LevelOf(encounter.Own),
            TargetTotalLevel = LevelOf(encounter.Rivals),
            BattleStartTime = encounter.ComesAt / 1000,
        });

        int LevelOf(List<long> party) => party.Sum(member => session.For(member).Role.StateData.Level);

        // How much life each has left, the client knows.
        static MapBattleTeamMemberValue Unsaid(long role) => new() { RoleId = role, CurrentHp = MapBattle.UnsaidHp };
    }

    static void Judge(Session session, MapBattleStatus report)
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
            Arenas.Pay(session, Prize);
    }

    static void End(Session session)
    {
        var encounter = session.Get<Encounter>();
        (encounter.Version, encounter.ComesAt) = (0, 0);
        Fights.End(session, Fight.RivalParty);
    }

    sealed class Encounter
    {
        /// <summary>Of the fight that goes on, 0 when none does.</summary>
        public long Version;

        /// <summary>When the rivals come, or have come; 0 where none do.</summary>
        public long ComesAt;
        public List<long> Own = [];
        public List<long> Rivals = [];
    }
}

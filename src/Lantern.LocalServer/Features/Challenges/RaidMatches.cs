/*
 * Runs the search as a small state machine in RaidSearch, where Raid is 0 while nothing is sought.
 * Begin fills that state, AddCompanion moves it on with the timer, and End or Cancel clears it.
 * The client gets the whole list of heroes after each change. With a full list, AddCompanion ends
 * the search itself and hands the raid and the role ids to RaidBosses.Begin.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Finds companions for a raid: a computer player joins every few seconds, and the raid starts with the fourth hero.</summary>
static class RaidMatches
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.RaidBossSoloStart, Begin);
        routes.On(Messages.RaidBossMatch, session => session.Get<RaidSearch>().Raid != 0 ? StateOf(session) : null);
        routes.On(Messages.RaidBossMatchEnd, End);
        routes.EverySecond(AddCompanion);
    }

    /// <summary>Cancels the search without notifying the client. Needed when a role enters the game again.</summary>
    public static void Cancel(Session session) => session.Get<RaidSearch>().Raid = 0;

    static void Begin(Session session, Int32Data index)
    {
        var (raid, search) = (RaidBosses.GetRaid(session, index.Value), session.Get<RaidSearch>());
        // A repeated request for the same raid keeps the companions found so far and only sends
        // the state again. Another raid starts a new list that holds just the player.
        if (search.Raid != raid.index.Value)
        {
            (search.Raid, search.Roles) = (raid.index.Value, [session.RoleId]);
            search.NextAt = Rivals.NextCompanionAt(session);
        }
        session.Send(Messages.RaidBossMatch, StateOf(session));
    }

    static void End(Session session)
    {
        Cancel(session);
        session.Send(Messages.RaidBossMatchEnd);
    }

    /// <summary>Adds the next companion. Cancels the search if the role is in a fight by now.</summary>
    static void AddCompanion(Session session)
    {
        var search = session.Get<RaidSearch>();
        if (search.Raid == 0 || session.IsStillAhead(search.NextAt, Rivals.maxCompanionDelay))
            return;
        if (Fights.IsInAny(session))
        {
            // End rather than Cancel, so that the client learns that the search is over.
            End(session);
            return;
        }
        search.Roles.Add(Rivals.GetCompanion(session, search.Roles).RoleId);
        search.NextAt = Rivals.NextCompanionAt(session);
        session.Send(Messages.RaidBossMatch, StateOf(session));
        if (search.Roles.Count < PartyRules.MaxMembers)
            return;
        // Raid is copied and cleared before the raid begins, so a later tick can't add a fifth
        // hero.
        var raid = search.Raid;
        search.Raid = 0;
        RaidBosses.Begin(session, RaidBosses.GetRaid(session, raid), search.Roles);
    }

    static RaidBossMatchingData StateOf(Session session)
    {
        var search = session.Get<RaidSearch>();
        return new()
        {
            RaidBossIndex = search.Raid,
            MatchRoleInfos =
            {
                search.Roles.Select(role => RoleCard.Of(session.For(role))).Select(static role => new MatchRoleInfo
                    {
                        RoleId = role.Id, RoleName = role.Name, Level = role.Level, JobIndex = role.JobId, SkinIndex = role.SkinIndex,
                        AttackPower = role.HunterValue,
                        MatchStatus = SeekerStatus.WaitsForFullParty,
                    }),
            },
        };
    }

    sealed class RaidSearch
    {
        /// <summary>
        /// Index of the raid that is sought, or 0 without a search.
        /// </summary>
        public int Raid;
        public long NextAt;
        public List<long> Roles = [];
    }
}

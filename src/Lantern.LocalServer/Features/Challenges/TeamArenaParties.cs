namespace Lantern.LocalServer.Features;

/// <summary>Parties for the team arena. Their score begins with that of the founder.</summary>
sealed class TeamArenaParties : FightParties<TeamArenaParties, ArenaParty, ArenaFighter>
{
    /// <summary>Points that a player loses by leaving a party.</summary>
    const int LeavingPenalty = 20;

    public static void Add(Routes routes)
    {
        routes.On(Messages.TeamArenaSeeking, session => SeekParty(session, true));
        routes.On(Messages.TeamArenaSeekingEnd, session => SeekParty(session, false));
        routes.On(Messages.TeamArenaCreation, session => Create(session));
        routes.On(Messages.TeamArenaLeave, Leave);
        routes.On(Messages.TeamArenaSeekers, List);
        routes.On(Messages.TeamArenaInvitation, Invite);
        routes.On(Messages.TeamArenaRemoval, Dismiss);
        routes.On(Messages.TeamArenaLeader, ChangeLeader);
        routes.EverySecond(AddCompanion);
    }

    protected override void RequireAccess(Session session) => Arenas.RequireSoulLevel(session);

    protected override void OnFounded(Session founder, ArenaParty party) => party.Score = founder.Get<ArenaFighter>().Score;

    protected override void OnLeaving(Session player, ArenaParty party)
    {
        TeamArena.GiveUp(player, party);
        player.Get<ArenaFighter>().Score = Math.Max(0, party.Score - LeavingPenalty);
    }

    /// <summary>Starts or stops the search for a party. A role that already has a party can't search.</summary>
    static void SeekParty(Session session, bool isSeeking)
    {
        Arenas.RequireSoulLevel(session);
        SetSeeking(session, isSeeking && Find(session) is null);
    }

    static TeamArenaFLGRoles List(Session session, Int32Data page)
    {
        var (shown, index, last) = ListSeekers(session, page.Value);
        return new() { PageIndex = index, MaxPageIndex = last, MemberBaseInfos = { shown } };
    }
}

sealed class ArenaParty : FightParty
{
    public const int InitialScore = 1000;

    public int Score = InitialScore;

    /// <summary>Unix time in milliseconds until which the party can't start another fight.</summary>
    public long TruceUntil;

    public TimedFight Fight = new();

    /// <summary>Role id of the player whose client simulates the fight.</summary>
    public long Fighter;

    /// <summary>Index of the opposing party in the league.</summary>
    public int Foe;

    /// <summary>Role ids of the opponents.</summary>
    public List<long> Foes = [];

    /// <summary>Time of the next challenge by a party of computer players; 0 = not set yet.</summary>
    public long ChallengedAt;

    /// <summary>Limits the defeats in such challenges.</summary>
    public DefeatLimit Guard = new();
}

sealed class ArenaFighter : FightPartyMember
{
    /// <summary>The score of the next party that the role founds.</summary>
    public int Score = ArenaParty.InitialScore;
}

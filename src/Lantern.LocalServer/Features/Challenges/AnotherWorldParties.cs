namespace Lantern.LocalServer.Features;

/// <summary>Parties for the battles in other worlds.</summary>
sealed class AnotherWorldParties : FightParties<AnotherWorldParties, AnotherWorldParty, AnotherWorldTraveller>
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.AnotherWorldCreation, session => Create(session));
        routes.On(Messages.AnotherWorldParty, CreateFromMapParty);
        routes.On(Messages.AnotherWorldSeeking, ToggleSeeking);
        routes.On(Messages.AnotherWorldSeekers, List);
        routes.On(Messages.AnotherWorldInvitation, Invite);
        routes.On(Messages.AnotherWorldRemoval, Dismiss);
        routes.On(Messages.AnotherWorldLeader, ChangeLeader);
        routes.On(Messages.AnotherWorldLeave, Leave);
        routes.EverySecond(AddCompanion);
    }

    protected override void RequireAccess(Session session) => AnotherWorlds.RequireSoulLevel(session);

    protected override bool CanJoin(Session person) => AnotherWorlds.ChallengesLeft(person) > 0;

    protected override void OnLeaving(Session player, AnotherWorldParty party) => AnotherWorldBattles.Quit(player);

    /// <summary>Founds a party with the members of the player's party on the map, except those who can't come.</summary>
    static void CreateFromMapParty(Session session)
    {
        var party = Create(session);
        foreach (var mate in Parties.MemberIds(session).Select(session.For).Where(mate => mate.RoleId != session.RoleId))
            if (ComputerPlayers.IsOne(mate) || mate.IsPlaying && AnotherWorlds.IsOpenFor(mate) && Find(mate) is null)
                Join(mate, party);
            else
                session.Say($"{mate.NameInText}暂时不能同行");
    }

    static void ToggleSeeking(Session session)
    {
        var isSeeking = session.Get<AnotherWorldTraveller>().IsSeeking;
        if (!isSeeking)
            AnotherWorlds.RequireSoulLevel(session);
        SetSeeking(session, !isSeeking);
    }

    static TeamLFGRoles List(Session session, Int32Data page)
    {
        var (shown, index, last) = ListSeekers(session, page.Value);
        return new() { PageIndex = index, MaxPageIndex = last, MemberBaseInfos = { shown } };
    }
}

sealed class AnotherWorldParty : FightParty
{
    /// <summary>Id of the gate behind which the party is fighting, or 0.</summary>
    public long Gate;

    /// <summary>Players who have entered the current battle, even if they left it again.</summary>
    public List<long> Fighters = [];

    /// <summary>Earliest start of the next battle, in Unix milliseconds. Until then, the players return from the previous one.</summary>
    public long ReadyAt;
}

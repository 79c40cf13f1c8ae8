namespace Lantern.LocalServer.Features;

/// <summary>Who goes to another world together.</summary>
sealed class AnotherWorldParties : FightParties<AnotherWorldParties, AnotherWorldParty, AnotherWorldTraveller>
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.AnotherWorldCreation, session => Found(session));
        routes.On(Messages.AnotherWorldParty, BringMapParty);
        routes.On(Messages.AnotherWorldSeeking, SeekOrStop);
        routes.On(Messages.AnotherWorldSeekers, List);
        routes.On(Messages.AnotherWorldInvitation, Invite);
        routes.On(Messages.AnotherWorldRemoval, Dismiss);
        routes.On(Messages.AnotherWorldLeader, Lead);
        routes.On(Messages.AnotherWorldLeave, Leave);
        routes.EverySecond(Fill);
    }

    protected override void Check(Session session) => AnotherWorlds.Check(session);

    protected override bool CanCome(Session person) => AnotherWorlds.ChallengesLeft(person) > 0;

    protected override void OnLeaving(Session player, AnotherWorldParty party) => AnotherWorldBattles.Quit(player);

    /// <summary>All who can come.</summary>
    static void BringMapParty(Session session)
    {
        var party = Found(session);
        foreach (var mate in Parties.Members(session).Select(session.For).Where(mate => mate.RoleId != session.RoleId))
            if (People.IsOne(mate) || mate.IsPlaying && AnotherWorlds.IsOpenFor(mate) && Find(mate) is null)
                Join(mate, party);
            else
                session.Say($"{mate.NameInText}暂时不能同行");
    }

    static void SeekOrStop(Session session)
    {
        var isSeeking = session.Get<AnotherWorldTraveller>().IsSeeking;
        if (!isSeeking)
            AnotherWorlds.Check(session);
        Seek(session, !isSeeking);
    }

    static TeamLFGRoles List(Session session, Int32Data page)
    {
        var (shown, index, last) = ListSeekers(session, page.Value);
        return new() { PageIndex = index, MaxPageIndex = last, MemberBaseInfos = { shown } };
    }
}

sealed class AnotherWorldParty : FightParty
{
    /// <summary>Behind which it fights.</summary>
    public long Gate;

    /// <summary>The players who have been there in this fight.</summary>
    public List<long> Fighters = [];

    /// <summary>After a fight everybody has to come home first.</summary>
    public long ReadyAt;
}

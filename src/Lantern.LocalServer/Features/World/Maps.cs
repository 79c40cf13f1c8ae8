namespace Lantern.LocalServer.Features;

/// <summary>The places of the roles, and their journeys along the roads.</summary>
static class Maps
{
    static readonly TimeSpan stepDuration = TimeSpan.FromSeconds(3);

    public static void Add(Routes routes)
    {
        routes.On(Messages.JoinGame, Enter);
        routes.On(Messages.Travel, (session, target) => Travel(session, target.Value));
        routes.On(Messages.Transfer, (session, target) => Transfer(session, target.Value));
        routes.EverySecond(ContinueJourney);
    }

    public static MapNodeTemplate PlaceOf(Session session) => session.Data.mapNodeTemplates[session.Role.MapData.MapIndex]!;

    /// <summary>Returns the index of the place where the role's journey ends, or of its current place if it isn't travelling.</summary>
    public static int Destination(Session session) => session.Role.MapData.ChangeMapIndexes.LastOrDefault(session.Role.MapData.MapIndex);

    /// <summary>Moves the role to a place. The computer players in its party come along.</summary>
    public static void Arrive(Session session, MapNodeTemplate place, IEnumerable<int>? placesAhead = null)
    {
        MapTurns.Begin(session, place, [.. placesAhead ?? []]);
        foreach (var mate in Parties.MemberIds(session).Select(session.For).Where(mate => mate.RoleId == session.RoleId || ComputerPlayers.IsOne(mate)))
            mate.Role.StateData.MapIndex = place.index.Value;
        Fights.ReturnToMap(session);
        session.Send(Messages.MapChange, session.Role.MapData);
        OtherPlayers.SendAfterArrival(session);
    }

    /// <summary>Puts the role into the game. The response has the same type as the record that stores the role's challenge points.</summary>
    static RoleJoinGameData Enter(Session session)
    {
        session.Enter();
        Fights.ReturnToMap(session);
        RaidMatches.Cancel(session);
        MapTurns.RestartIfDataChanged(session);
        OtherPlayers.SendAfterArrival(session);
        return new(session.Get<RoleJoinGameData>()) { MapData = session.Role.MapData, TeamData = Parties.Of(session) };
    }

    /// <summary>
    /// Starts a journey. Always answered with the role's place, because that also ends any fight, and the client repeats the request until the
    /// answer comes. A role that is already on its way to the target continues its journey.
    /// </summary>
    static void Travel(Session session, int target)
    {
        var map = session.Role.MapData;
        if (session.Data.mapNodeTemplates[target] is { } place && target != map.MapIndex && target != map.ChangeMapIndexes.LastOrDefault()
            && MayEnter(session, place))
        {
            var road = PlaceOf(session).GetRoad(place);
            Arrive(session, road[0], road.Skip(1).Select(static step => step.index.Value));
        }
        else
        {
            Fights.ReturnToMap(session);
            session.Send(Messages.MapChange, map);
        }
    }

    static bool MayEnter(Session session, MapNodeTemplate place)
    {
        var state = session.Role.StateData;
        var obstacle = place.FindUnmetRequirement(PlaceOf(session), state.UnlockLevel, session.Get<RoleJoinGameData>().ChallengeValue, state.AttackPower);
        if (obstacle is { } missing)
            session.Say(missing.Text);
        return obstacle is null;
    }

    static void ContinueJourney(Session session)
    {
        var map = session.Role.MapData;
        if (Fights.IsAvailable(session) && map.ChangeMapIndexes.Count > 0 && Math.Abs(session.Now - map.StartSpawnTime) >= stepDuration.TotalMilliseconds)
            Arrive(session, session.Data.mapNodeTemplates[map.ChangeMapIndexes[0]]!, map.ChangeMapIndexes.Skip(1).ToList());
    }

    /// <summary>Moves the role directly to one of the destinations offered at its place, for souls.</summary>
    static void Transfer(Session session, int target)
    {
        var ride = PlaceOf(session).Destinations.FirstOrDefault(ride => ride.target.index.Value == target) ?? throw new Refusal("距离过远");
        session.RequireSoulLevel(ride.target.unlockLevel.Value);
        session.Pay(Money.Souls, ride.cost);
        Arrive(session, ride.target);
    }
}

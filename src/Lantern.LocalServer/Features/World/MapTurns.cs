namespace Lantern.LocalServer.Features;

/// <summary>
/// The monsters of a place, which come in groups called turns. The client fights them and reports how many are left; each kill is rewarded
/// once. The turn counter is never reset, so that a late report can be assigned to its turn.
/// </summary>
static class MapTurns
{
    /// <summary>A client that reports another turn this long after the current one began has missed a message.</summary>
    static readonly TimeSpan maxReportDelay = TimeSpan.FromSeconds(8);

    public static void Add(Routes routes) => routes.On(Messages.MapReport, Report);

    /// <summary>Starts the next turn. If there are places ahead on the role's journey, it meets no monsters.</summary>
    public static void Begin(Session session, MapNodeTemplate place, List<int> placesAhead)
    {
        var before = session.Role.MapData;
        // The ended turn is kept in a record of its own, so that kills reported late still count.
        var previous = session.Get<RoleMapData>();
        (previous.MapIndex, previous.TurnCounter, previous.TurnIndex) = (before.MapIndex, before.TurnCounter, before.TurnIndex);
        previous.MobDamages.Clear();
        previous.MobDamages.Add(before.MobDamages);

        var turns = place.spawnDetail.turnValues;
        session.Role.MapData = new RoleMapData
        {
            MapIndex = place.index.Value,
            TurnCounter = before.TurnCounter + 1,
            TurnIndex = turns.Count == 0 || before.MapIndex != place.index.Value ? 0 : (before.TurnIndex + 1) % turns.Count,
            StartSpawnTime = session.Now,
            SpawnDelay = SpawnDetail.MinDelay,
            ChangeMapIndexes = { placesAhead },
        };
        if (placesAhead.Count == 0 && turns.Count > 0)
            session.Role.MapData.MobDamages.Add(Spoils.MonstersOf(turns[session.Role.MapData.TurnIndex]));
    }

    /// <summary>Starts a new turn if the data of the place has changed since the role was last in the game.</summary>
    public static void RestartIfDataChanged(Session session)
    {
        var map = session.Role.MapData;
        var place = session.Data.mapNodeTemplates[map.MapIndex];
        if (place is null || map.ChangeMapIndexes.Any(next => session.Data.mapNodeTemplates[next] is null))
            Begin(session, place ?? session.Data.mapNodeTemplates[MapNodeTemplate.StartVillage]!, []);
        else if (map.ChangeMapIndexes.Count == 0 && !map.MobDamages.Select(static mob => mob.MobIndex).SequenceEqual(Expected(place)))
            Begin(session, place, []);

        IEnumerable<int> Expected(MapNodeTemplate place) =>
            place.spawnDetail.turnValues.ElementAtOrDefault(map.TurnIndex)?.mobInfoValues.Select(static mob => mob.monsterTemplate.index.Value) ?? [];
    }

    static void Report(Session session, RoleMapData report)
    {
        var map = session.Role.MapData;
        if (report.TurnCounter == map.TurnCounter)
        {
            if (Spoils.HaveSpawned(session, map.StartSpawnTime) && RewardKills(session, map, report))
                BeginNext(session);
            return;
        }
        if (session.Get<RoleMapData>() is var previous && report.TurnCounter == previous.TurnCounter)
            RewardKills(session, previous, report);
        if (Math.Abs(session.Now - map.StartSpawnTime) > maxReportDelay.TotalMilliseconds)
            session.Send(report.MapIndex == map.MapIndex ? Messages.NextWave : Messages.MapChange, map);
    }

    /// <summary>Starts the next turn. A role without enough challenge points for a place with treasure is sent away instead.</summary>
    static void BeginNext(Session session)
    {
        var place = Maps.PlaceOf(session);
        if (!ChallengePoints.CanStay(session, place) && (place.backMapNode ?? place.rodeNode.parent) is { } back)
        {
            session.Say("挑战点用完了,先回附近攒一攒。");
            // A role that has just entered a fight leaves the place after it.
            if (Fights.IsInAny(session))
                Begin(session, place, [back.index.Value]);
            else
                Maps.Arrive(session, back);
            return;
        }
        Begin(session, place, []);
        session.Send(Messages.NextWave, session.Role.MapData);
    }

    /// <summary>Rewards reported kills, and with the last monster the whole turn. Returns whether this report ended the turn.</summary>
    static bool RewardKills(Session session, RoleMapData map, RoleMapData report)
    {
        var place = session.Data.mapNodeTemplates[map.MapIndex]!;
        var isOver = map.MobDamages.All(static mob => mob.MobLeftNum == 0);
        if (isOver || place.spawnDetail.turnValues.ElementAtOrDefault(map.TurnIndex) is not { } turn)
            return false;
        foreach (var (mob, kills) in Spoils.CountKills(turn, map.MobDamages, report.MobDamages))
        {
            Spoils.Reward(session, mob.dropDetail, kills, place.unlockLevel.Value, ShareOf(session));
            for (var i = 0; i < kills; i++)
                Spoils.GiveLoot(session, mob.dropDetail.dropInfoValues, ShareOf(session));
            MobCards.AddKills(session, MobCardKind.Idle, mob.monsterTemplate, kills);
        }
        if (map.MobDamages.Any(static mob => mob.MobLeftNum > 0))
            return false;
        Spoils.Reward(session, turn.dropDetail, 1, place.unlockLevel.Value, ShareOf(session));
        Spoils.GiveLoot(session, turn.dropDetail.dropInfoValues, ShareOf(session));
        ChallengePoints.OnTurnEnd(session, place);
        TreasureBoxes.OnTurnEnd(session, place);
        return true;
    }

    /// <summary>Returns a member's share of the rewards. In a larger party each member gets less, but all together get more.</summary>
    static float ShareOf(Session session) => Parties.MemberIds(session).Count is var memberCount ? (0.8f + 0.2f * memberCount) / memberCount : 1;
}

namespace Lantern.LocalServer.Features;

/// <summary>
/// The gates to other worlds, shared by all players. The weekday decides which worlds are open, each at nine difficulties. A gate whose
/// bosses were killed stays closed until midnight.
/// </summary>
static class AnotherWorlds
{
    /// <summary>Number of gates for each world and difficulty. This many victories are possible there each day.</summary>
    const int GatesPerDifficulty = 2;

    const int RewardsPerDay = 2, MaxBoughtRewards = 3, ChallengesPerDay = 5;

    const string RewardKey = "another world reward", PurchaseKey = "another world reward bought", ChallengeKey = "another world";

    public static void Add(Routes routes)
    {
        routes.On(Messages.AnotherWorldChallenges, List);
        routes.On(Messages.AnotherWorld, StateOf);
        routes.On(Messages.AnotherWorldDifficulty,
            (session, request) => session.Get<AnotherWorldTraveller>().Least = Math.Clamp(request.Value, 1, HardestFor(session)));
        routes.On(Messages.AnotherWorldRewardTimes, BuyReward);
        routes.OnChange<AnotherWorldTraveller>(static (session, _, _) => SendState(session));
        routes.OnSharedChange<AnotherWorldParty>(static (session, party) => party.Members.ForEach(member => SendState(session.For(member))));
        routes.OnSharedChange<AnotherWorldGates>(static (session, _) =>
        {
            foreach (var player in session.Players)
                player.Send(Messages.AnotherWorldChallenges, List(player));
        });
    }

    public static bool IsOpenFor(Session session) => session.Role.StateData.UnlockLevel >= AnotherWorldRules.MinSoulLevel;

    /// <summary>Throws a refusal if the role's soul level is too low.</summary>
    public static void RequireSoulLevel(Session session) => session.RequireSoulLevel(AnotherWorldRules.MinSoulLevel);

    /// <summary>Returns the gate with this id, or null if it isn't one of today's.</summary>
    public static AnotherWorldGate? Find(Session session, long id) => GatesToday(session).Find(gate => gate.Id == id);

    public static int ChallengesLeft(Session session) => ChallengesPerDay - Attempts.Used(session, ChallengeKey);

    public static void UseChallenge(Session session) => Attempts.Use(session, ChallengeKey, ChallengesPerDay);

    /// <summary>Returns the hardest difficulty open to the role, depending on its soul level and victories. Computer players can enter all.</summary>
    public static int HardestFor(Session session) => ComputerPlayers.IsOne(session) ? AnotherWorldRules.Hardest : Math.Min(AnotherWorldRules.Hardest,
        Math.Max(AnotherWorldRules.HardestFor(session.Role.StateData.UnlockLevel), session.Get<AnotherWorldTraveller>().Beaten + 1));

    /// <summary>Counts a victory and gives its loot, if the role has any rewards left today.</summary>
    public static void Reward(Session session, AnotherWorldMonsterTemplate world, int difficulty)
    {
        var traveller = session.Get<AnotherWorldTraveller>();
        traveller.Beaten = Math.Max(traveller.Beaten, difficulty);
        if (RewardsLeft(session) == 0)
            return;
        Attempts.Use(session, RewardKey, int.MaxValue);
        if (!ComputerPlayers.IsOne(session) && world.dropItemDetails.ElementAtOrDefault(difficulty - 1) is { } drop)
            Spoils.GiveLoot(session, drop.dropInfoValues);
    }

    static int RewardsLeft(Session session) => RewardsPerDay + Attempts.Used(session, PurchaseKey) - Attempts.Used(session, RewardKey);

    static void BuyReward(Session session)
    {
        RequireSoulLevel(session);
        Attempts.Use(session, PurchaseKey, MaxBoughtRewards);
        session.Pay(Money.Gems, AnotherWorldRules.RewardPrice);
        SendState(session);
    }

    static List<AnotherWorldGate> GatesToday(Session session)
    {
        var gates = session.Get<AnotherWorldGates>(0);
        if (gates.Day == session.Today)
            return gates.All;
        gates.Day = session.Today;
        var day = DateOnly.FromDayNumber(session.Today).DayOfWeek;
        return gates.All =
        [
            .. from world in session.Data.anotherWorldMonsterTemplates
               where world.IsOpenOn(day)
               from difficulty in Enumerable.Range(1, AnotherWorldRules.Hardest)
               from _ in Enumerable.Range(0, GatesPerDifficulty)
               select new AnotherWorldGate { Id = session.NewId(), World = world.index.Value, Difficulty = difficulty },
        ];
    }

    /// <summary>Returns today's gates, or none if the role's soul level is too low.</summary>
    static AnotherWorldChallengeList List(Session session)
    {
        var gates = IsOpenFor(session) ? GatesToday(session) : [];
        return new()
        {
            IsAllDead = gates.TrueForAll(static gate => gate.IsKilled),
            AnotherWorldChallengeValues =
            {
                gates.Select(gate => new AnotherWorldChallenge
                {
                    AnotherWorldChallengeId = gate.Id,
                    Index = gate.World,
                    Status = gate.IsKilled ? ChallengeStatus.Killed
                        : AnotherWorldBattles.IsTaken(session, gate) ? ChallengeStatus.InFight : ChallengeStatus.Free,
                    DifficultLevel = gate.Difficulty,
                }),
            },
        };
    }

    static void SendState(Session session) => session.Send(Messages.AnotherWorld, StateOf(session));

    static AnotherWorldInfo StateOf(Session session)
    {
        var party = AnotherWorldParties.Find(session);
        return new()
        {
            MineInfo = StateOf(session, session.RoleId),
            TeamInfo = party is null ? null : new()
            {
                TeamId = party.Id,
                RoleInfos = { party.Members.Select(member => StateOf(session, member)) },
                StartBattleTime = party.ReadyAt / 1000,
                StartBattleWaitSecond = AnotherWorldBattles.SecondsUntilReady(session, party),
            },
            Status = party is not null && AnotherWorldBattles.Find(session, party) is not null ? 1 : 0,
        };
    }

    static AnotherWorldRoleInfo StateOf(Session session, long roleId)
    {
        var role = session.For(roleId);
        var traveller = role.Get<AnotherWorldTraveller>();
        return new()
        {
            RoleId = roleId,
            RewardTimes = RewardsLeft(role),
            ChallengeTimes = ChallengesLeft(role),
            BuyRewardTimes = Attempts.Used(role, PurchaseKey),
            IsLFG = traveller.IsSeeking,
            MinChallengeLevel = traveller.Least,
            UnlockLevel = HardestFor(role),
            RoleBaseInfo = RoleCard.InfoOf(role),
        };
    }
}

sealed class AnotherWorldGates
{
    public int Day;
    public List<AnotherWorldGate> All = [];
}

sealed class AnotherWorldGate
{
    public long Id;
    public int World;
    public int Difficulty;
    public bool IsKilled;

    /// <summary>Time until which a party occupies the gate. In Unix seconds, not milliseconds.</summary>
    public long TakenUntil;
}

sealed class AnotherWorldTraveller : FightPartyMember
{
    /// <summary>The hardest difficulty that the role has beaten.</summary>
    public int Beaten;
    /// <summary>The easiest difficulty that the role accepts.</summary>
    public int Least = 1;
}

namespace Lantern.LocalServer.Features;

/// <summary>
/// Dungeons, with a few attempts a day. Starting a run uses up an attempt and costs its price. A run that the player leaves keeps its last
/// reported state, even while the program is closed, until it is won, given up or out of time.
/// </summary>
static class Dungeons
{
    /// <summary>A client that still reports another turn after this time has missed a message.</summary>
    static readonly TimeSpan longestDelay = TimeSpan.FromSeconds(8);

    /// <summary>Seconds after the end of a run in which the last kills can still be reported.</summary>
    const int SecondsForLastNews = 3;

    public static void Add(Routes routes)
    {
        routes.On(Messages.Dungeons, List);
        routes.On(Messages.DungeonDetail, (session, dungeon) => Detail(session, Find(session, dungeon.Value)));
        routes.On(Messages.DungeonStart, Start);
        routes.On(Messages.DungeonReset, Reset);
        routes.On(Messages.DungeonReport, Report);
        routes.On(Messages.DungeonExit, End);
        routes.EverySecond(EndInTime);
        routes.AtMidnight(static session => session.Send(Messages.Dungeons, List(session)));
    }

    public static DungeonTemplate Find(Session session, int index) =>
        session.Data.dungeonTemplates[index] is { defaultTimes.Value: > 0 } dungeon ? dungeon : throw new Refusal(404);

    /// <summary>Returns the open run, even if the player has left it. Null if there is none.</summary>
    public static DungeonState? Run(Session session) => Run(session, 0);

    static DungeonState? Run(Session session, int secondsAfter) =>
        session.Get<DungeonState>() is { DungeonIndex: not 0 } run && run.DungeonEndTime + secondsAfter > session.Now / 1000
            && TurnOf(session, run) is not null ? run : null;

    public static void Show(Session session)
    {
        if (Run(session) is { } run)
            Show(session, run);
        else
            End(session);
    }

    /// <summary>Updates the client's dialog for a dungeon.</summary>
    public static void Tell(Session session, DungeonTemplate dungeon) => session.Send(Messages.DungeonDetail, Detail(session, dungeon));

    /// <summary>Restores the day's attempts in all dungeons.</summary>
    public static void Refill(Session session)
    {
        var begun = session.Data.dungeonTemplates.Where(dungeon => Attempts.Used(session, Entries(dungeon)) > 0).ToList();
        if (begun.Count == 0)
            throw new Refusal("次数已满");
        foreach (var dungeon in begun)
            Attempts.Renew(session, Entries(dungeon));
        session.Send(Messages.Dungeons, List(session));
    }

    static RoleDungeonInfo List(Session session) => new()
    {
        RoleDungeonValues =
        {
            session.Data.dungeonTemplates.Where(static dungeon => dungeon.defaultTimes.Value > 0).Select(dungeon => new RoleDungeonValue
            {
                DungeonIndex = dungeon.index.Value,
                LeftTimes = LeftTimes(session, dungeon),
                LeftResetTimes = LeftResets(session, dungeon),
                MaxTimes = dungeon.defaultTimes.Value,
                UnlockLevel = dungeon.unlockLevel.Value,
                MatchRoleNumber = DungeonMatches.Waiting(session, dungeon),
                MatchTargetDungeonIndex = DungeonMatches.Of(session)?.MatchIndex ?? 0,
            }),
        },
    };

    static RoleDungeonDetailInfo Detail(Session session, DungeonTemplate dungeon) => new()
    {
        DungeonIndex = dungeon.index.Value,
        LeftTimes = LeftTimes(session, dungeon),
        LeftResetTimes = LeftResets(session, dungeon),
        MaxTimes = dungeon.defaultTimes.Value,
        UnlockDifficult = DungeonRecords.Hardest(session, dungeon),
        MatchingData = DungeonMatches.Of(session) is { } match && match.MatchIndex == dungeon.index.Value ? match : null,
        DungeonLeftDuring = Run(session) is { } run && run.DungeonIndex == dungeon.index.Value ? run.DungeonEndTime - session.Now / 1000 : 0,
    };

    static int LeftTimes(Session session, DungeonTemplate dungeon) =>
        dungeon.defaultTimes.Value + Attempts.Used(session, Resets(dungeon)) - Attempts.Used(session, Entries(dungeon));

    static int LeftResets(Session session, DungeonTemplate dungeon) => dungeon.maxResetTimes.Value - Attempts.Used(session, Resets(dungeon));

    static string Entries(DungeonTemplate dungeon) => $"dungeon {dungeon.index.Value}";

    static string Resets(DungeonTemplate dungeon) => $"dungeon reset {dungeon.index.Value}";

    /// <summary>Sells another attempt when all are used up. A repeated request costs nothing.</summary>
    static void Reset(Session session, Int32Data index)
    {
        var dungeon = Find(session, index.Value);
        if (LeftTimes(session, dungeon) == 0)
        {
            Attempts.Use(session, Resets(dungeon), dungeon.maxResetTimes.Value);
            session.Pay(Money.Gems, dungeon.resetGem.Value);
        }
        Tell(session, dungeon);
    }

    /// <summary>Starts a run, or continues the open one in this dungeon. An open run in another dungeon is given up.</summary>
    static void Start(Session session, Int32Array2Data wish)
    {
        var dungeon = Find(session, wish.Values.ElementAtOrDefault(0));
        if (Run(session)?.DungeonIndex != dungeon.index.Value)
            Enter(session, dungeon, wish.Values.ElementAtOrDefault(1));
        Fights.Begin(session, Fight.Dungeon);
        Show(session, session.Get<DungeonState>());
        // The client can enter a dungeon automatically while the player has the list open.
        session.Send(Messages.Dungeons, List(session));
    }

    static void Enter(Session session, DungeonTemplate dungeon, int difficulty)
    {
        session.RequireSoulLevel(dungeon.unlockLevel.Value);
        if (difficulty < 0 || difficulty > DungeonRecords.Hardest(session, dungeon))
            throw new Refusal("先打通前一个难度");
        Attempts.Use(session, Entries(dungeon), dungeon.defaultTimes.Value + Attempts.Used(session, Resets(dungeon)));
        if (dungeon.Cost is { } cost)
            session.Pay(cost);
        var run = session.Get<DungeonState>();
        (run.DungeonIndex, run.Difficulty) = (dungeon.index.Value, difficulty);
        run.DungeonStartTime = session.Now / 1000;
        run.DungeonEndTime = run.DungeonStartTime + dungeon.during.Value;
        Begin(session, run, 0);
    }

    /// <summary>Begins a turn. The turn counter is never reset, so that a late report can't be mistaken for one of a new turn.</summary>
    static void Begin(Session session, DungeonState run, int turn)
    {
        run.TurnIndex = turn;
        run.TurnCounter++;
        run.StartSpawnTime = session.Now;
        run.MobDamages.Clear();
        run.MobDamages.Add(Spoils.MonstersOf(TurnOf(session, run)!));
    }

    static TurnValue? TurnOf(Session session, DungeonState run) =>
        session.Data.dungeonTemplates[run.DungeonIndex]?.spawnDetail.turnValues.ElementAtOrDefault(run.TurnIndex);

    static void Show(Session session, DungeonState run) =>
        session.Send(Messages.Dungeon, new(run) { DungeonLeftDuring = run.DungeonEndTime - session.Now / 1000 });

    static void Report(Session session, DungeonState report)
    {
        if (Run(session, SecondsForLastNews) is not { } run)
        {
            End(session);
            return;
        }
        // After returning to the map, a client sends one last report. If it continues, it has missed the message that returns it to the map.
        if (!Fights.IsInAny(session) && session.Now - session.Role.MapData.StartSpawnTime > longestDelay.TotalMilliseconds)
            Maps.Arrive(session, Maps.Place(session));
        if (report.TurnCounter == run.TurnCounter)
        {
            if (Spoils.HaveSpawned(session, run.StartSpawnTime))
                Count(session, run, report);
        }
        else if (session.Now - run.StartSpawnTime > longestDelay.TotalMilliseconds)
            ShowInside(session, run);
    }

    /// <summary>Sends the run, but only to a role inside. It would call a client back that has just returned to the map.</summary>
    static void ShowInside(Session session, DungeonState run)
    {
        if (Fights.IsIn(session, Fight.Dungeon))
            Show(session, run);
    }

    /// <summary>Rewards reported kills. Attempts are limited, so companions don't reduce a player's share.</summary>
    static void Count(Session session, DungeonState run, DungeonState report)
    {
        var (dungeon, turn) = (Find(session, run.DungeonIndex), TurnOf(session, run)!);
        var found = dungeon.baseDropRateScale.Value + DungeonTemplate.DropBonusPerDifficulty * run.Difficulty / 100f;
        foreach (var (mob, fallen) in Spoils.Fallen(turn, run.MobDamages, report.MobDamages))
        {
            Spoils.Reward(session, mob.dropDetail, fallen, dungeon.unlockLevel.Value);
            for (var i = 0; i < fallen; i++)
                Spoils.GiveLoot(session, mob.dropDetail.dropInfoValues, found);
            MobCards.Count(session, MobCardKind.Dungeon, mob.monsterTemplate, fallen);
        }
        if (run.MobDamages.Any(static mob => mob.MobLeftNum > 0))
            return;
        Spoils.GiveLoot(session, turn.dropDetail.dropInfoValues, found);
        var isWon = run.TurnIndex + 1 >= dungeon.spawnDetail.turnValues.Count;
        if (!isWon && Run(session) is not null)
        {
            Begin(session, run, run.TurnIndex + 1);
            ShowInside(session, run);
            return;
        }
        if (isWon)
        {
            DungeonRecords.Note(session, run);
            RandomShops.Earn(session);
        }
        End(session);
    }

    /// <summary>Ends the run. Also answers a client that is in no dungeon.</summary>
    static void End(Session session)
    {
        var run = session.Get<DungeonState>();
        session.Send(Messages.DungeonEnd, new Int32Data { Value = run.DungeonIndex });
        DungeonMatches.End(session, run.DungeonIndex);
        run.DungeonIndex = 0;
        run.MobDamages.Clear();
        Fights.End(session, Fight.Dungeon);
    }

    static void EndInTime(Session session)
    {
        if (session.Get<DungeonState>().DungeonIndex != 0 && Run(session, SecondsForLastNews) is null)
            End(session);
    }
}

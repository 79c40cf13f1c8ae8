namespace Lantern.LocalServer.Features;

/// <summary>
/// Dungeons, with a few attempts a day. Starting a run uses up an attempt and costs the price of the dungeon. A run that the player leaves keeps its last
/// reported state, even while the program is closed, until it is won, given up or out of time.
/// </summary>
static class Dungeons
{
    /// <summary>A client that reports another turn this long after the current one began has missed a message.</summary>
    static readonly TimeSpan maxReportDelay = TimeSpan.FromSeconds(8);

    /// <summary>Seconds after the end of a run in which the last kills can still be reported.</summary>
    const int SecondsForLastReport = 3;

    public static void Add(Routes routes)
    {
        routes.On(Messages.Dungeons, List);
        routes.On(Messages.DungeonDetail, (session, dungeon) => Detail(session, Get(session, dungeon.Value)));
        routes.On(Messages.DungeonStart, Start);
        routes.On(Messages.DungeonReset, BuyAttempt);
        routes.On(Messages.DungeonReport, Report);
        routes.On(Messages.DungeonExit, End);
        routes.EverySecond(EndOverdueRun);
        routes.AtMidnight(static session => session.Send(Messages.Dungeons, List(session)));
    }

    public static DungeonTemplate Get(Session session, int index) =>
        session.Data.dungeonTemplates[index] is { defaultTimes.Value: > 0 } dungeon ? dungeon : throw new Refusal(404);

    /// <summary>Returns the unfinished run, even if the player has left the dungeon. Null if there is none.</summary>
    public static DungeonState? FindRun(Session session) => FindRun(session, 0);

    static DungeonState? FindRun(Session session, int secondsAfterEnd) =>
        session.Get<DungeonState>() is { DungeonIndex: not 0 } run && run.DungeonEndTime + secondsAfterEnd > session.Now / 1000
            && TurnOf(session, run) is not null ? run : null;

    public static void SendState(Session session)
    {
        if (FindRun(session) is { } run)
            SendState(session, run);
        else
            End(session);
    }

    /// <summary>Updates the client's dialog for a dungeon.</summary>
    public static void SendDetail(Session session, DungeonTemplate dungeon) => session.Send(Messages.DungeonDetail, Detail(session, dungeon));

    /// <summary>Restores the day's attempts in all dungeons.</summary>
    public static void RestoreAttempts(Session session)
    {
        var usedDungeons = session.Data.dungeonTemplates.Where(dungeon => Attempts.Used(session, AttemptKey(dungeon)) > 0).ToList();
        if (usedDungeons.Count == 0)
            throw new Refusal("次数已满");
        foreach (var dungeon in usedDungeons)
            Attempts.Reset(session, AttemptKey(dungeon));
        session.Send(Messages.Dungeons, List(session));
    }

    static RoleDungeonInfo List(Session session) => new()
    {
        RoleDungeonValues =
        {
            session.Data.dungeonTemplates.Where(static dungeon => dungeon.defaultTimes.Value > 0).Select(dungeon => new RoleDungeonValue
            {
                DungeonIndex = dungeon.index.Value,
                LeftTimes = AttemptsLeft(session, dungeon),
                LeftResetTimes = ResetsLeft(session, dungeon),
                MaxTimes = dungeon.defaultTimes.Value,
                UnlockLevel = dungeon.unlockLevel.Value,
                MatchRoleNumber = DungeonMatches.CountSearching(session, dungeon),
                MatchTargetDungeonIndex = DungeonMatches.Find(session)?.MatchIndex ?? 0,
            }),
        },
    };

    static RoleDungeonDetailInfo Detail(Session session, DungeonTemplate dungeon) => new()
    {
        DungeonIndex = dungeon.index.Value,
        LeftTimes = AttemptsLeft(session, dungeon),
        LeftResetTimes = ResetsLeft(session, dungeon),
        MaxTimes = dungeon.defaultTimes.Value,
        UnlockDifficult = DungeonRecords.HardestDifficulty(session, dungeon),
        MatchingData = DungeonMatches.Find(session) is { } match && match.MatchIndex == dungeon.index.Value ? match : null,
        DungeonLeftDuring = FindRun(session) is { } run && run.DungeonIndex == dungeon.index.Value ? run.DungeonEndTime - session.Now / 1000 : 0,
    };

    static int AttemptsLeft(Session session, DungeonTemplate dungeon) =>
        dungeon.defaultTimes.Value + Attempts.Used(session, ResetKey(dungeon)) - Attempts.Used(session, AttemptKey(dungeon));

    static int ResetsLeft(Session session, DungeonTemplate dungeon) => dungeon.maxResetTimes.Value - Attempts.Used(session, ResetKey(dungeon));

    static string AttemptKey(DungeonTemplate dungeon) => $"dungeon {dungeon.index.Value}";

    static string ResetKey(DungeonTemplate dungeon) => $"dungeon reset {dungeon.index.Value}";

    /// <summary>Sells another attempt when all are used up. A repeated request costs nothing.</summary>
    static void BuyAttempt(Session session, Int32Data index)
    {
        var dungeon = Get(session, index.Value);
        if (AttemptsLeft(session, dungeon) == 0)
        {
            Attempts.Use(session, ResetKey(dungeon), dungeon.maxResetTimes.Value);
            session.Pay(Money.Gems, dungeon.resetGem.Value);
        }
        SendDetail(session, dungeon);
    }

    /// <summary>Starts a run, or continues the unfinished one in this dungeon. An unfinished run in another dungeon is given up.</summary>
    static void Start(Session session, Int32Array2Data request)
    {
        var dungeon = Get(session, request.Values.ElementAtOrDefault(0));
        if (FindRun(session)?.DungeonIndex != dungeon.index.Value)
            BeginRun(session, dungeon, request.Values.ElementAtOrDefault(1));
        Fights.Begin(session, Fight.Dungeon);
        SendState(session, session.Get<DungeonState>());
        // Updates the list, which the player may be looking at: the client can enter a dungeon automatically.
        session.Send(Messages.Dungeons, List(session));
    }

    static void BeginRun(Session session, DungeonTemplate dungeon, int difficulty)
    {
        session.RequireSoulLevel(dungeon.unlockLevel.Value);
        if (difficulty < 0 || difficulty > DungeonRecords.HardestDifficulty(session, dungeon))
            throw new Refusal("先打通前一个难度");
        Attempts.Use(session, AttemptKey(dungeon), dungeon.defaultTimes.Value + Attempts.Used(session, ResetKey(dungeon)));
        if (dungeon.Cost is { } cost)
            session.Pay(cost);
        var run = session.Get<DungeonState>();
        (run.DungeonIndex, run.Difficulty) = (dungeon.index.Value, difficulty);
        run.DungeonStartTime = session.Now / 1000;
        run.DungeonEndTime = run.DungeonStartTime + dungeon.during.Value;
        BeginTurn(session, run, 0);
    }

    /// <summary>Begins a turn. The turn counter is never reset, so that a late report can't be mistaken for one of a new turn.</summary>
    static void BeginTurn(Session session, DungeonState run, int turn)
    {
        run.TurnIndex = turn;
        run.TurnCounter++;
        run.StartSpawnTime = session.Now;
        run.MobDamages.Clear();
        run.MobDamages.Add(Spoils.MonstersOf(TurnOf(session, run)!));
    }

    static TurnValue? TurnOf(Session session, DungeonState run) =>
        session.Data.dungeonTemplates[run.DungeonIndex]?.spawnDetail.turnValues.ElementAtOrDefault(run.TurnIndex);

    static void SendState(Session session, DungeonState run) =>
        session.Send(Messages.Dungeon, new(run) { DungeonLeftDuring = run.DungeonEndTime - session.Now / 1000 });

    static void Report(Session session, DungeonState report)
    {
        if (FindRun(session, SecondsForLastReport) is not { } run)
        {
            End(session);
            return;
        }
        // After returning to the map, a client sends one last report. If it sends more, it has missed the message that returns it to the map.
        if (!Fights.IsInAny(session) && Math.Abs(session.Now - session.Role.MapData.StartSpawnTime) > maxReportDelay.TotalMilliseconds)
            Maps.Arrive(session, Maps.PlaceOf(session));
        if (report.TurnCounter == run.TurnCounter)
        {
            if (Spoils.HaveSpawned(session, run.StartSpawnTime))
                RewardKills(session, run, report);
        }
        else if (Math.Abs(session.Now - run.StartSpawnTime) > maxReportDelay.TotalMilliseconds)
            SendStateIfInside(session, run);
    }

    /// <summary>Sends the run, but only to a role inside the dungeon. A client that has just returned to the map would enter the dungeon again.</summary>
    static void SendStateIfInside(Session session, DungeonState run)
    {
        if (Fights.IsIn(session, Fight.Dungeon))
            SendState(session, run);
    }

    /// <summary>Rewards reported kills. Attempts are limited, so companions don't reduce a player's share.</summary>
    static void RewardKills(Session session, DungeonState run, DungeonState report)
    {
        var (dungeon, turn) = (Get(session, run.DungeonIndex), TurnOf(session, run)!);
        var dropFactor = dungeon.baseDropRateScale.Value + DungeonTemplate.DropBonusPerDifficulty * run.Difficulty / 100f;
        foreach (var (mob, kills) in Spoils.CountKills(turn, run.MobDamages, report.MobDamages))
        {
            Spoils.Reward(session, mob.dropDetail, kills, dungeon.unlockLevel.Value);
            for (var i = 0; i < kills; i++)
                Spoils.GiveLoot(session, mob.dropDetail.dropInfoValues, dropFactor);
            MobCards.AddKills(session, MobCardKind.Dungeon, mob.monsterTemplate, kills);
        }
        if (run.MobDamages.Any(static mob => mob.MobLeftNum > 0))
            return;
        Spoils.GiveLoot(session, turn.dropDetail.dropInfoValues, dropFactor);
        var isWon = run.TurnIndex + 1 >= dungeon.spawnDetail.turnValues.Count;
        if (!isWon && FindRun(session) is not null)
        {
            BeginTurn(session, run, run.TurnIndex + 1);
            SendStateIfInside(session, run);
            return;
        }
        if (isWon)
        {
            DungeonRecords.AddTime(session, run);
            RandomShops.AddRenewal(session);
        }
        End(session);
    }

    /// <summary>Ends the run. The client is informed even if there was none.</summary>
    static void End(Session session)
    {
        var run = session.Get<DungeonState>();
        session.Send(Messages.DungeonEnd, new Int32Data { Value = run.DungeonIndex });
        DungeonMatches.End(session, run.DungeonIndex);
        run.DungeonIndex = 0;
        run.MobDamages.Clear();
        Fights.End(session, Fight.Dungeon);
    }

    static void EndOverdueRun(Session session)
    {
        if (session.Get<DungeonState>().DungeonIndex != 0 && FindRun(session, SecondsForLastReport) is null)
            End(session);
    }
}

namespace Lantern.LocalServer.Features;

/// <summary>Best times in the dungeons. Clearing a difficulty unlocks the next one.</summary>
static class DungeonRecords
{
    const int MaxEntries = 50;

    /// <summary>Seconds that a computer player of the lowest possible level needs for a dungeon, and the share of them that each difficulty adds.</summary>
    const float BaseSeconds = 220, DifficultyShare = 0.8f;

    /// <summary>Additional levels that a computer player needs for each difficulty.</summary>
    const int LevelsPerDifficulty = 3;

    public static void Add(Routes routes)
    {
        routes.On(Messages.DungeonTimeQuestion, (session, request) =>
        {
            var (dungeon, difficulty) = Read(session, request);
            session.Send(Messages.DungeonTime, new Int32Array2Data { Values = { dungeon.index.Value, BestTime(session, dungeon, difficulty) } });
        });
        routes.On(Messages.DungeonRankQuestion, SendRanking);
    }

    /// <summary>Returns the hardest difficulty that the role has unlocked. The easiest is 0.</summary>
    public static int HardestDifficulty(Session session, DungeonTemplate dungeon) =>
        Enumerable.Range(0, DungeonTemplate.DifficultyCount - 1).TakeWhile(difficulty => BestTime(session, dungeon, difficulty) > 0).Count();

    /// <summary>Records the time of a run that was won, if it is the role's best.</summary>
    public static void AddTime(Session session, DungeonState run)
    {
        var (times, key) = (session.Get<Times>().Best, Key(run.DungeonIndex, run.Difficulty));
        var time = (int)Math.Max(1, session.Now / 1000 - run.DungeonStartTime);
        times[key] = times.TryGetValue(key, out var best) ? Math.Min(best, time) : time;
    }

    static void SendRanking(Session session, Int32Array2Data request)
    {
        var (dungeon, difficulty) = Read(session, request);
        session.Send(Messages.DungeonRanks, new DungeonRankData
        {
            DungeonRankValues =
            {
                RoleCard.All(session).Select(role => (Role: role, Time: TimeOf(session.For(role.Id), dungeon, difficulty)))
                    .Where(static entry => entry.Time > 0).OrderBy(static entry => entry.Time).ThenBy(static entry => entry.Role.Id).Take(MaxEntries)
                    .Select(static entry => new DungeonRankValue
                    {
                        RoleId = entry.Role.Id,
                        RoleName = entry.Role.Name,
                        RoleUnlockLevel = entry.Role.SoulLevel,
                        JobIndex = entry.Role.JobId,
                        SkinIndex = entry.Role.SkinIndex,
                        CostTime = entry.Time,
                    }),
            },
        });
    }

    static (DungeonTemplate Dungeon, int Difficulty) Read(Session session, Int32Array2Data request) =>
        (Dungeons.Get(session, request.Values.ElementAtOrDefault(0)), Math.Clamp(request.Values.ElementAtOrDefault(1), 0, DungeonTemplate.DifficultyCount - 1));

    /// <summary>Returns the best time in seconds, or 0 if the role has never cleared the dungeon at this difficulty.</summary>
    static int BestTime(Session session, DungeonTemplate dungeon, int difficulty) =>
        session.Get<Times>().Best.GetValueOrDefault(Key(dungeon.index.Value, difficulty));

    static int TimeOf(Session role, DungeonTemplate dungeon, int difficulty) =>
        ComputerPlayers.IsOne(role) ? EstimateTime(role, dungeon, difficulty) : BestTime(role, dungeon, difficulty);

    /// <summary>Returns a plausible time for a computer player, or 0 if its level is too low. Higher levels are faster.</summary>
    static int EstimateTime(Session person, DungeonTemplate dungeon, int difficulty)
    {
        var levelsAhead = person.Role.StateData.Level - dungeon.unlockLevel.Value - LevelsPerDifficulty * difficulty;
        var roll = new Random((int)(person.RoleId * 7919 + dungeon.index.Value * DungeonTemplate.DifficultyCount + difficulty)).NextSingle();
        return levelsAhead < 0 ? 0 : (int)(BaseSeconds * (1 + DifficultyShare * difficulty) * Math.Max(0.25f, 1 - 0.04f * levelsAhead) * (0.85f + 0.3f * roll));
    }

    static string Key(int dungeon, int difficulty) => $"{dungeon} {difficulty}";

    sealed class Times
    {
        public Dictionary<string, int> Best = [];
    }
}

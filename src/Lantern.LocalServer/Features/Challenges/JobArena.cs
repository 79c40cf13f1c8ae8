namespace Lantern.LocalServer.Features;

/// <summary>
/// Duels for ranks against heroes of the same job. A player who beats someone ranked higher swaps ranks with them. Each fight that a player starts
/// pays tokens, and so does the best rank of a day. Computer players also challenge players, even offline ones; strength and luck decide these.
/// </summary>
static class JobArena
{
    const int VictoryTokens = 4, DefeatTokens = 1;
    const int FightsPerDay = 5, MaxTargets = 5, MinTargetsAbove = 3, MaxLogs = 20;
    const string AttemptKey = "job arena";

    static readonly TimeSpan replacementInterval = TimeSpan.FromSeconds(30);

    public static void Add(Routes routes)
    {
        routes.On(Messages.JobArena, session =>
        {
            session.Get<Challenger>().Guard.Reset(session);
            return Lobby(session);
        });
        routes.On(Messages.JobArenaRivals, ReplaceOpponents);
        routes.On(Messages.JobArenaBattle, Challenge);
        routes.On(Messages.JobArenaResult, Finish);
        routes.On(Messages.JobArenaRefusal, static session => Lose(session, session.Get<Challenger>()));
        routes.On(Messages.JobArenaRanks, static (session, job) =>
            JobLadder.RankingOf(session, session.Data.jobTemplates[job.Value] ?? throw new Refusal(404)));
        routes.On(Messages.JobArenaLog, LogOf);
        routes.EverySecond(Update);
        // Only for players who have used the arena before. Lobby would add any other player to the ranking.
        routes.AtMidnight(static session =>
        {
            if (session.Get<Challenger>().Targets.Count > 0)
                session.Send(Messages.JobArena, Lobby(session));
        });
    }

    static int JobOf(Session session) => session.Role.StateData.JobId;

    static ArenaSameJobBattleLog LogOf(Session session) => new()
    {
        JobIndex = JobOf(session),
        ArenaSameJobBattleLogValues =
        {
            session.Get<ArenaSameJobBattleLog>().ArenaSameJobBattleLogValues.OrderByDescending(static fight => fight.BattleOverTime),
        },
    };

    static ArenaSameJobRoleInfo Lobby(Session session)
    {
        Arenas.RequireSoulLevel(session);
        var (challenger, ladder) = (session.Get<Challenger>(), JobLadder.Of(session));
        if (!challenger.Targets.Exists(ladder.Contains))
            ChooseOpponents(session, challenger);
        return new()
        {
            JobIndex = JobOf(session),
            CurrentRank = JobLadder.RankOf(session),
            TodayMaxRank = challenger.Day == session.Today ? challenger.BestRank : 0,
            LeftChallengeTimes = FightsPerDay - Attempts.Used(session, AttemptKey),
            MaxChallengeTimes = FightsPerDay,
            RefreshWaitDuring = session.SecondsUntil(challenger.NextChoiceAt, replacementInterval),
            // The client shows this list in reverse order.
            ArenaSameJobTargetInfos = { challenger.Targets.Where(ladder.Contains).OrderByDescending(ladder.IndexOf)
                .Select(target => StateOf(session.For(target), ladder.IndexOf(target) + 1)) },
        };
    }

    static ArenaSameJobTargetInfo StateOf(Session target, int rank)
    {
        var role = target.Role.StateData;
        return new()
        {
            TargetRoleId = role.Id,
            TargetRoleName = role.Name,
            TargetRoleJobId = role.JobId,
            TargetRankJobIndex = role.JobId,
            TargetRoleSkinIndex = role.SkinIndex,
            TargetRoleUnlockLevel = role.UnlockLevel,
            TargetRoleAttackPower = role.AttackPower,
            TargetRoleGuildName = role.GuildName,
            TargetRoleRank = rank,
            Status = target.Get<Challenger>().Fight.Version != 0 ? RivalStatus.Attacking : RivalStatus.Free,
        };
    }

    static void ReplaceOpponents(Session session)
    {
        Arenas.RequireSoulLevel(session);
        var challenger = session.Get<Challenger>();
        if (session.IsStillAhead(challenger.NextChoiceAt, replacementInterval))
            throw new Refusal("次数不足");
        challenger.NextChoiceAt = session.Now + (long)replacementInterval.TotalMilliseconds;
        ChooseOpponents(session, challenger);
        session.Send(Messages.JobArena, Lobby(session));
    }

    /// <summary>Chooses new opponents, if possible most of them ranked above the player. Further down the ranking, they can be more ranks away.</summary>
    static void ChooseOpponents(Session session, Challenger challenger)
    {
        var ladder = JobLadder.Of(session);
        var index = ladder.IndexOf(session.RoleId);
        var maxRankDistance = MaxTargets + index / 5;
        var above = Shuffle(session, ladder[Math.Max(0, index - maxRankDistance)..index]).ToList();
        var below = Shuffle(session, ladder[(index + 1)..Math.Min(ladder.Count, index + 1 + maxRankDistance)]).ToList();
        var countAbove = Math.Min(above.Count, Math.Max(MinTargetsAbove, MaxTargets - below.Count));
        challenger.Targets = [.. above.Take(countAbove), .. below.Take(MaxTargets - countAbove)];
    }

    static IEnumerable<long> Shuffle(Session session, List<long> from) => from.OrderBy(_ => session.Random.Value);

    static ArenaSameJobBattleInfo Challenge(Session session, Int64Data target)
    {
        Arenas.RequireSoulLevel(session);
        var challenger = session.Get<Challenger>();
        // A player who is still in an arena fight and taps another opponent gets the running fight again.
        if (!challenger.Fight.IsRunning(session) || (challenger.Target != target.Value && !Fights.IsIn(session, Fight.JobArena)))
        {
            // Check this first: losing the current fight replaces the list of opponents.
            if (!challenger.Targets.Contains(target.Value))
                throw new Refusal(404);
            Lose(session, challenger);
            Attempts.Use(session, AttemptKey, FightsPerDay);
            challenger.Target = target.Value;
            challenger.Fight.Begin(session);
        }
        Fights.Begin(session, Fight.JobArena);
        return StateOf(session, challenger);
    }

    /// <summary>Sends the running fight again. If the player was asked whether to continue it, repeats that question instead.</summary>
    public static void SendState(Session session)
    {
        if (session.Get<Challenger>() is var challenger && challenger.Fight.IsRunning(session))
            session.Send(challenger.WasAsked ? Messages.UnfinishedJobArenaBattle : Messages.JobArenaBattle, StateOf(session, challenger));
    }

    static ArenaSameJobBattleInfo StateOf(Session session, Challenger challenger) => new()
    {
        Version = challenger.Fight.Version,
        JobIndex = JobOf(session),
        StartRank = JobLadder.RankOf(session),
        TargetRoleId = challenger.Target,
        TargetRoleRank = JobLadder.Of(session).IndexOf(challenger.Target) + 1,
        BattleStartTime = challenger.Fight.BeganAt / 1000,
        BattleEndTime = challenger.Fight.EndsAt / 1000,
        BattleLeftDuring = session.SecondsUntil(challenger.Fight.EndsAt),
        OwnTeamMemberValues = { Parties.Snapshot(session, session.RoleId) },
        TargetTeamMemberValues = { Parties.Snapshot(session, challenger.Target) },
    };

    static void Lose(Session session, Challenger challenger) => Finish(session, new ArenaSameJobBattleResult { Version = challenger.Fight.Version });

    static void Finish(Session session, ArenaSameJobBattleResult result)
    {
        var challenger = session.Get<Challenger>();
        if (!challenger.Fight.End(session, Fight.JobArena, result.Version))
            return;
        var (ladder, rankBefore) = (JobLadder.Of(session), JobLadder.RankOf(session));
        var targetIndex = ladder.IndexOf(challenger.Target);
        if (result.Result && targetIndex >= 0 && targetIndex < rankBefore - 1)
            (ladder[targetIndex], ladder[rankBefore - 1]) = (session.RoleId, challenger.Target);
        if (session.Exists(challenger.Target))
            AddLog(session, session.For(challenger.Target), new()
            {
                IsWin = result.Result,
                StartRank = rankBefore,
                EndRank = JobLadder.RankOf(session),
                BattleOverTime = challenger.Fight.SecondOfEnd(session),
                BattleDuring = challenger.Fight.SecondsFought(session),
                TotalDamage = result.DamageTotal,
                TotalTakeDamage = result.DamageTake,
            });
        if (challenger.Day != session.Today)
            (challenger.Day, challenger.BestRank) = (session.Today, int.MaxValue);
        challenger.BestRank = Math.Min(challenger.BestRank, JobLadder.RankOf(session));
        challenger.WasAsked = false;
        ChooseOpponents(session, challenger);
        Arenas.GiveTokens(session, result.Result ? VictoryTokens : DefeatTokens);
        // The player may have opened the list of opponents during the fight, and the opponents have just been replaced.
        session.Send(Messages.JobArena, Lobby(session));
    }

    /// <summary>Lets a computer player, the rival, challenge a player at this Unix time in milliseconds. Returns whether the rival wins.</summary>
    public static bool TryDefeat(Session player, Session rival, int playerRank, int rivalRank, long time)
    {
        var defender = player.Get<Challenger>();
        if (defender.Fight.Version != 0 || !defender.Guard.AllowsChallenge(time))
            return false;
        var isWon = UnseenFights.IsWon(rival, player);
        AddLog(rival, player, new()
        {
            IsWin = isWon,
            StartRank = rivalRank,
            EndRank = isWon ? playerRank : rivalRank,
            BattleOverTime = time / 1000,
            BattleDuring = UnseenFights.RandomSeconds(player.Random),
            TotalDamage = UnseenFights.LostHealth(player, isWon),
            TotalTakeDamage = UnseenFights.LostHealth(rival, !isWon),
        });
        if (!isWon)
            return false;
        defender.Guard.Defeats++;
        player.Say($"{rival.NameInText}在职业竞技中赢了你,你现在排第{rivalRank}名");
        return true;
    }

    /// <summary>Adds the fight to the logs of both fighters. Computer players have no log.</summary>
    static void AddLog(Session attacker, Session target, ArenaSameJobBattleLogValue fight)
    {
        var (own, other) = (attacker.Role.StateData, target.Role.StateData);
        (fight.AttackerRoleId, fight.AttackerName, fight.AttackerSkinIndex) = (own.Id, own.Name, own.SkinIndex);
        (fight.TargetRoleId, fight.TargetName, fight.TargetSkinIndex) = (other.Id, other.Name, other.SkinIndex);
        foreach (var player in new[] { attacker, target }.Where(static side => !ComputerPlayers.IsOne(side)))
        {
            var log = player.Get<ArenaSameJobBattleLog>().ArenaSameJobBattleLogValues;
            log.Add(fight);
            if (log.Count > MaxLogs)
                log.RemoveAt(0);
        }
    }

    /// <summary>Pays for the best rank of a past day, and ends an overdue fight. Asks once whether to continue a running fight that was interrupted.</summary>
    static void Update(Session session)
    {
        var challenger = session.Get<Challenger>();
        if (challenger.Day != 0 && challenger.Day != session.Today)
        {
            var prize = challenger.BestRank switch { 1 => 20, <= 3 => 15, <= 10 => 10, _ => 5 };
            Mails.Send(session, MailTitle.ArenaReward, "", [(Arenas.Token(session), prize, false)]);
            challenger.Day = 0;
        }
        if (challenger.Fight.IsLost(session))
            Lose(session, challenger);
        else if (!challenger.WasAsked && !Fights.IsInAny(session) && challenger.Fight.IsRunning(session))
        {
            challenger.WasAsked = true;
            Fights.Begin(session, Fight.JobArena);
            session.Send(Messages.UnfinishedJobArenaBattle, StateOf(session, challenger));
        }
    }

    sealed class Challenger
    {
        public List<long> Targets = [];
        public long NextChoiceAt;

        public DefeatLimit Guard = new();

        /// <summary>The day of the last fight, or 0 once the prize for that day was paid.</summary>
        public int Day;

        /// <summary>The best rank after a fight on that day.</summary>
        public int BestRank;

        public TimedFight Fight = new();
        public long Target;

        /// <summary>Whether the player was asked about continuing the fight.</summary>
        public bool WasAsked;
    }
}

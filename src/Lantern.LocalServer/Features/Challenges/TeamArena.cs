/*
 * Handles two kinds of fights that share party.Foes and the score. In a fight that a player
 * starts, Begin chooses the foes, the client plays it, and Finish books the reported result; here
 * the party is the challenger. DecideChallenge instead computes the whole result at once, with the
 * party as defender. The timer does this only while no fight runs, and otherwise watches for a
 * lost one. Both ways write a log and change the scores, but only Finish starts a truce and gives
 * tokens.
 */
using static Lantern.Protocol.TeamArenaStatus;

namespace Lantern.LocalServer.Features;

/// <summary>
/// Fights between parties, for points and for a prize on the first victories of a day. Computer players also challenge players' parties,
/// even offline ones; strength and luck decide these fights.
/// </summary>
static class TeamArena
{
    /// <summary>
    /// A player can thus earn at most 3 * 5 = 15 tokens a day here.
    /// </summary>
    const int VictoryTokens = 5, PrizesPerDay = 3;
    /// <summary>
    /// Lobby and Finish must count under the same key, or the prizes shown as left would differ
    /// from those given.
    /// </summary>
    const string PrizeKey = "team arena won";

    /// <summary>Time after a fight in which the party can't start another one.</summary>
    static readonly TimeSpan truce = TimeSpan.FromSeconds(30);
    static readonly TimeSpan minChallengeInterval = TimeSpan.FromHours(4), maxChallengeInterval = TimeSpan.FromHours(12);

    public static void Add(Routes routes)
    {
        routes.On(Messages.TeamArena, session =>
        {
            Arenas.RequireSoulLevel(session);
            // Opening the lobby resets the guard, which DecideChallenge asks before each challenge
            // and to which it adds the defeats.
            TeamArenaParties.Find(session)?.Guard.Reset(session);
            return Lobby(session);
        });
        routes.On(Messages.TeamArenaBattle, StartOrContinue);
        routes.On(Messages.TeamArenaResult, (session, result) => Finish(session, TeamArenaParties.Find(session), result));
        routes.OnChange<ArenaFighter>(static (session, _, _) => session.Send(Messages.TeamArena, Lobby(session)));
        // The party is shared, so a change made through one player's session has to reach the
        // lobbies of all its players. Methods that change the party therefore send no lobby
        // themselves.
        routes.OnSharedChange<ArenaParty>(static (session, party) =>
        {
            foreach (var player in TeamArenaParties.Players(session, party))
                player.Send(Messages.TeamArena, Lobby(player));
        });
        // Any player of the party can notice a lost fight. GiveUp gets the session of the fighter,
        // because it ignores the others.
        routes.EverySecond(static session =>
        {
            if (TeamArenaParties.Find(session) is not { } party)
                return;
            // Version is the id of the running fight.
            if (party.Fight.Version == 0)
                DecideChallenge(session, party);
            else if (party.Fight.IsLost(session))
                GiveUp(session.For(party.Fighter), party);
        });
    }

    /// <summary>Counts the party's fight as lost, if it runs on this player's client.</summary>
    public static void GiveUp(Session session, ArenaParty party)
    {
        // The party that starts a fight is the challenger, so a victory of the defender is its
        // defeat. The result has no statistics, and the version is the running one, so that
        // Fight.End can match it.
        if (party.Fighter == session.RoleId)
            Finish(session, party, new ArenaTeamBattleResult { Version = party.Fight.Version, WinTeamNo = ArenaTeam.Defender });
    }

    static TeamArenaInfo Lobby(Session session)
    {
        // Without a party, the id, status and times are 0 and the party's details are null. A
        // truce is shown before a busy mate is considered.
        var party = TeamArenaParties.Find(session);
        return new()
        {
            RoleId = session.RoleId,
            IsInLFGList = session.Get<ArenaFighter>().IsSeeking,
            PartyId = party?.Id ?? 0,
            ChallengeStaus = party is null ? 0 : session.IsStillAhead(party.TruceUntil, truce) ? Truce : IsBusy(session, party) ? Busy : Ready,
            TruceLeftDuring = party is null ? 0 : session.SecondsUntil(party.TruceUntil, truce),
            TeamArenaPartyInfo = party is null ? null : new()
            {
                PartyId = party.Id,
                LeftRewardsTimes = PrizesPerDay - Attempts.Used(session, PrizeKey),
                MaxRewardsTimes = PrizesPerDay,
                PartyScore = party.Score,
                PartyRank = TeamArenaLeague.RankOf(session, party),
                TeamArenaPartyMembers = { party.Members.Select(member => new TeamArenaPartyMember { MemberBaseInfo = RoleCard.InfoOf(session.For(member)) }) },
            },
        };
    }

    /// <summary>Returns whether another player of the party is in a fight of any kind.</summary>
    static bool IsBusy(Session session, ArenaParty party) =>
        TeamArenaParties.Players(session, party).Exists(mate => mate.RoleId != session.RoleId && mate.IsPlaying && Fights.IsInAny(mate));

    /// <summary>Starts a fight against a party with a similar score, or returns the running fight.</summary>
    static TeamArenaBattleInfo StartOrContinue(Session session)
    {
        Arenas.RequireSoulLevel(session);
        var party = TeamArenaParties.Of(session);
        // Only the player who started the running fight gets it back. For a mate, Begin refuses,
        // since GiveUp leaves a fight of someone else untouched.
        if (!party.Fight.IsRunning(session) || party.Fighter != session.RoleId)
            Begin(session, party);
        Fights.Begin(session, Fight.TeamArena);
        return StateOf(session, party);
    }

    static void Begin(Session session, ArenaParty party)
    {
        // The truce is checked before GiveUp, which can set a new one through Finish. That new
        // truce doesn't stop the fight about to begin.
        if (session.IsStillAhead(party.TruceUntil, truce))
            throw new Refusal("休战");
        GiveUp(session, party);
        // A version other than 0 after GiveUp means that the fight belongs to another member.
        if (party.Fight.Version != 0 || IsBusy(session, party))
            throw new Refusal("成员不能匹配");
        // The foes must be chosen before the levels are raised, because the loop covers both
        // parties. Both steps come before StateOf takes the snapshots for the client.
        TeamArenaLeague.ChooseFoes(session, party);
        foreach (var rival in party.Foes.Concat(party.Members).Select(session.For).Where(ComputerPlayers.IsOne))
            Rivals.RaiseLevel(session, rival, Rivals.LevelSpread);
        party.Fighter = session.RoleId;
        party.Fight.Begin(session);
    }

    /// <summary>
    /// Unlike StartOrContinue, this serves each member of the party, not only the fighter, and
    /// starts nothing.
    /// </summary>
    public static void SendState(Session session)
    {
        if (TeamArenaParties.Find(session) is { } party && party.Fight.IsRunning(session))
            session.Send(Messages.TeamArenaBattle, StateOf(session, party));
    }

    /// <summary>Decides a due challenge by a party of computer players. It may date from a time when nobody was playing.</summary>
    static void DecideChallenge(Session session, ArenaParty party)
    {
        // 0 means that no challenge has been planned yet; the first call then only sets a time 4
        // to 12 hours from now.
        var time = party.ChallengedAt;
        if (time > session.Now)
            return;
        // The next time counts from the due time, not from now. If one was due at 8:00, the player
        // returns at 20:00 and 5 hours are drawn, the next is due at 13:00 and is decided by a
        // later call. As the time moves on before the guard is asked, a challenge it forbids is
        // dropped, not delayed.
        party.ChallengedAt = (time == 0 ? session.Now : time) + session.Random.Range((int)minChallengeInterval.TotalMilliseconds,
            (int)maxChallengeInterval.TotalMilliseconds);
        if (time == 0 || !party.Guard.AllowsChallenge(time))
            return;
        TeamArenaLeague.ChooseFoes(session, party);
        // isWon is seen from the player's party, which defends. The strengths are sums of attack
        // power, so levels and equipment count only as far as they are part of it.
        var isWon = UnseenFights.IsWon(session.Random, StrengthOf(party.Members), StrengthOf(party.Foes));
        var (own, foes) = (InventStats(party.Members, party.Foes, isWon), InventStats(party.Foes, party.Members, !isWon));
        // The foes started this fight, so they are team 1 and their statistics go first. The log
        // gets the due time, which can lie well in the past.
        TeamArenaLogs.AddLog(session, party, new()
        {
            Team1Leader = foes[0].BaseInfo, Team2Leader = own[0].BaseInfo,
            WinTeamNo = isWon ? ArenaTeam.Defender : ArenaTeam.Challenger, TeamNo = ArenaTeam.Defender,
            BattleOverTime = time / 1000, BattleDuring = UnseenFights.RandomSeconds(session.Random),
        }, foes, own);
        // Uses party.Foe, which ChooseFoes has set above, to change the opponents' score the
        // opposite way.
        TeamArenaLeague.ChangeScores(session, party, isWon);
        // Only a defeat counts for the guard and is announced; a victory shows up just in the log
        // and the score.
        if (isWon)
            return;
        party.Guard.Defeats++;
        foreach (var player in TeamArenaParties.Players(session, party))
            player.Say($"{session.For(party.Foes[0]).NameInText}的队伍在组队竞技中赢了你们,现在积分:{party.Score}");

        double StrengthOf(List<long> fighters) => fighters.Sum(fighter => session.For(fighter).Role.StateData.AttackPower);

        // The damage of a party is the health that its opponents have lost, split unevenly among its fighters.
        List<ArenaTeamLogMember> InventStats(List<long> fighters, List<long> opponents, bool hasWon) => fighters.ConvertAll(role =>
        {
            var fighter = session.For(role);
            // A fighter who lost 300 of 1200 health keeps 100 - 25 = 75 percent. If the opponents
            // lost 6000 in total, each of three fighters gets 2000 times a random factor, such as
            // 2400 with 1.2. The shares needn't add up to 6000.
            var lostHealth = UnseenFights.LostHealth(fighter, !hasWon);
            return new ArenaTeamLogMember
            {
                BaseInfo = RoleCard.InfoOf(fighter),
                LogInfo = new()
                {
                    RoleId = role, TakeDamage = lostHealth, LeftHp = 100 - (int)Math.Round(100 * lostHealth / UnseenFights.HealthOf(fighter)),
                    MakeDamage = (long)(session.Random.Range(0.6f, 1.4f)
                        * opponents.Sum(other => UnseenFights.LostHealth(session.For(other), hasWon)) / fighters.Count),
                },
            };
        });
    }

    /// <summary>
    /// Members are read anew on each call, so a continued fight shows the party as it is now.
    /// Stored times are in milliseconds, while the client gets the end and the remaining time in
    /// seconds.
    /// </summary>
    static TeamArenaBattleInfo StateOf(Session session, ArenaParty party) => new()
    {
        Version = party.Fight.Version,
        BattleEndTime = party.Fight.EndsAt / 1000,
        LeftDuring = session.SecondsUntil(party.Fight.EndsAt),
        MinTeamMemberValues = { party.Members.Select(member => Parties.Snapshot(session, member)) },
        EnemyTeamMemberValues = { party.Foes.Select(member => Parties.Snapshot(session, member)) },
    };

    static void Finish(Session session, ArenaParty? party, ArenaTeamBattleResult result)
    {
        // Without a party, or if Fight.End doesn't accept the version, nothing is booked. This
        // keeps a repeated or outdated report from changing the score twice.
        if (party?.Fight.End(session, Fight.TeamArena, result.Version) != true)
            return;
        // Only fights started by this party get here, so it is always the challenger, unlike in
        // DecideChallenge.
        var isWon = result.WinTeamNo == ArenaTeam.Challenger;
        var (own, foes) = (TeamArenaLogs.StatisticsOf(session, party.Members, result.ArenaTeamMemberInfos1),
            TeamArenaLogs.StatisticsOf(session, party.Foes, result.ArenaTeamMemberInfos2));
        TeamArenaLogs.AddLog(session, party, new()
        {
            Team1Leader = own[0].BaseInfo, Team2Leader = foes[0].BaseInfo,
            WinTeamNo = isWon ? ArenaTeam.Challenger : ArenaTeam.Defender, TeamNo = ArenaTeam.Challenger,
            BattleOverTime = party.Fight.SecondOfEnd(session), BattleDuring = party.Fight.SecondsFought(session),
        }, own, foes);
        TeamArenaLeague.ChangeScores(session, party, isWon);
        party.TruceUntil = session.Now + (long)truce.TotalMilliseconds;
        // Each player of the party has a daily count of their own, so one may get tokens while a
        // mate has used up all three prizes. The score changes regardless of that.
        foreach (var player in TeamArenaParties.Players(session, party).Where(player => isWon && Attempts.Used(player, PrizeKey) < PrizesPerDay))
        {
            Attempts.Use(player, PrizeKey, PrizesPerDay);
            Arenas.GiveTokens(player, VictoryTokens);
        }
    }
}

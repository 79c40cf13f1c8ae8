using static Lantern.Protocol.MobsRaidStatus;

namespace Lantern.LocalServer.Features;

/// <summary>
/// Raids against swarms of monsters. A round takes twenty minutes: four to sign up, ten to fight, then a pause. Six computer players join.
/// All kills fill one progress bar; then the shared bosses come. The reward depends on each player's own progress and rank.
/// </summary>
static class MobsRaids
{
    public const int PeopleCount = 6;
    const int MaxShownFighters = 6;

    /// <summary>In milliseconds. The times of the battle count from the start of the round.</summary>
    const long Second = 1000, RoundDuration = 20 * 60 * Second, BattleBegins = 4 * 60 * Second, BattleEnds = 14 * 60 * Second;

    public static void Add(Routes routes)
    {
        routes.On(Messages.MobsRaid, Lobby);
        routes.On(Messages.MobsRaidSignUp, session => ChangeSignUp(session, true));
        routes.On(Messages.MobsRaidSignOff, session => ChangeSignUp(session, false));
        routes.On(Messages.MobsRaidEntry, session => Enter(session, Own(session)));
        routes.On(Messages.MobsRaidReset, BuyAttempt);
        routes.On(Messages.MobsRaidRanks, LatestRanking);
        routes.EverySecond(Update);
        routes.AtMidnight(static session => session.Send(Messages.MobsRaid, Lobby(session)));
    }

    public static List<MobsRaid> All(Session session) => session.Get<Raids>(0).All;

    static ActiveMobsRaidInfo Lobby(Session session)
    {
        var raid = Own(session);
        var (status, since, until) = StatusOf(session, raid);
        var template = TemplateOf(session, raid);
        var fighters = ShownFighters(session, raid);
        if (fighters.Exists(fighter => fighter.Role == session.RoleId))
            session.Send(Messages.MobsRaidTempRank, MobsRaidBattles.LiveRanks(session, raid));
        return new()
        {
            ActiveMobsRaidData = new ActiveMobsRaidData
            {
                ActiveIndex = raid.Index,
                Status = status,
                StatusStartTime = since / 1000,
                StatusEndTime = until / 1000,
                StateOverSecond = (int)session.SecondsUntil(until),
                ApplyPlayerNumber = fighters.Count,
                HighLevelPlayers =
                {
                    session.Existing(fighters.Select(static fighter => fighter.Role)).Select(RoleCard.Of)
                        .OrderByDescending(static role => role.SoulLevel).Take(MaxShownFighters)
                        .Select(static role => new HighLevelPlayer
                        {
                            RoleId = role.Id, RoleUnlockLevel = role.SoulLevel, JobIndex = role.JobId, SkinIndex = role.SkinIndex
                        }),
                },
            },
            IsApplied = raid.SignedUp.Contains(session.RoleId),
            IsInBattle = status == Battle && fighters.Exists(fighter => fighter.Role == session.RoleId),
            ChallengeTimes = AttemptsLeft(session, template),
            LeftResetTimes = template.maxResetTimes.Value - Attempts.Used(session, ResetKey(template)),
            ProgressMax = MobsRaidBattles.MaxProgress(template),
            ProgressValue = (int)raid.Progress,
        };
    }

    /// <summary>Returns the fighters to show. During the sign-up phase, the computer players appear one by one.</summary>
    static List<MobsRaid.Fighter> ShownFighters(Session session, MobsRaid raid)
    {
        var passed = session.Now - raid.BeginsAt + BattleBegins;
        return passed >= BattleBegins
            ? raid.Fighters
            : [.. raid.Fighters.Take((int)(1 + passed * PeopleCount / BattleBegins)),
                .. raid.SignedUp.Select(static role => new MobsRaid.Fighter { Role = role })];
    }

    /// <summary>Returns the current phase, with its start and end in Unix milliseconds.</summary>
    static (int Status, long Since, long Until) StatusOf(Session session, MobsRaid raid)
    {
        if (session.Now < raid.BeginsAt)
            return (SignUp, raid.BeginsAt - BattleBegins, raid.BeginsAt);
        if (session.Now >= raid.EndsAt)
            return (Waiting, raid.EndsAt, raid.BeginsAt - BattleBegins + RoundDuration);
        return (raid.OverAt == 0 ? Battle : Over, raid.BeginsAt, raid.EndsAt);
    }

    /// <summary>Returns the raid in which the role takes part, or else the one for its soul level.</summary>
    static MobsRaid Own(Session session)
    {
        var joined = All(session).Find(raid => raid.OverAt == 0 && raid.HasParticipant(session.RoleId));
        return CurrentRound(session, joined is null ? session.Data.FindMobsRaid(session.Role.StateData.UnlockLevel)! : TemplateOf(session, joined));
    }

    public static ActiveMobsRaidTemplate TemplateOf(Session session, MobsRaid raid) => session.Data.activeMobsRaidTemplates[raid.Index]!;

    /// <summary>Returns the current round, simulated up to now. Creates it if the previous round is over.</summary>
    static MobsRaid CurrentRound(Session session, ActiveMobsRaidTemplate template)
    {
        var all = All(session);
        var raid = all.Find(raid => raid.Index == template.index.Value);
        if (raid is not null)
            MobsRaidBattles.Update(session, raid);
        var begin = session.Now / RoundDuration * RoundDuration + BattleBegins;
        if (raid?.BeginsAt == begin)
            return raid;
        var next = new MobsRaid
        {
            Index = template.index.Value,
            Version = session.NewId(),
            BeginsAt = begin,
            EndsAt = begin + BattleEnds - BattleBegins,
            CountedUntil = begin,
            Before = raid?.Fighters ?? [],
        };
        next.Fighters.AddRange(Rivals.GetEqualRivals(session, PeopleCount)
            .Select(rival => new MobsRaid.Fighter { Role = rival, Pace = BossFighters.Strength(session.Random.Value) }));
        // Together the computer players make one point of progress a second.
        var totalPace = next.Fighters.Sum(static fighter => fighter.Pace);
        next.Fighters.ForEach(fighter => fighter.Pace /= totalPace);
        all.Remove(raid!);
        all.Add(next);
        MobsRaidBattles.Update(session, next);
        return next;
    }

    static void ChangeSignUp(Session session, bool signsUp)
    {
        var raid = Own(session);
        raid.SignedUp.Remove(session.RoleId);
        if (signsUp)
        {
            CheckEntry(session, raid);
            if (StatusOf(session, raid).Status == SignUp)
                raid.SignedUp.Add(session.RoleId);
        }
        session.Send(Messages.MobsRaid, Lobby(session));
    }

    static void CheckEntry(Session session, MobsRaid raid)
    {
        var template = TemplateOf(session, raid);
        session.RequireSoulLevel(template.unlockLevel.Value);
        if (AttemptsLeft(session, template) == 0)
            throw new Refusal("次数不足");
    }

    /// <summary>Brings the role into the battle. Returning to the same battle uses no further attempt.</summary>
    static void Enter(Session session, MobsRaid raid)
    {
        if (StatusOf(session, raid).Status != Battle)
        {
            session.Send(Messages.MobsRaid, Lobby(session));
            return;
        }
        raid.SignedUp.Remove(session.RoleId);
        if (raid.Find(session.RoleId) is null)
        {
            CheckEntry(session, raid);
            var template = TemplateOf(session, raid);
            Attempts.Use(session, AttemptKey(template), template.defaultTimes.Value + Attempts.Used(session, ResetKey(template)));
            raid.Fighters.Add(new MobsRaid.Fighter { Role = session.RoleId });
        }
        MobsRaidBattles.Enter(session, raid);
        session.Send(Messages.MobsRaidTempRank, MobsRaidBattles.LiveRanks(session, raid));
    }

    static int AttemptsLeft(Session session, ActiveMobsRaidTemplate raid) =>
        raid.defaultTimes.Value + Attempts.Used(session, ResetKey(raid)) - Attempts.Used(session, AttemptKey(raid));

    static string AttemptKey(ActiveMobsRaidTemplate raid) => $"mobs raid {raid.index.Value}";

    static string ResetKey(ActiveMobsRaidTemplate raid) => $"mobs raid reset {raid.index.Value}";

    /// <summary>Sells another attempt when all are used up. A repeated request costs nothing.</summary>
    static void BuyAttempt(Session session)
    {
        var raid = TemplateOf(session, Own(session));
        if (AttemptsLeft(session, raid) == 0)
        {
            Attempts.Use(session, ResetKey(raid), raid.maxResetTimes.Value);
            session.Pay(Money.Gems, raid.resetCostGem.Value);
        }
        session.Send(Messages.MobsRaid, Lobby(session));
    }

    /// <summary>Brings the role into the battle it signed up for, unless it is in another fight, and sends it the state of its battle.</summary>
    static void Update(Session session)
    {
        var joined = All(session).FindAll(raid => raid.HasParticipant(session.RoleId));
        foreach (var raid in joined.Where(static raid => raid.OverAt == 0))
            MobsRaidBattles.Update(session, raid);
        if (Fights.IsIn(session, Fight.MobsRaid))
            MobsRaidBattles.UpdatePlayer(session);
        foreach (var raid in joined.Where(raid => raid.SignedUp.Contains(session.RoleId) && session.Now >= raid.BeginsAt && !Fights.IsReturning(session)))
            EnterSignedUp(session, raid);
    }

    static void EnterSignedUp(Session session, MobsRaid raid)
    {
        if (StatusOf(session, raid).Status == Battle && !Fights.IsInAny(session) && AttemptsLeft(session, TemplateOf(session, raid)) > 0)
            Enter(session, raid);
        raid.SignedUp.Remove(session.RoleId);
    }

    /// <summary>Returns the ranking of the current battle, or of the previous battle until the current one has progress.</summary>
    static DamageRankInfo LatestRanking(Session session)
    {
        var raid = Own(session);
        return FightRanks.Final(session, raid.Index,
            MobsRaidBattles.Ranked(raid.Progress > 0 ? raid.Fighters : raid.Before).Select(static fighter => (fighter.Role, (long)fighter.Progress)));
    }

    sealed class Raids
    {
        public List<MobsRaid> All = [];
    }
}

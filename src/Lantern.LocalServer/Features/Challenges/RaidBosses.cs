namespace Lantern.LocalServer.Features;

/// <summary>
/// Raids against a single boss, open all day. A party fights it for five minutes. When the boss's health is used up, the next tier begins
/// with more health. Each finished tier brings a reward, and a good rank brings one at midnight.
/// </summary>
static class RaidBosses
{
    const int FreeAttempts = 2;
    const string AttemptKey = "raid", PurchaseKey = "raid bought";

    static readonly TimeSpan duration = TimeSpan.FromMinutes(5);

    /// <summary>Time for which the players still see the result.</summary>
    static readonly TimeSpan resultDuration = TimeSpan.FromSeconds(4);

    public static void Add(Routes routes)
    {
        routes.On(Messages.RaidBosses, List);
        routes.On(Messages.RaidBossReset, Buy);
        routes.On(Messages.RaidBossPartyStart, BeginWithParty);
        routes.On(Messages.RaidBossHits, ApplyDamage);
        routes.On(Messages.RaidBossEnd, End);
        routes.EverySecond(EndOverdue);
        routes.AtMidnight(static session => session.Send(Messages.RaidBosses, List(session)));
    }

    /// <summary>Returns the template of the raid. Throws a refusal if the role's soul level is too low or no attempts are left.</summary>
    public static RaidBossTemplate GetRaid(Session session, int index)
    {
        var raid = session.Data.raidBossTemplates[index] ?? throw new Refusal(404);
        session.RequireSoulLevel(raid.levelLimitMin.Value);
        return HasAttempts(session) ? raid : throw new Refusal("次数不足");
    }

    /// <summary>
    /// Starts a raid with all heroes of the party. If the leader starts it, the other players are sent into raids of their own. A repeated
    /// request returns the running raid.
    /// </summary>
    static void BeginWithParty(Session session, Int32Data index)
    {
        if (Fights.IsIn(session, Fight.RaidBoss))
        {
            SendState(session);
            return;
        }
        var (raid, heroes) = (GetRaid(session, index.Value), Parties.MemberIds(session));
        Begin(session, raid, heroes);
        if (Parties.LeaderId(session) != session.RoleId)
            return;
        foreach (var mate in heroes.Where(hero => hero != session.RoleId).Select(session.For)
            .Where(static mate => !ComputerPlayers.IsOne(mate) && mate.IsPlaying))
            if (Fights.IsAvailable(mate) && mate.Role.StateData.UnlockLevel >= raid.levelLimitMin.Value && HasAttempts(mate))
                Begin(mate, raid, heroes);
            else
                session.Say($"{mate.NameInText}暂时不能同行");
    }

    /// <summary>Starts a raid with these heroes. At least two are needed.</summary>
    public static void Begin(Session session, RaidBossTemplate raid, IReadOnlyCollection<long> heroes)
    {
        if (heroes.Count < 2)
            throw new Refusal("人数不足");
        CloseBattle(session);
        Attempts.Use(session, AttemptKey, MaxAttempts(session));
        SendAttempts(session);
        var battle = session.Get<RaidBossBattleValue>();
        (battle.RaidBossIndex, battle.Version, battle.TotalDamage) = (raid.index.Value, session.NewId(), 0);
        (battle.MaxHp, battle.CurrentHp, battle.CurrentTier) = (raid.baseHp.Value, raid.baseHp.Value, RaidBossTemplate.FirstTier);
        (battle.StartTime, battle.OverTime) = (session.Now / 1000, (session.Now + (long)duration.TotalMilliseconds) / 1000);
        session.Get<Company>().Heroes = [.. heroes];
        Fights.Begin(session, Fight.RaidBoss);
        SendState(session);
    }

    public static void SendState(Session session) => session.Send(Messages.RaidBossBattle, new()
    {
        BattleValue = StateOf(session),
        TeamMemberValues = { session.Get<Company>().Heroes.Where(session.Exists).Select(hero => Parties.Snapshot(session, hero)) },
    });

    static RaidBossData List(Session session)
    {
        SendAttempts(session);
        return new()
        {
            RaidBossValues =
            {
                session.Data.raidBossTemplates.Select(raid => new RaidBossValue
                    { RaidBossIndex = raid.index.Value, BaseHp = raid.baseHp.Value, Status = RaidStatus.Open, LeftTime = session.SecondsLeftToday }),
            },
        };
    }

    static bool HasAttempts(Session session) => Attempts.Used(session, AttemptKey) < MaxAttempts(session);

    static int MaxAttempts(Session session) => FreeAttempts + Attempts.Used(session, PurchaseKey);

    static void SendAttempts(Session session) =>
        session.Send(Messages.RaidBossTimes, new Int32Array2Data { Values = { Attempts.Used(session, AttemptKey), MaxAttempts(session) } });

    /// <summary>Sells another attempt for today.</summary>
    static void Buy(Session session)
    {
        session.Pay(Money.Gems, RaidBossTemplate.AttemptPrice);
        Attempts.Use(session, PurchaseKey, int.MaxValue);
        SendAttempts(session);
    }

    static RaidBossBattleValue StateOf(Session session)
    {
        var battle = session.Get<RaidBossBattleValue>();
        return new(battle) { LeftTime = Math.Max(0, battle.OverTime - session.Now / 1000) };
    }

    static void ApplyDamage(Session session, UploadVersionDamage hits)
    {
        var battle = session.Get<RaidBossBattleValue>();
        if (session.Data.raidBossTemplates[battle.RaidBossIndex] is not { } raid || !Fights.IsIn(session, Fight.RaidBoss))
        {
            End(session);
            return;
        }
        if (hits.Version == battle.Version && hits.Damage > 0 && battle.OverTime > session.Now / 1000)
        {
            var damage = Math.Min(hits.Damage, HealthLeft(raid, battle));
            raid.ApplyDamage(battle, damage);
            battle.TotalDamage += damage;
            if (battle.CurrentTier > raid.maxTier.Value)
                battle.OverTime = session.Now / 1000;
        }
        session.Send(Messages.RaidBossUpdate, StateOf(session));
    }

    /// <summary>Returns the health that the boss has left in all its tiers.</summary>
    static long HealthLeft(RaidBossTemplate raid, RaidBossBattleValue battle)
    {
        var (left, next) = (0L, battle.Clone());
        for (var tier = battle.CurrentTier; tier <= raid.maxTier.Value; tier++)
        {
            left += next.CurrentHp;
            raid.ApplyDamage(next, next.CurrentHp);
        }
        return left;
    }

    /// <summary>Ends the raid. Also answers a client that is in no raid.</summary>
    static void End(Session session)
    {
        session.Send(Messages.RaidBossEnd);
        CloseBattle(session);
        Fights.End(session, Fight.RaidBoss);
    }

    /// <summary>Rewards the player when the time is up. Ends the raid when the result was shown, or when the role is no longer in this fight.</summary>
    static void EndOverdue(Session session)
    {
        var battle = session.Get<RaidBossBattleValue>();
        if (battle.RaidBossIndex == 0)
            return;
        if (!Fights.IsIn(session, Fight.RaidBoss) || !session.IsStillAhead(battle.OverTime * 1000 + (long)resultDuration.TotalMilliseconds, 2 * duration))
            End(session);
        else if (session.Now >= battle.OverTime * 1000)
            Reward(session);
    }

    static void CloseBattle(Session session)
    {
        Reward(session);
        session.Get<RaidBossBattleValue>().RaidBossIndex = 0;
    }

    /// <summary>Rewards the player for the damage dealt and resets it, so that nothing is rewarded twice.</summary>
    static void Reward(Session session)
    {
        var battle = session.Get<RaidBossBattleValue>();
        if (session.Data.raidBossTemplates[battle.RaidBossIndex] is { } raid && battle.TotalDamage > 0)
        {
            var seconds = Math.Clamp(session.Now / 1000 - battle.StartTime, 0, (long)duration.TotalSeconds);
            Spoils.RewardFightTime(session, seconds);
            Spoils.GiveLoot(session, raid.joinReward.dropInfoValues);
            for (var tier = RaidBossTemplate.FirstTier; tier < battle.CurrentTier; tier++)
                Spoils.GiveLoot(session, raid.everyTierReward.dropInfoValues);
            RaidRanks.AddResult(session, raid, battle.TotalDamage);
        }
        battle.TotalDamage = 0;
    }

    /// <summary>The heroes of the current or last raid.</summary>
    sealed class Company
    {
        public List<long> Heroes = [];
    }
}

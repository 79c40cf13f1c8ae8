namespace Lantern.LocalServer.Features;

/// <summary>
/// The world bosses, one of each kind, shared by all players. Computer players help whoever attacks a boss, but never attack
/// first. A boss keeps the damage it has taken. After its death it returns some time later.
/// </summary>
static class WorldBosses
{
    const int MaxFighters = 8;

    /// <summary>A player who reports no hits for this time is sent home.</summary>
    static readonly TimeSpan maxIdleTime = TimeSpan.FromMinutes(1);

    public static void Add(Routes routes)
    {
        routes.On(Messages.WorldBosses, List);
        routes.On(Messages.BossReborn, Rebirths);
        routes.On(Messages.WorldBossHits, ApplyDamage);
        routes.On(Messages.WorldBossRanks, (session, boss) => Find(session, boss.Value) is { } template
            ? Of(session, template).Crowd.FinalRanks(session, template.index.Value)
            : throw new Refusal(404));
        routes.EverySecond(RespawnBosses);
        routes.EverySecond(Update);
    }

    /// <summary>Returns whether the boss is alive and the role's soul level is high enough for it.</summary>
    public static bool CanFight(Session session, WorldBossTemplate boss) => IsAlive(session, boss) && session.Role.StateData.UnlockLevel >= boss.level.Value;

    /// <summary>Returns a number that changes each time the boss returns after its death.</summary>
    public static int VersionOf(Session session, WorldBossTemplate boss) => Of(session, boss).Version;

    /// <summary>Sends the role into the fight, wherever the role is.</summary>
    public static void StartFight(Session session, WorldBossTemplate boss)
    {
        Enter(session, boss);
        SendState(session);
    }

    public static void SendState(Session session)
    {
        if (Find(session, session.Get<Hunt>().Boss) is { } boss)
            session.Send(Messages.WorldBossStart, StateOf(session, boss));
    }

    static WorldBossTemplate? Find(Session session, int index) => session.Data.worldBossTemplates[index];

    static Boss Of(Session session, WorldBossTemplate boss)
    {
        var all = session.Get<Bosses>(0).All;
        if (!all.TryGetValue(boss.index.Value, out var state))
            all.Add(boss.index.Value, state = new Boss());
        return state;
    }

    static bool IsAlive(Session session, WorldBossTemplate boss) => Of(session, boss).ComesBackAt == 0;

    static WorldBossData List(Session session) => new()
    {
        WorldBossValues = { session.Data.worldBossTemplates.Where(boss => IsAlive(session, boss)).Select(boss => StateOf(session, boss)) },
    };

    static WorldBossValue StateOf(Session session, WorldBossTemplate template)
    {
        var boss = Of(session, template);
        return new()
        {
            Version = boss.Version,
            Index = template.index.Value,
            MaxHp = template.maxHp.Value,
            CurrentHp = Math.Max(0, template.maxHp.Value - boss.Crowd.Damage),
            PositionX = template.spawnPositions.FirstOrDefault().X,
            PositionY = template.spawnPositions.FirstOrDefault().Y,
            ChallengeMapIndex = { template.mapNodeTemplates.Select(static place => place.index.Value) },
        };
    }

    static BossRebornInfo Rebirths(Session session) => new()
    {
        RebornBossValues =
        {
            session.Data.worldBossTemplates.Where(boss => !IsAlive(session, boss)).Select(boss => new BossRebornValue
            {
                BossIndex = boss.index.Value,
                RebornLeftDuring = session.SecondsUntil(Of(session, boss).ComesBackAt),
            }),
        },
    };

    static void RespawnBosses(Session session)
    {
        var returning = session.Data.worldBossTemplates.Where(boss => !IsAlive(session, boss)
            && !session.IsStillAhead(Of(session, boss).ComesBackAt, TimeSpan.FromSeconds(boss.rebornTime.Value))).ToList();
        foreach (var template in returning)
        {
            var boss = Of(session, template);
            (boss.Version, boss.ComesBackAt, boss.Crowd) = (boss.Version + 1, 0, new BossFighters());
            Notices.SendToAll(session, Messages.WorldBossSpawn, new Int32Data { Value = template.index.Value });
        }
        if (returning.Count > 0)
            SendToAll(session);
    }

    static void SendToAll(Session session)
    {
        Notices.SendToAll(session, Messages.WorldBosses, List(session));
        Notices.SendToAll(session, Messages.BossReborn, Rebirths(session));
    }

    /// <summary>Counts reported damage. The client can start a fight without a request, so the first report also starts it here.</summary>
    static void ApplyDamage(Session session, IntArrayData report)
    {
        if (report is not { Int32Values: [var index, var version], Int64Values: [var damage] })
            throw new Refusal(400);
        if (Find(session, index) is not { } template || VersionOf(session, template) != version || !CanFight(session, template)
            || !(IsFighting(session, template) || IsNear(session, template)))
        {
            End(session, index);
            return;
        }
        var fighters = Of(session, template).Crowd;
        if (!fighters.HasAttacked(session.RoleId))
            fighters.AddHelpers(session, BossFighters.GetHelpers(session, template.level.Value, MaxFighters - fighters.Strikers.Count), template.level.Value);
        fighters.AddDamage(session.RoleId, damage, template.maxHp.Value);
        Enter(session, template);
        UpdateFight(session, template);
    }

    static bool IsNear(Session session, WorldBossTemplate boss) => boss.mapNodeTemplates.Contains(Maps.PlaceOf(session));

    static bool IsFighting(Session session, WorldBossTemplate boss) => Fights.IsIn(session, Fight.WorldBoss) && session.Get<Hunt>().Boss == boss.index.Value;

    static void Enter(Session session, WorldBossTemplate boss)
    {
        Fights.SwitchTo(session, Fight.WorldBoss);
        var hunt = session.Get<Hunt>();
        (hunt.Boss, hunt.StruckAt) = (boss.index.Value, session.Now);
    }

    static void End(Session session, int boss)
    {
        session.Send(Messages.WorldBossFightEnd, new Int32Data { Value = boss });
        Fights.End(session, Fight.WorldBoss);
    }

    static void Update(Session session)
    {
        var hunt = session.Get<Hunt>();
        if (Find(session, hunt.Boss) is not { } template || !IsFighting(session, template))
            return;
        // The boss may have died while the player was disconnected.
        if (!IsAlive(session, template) || session.Now - hunt.StruckAt > maxIdleTime.TotalMilliseconds)
        {
            End(session, hunt.Boss);
            return;
        }
        var fighters = Of(session, template).Crowd;
        fighters.SimulateHelpers(session);
        session.Send(Messages.WorldBossTempRank, fighters.LiveRanks(session, template.index.Value));
        UpdateFight(session, template);
    }

    /// <summary>Sends the boss's state to everyone who fights it. If it is dead, ends the fight and gives out the loot.</summary>
    static void UpdateFight(Session session, WorldBossTemplate template)
    {
        var state = StateOf(session, template);
        var fighters = session.Players.Where(player => IsFighting(player, template)).ToList();
        fighters.ForEach(fighter => fighter.Send(Messages.WorldBossFight, state));
        if (state.CurrentHp > 0)
            return;
        var boss = Of(session, template);
        boss.ComesBackAt = session.Now + template.rebornTime.Value * 1000L;
        fighters.ForEach(fighter => End(fighter, template.index.Value));
        BossSpoils.Share(session, template, boss.Crowd);
        Notices.SendToAll(session, Messages.WorldBossDeath, new Int32Data { Value = template.index.Value });
        SendToAll(session);
    }

    sealed class Bosses
    {
        public Dictionary<int, Boss> All = [];
    }

    sealed class Boss
    {
        public int Version = 1;

        /// <summary>Time at which the boss returns; 0 while it is alive.</summary>
        public long ComesBackAt;

        /// <summary>Kept after the boss's death, for the ranking.</summary>
        public BossFighters Crowd = new();
    }

    /// <summary>The boss that a role fights or has fought last.</summary>
    sealed class Hunt
    {
        public int Boss;
        /// <summary>Time at which the role last reported hits or was sent into the fight, in Unix milliseconds.</summary>
        public long StruckAt;
    }
}

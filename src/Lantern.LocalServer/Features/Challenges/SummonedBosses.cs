/*
 * Keeps the summoned bosses in one shared list, from which each player sees those that CanFight
 * allows. Summon adds a boss, and damage reports or the timer lower its health through its Crowd.
 * Both ways end in UpdateFight, which sends the new state to the fighters and, at zero health,
 * removes the boss and shares the spoils. RemoveOverdue takes the other exit through RemoveBoss,
 * without spoils. A role counts as a fighter of a boss only while its current fight is of this
 * kind and its Guest names that boss.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// World bosses that players summon with an item, for a limited time. The summoner chooses who may fight: the party, the guild or
/// everyone. Computer players can join, too. A boss that survives its time disappears.
/// </summary>
static class SummonedBosses
{
    /// <summary>
    /// MaxFighters limits the helpers of a boss open to everyone, MaxGuildMembers those of a boss
    /// open to the guild.
    /// </summary>
    const int MaxFighters = 8, MaxGuildMembers = 5;

    static readonly TimeSpan extension = TimeSpan.FromSeconds(30);

    public static void Add(Routes routes)
    {
        routes.On(Messages.SummonedBosses, List);
        routes.On(Messages.BossSummoning, Summon);
        routes.On(Messages.SummonedBossHits, ApplyDamage);
        routes.On(Messages.SummonedBossExtension, Extend);
        routes.EverySecond(RemoveOverdue);
        routes.EverySecond(Update);
    }

    /// <summary>
    /// The list is stored under id 0 instead of the caller's role, so bosses of other summoners are
    /// found in it, too.
    /// </summary>
    static List<Boss> All(Session session) => session.Get<Visitors>(0).Bosses;

    static SummonWorldBossData List(Session session) => new()
    {
        SummonWorldBossValues = { All(session).Where(boss => CanFight(session, boss)).Select(boss => StateOf(session, boss)) },
    };

    /// <summary>
    /// The summoner may fight regardless of the flags, and one matching flag is enough for others.
    /// Party and guild are those of the moment, so leaving them takes the permission away.
    /// </summary>
    static bool CanFight(Session session, Boss boss) => boss.Owner == session.RoleId
        || boss.Asked.HasFlag(BossAccess.All)
        || boss.Asked.HasFlag(BossAccess.Party) && Parties.MemberIds(session).Contains(boss.Owner)
        || boss.Asked.HasFlag(BossAccess.Guild) && Guilds.Find(session)?.MemberIds.Contains(boss.Owner) == true;

    static SummonWorldBossValue StateOf(Session session, Boss boss)
    {
        // Health isn't stored but derived from the damage of the crowd. With 1000 health and 1200
        // damage, the client gets 0, which is also what UpdateFight takes as death.
        var maxHealth = session.Data.worldBossTemplates[boss.Index]!.maxHp.Value;
        return new()
        {
            Id = boss.Id,
            Version = 1,
            Index = boss.Index,
            MaxHp = maxHealth,
            CurrentHp = Math.Max(0, maxHealth - boss.Crowd.Damage),
            CreateTime = boss.CameAt / 1000,
            LifeTime = session.SecondsUntil(boss.EndsAt),
            TotalLifeTime = (boss.EndsAt - boss.CameAt) / 1000,
            ChallengeType = (int)boss.Asked,
            SummonOwner = boss.Owner,
        };
    }

    static void Summon(Session session, Int32Array2Data request)
    {
        // Access combines flags, so 0 to 7 are accepted, and 0 leaves the boss to the summoner
        // alone. Bosses without a summoning item can't be summoned.
        if (request.Values is not [var index, var access]
            || session.Data.worldBossTemplates[index] is not { summonItemTemplate: { } item } template || access is < 0 or > 7)
            throw new Refusal(400);
        session.RequireSoulLevel(template.level.Value);
        if (All(session).Exists(boss => boss.Owner == session.RoleId))
            throw new Refusal("你召来的首领还没走");
        // Payment follows the checks, so a refused request doesn't cost the item, and it precedes
        // the new boss, so a failed payment leaves none behind.
        session.Pay(item, 1, withBoxes: false);
        All(session).Add(new Boss
        {
            Id = session.NewId(),
            Index = index,
            Owner = session.RoleId,
            Asked = (BossAccess)access,
            CameAt = session.Now,
            EndsAt = session.Now + template.summonLifeTime.Value * 1000L,
        });
        Notices.SendToAll(session, Messages.SummonNotice, new SummonNotice { RoleName = session.Role.StateData.Name, BossIndex = index });
        Notices.SendToAll(session, Messages.SummonedBossSpawn, new Int32Data { Value = index });
        SendToAll(session);
    }

    /// <summary>
    /// Each player gets a list of their own, since CanFight gives different results for them.
    /// </summary>
    static void SendToAll(Session session)
    {
        foreach (var player in session.Players)
            player.Send(Messages.SummonedBosses, List(player));
    }

    static void ApplyDamage(Session session, IntArrayData report)
    {
        // The report holds the boss's index and an unused number, then its id and the damage. The
        // index is only needed to answer when the boss is gone.
        if (report is not { Int32Values: [var index, _], Int64Values: [var id, var damage] })
            throw new Refusal(400);
        // A report can arrive after the boss has died or left, or after the player has lost
        // access. The client's fight is then closed instead of refused with an error.
        if (All(session).Find(boss => boss.Id == id) is not { } boss || !CanFight(session, boss)
            || session.Role.StateData.UnlockLevel < session.Data.worldBossTemplates[boss.Index]!.level.Value)
        {
            session.Send(Messages.SummonedBossFightEnd, new Int32Data { Value = index });
            Fights.End(session, Fight.SummonedBoss);
            return;
        }
        // Helpers are sought before the player's damage is added, while HasAttacked still tells
        // whether this is the first report.
        if (!boss.Crowd.HasAttacked(session.RoleId))
            boss.Crowd.AddHelpers(session, GetHelpers(session, boss), session.Data.worldBossTemplates[boss.Index]!.level.Value);
        boss.Crowd.AddDamage(session.RoleId, damage, session.Data.worldBossTemplates[boss.Index]!.maxHp.Value);
        Fights.SwitchTo(session, Fight.SummonedBoss);
        // Fight and Guest must be set before UpdateFight. Otherwise IsFighting would miss this
        // player, who would get neither the new state nor the end of the fight.
        session.Get<Guest>().Boss = id;
        UpdateFight(session, boss);
    }

    /// <summary>
    /// Returns the computer players who join: any of them if everyone may fight, members of the player's guild if the guild may fight, otherwise
    /// none. Those in the party are already on the stage.
    /// </summary>
    static IEnumerable<long> GetHelpers(Session session, Boss boss)
    {
        // Access for everyone takes precedence over the guild. With three strikers so far, up to 8
        // - 3 = 5 helpers are requested.
        if (boss.Asked.HasFlag(BossAccess.All))
            return BossFighters.GetHelpers(session, session.Data.worldBossTemplates[boss.Index]!.level.Value, MaxFighters - boss.Crowd.Strikers.Count);
        return boss.Asked.HasFlag(BossAccess.Guild) && Guilds.Find(session) is { } guild
            ? guild.MemberIds.Select(session.For)
                .Where(static member => ComputerPlayers.IsOne(member) && member is { IsOnline: true, Role.StateData.TeamId: 0 })
                .Take(MaxGuildMembers).Select(static member => member.RoleId)
            : [];
    }

    /// <summary>
    /// Both conditions are needed, because Guest keeps the last boss after the fight has ended.
    /// </summary>
    static bool IsFighting(Session session, Boss boss) => Fights.IsIn(session, Fight.SummonedBoss) && session.Get<Guest>().Boss == boss.Id;

    static void Update(Session session)
    {
        if (All(session).Find(boss => IsFighting(session, boss)) is not { } boss)
            return;
        // The helpers' damage can be what kills the boss, so UpdateFight must follow to notice it.
        boss.Crowd.SimulateHelpers(session);
        session.Send(Messages.WorldBossTempRank, boss.Crowd.LiveRanks(session, boss.Index));
        UpdateFight(session, boss);
    }

    static void UpdateFight(Session session, Boss boss)
    {
        // The state is computed once, before a removal, so the fighters also see the last one with
        // zero health.
        var state = StateOf(session, boss);
        foreach (var fighter in session.Players.Where(player => IsFighting(player, boss)))
            fighter.Send(Messages.SummonedBossFight, state);
        if (state.CurrentHp > 0)
            return;
        // Removal comes before the sharing, so a late report no longer finds the boss and can't
        // share the spoils again. The object itself stays usable for the crowd and the index.
        RemoveBoss(session, boss);
        BossSpoils.Share(session, session.Data.worldBossTemplates[boss.Index]!, boss.Crowd, isSummoned: true);
        Notices.SendToAll(session, Messages.SummonedBossDeath, new Int32Data { Value = boss.Index });
    }

    static void RemoveBoss(Session session, Boss boss)
    {
        // ToList fixes the set of fighters before Fights.End changes what IsFighting tests.
        foreach (var fighter in session.Players.Where(player => IsFighting(player, boss)).ToList())
        {
            fighter.Send(Messages.SummonedBossFightEnd, new Int32Data { Value = boss.Index });
            Fights.End(fighter, Fight.SummonedBoss);
        }
        All(session).Remove(boss);
        SendToAll(session);
    }

    /// <summary>Sells more time. Anyone who may fight the boss can buy it, because a fighter is only known after the first damage report.</summary>
    static void Extend(Session session, Int64Data id)
    {
        if (All(session).Find(boss => boss.Id == id.Value) is not { } boss || !CanFight(session, boss))
            return;
        session.Pay(Money.SoulStones, session.Data.worldBossTemplates[boss.Index]!.extendTimeCost.Value);
        // Each purchase adds 30,000 ms to the end, so purchases add up, and the total lifetime
        // shown to clients grows with them.
        boss.EndsAt += (long)extension.TotalMilliseconds;
        SendToAll(session);
        // Only the buyer gets the new time at once here; other fighters get it with the next
        // UpdateFight.
        session.Send(Messages.SummonedBossFight, StateOf(session, boss));
    }

    static void RemoveOverdue(Session session)
    {
        // FindAll returns a separate list, so RemoveBoss can change the stored one during the
        // loop.
        foreach (var boss in All(session).FindAll(boss => boss.EndsAt <= session.Now))
            RemoveBoss(session, boss);
    }

    sealed class Visitors
    {
        public List<Boss> Bosses = [];
    }

    sealed class Boss
    {
        public long Id;
        public int Index;
        public long Owner;
        /// <summary>Who may fight the boss, apart from the summoner.</summary>
        public BossAccess Asked;
        /// <summary>
        /// CameAt and EndsAt are in milliseconds; StateOf turns them into seconds for the client.
        /// </summary>
        public long CameAt;
        public long EndsAt;
        public BossFighters Crowd = new();
    }

    /// <summary>The summoned boss that a role fights or has fought last.</summary>
    sealed class Guest
    {
        public long Boss;
    }
}

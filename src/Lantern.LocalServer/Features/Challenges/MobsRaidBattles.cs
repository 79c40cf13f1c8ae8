namespace Lantern.LocalServer.Features;

/// <summary>
/// The battle of a raid, which lasts up to ten minutes. Each player fights separate monsters, and all kills add to one shared progress bar. When
/// it is full, the bosses appear. The part of the computer players is calculated from the time that has passed.
/// </summary>
static class MobsRaidBattles
{
    /// <summary>Factor for the progress that templates require, because all fighters fill the same bar.</summary>
    const int ProgressFactor = 5;

    /// <summary>Seconds that the computer players and one player need to kill the bosses. The computer players alone don't finish in time.</summary>
    const int BossSeconds = 100;
    /// <summary>Seconds between two updates of the live ranking.</summary>
    const int RankInterval = 3;

    /// <summary>Time for which the players still see the result, in milliseconds.</summary>
    const long ResultDuration = 4 * Second;

    const long Second = 1000;

    public static void Add(Routes routes)
    {
        routes.On(Messages.MobsRaidReport, CountKills);
        routes.On(Messages.MobsRaidHits, ApplyDamage);
    }

    /// <summary>Simulates the computer players up to now, and ends the battle when its time is up.</summary>
    public static void Update(Session session, MobsRaid raid)
    {
        raid.Fighters.RemoveAll(fighter => !session.Exists(fighter.Role));
        for (var until = Math.Min(session.Now, raid.EndsAt); raid.OverAt == 0 && raid.CountedUntil + Second <= until;)
        {
            raid.CountedUntil += Second;
            foreach (var person in raid.Fighters.Where(static fighter => fighter.Pace > 0).ToList())
                if (raid.Bosses.Count == 0)
                    AddProgress(session, raid, person, person.Pace);
                else
                    ApplyDamage(session, raid, person, raid.Bosses.Find(static boss => boss.Left > 0)?.Version ?? 0,
                        (long)(person.Pace * MobsRaids.PeopleCount * Damage(session, person)));
        }
        if (raid.OverAt == 0 && session.Now >= raid.EndsAt)
            End(session, raid);
    }

    public static IEnumerable<MobsRaid.Fighter> Ranked(List<MobsRaid.Fighter> fighters) =>
        fighters.OrderByDescending(static fighter => (int)fighter.Progress).ThenByDescending(static fighter => fighter.Damage);

    public static int MaxProgress(ActiveMobsRaidTemplate template) => ProgressFactor * template.mobsRaidSpawnDetail.maxProgress.Value;

    public static void Enter(Session session, MobsRaid raid)
    {
        Fights.Begin(session, Fight.MobsRaid);
        session.Get<Raider>().Raid = raid.Version;
        SendState(session, raid);
    }

    /// <summary>Returns the battle that the role entered last. Returns null if there is none or a new round has replaced it.</summary>
    static MobsRaid? FindEntered(Session session) => MobsRaids.All(session).Find(raid => raid.Version == session.Get<Raider>().Raid);

    public static void UpdatePlayer(Session session)
    {
        var raid = FindEntered(session);
        if (raid is null || raid.OverAt > 0 && session.Now >= raid.OverAt + ResultDuration)
        {
            if (raid is not null && raid.OverAt == raid.EndsAt)
                session.Say("时间到");
            Leave(session);
            return;
        }
        if (raid.OverAt == 0)
            raid.Find(session.RoleId)!.Seconds++;
        SendState(session, raid);
        if (session.Now / Second % RankInterval == 0)
            session.Send(Messages.MobsRaidTempRank, LiveRanks(session, raid));
    }

    static void SendState(Session session, MobsRaid raid)
    {
        var fighter = raid.Find(session.RoleId)!;
        SpawnMobs(session, raid, fighter);
        session.Send(Messages.MobsRaidState, new RoleMobsRaidState
        {
            RoleDamageValue = new RoleDamageValue
            {
                RoleId = fighter.Role, TotalDamage = fighter.Damage, KillMobCounter = fighter.Kills, KillMobProgress = (int)fighter.Progress
            },
            ActiveMobsRaidValue = new ActiveMobsRaidValue
            {
                ActiveMobsRaidData = new ActiveMobsRaidData
                {
                    ActiveIndex = raid.Index, Status = MobsRaidStatus.Battle, StatusStartTime = raid.BeginsAt / 1000, StatusEndTime = raid.EndsAt / 1000
                },
                Version = raid.Version,
                ProgressMax = MaxProgress(MobsRaids.TemplateOf(session, raid)),
                ProgressValue = (int)raid.Progress,
                BossDamages = { raid.Bosses.Select(static boss =>
                    new BossDamage { Index = boss.Index, Version = boss.Version, BossHP = boss.Left, BossMaxHP = boss.Most }) },
            },
            MobsRaidMobValues = { fighter.Mobs.Select(static mob => new MobsRaidMobValue { MobIndex = mob.Index, MobVersion = mob.Version }) },
        });
    }

    public static RoleTempRank LiveRanks(Session session, MobsRaid raid) =>
        FightRanks.Live(session, raid.Index, Ranked(raid.Fighters).Select(static fighter => (fighter.Role, (long)fighter.Progress)));

    /// <summary>Returns the role's battle. If the role is in none, makes the client leave and returns null.</summary>
    static (MobsRaid Raid, MobsRaid.Fighter Fighter)? FindCurrent(Session session)
    {
        if (Fights.IsIn(session, Fight.MobsRaid) && FindEntered(session) is { } raid)
        {
            Update(session, raid);
            return (raid, raid.Find(session.RoleId)!);
        }
        Leave(session);
        return null;
    }

    /// <summary>Counts reported kills. Each monster counts at most once, however often it is reported.</summary>
    static void CountKills(Session session, Int64Array2Data killed)
    {
        if (FindCurrent(session) is not var (raid, fighter))
            return;
        var mobs = fighter.Mobs.FindAll(mob => killed.Values.Contains(mob.Version));
        foreach (var mob in mobs)
        {
            fighter.Mobs.Remove(mob);
            if (raid.OverAt > 0 || raid.Bosses.Count > 0
                || MobsRaids.TemplateOf(session, raid).mobsRaidSpawnDetail.mobsRaidMobs.Find(kind =>
                    kind.monsterTemplate.index.Value == mob.Index) is not { } kind)
                continue;
            fighter.Kills++;
            Spoils.GiveLoot(session, kind.dropDetail.dropInfoValues);
            AddProgress(session, raid, fighter, kind.deadProgressValue.Value);
        }
        if (mobs.Count > 0)
            SendState(session, raid);
    }

    static void ApplyDamage(Session session, UploadMultiBossDamage hits)
    {
        if (FindCurrent(session) is not var (raid, fighter))
            return;
        foreach (var hit in hits.UploadVersionDamages)
            ApplyDamage(session, raid, fighter, hit.Version, hit.Damage);
        SendState(session, raid);
    }

    static void AddProgress(Session session, MobsRaid raid, MobsRaid.Fighter fighter, float progress)
    {
        var template = MobsRaids.TemplateOf(session, raid);
        fighter.Progress += progress;
        raid.Progress = Math.Min(MaxProgress(template), raid.Progress + progress);
        if (raid.Progress < MaxProgress(template) || raid.Bosses.Count > 0)
            return;
        var health = (long)(BossSeconds * (MobsRaids.PeopleCount + 1) * raid.Fighters.Where(static one => one.Pace > 0).Average(one => Damage(session, one)));
        var bosses = template.mobsRaidSpawnDetail.mobsRaidBosses;
        var healthPerBoss = health / bosses.Count;
        raid.Bosses = bosses.ConvertAll(boss =>
            new MobsRaid.Boss { Index = boss.monsterTemplate.index.Value, Version = session.NewId(), Left = healthPerBoss, Most = healthPerBoss });
        if (raid.Bosses.Count == 0)
            End(session, raid);
    }

    static void ApplyDamage(Session session, MobsRaid raid, MobsRaid.Fighter fighter, long version, long damage)
    {
        if (raid.OverAt > 0 || damage <= 0 || raid.Bosses.Find(boss => boss.Version == version) is not { Left: > 0 } boss)
            return;
        damage = Math.Min(damage, boss.Left);
        boss.Left -= damage;
        fighter.Damage += damage;
        if (raid.Bosses.TrueForAll(static boss => boss.Left == 0))
            End(session, raid);
    }

    /// <summary>Ends the battle, won or not, and rewards the players by progress and rank. Killed bosses leave loot for all who attacked a boss.</summary>
    static void End(Session session, MobsRaid raid)
    {
        raid.OverAt = Math.Min(session.Now, raid.EndsAt);
        var detail = MobsRaids.TemplateOf(session, raid).mobsRaidSpawnDetail;
        var killed = detail.mobsRaidBosses.Where(boss => raid.Bosses.Exists(one => one.Left == 0 && one.Index == boss.monsterTemplate.index.Value)).ToList();
        foreach (var fighter in raid.Fighters.Where(static fighter => fighter.Damage > 0))
            fighter.Progress += killed.Sum(static boss => boss.deadProgressValue.Value);
        foreach (var (index, fighter) in Ranked(raid.Fighters).Index())
            if (fighter is { Pace: 0, Progress: >= 1 } && session.For(fighter.Role) is var player)
            {
                Spoils.RewardFightTime(player, fighter.Seconds);
                if (fighter.Damage > 0)
                    killed.ForEach(boss => Spoils.GiveLoot(player, boss.dropDetail.dropInfoValues));
                foreach (var reward in detail.progressDrops.Where(reward => reward.progress.Value <= fighter.Progress))
                    Spoils.GiveLoot(player, reward.dropDetail.dropInfoValues);
                Spoils.GiveLoot(player, detail.killMobRankDrops.Find(reward => reward.Includes(index + 1))?.dropDetail.dropInfoValues ?? []);
            }
    }

    /// <summary>Returns the usual damage per second of a hero at the fighter's level.</summary>
    static double Damage(Session session, MobsRaid.Fighter fighter) => BossFighters.DamagePerSecond(session.For(fighter.Role).Role.StateData.Level);

    static void Leave(Session session)
    {
        session.Send(Messages.MobsRaidEnd);
        Fights.End(session, Fight.MobsRaid);
    }

    /// <summary>Replaces the fighter's killed monsters until the bosses appear. The fuller the progress bar, the stronger the kinds that can appear.</summary>
    static void SpawnMobs(Session session, MobsRaid raid, MobsRaid.Fighter fighter)
    {
        if (raid.Bosses.Count > 0 || raid.OverAt > 0)
        {
            fighter.Mobs.Clear();
            return;
        }
        var detail = MobsRaids.TemplateOf(session, raid).mobsRaidSpawnDetail;
        var kinds = detail.mobsRaidMobs.FindAll(mob => mob.spawnProgress.Value * ProgressFactor <= raid.Progress);
        while (fighter.Mobs.Count < detail.maxMobNumber.Value && kinds.Count > 0)
        {
            var remainingWeight = session.Random.Range(0, kinds.Sum(static mob => mob.spawnWeight.Value));
            var kind = kinds.First(mob => (remainingWeight -= mob.spawnWeight.Value) < 0);
            fighter.Mobs.Add(new MobsRaid.Mob { Index = kind.monsterTemplate.index.Value, Version = session.NewId() });
        }
    }

    sealed class Raider
    {
        /// <summary>Version of the battle that the role entered last.</summary>
        public long Raid;
    }
}

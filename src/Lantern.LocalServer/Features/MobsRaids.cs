namespace Lantern.LocalServer.Features;

/// <summary>
/// Every twenty minutes monsters come in swarms: four minutes to sign up, ten to fight, then a pause. Six others fight along, and all fill
/// one bar with what they kill; then the boss comes, whose life belongs to all, too. Each is paid by what he has done himself, and by his
/// place among them.
/// </summary>
static class MobsRaids
{
    const int Waiting = 0, SignUp = 1, Battle = 2, Over = 3;
    const int Others = 6, MostShown = 6;

    /// <summary>How much more than one alone all have to do.</summary>
    const int Shares = 5;

    /// <summary>So long the others and one player have to strike the bosses: without him the time is too short.</summary>
    const int BossSeconds = 100;
    const int RanksEvery = 3;

    const long Second = 1000, Round = 20 * 60 * Second, BattleBegins = 4 * 60 * Second, BattleEnds = 14 * 60 * Second;

    /// <summary>In which the players see how it has ended.</summary>
    const long Farewell = 4 * Second;

    public static void Add(Routes routes)
    {
        routes.On(Messages.MobsRaid, Lobby);
        routes.On(Messages.MobsRaidSignUp, session => ChangeSignUp(session, true));
        routes.On(Messages.MobsRaidSignOff, session => ChangeSignUp(session, false));
        routes.On(Messages.MobsRaidEntry, session => Enter(session, Own(session)));
        routes.On(Messages.MobsRaidReset, Reset);
        routes.On(Messages.MobsRaidReport, Report);
        routes.On(Messages.MobsRaidHits, Strike);
        routes.On(Messages.MobsRaidRanks, Ranks);
        routes.EverySecond(GoOn);
    }

    static ActiveMobsRaidInfo Lobby(Session session)
    {
        var raid = Own(session);
        var (status, since, until) = StatusOf(session, raid);
        var template = TemplateOf(session, raid);
        var fighters = Fighters(session, raid);
        if (fighters.Exists(fighter => fighter.Role == session.RoleId))
            session.Send(Messages.MobsRaidTempRank, LiveRanks(session, raid));
        return new()
        {
            ActiveMobsRaidData = new ActiveMobsRaidData
            {
                ActiveIndex = raid.Index,
                Status = status,
                StatusStartTime = since / 1000,
                StatusEndTime = until / 1000,
                StateOverSecond = (int)((until - session.Now + Second - 1) / Second),
                ApplyPlayerNumber = fighters.Count,
                HighLevelPlayers =
                {
                    fighters.Select(fighter => RoleCard.Of(session.For(fighter.Role))).OrderByDescending(static role => role.SoulLevel).Take(MostShown)
                        .Select(static role => new HighLevelPlayer { RoleId = role.Id, RoleUnlockLevel = role.SoulLevel, JobIndex = role.JobId, SkinIndex = role.SkinIndex }),
                },
            },
            IsApplied = raid.SignedUp.Contains(session.RoleId),
            IsInBattle = status == Battle && fighters.Exists(fighter => fighter.Role == session.RoleId),
            ChallengeTimes = LeftTimes(session, template),
            LeftResetTimes = template.maxResetTimes.Value - Attempts.Used(session, Resets(template)),
            ProgressMax = Most(template),
            ProgressValue = (int)raid.Progress,
        };
    }

    /// <summary>While people sign up, they come one by one.</summary>
    static List<Fighter> Fighters(Session session, Raid raid)
    {
        var passed = session.Now - raid.BeginsAt + BattleBegins;
        return passed >= BattleBegins ? raid.Fighters : [.. raid.Fighters.Take((int)(1 + passed * Others / BattleBegins)), .. raid.SignedUp.Select(static role => new Fighter { Role = role })];
    }

    /// <summary>What it is, since when and until when.</summary>
    static (int Status, long Since, long Until) StatusOf(Session session, Raid raid)
    {
        if (session.Now < raid.BeginsAt)
            return (SignUp, raid.BeginsAt - BattleBegins, raid.BeginsAt);
        if (session.Now >= raid.EndsAt)
            return (Waiting, raid.EndsAt, raid.BeginsAt - BattleBegins + Round);
        return (raid.OverAt == 0 ? Battle : Over, raid.BeginsAt, raid.EndsAt);
    }

    /// <summary>The one in which the role takes part already, or the hardest that its soul level allows.</summary>
    static Raid Own(Session session)
    {
        var begun = session.Get<Raids>(0).All.Find(raid => raid.OverAt == 0 && raid.Has(session.RoleId));
        var level = session.Role.StateData.UnlockLevel;
        var template = begun is not null && TemplateOf(session, begun) is { } own ? own
            : session.Data.activeMobsRaidTemplates.OrderBy(static raid => raid.unlockLevel.Value).Last(raid => raid.unlockLevel.Value <= Math.Max(level, First(session)));
        return Now(session, template);
    }

    static int First(Session session) => session.Data.activeMobsRaidTemplates.Min(static raid => raid.unlockLevel.Value);

    static ActiveMobsRaidTemplate TemplateOf(Session session, Raid raid) => session.Data.activeMobsRaidTemplates[raid.Index]!;

    /// <summary>As it stands at this moment; with each round a new one begins.</summary>
    static Raid Now(Session session, ActiveMobsRaidTemplate template)
    {
        var all = session.Get<Raids>(0).All;
        var raid = all.Find(raid => raid.Index == template.index.Value);
        if (raid is not null)
            GoOn(session, raid);
        var begin = session.Now / Round * Round + BattleBegins;
        if (raid?.BeginsAt == begin)
            return raid;
        var next = new Raid { Index = template.index.Value, BeginsAt = begin, CountedUntil = begin, Version = session.NewId(), Before = raid?.Fighters ?? [] };
        next.Fighters.AddRange(Rivals.Party(session, Others).Select(rival => new Fighter { Role = rival, Pace = 0.5f + 0.7f * session.Random.Value }));
        // Together they fill the bar by one a second.
        var paces = next.Fighters.Sum(static fighter => fighter.Pace);
        next.Fighters.ForEach(fighter => fighter.Pace /= paces);
        all.Remove(raid!);
        all.Add(next);
        GoOn(session, next);
        return next;
    }

    /// <summary>What the others have done meanwhile.</summary>
    static void GoOn(Session session, Raid raid)
    {
        raid.Fighters.RemoveAll(fighter => session.Get<RoleData>(fighter.Role).StateData is null);
        for (var until = Math.Min(session.Now, raid.EndsAt); raid.OverAt == 0 && raid.CountedUntil + Second <= until;)
        {
            raid.CountedUntil += Second;
            foreach (var other in raid.Fighters.Where(static fighter => fighter.Pace > 0).ToList())
                if (raid.Bosses.Count == 0)
                    Fill(session, raid, other, other.Pace);
                else
                    Strike(session, raid, other, raid.Bosses.Find(static boss => boss.Left > 0)?.Version ?? 0, (long)(other.Pace * Others * Damage(session, other)));
        }
        if (raid.OverAt == 0 && session.Now >= raid.EndsAt)
            End(session, raid);
    }

    static double Damage(Session session, Fighter fighter) => Crowd.DamageASecond(session.For(fighter.Role).Role.StateData.Level);

    static int Most(ActiveMobsRaidTemplate template) => Shares * template.mobsRaidSpawnDetail.maxProgress.Value;

    static void Fill(Session session, Raid raid, Fighter fighter, float progress)
    {
        var template = TemplateOf(session, raid);
        fighter.Progress += progress;
        raid.Progress = Math.Min(Most(template), raid.Progress + progress);
        if (raid.Progress < Most(template) || raid.Bosses.Count > 0)
            return;
        var life = (long)(BossSeconds * (Others + 1) * raid.Fighters.Where(static one => one.Pace > 0).Average(one => Damage(session, one)));
        var bosses = template.mobsRaidSpawnDetail.mobsRaidBosses;
        raid.Bosses = bosses.ConvertAll(boss => new Boss { Index = boss.monsterTemplate.index.Value, Version = session.NewId(), Left = life / bosses.Count, Most = life / bosses.Count });
        if (raid.Bosses.Count == 0)
            End(session, raid);
    }

    static void Strike(Session session, Raid raid, Fighter fighter, long version, long damage)
    {
        if (raid.OverAt > 0 || damage <= 0 || raid.Bosses.Find(boss => boss.Version == version) is not { Left: > 0 } boss)
            return;
        damage = Math.Min(damage, boss.Left);
        boss.Left -= damage;
        fighter.Damage += damage;
        if (raid.Bosses.TrueForAll(static boss => boss.Left == 0))
            End(session, raid);
    }

    /// <summary>Won or not, each has his place. The bosses leave something to all who have struck them.</summary>
    static void End(Session session, Raid raid)
    {
        raid.OverAt = Math.Min(session.Now, raid.EndsAt);
        var detail = TemplateOf(session, raid).mobsRaidSpawnDetail;
        var fallen = detail.mobsRaidBosses.Where(boss => raid.Bosses.Exists(one => one.Left == 0 && one.Index == boss.monsterTemplate.index.Value)).ToList();
        foreach (var fighter in raid.Fighters.Where(static fighter => fighter.Damage > 0))
            fighter.Progress += fallen.Sum(static boss => boss.deadProgressValue.Value);
        foreach (var (place, fighter) in Ranked(raid.Fighters).Index())
            if (fighter is { Pace: 0, Progress: >= 1 } && session.For(fighter.Role) is var player)
            {
                if (fighter.Damage > 0)
                    fallen.ForEach(boss => Spoils.Find(player, boss.dropDetail.dropInfoValues));
                foreach (var reward in detail.progressDrops.Where(reward => reward.progress.Value <= fighter.Progress))
                    Spoils.Find(player, reward.dropDetail.dropInfoValues);
                Spoils.Find(player, detail.killMobRankDrops.Find(reward => reward.Holds(place + 1))?.dropDetail.dropInfoValues ?? []);
            }
    }

    static IEnumerable<Fighter> Ranked(List<Fighter> fighters) =>
        fighters.OrderByDescending(static fighter => (int)fighter.Progress).ThenByDescending(static fighter => fighter.Damage);

    static void ChangeSignUp(Session session, bool comes)
    {
        var raid = Own(session);
        raid.SignedUp.Remove(session.RoleId);
        if (comes)
        {
            CheckEntry(session, raid);
            if (StatusOf(session, raid).Status == SignUp)
                raid.SignedUp.Add(session.RoleId);
        }
        session.Send(Messages.MobsRaid, Lobby(session));
    }

    static void CheckEntry(Session session, Raid raid)
    {
        var template = TemplateOf(session, raid);
        if (session.Role.StateData.UnlockLevel < template.unlockLevel.Value)
            throw new Refusal($"{DisplayLanguage.GetWord("魂力")}:{template.unlockLevel.Value}");
        if (LeftTimes(session, template) == 0)
            throw new Refusal("次数不足");
    }

    /// <summary>Who has been there may come back to the same battle.</summary>
    static void Enter(Session session, Raid raid)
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
            Attempts.Use(session, Entries(template), template.defaultTimes.Value + Attempts.Used(session, Resets(template)));
            raid.Fighters.Add(new Fighter { Role = session.RoleId });
        }
        Fights.Begin(session, Fight.MobsRaid);
        Tell(session, raid);
        session.Send(Messages.MobsRaidTempRank, LiveRanks(session, raid));
    }

    static int LeftTimes(Session session, ActiveMobsRaidTemplate raid) =>
        raid.defaultTimes.Value + Attempts.Used(session, Resets(raid)) - Attempts.Used(session, Entries(raid));

    static string Entries(ActiveMobsRaidTemplate raid) => $"mobs raid {raid.index.Value}";

    static string Resets(ActiveMobsRaidTemplate raid) => $"mobs raid reset {raid.index.Value}";

    /// <summary>Brings one attempt back when all are used up. Who asks twice pays once.</summary>
    static void Reset(Session session)
    {
        var raid = TemplateOf(session, Own(session));
        if (LeftTimes(session, raid) == 0)
        {
            Attempts.Use(session, Resets(raid), raid.maxResetTimes.Value);
            session.Pay(Money.Gems, raid.resetCostGem.Value);
        }
        session.Send(Messages.MobsRaid, Lobby(session));
    }

    /// <summary>Brings in who has signed up, unless he is fighting elsewhere, and keeps everybody up to date.</summary>
    static void GoOn(Session session)
    {
        foreach (var raid in session.Get<Raids>(0).All.Where(raid => raid.Has(session.RoleId)).ToList())
        {
            if (raid.OverAt == 0)
                GoOn(session, raid);
            if (raid.SignedUp.Contains(session.RoleId) && session.Now >= raid.BeginsAt)
                BringIn(session, raid);
            else if (Fights.IsIn(session, Fight.MobsRaid) && raid.Find(session.RoleId) is not null)
                Follow(session, raid);
        }
    }

    static void BringIn(Session session, Raid raid)
    {
        if (StatusOf(session, raid).Status == Battle && !Fights.IsInAny(session) && LeftTimes(session, TemplateOf(session, raid)) > 0)
            Enter(session, raid);
        raid.SignedUp.Remove(session.RoleId);
    }

    static void Follow(Session session, Raid raid)
    {
        if (raid.OverAt > 0 && session.Now >= raid.OverAt + Farewell)
        {
            Leave(session);
            return;
        }
        Tell(session, raid);
        if (session.Now / Second % RanksEvery == 0)
            session.Send(Messages.MobsRaidTempRank, LiveRanks(session, raid));
    }

    static void Leave(Session session)
    {
        session.Send(Messages.MobsRaidEnd);
        Fights.End(session, Fight.MobsRaid);
    }

    static void Tell(Session session, Raid raid)
    {
        var fighter = raid.Find(session.RoleId)!;
        CallMobs(session, raid, fighter);
        session.Send(Messages.MobsRaidState, new RoleMobsRaidState
        {
            RoleDamageValue = new RoleDamageValue { RoleId = fighter.Role, TotalDamage = fighter.Damage, KillMobCounter = fighter.Kills, KillMobProgress = (int)fighter.Progress },
            ActiveMobsRaidValue = new ActiveMobsRaidValue
            {
                ActiveMobsRaidData = new ActiveMobsRaidData { ActiveIndex = raid.Index, Status = Battle, StatusStartTime = raid.BeginsAt / 1000, StatusEndTime = raid.EndsAt / 1000 },
                Version = raid.Version,
                ProgressMax = Most(TemplateOf(session, raid)),
                ProgressValue = (int)raid.Progress,
                BossDamages = { raid.Bosses.Select(static boss => new BossDamage { Index = boss.Index, Version = boss.Version, BossHP = boss.Left, BossMaxHP = boss.Most }) },
            },
            MobsRaidMobValues = { fighter.Mobs.Select(static mob => new MobsRaidMobValue { MobIndex = mob.Index, MobVersion = mob.Version }) },
        });
    }

    /// <summary>Everybody has a swarm of his own. The fuller the bar, the worse they are.</summary>
    static void CallMobs(Session session, Raid raid, Fighter fighter)
    {
        if (raid.Bosses.Count > 0 || raid.OverAt > 0)
        {
            fighter.Mobs.Clear();
            return;
        }
        var detail = TemplateOf(session, raid).mobsRaidSpawnDetail;
        var kinds = detail.mobsRaidMobs.FindAll(mob => mob.spawnProgress.Value * Shares <= raid.Progress);
        while (fighter.Mobs.Count < detail.maxMobNumber.Value && kinds.Count > 0)
        {
            var left = session.Random.Range(0, kinds.Sum(static mob => mob.spawnWeight.Value));
            var kind = kinds.First(mob => (left -= mob.spawnWeight.Value) < 0);
            fighter.Mobs.Add(new Mob { Index = kind.monsterTemplate.index.Value, Version = session.NewId() });
        }
    }

    /// <summary>Each that has fallen counts once, however often it is reported.</summary>
    static void Report(Session session, Int64Array2Data fallen)
    {
        if (Fighting(session) is not var (raid, fighter))
            return;
        var mobs = fighter.Mobs.FindAll(mob => fallen.Values.Contains(mob.Version));
        foreach (var mob in mobs)
        {
            fighter.Mobs.Remove(mob);
            if (raid.OverAt > 0 || raid.Bosses.Count > 0 || TemplateOf(session, raid).mobsRaidSpawnDetail.mobsRaidMobs.Find(kind => kind.monsterTemplate.index.Value == mob.Index) is not { } kind)
                continue;
            fighter.Kills++;
            Spoils.Find(session, kind.dropDetail.dropInfoValues);
            Fill(session, raid, fighter, kind.deadProgressValue.Value);
        }
        if (mobs.Count > 0)
            Tell(session, raid);
    }

    static void Strike(Session session, UploadMultiBossDamage hits)
    {
        if (Fighting(session) is not var (raid, fighter))
            return;
        foreach (var hit in hits.UploadVersionDamages)
            Strike(session, raid, fighter, hit.Version, hit.Damage);
        Tell(session, raid);
    }

    /// <summary>Who isn't in a battle, but believes so, is sent home.</summary>
    static (Raid Raid, Fighter Fighter)? Fighting(Session session)
    {
        if (Fights.IsIn(session, Fight.MobsRaid) && session.Get<Raids>(0).All.Find(raid => raid.Find(session.RoleId) is not null) is { } raid)
        {
            GoOn(session, raid);
            return (raid, raid.Find(session.RoleId)!);
        }
        Leave(session);
        return null;
    }

    static RoleTempRank LiveRanks(Session session, Raid raid) => new()
    {
        MarkIndex = raid.Index,
        RoleTempRankValues =
        {
            Ranked(raid.Fighters).Select(fighter => (fighter, Role: RoleCard.Of(session.For(fighter.Role)))).Select(static one => new RoleTempRankValue
                { RoleId = one.Role.Id, RoleName = one.Role.Name, RoleJobIndex = one.Role.JobId, RoleSkinIndex = one.Role.SkinIndex, RankValue = (long)one.fighter.Progress }),
        },
    };

    /// <summary>Of this battle, or before it has begun of the last one.</summary>
    static DamageRankInfo Ranks(Session session)
    {
        var raid = Own(session);
        return new()
        {
            ActiveIndex = raid.Index,
            DamageRankValues =
            {
                Ranked(raid.Progress > 0 ? raid.Fighters : raid.Before).Where(fighter => session.Get<RoleData>(fighter.Role).StateData is not null)
                    .Select((fighter, place) => (fighter, place, Role: RoleCard.Of(session.For(fighter.Role)))).Select(static one => new DamageRankValue
                    {
                        RoleId = one.Role.Id, RoleName = one.Role.Name, RoleUnlockLevel = one.Role.SoulLevel, JobIndex = one.Role.JobId, SkinIndex = one.Role.SkinIndex,
                        RankValue = (long)one.fighter.Progress, Rank = one.place + 1,
                    }),
            },
        };
    }

    sealed class Raids
    {
        public List<Raid> All = [];
    }

    sealed class Raid
    {
        public int Index;
        public long Version;
        public long BeginsAt;

        /// <summary>When the last boss has fallen, or the time was over; 0 until then.</summary>
        public long OverAt;

        /// <summary>What the others do is known up to here.</summary>
        public long CountedUntil;
        public float Progress;
        public List<Boss> Bosses = [];
        public List<long> SignedUp = [];
        public List<Fighter> Fighters = [];

        /// <summary>Those of the last battle.</summary>
        public List<Fighter> Before = [];

        public long EndsAt => BeginsAt + BattleEnds - BattleBegins;

        public Fighter? Find(long role) => Fighters.Find(fighter => fighter.Role == role);

        public bool Has(long role) => SignedUp.Contains(role) || Find(role) is not null;
    }

    sealed class Fighter
    {
        public long Role;

        /// <summary>0 for players, who tell by themselves what they have done.</summary>
        public float Pace;
        public float Progress;
        public long Damage;
        public int Kills;
        public List<Mob> Mobs = [];
    }

    sealed class Boss
    {
        public int Index;
        public long Version;
        public long Left;
        public long Most;
    }

    sealed class Mob
    {
        public int Index;
        public long Version;
    }
}

namespace Lantern.LocalServer.Features;

/// <summary>
/// Battles of a party in another world. Each player's client simulates all four heroes; the server keeps the health of the bosses. A battle
/// ends when the bosses are dead, the time is up or the last player leaves. Until then, players who left or lost the connection can return.
/// </summary>
static class AnotherWorldBattles
{
    static readonly TimeSpan duration = TimeSpan.FromMinutes(15);

    /// <summary>Time for which the players still see the result.</summary>
    static readonly TimeSpan resultDuration = TimeSpan.FromSeconds(4);

    static readonly TimeSpan pauseAfterBattle = TimeSpan.FromSeconds(10);

    public static void Add(Routes routes)
    {
        routes.On(Messages.AnotherWorldStart, (session, gate) => Start(session, gate.Value));
        routes.On(Messages.AnotherWorldHits, ApplyDamage);
        routes.On(Messages.AnotherWorldExit, Quit);
        routes.EverySecond(Update);
    }

    /// <summary>Returns the battle that the party is in, or null.</summary>
    public static MPBInfo? Find(Session session, AnotherWorldParty party) => session.Get<MPBInfo>(party.Id) is { BattleId: > 0 } battle ? battle : null;

    /// <summary>Takes the player out of the battle. Also answers a client that is in no battle. Without connected players, the battle ends.</summary>
    public static void Quit(Session session)
    {
        SendHome(session);
        if (AnotherWorldParties.Find(session) is { } party && Find(session, party) is { } battle
            && !AnotherWorldParties.Players(session, party).Exists(IsPresent))
            End(session, party, battle);
    }

    static bool IsPresent(Session player) => player.IsPlaying && IsFighting(player);

    /// <summary>Returns whether the player is in the battle, even if the connection is lost at the moment.</summary>
    static bool IsFighting(Session player) => Fights.IsIn(player, Fight.AnotherWorld);

    /// <summary>Starts a battle, or joins the one that the party is already in.</summary>
    static void Start(Session session, long gateId)
    {
        var party = AnotherWorldParties.Of(session);
        if (Find(session, party) is not { } battle)
        {
            battle = Begin(session, party, AnotherWorlds.Find(session, gateId) ?? throw new Refusal("挑战已结束"));
            foreach (var mate in AnotherWorldParties.Players(session, party).Where(static mate => mate.IsPlaying && Fights.IsAvailable(mate)))
                Enter(mate, party, battle);
        }
        if (!IsFighting(session))
            Enter(session, party, battle);
    }

    /// <summary>Returns whether a party is fighting behind the gate.</summary>
    public static bool IsTaken(Session session, AnotherWorldGate gate) => session.IsStillAhead(gate.TakenUntil * 1000, duration);

    public static long SecondsUntilReady(Session session, AnotherWorldParty party) => session.SecondsUntil(party.ReadyAt, pauseAfterBattle);

    /// <summary>Brings a player into the battle. The first entry uses up one of the player's daily challenges.</summary>
    static void Enter(Session session, AnotherWorldParty party, MPBInfo battle)
    {
        Fights.Begin(session, Fight.AnotherWorld);
        if (!party.Fighters.Contains(session.RoleId))
        {
            AnotherWorlds.UseChallenge(session);
            party.Fighters.Add(session.RoleId);
        }
        SendState(session, party, battle);
    }

    static MPBInfo Begin(Session session, AnotherWorldParty party, AnotherWorldGate gate)
    {
        if (gate.IsKilled)
            throw new Refusal("已被击杀");
        if (IsTaken(session, gate))
            throw new Refusal("挑战中");
        if (party.Members.Count < PartyRules.MaxMembers)
            throw new Refusal("人数不足");
        if (SecondsUntilReady(session, party) > 0)
            throw new Refusal("队伍正在休整");
        foreach (var member in party.Members.Select(session.For))
        {
            if (gate.Difficulty > AnotherWorlds.HardestFor(member) || gate.Difficulty < member.Get<AnotherWorldTraveller>().Least)
                throw new Refusal($"{member.NameInText}不接受这个难度");
            if (AnotherWorlds.ChallengesLeft(member) == 0)
                throw new Refusal("次数不足");
            if (!ComputerPlayers.IsOne(member))
                continue;
            AnotherWorlds.UseChallenge(member);
            // Those from the villages level up in their own way.
            if (!ComputerPlayers.All(session).Contains(member.RoleId))
                Rivals.RaiseLevel(session, member);
        }
        party.Fighters.Clear();
        var battle = session.Get<MPBInfo>(party.Id);
        battle.BattleId = session.NewId();
        // FilterType is the difficulty, FilterParams the index of the other world.
        battle.FilterType = gate.Difficulty;
        battle.FilterParams.Add(gate.World);
        battle.StartTime = session.Now / 1000;
        battle.EndTime = gate.TakenUntil = battle.StartTime + (long)duration.TotalSeconds;
        battle.BossDamages.Add(WorldOf(session, battle).monsterTemplates.Select(monster =>
        {
            var health = monster.GetDefaultBossHp(AnotherWorldRules.LevelAt(gate.Difficulty));
            return new BossDamage { Index = monster.index.Value, BossHP = health, BossMaxHP = health, Version = session.NewId() };
        }));
        party.Gate = gate.Id;
        return battle;
    }

    static AnotherWorldMonsterTemplate WorldOf(Session session, MPBInfo battle) => session.Data.anotherWorldMonsterTemplates[battle.FilterParams[0]]!;

    /// <summary>Counts reported damage. Each client reports the hits of the whole party, so the damage is divided by the number of players.</summary>
    static void ApplyDamage(Session session, UploadMultiBossDamage report)
    {
        if (!IsFighting(session) || AnotherWorldParties.Find(session) is not { } party || Find(session, party) is not { } battle)
        {
            SendHome(session);
            return;
        }
        if (IsOver(session, battle))
            return;
        var players = AnotherWorldParties.Players(session, party).Count(IsPresent);
        foreach (var hit in report.UploadVersionDamages)
            if (battle.BossDamages.FirstOrDefault(boss => boss.Version == hit.Version) is { } boss)
                boss.BossHP -= Math.Clamp(hit.Damage / Math.Max(1, players), 0, boss.BossHP);
        if (battle.BossDamages.All(static boss => boss.BossHP == 0))
            Win(session, party, battle);
    }

    static bool IsOver(Session session, MPBInfo battle) => battle.EndTime <= session.Now / 1000;

    static void Win(Session session, AnotherWorldParty party, MPBInfo battle)
    {
        battle.EndTime = session.Now / 1000;
        if (AnotherWorlds.Find(session, party.Gate) is { } gate)
            gate.IsKilled = true;
        foreach (var member in party.Members.Select(session.For).Where(static member => ComputerPlayers.IsOne(member) || IsFighting(member)))
            AnotherWorlds.Reward(member, WorldOf(session, battle), battle.FilterType);
    }

    static void Update(Session session)
    {
        var party = AnotherWorldParties.Find(session);
        var battle = party is null ? null : Find(session, party);
        if (battle is not null && !session.IsStillAhead((battle.EndTime + (long)resultDuration.TotalSeconds) * 1000, 2 * duration))
            End(session, party!, battle);
        else if (!IsFighting(session))
            return;
        else if (battle is null)
            SendHome(session);
        else
            SendState(session, party!, battle);
    }

    /// <summary>Sends the whole battle, because a player may have just joined. The client shows that the time is up only after LeftDuring 0.</summary>
    static void SendState(Session session, AnotherWorldParty party, MPBInfo battle) => session.Send(Messages.AnotherWorldBattle, new(battle)
    {
        LeftDuring = Math.Max(0, battle.EndTime - session.Now / 1000),
        TeamMemberValues = { party.Members.Select(member => Parties.Snapshot(session, member)) },
    });

    static void End(Session session, AnotherWorldParty party, MPBInfo battle)
    {
        if (AnotherWorlds.Find(session, party.Gate) is { } gate)
            gate.TakenUntil = 0;
        party.Gate = 0;
        party.ReadyAt = session.Now + (long)pauseAfterBattle.TotalMilliseconds;
        battle.BattleId = 0;
        battle.FilterParams.Clear();
        battle.BossDamages.Clear();
        AnotherWorldParties.Players(session, party).FindAll(IsFighting).ForEach(SendHome);
    }

    static void SendHome(Session session)
    {
        Fights.End(session, Fight.AnotherWorld);
        session.Send(Messages.AnotherWorldBattleEnd);
    }
}

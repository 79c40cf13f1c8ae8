using Lantern.Game.Challenges;
using Lantern.Game.Net;
using Lantern.Game.World;
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.World;
using Lantern.Tests.Account;
using Lantern.Tests.Net;
using Proto;
using ServerFights = Lantern.LocalServer.Features.Fights;

namespace Lantern.Tests.World;

/// <summary>
/// Every fight over a line that is slow and breaks, with a server and a game that stop and start again. Whatever got lost on the way:
/// soon both sides know the same fight, or none.
/// </summary>
public sealed class LostWordTests : SharedTimeTest
{
    const int Steps = 12;

    /// <summary>In seconds. Nobody asks for so long whether he may go home.</summary>
    const double LongSilence = 40;

    /// <summary>In seconds. The game has noticed, and has a new line.</summary>
    const double UntilHeard = 12;

    static readonly Dictionary<string, Way> ways = new()
    {
        ["dungeon"] = new(Fight.Dungeon, static () => DungeonManager.GetInstance().IsRunning,
            static _ => DungeonManager.GetInstance().Challenge(Data.dungeonTemplates.First(static dungeon => dungeon.defaultTimes.Value > 0).index.Value, 0)),
        ["world boss"] = new(Fight.WorldBoss, static () => WorldBossManager.GetInstance().IsRunning, static test => test.Act(static session => WorldBosses.Send(session, Boss))),
        ["summoned boss"] = new(Fight.SummonedBoss, static () => SummonWorldBossManager.GetInstance().IsRunning, static _ =>
        {
            if (SummonWorldBossManager.GetInstance().bosses.FirstOrDefault() is { } boss)
                SummonWorldBossManager.GetInstance().StartChallengeSummonWorldBoss(boss);
            else
                SummonWorldBossManager.GetInstance().Call(Boss, 4);
        }),
        ["guild's hunt"] = new(Fight.GuildHunt, static () => GuildHunterBossManager.GetInstance().IsRunning,
            static _ => GuildHunterBossManager.GetInstance().Challenge(Hunted(GuildBossType.HunterBoss))),
        ["boss that a guild wears down"] = new(Fight.GuildWear, static () => GuildShareBossManager.GetInstance().IsRunning,
            static _ => GuildShareBossManager.GetInstance().Challenge(Hunted(GuildBossType.Single))),
        ["guild's shared boss"] = new(Fight.GuildTiers, static () => GuildShareBossManagerV2.GetInstance().IsRunning,
            static _ => GuildShareBossManagerV2.GetInstance().Challenge(Data.GuildShareBossTemplates.First(static boss => !boss.hide && boss.level.Value > 0).index.Value)),
        ["guild dungeon"] = new(Fight.GuildDungeon, static () => GuildDungeonManager.GetInstance().IsRunning, static _ => GuildDungeonManager.GetInstance().Join()),
        ["raid"] = new(Fight.RaidBoss, static () => RaidBossManager.GetInstance().IsRunning,
            static _ => Request(Messages.RaidBossPartyStart, Data.raidBossTemplates.MinBy(static raid => raid.levelLimitMin.Value)!.index.Value)),
        ["another world"] = new(Fight.AnotherWorld, static () => AnotherWorldBossManager.GetInstance().IsRunning, static test =>
        {
            Request(Messages.AnotherWorldParty);
            var gate = 0L;
            test.Act(session => gate = session.Get<AnotherWorldGates>(0).All.FirstOrDefault(static gate => !gate.IsKilled)?.Id ?? 0);
            AnotherWorldBossManager.GetInstance().Challenge(gate);
        }),
        ["mobs raid"] = new(Fight.MobsRaid, static () => ActiveMobsRaidManager.GetInstance().IsRunning, static _ => ActiveMobsRaidManager.GetInstance().Join()),
        ["robbery"] = new(Fight.Robbery, static () => MapBoxBattleManager.GetInstance().IsRunning, static test =>
        {
            var box = 0L;
            test.Act(session =>
            {
                if (Maps.Place(session) != Treasury)
                    Maps.Arrive(session, Treasury);
                box = Robberies.BoxesOfOthers(session).First().Id;
            });
            Request(Messages.BoxBattle, new IntArrayData { Int64Values = { box }, Int32Values = { 25 } });
        }),
        ["job arena"] = new(Fight.JobArena, static () => ArenaJobManager.GetInstance().IsRunning, static _ =>
        {
            if (ArenaManager.GetInstance().jobArena.Value is { } lobby)
                Request(Messages.JobArenaBattle, lobby.ArenaSameJobTargetInfos[0].TargetRoleId);
            else
                Request(Messages.JobArena);
        }),
        ["team arena"] = new(Fight.TeamArena, static () => TeamArenaBattleManager.GetInstance().IsRunning, static _ =>
        {
            Request(Messages.TeamArenaCreation);
            Request(Messages.TeamArenaBattle);
        }),
        ["ranked duel"] = new(Fight.Duel, static () => PkManager.GetInstance().IsRunning, static _ => Request(Messages.Pk, 1)),
        ["duel with a friend"] = new(Fight.Duel, static () => FriendPkManager.GetInstance().IsRunning, static test =>
        {
            var friend = 0L;
            test.Act(session => friend = People.All(session)[0]);
            FriendPkManager.GetInstance().Challenge(friend);
        }),
        ["rival party"] = new(Fight.RivalParty, static () => MapBattleManager.GetInstance().IsRunning, static test => test.Act(RivalParties.Meet)),
    };

    BadLine line = null!;

    public static TheoryData<string> Fights => [.. ways.Keys];

    static DataTemplate Data => DataTemplate.Shipped;

    static WorldBossTemplate Boss => Data.worldBossTemplates.MinBy(static boss => boss.level.Value)!;

    static MapNodeTemplate Treasury => Data.mapNodeTemplates.First(static place => place.mapTreasureTemplate is not null);

    [Theory, MemberData(nameof(Fights))]
    public void Soon_both_sides_know_the_same_fight(string name)
    {
        var way = ways[name];
        var seed = ways.Keys.ToList().IndexOf(name);
        OpenServer(time: time);
        using var line = this.line = new BadLine(Ports.Tcp, seed);
        OpenDevice();
        SignIn();
        Create("小灯");
        Enter();
        Act(Prepare);
        // Swarms come now and then.
        if (way.Fight == Fight.MobsRaid)
            Live(300);

        var random = new Random(seed);
        for (var step = 0; step < Steps; step++)
        {
            Step(way, random);
            Rush(random.Next(4) == 0 ? random.Next(30) : 2 * random.NextDouble());
        }

        KnowTheSame();

        // The word of its beginning gets lost, then the way home.
        Break(LineState.Mute);
        if (!way.IsRunning())
            way.Begin(this);
        Rush(3);
        KnowTheSame();
        Break(LineState.Dead);
        AllDungeonManager.GetInstance().Exit(true);
        Rush(LongSilence);
        KnowTheSame();
    }

    void Break(LineState state)
    {
        line.State = state;
        line.Cut();
    }

    /// <summary>Soon after the line is good again.</summary>
    void KnowTheSame()
    {
        Break(LineState.Good);
        Rush(UntilHeard);
        if (Texts.Any(static text => text.Contains("是否继续")))
            Click("取消");
        var since = time.Now;
        for (; Difference() is { } difference; Live(1))
            Assert.True(time.Now - since < TimeSpan.FromSeconds(30), difference);
    }

    void Step(Way way, Random random)
    {
        switch (random.Next(10))
        {
            case < 4 when !way.IsRunning():
                way.Begin(this);
                break;
            case 4:
                line.Cut();
                break;
            case 5 or 6:
                Break((LineState)random.Next(3));
                break;
            case 7:
                AllDungeonManager.GetInstance().Exit(true);
                break;
            case 8 when random.Next(2) == 0:
                var (tcp, http) = Ports;
                CloseServer();
                Rush(random.Next(20));
                OpenServer(tcp, http, time);
                break;
            case 9 when random.Next(3) == 0:
                line.State = LineState.Slow;
                OpenDevice();
                Click("继续游戏");
                Enter();
                break;
        }
    }

    void OpenDevice() => OpenGame(() => GameManager.GetInstance().tcp_port = line.Port);

    void Enter()
    {
        See("小灯\n");
        Click("进入游戏");
        Game.WaitFor(static () => GameUtil.GetInstance().currentMap.Value is not null);
    }

    /// <summary>All fights are open to him, and he has company.</summary>
    static void Prepare(Session session)
    {
        session.Role.StateData.Level = 66;
        People.Grow(session);
        session.Give(Money.SoulStones, 1_000_000);
        session.Give(Money.Gems, 10_000);
        session.Give(Boss.summonItemTemplate!, 20);
        var guild = Guilds.Make(session, "灯火");
        guild.Level = 5;
        Guilds.Enter(session, guild);
        Guilds.Lead(guild, session.RoleId);
        GuildDungeons.Open(session, guild, Data.guildDungeonTemplates.First(static tower => tower.index.Value > 0));
        foreach (var mate in People.All(session).Take(3))
            PartyInvitations.Come(session.For(mate), session);
    }

    static int Hunted(GuildBossType kind) => Data.guildHunterBossTemplates.First(boss => boss.guildBossType == kind && boss.level.Value > 0 && boss.unlockLevel.Value <= 5).index.Value;

    /// <summary>Nobody waits for what is on its way.</summary>
    void Rush(double seconds)
    {
        const double Each = 0.2;
        for (; seconds > 0; seconds -= Each)
        {
            time.Advance(TimeSpan.FromSeconds(Each));
            Game.Run(Each);
            Thread.Sleep(1);
        }
    }

    string? Difference()
    {
        var here = ways.Values.Where(static way => way.IsRunning()).Select(static way => way.Fight).Append(Fight.None).First();
        var there = Fight.None;
        Act(session => there = Enum.GetValues<Fight>().First(fight => ServerFights.IsIn(session, fight)));
        return here != there ? $"The server knows {there}, the game shows {here}."
            : here == Fight.None && MapManager.GetInstance().currentBaseMapModule?.Template != MapManager.GetInstance().StageHere ? "The stage is still that of a fight."
            : null;
    }

    sealed record Way(Fight Fight, Func<bool> IsRunning, Action<LostWordTests> Begin);
}

/*
 * Maps a readable name of a fight to the way it is started and to the check whether it is under
 * way. LostMessageTests uses the two as a pair: it calls Begin only while IsRunning is false, and
 * calls it again later if the fight has not begun. IsRunning asks a manager of the client, while
 * Begin calls such a manager, sends a request or acts on the session through RunOnServer.
 * PrepareRole provides what the fights require, so a role needs it before Begin can be expected to
 * succeed.
 */
using Lantern.Game.Challenges;
using Lantern.Game.World;
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.World;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.World;

/// <summary>How a player starts a kind of fight. Some kinds need several calls of Begin.</summary>
sealed record FightStarter(Fight Fight, Func<bool> IsRunning, Action<AccountTest> Begin)
{
    /// <summary>
    /// The lambdas run only when a test calls them, so building the table touches no manager and no
    /// template. LostMessageTests takes the position of a name among the keys as its random seed,
    /// so moving an entry changes the sequence of steps it is tested with.
    /// </summary>
    public static readonly Dictionary<string, FightStarter> All = new()
    {
        ["dungeon"] = new(Fight.Dungeon, static () => DungeonManager.GetInstance().IsRunning,
            static _ => DungeonManager.GetInstance().Challenge(Data.dungeonTemplates.First(static dungeon => dungeon.defaultTimes.Value > 0).index.Value, 0)),
        ["world boss"] = new(Fight.WorldBoss, static () => WorldBossManager.GetInstance().IsRunning,
            static test => test.RunOnServer(static session => WorldBosses.StartFight(session, Boss))),
        ["summoned boss"] = new(Fight.SummonedBoss, static () => SummonWorldBossManager.GetInstance().IsRunning, static _ =>
        {
            // Needs two calls. The first finds no boss in the client's list and summons one; once
            // that boss is listed, the next call challenges it. The caller has to let the game run
            // in between.
            if (SummonWorldBossManager.GetInstance().bosses.FirstOrDefault() is { } boss)
                SummonWorldBossManager.GetInstance().StartChallengeSummonWorldBoss(boss);
            else
                SummonWorldBossManager.GetInstance().Summon(Boss, BossAccess.All);
        }),
        ["guild's hunt"] = new(Fight.GuildHunt, static () => GuildHunterBossManager.GetInstance().IsRunning,
            static _ => GuildHunterBossManager.GetInstance().Challenge(GuildBossOf(GuildBossType.HunterBoss))),
        ["boss that a guild wears down"] = new(Fight.GuildKillableBoss, static () => GuildShareBossManager.GetInstance().IsRunning,
            static _ => GuildShareBossManager.GetInstance().Challenge(GuildBossOf(GuildBossType.Single))),
        ["guild's shared boss"] = new(Fight.GuildSharedBoss, static () => GuildShareBossManagerV2.GetInstance().IsRunning,
            static _ =>
                GuildShareBossManagerV2.GetInstance().Challenge(Data.GuildShareBossTemplates.First(static boss =>
                    !boss.hide && boss.level.Value > 0).index.Value)),
        ["guild dungeon"] = new(Fight.GuildDungeon, static () => GuildDungeonManager.GetInstance().IsRunning,
            static _ => GuildDungeonManager.GetInstance().Join()),
        ["raid"] = new(Fight.RaidBoss, static () => RaidBossManager.GetInstance().IsRunning,
            static _ => Request(Messages.RaidBossPartyStart, Data.raidBossTemplates.MinBy(static raid => raid.levelLimitMin.Value)!.index.Value)),
        ["another world"] = new(Fight.AnotherWorld, static () => AnotherWorldBossManager.GetInstance().IsRunning, static test =>
        {
            Request(Messages.AnotherWorldParty);
            // The gate is looked up on the server, and the id stays 0 if all of them are killed.
            // The local is read right after RunOnServer, which therefore has to finish the action
            // before it returns.
            var gate = 0L;
            test.RunOnServer(session => gate = session.Get<AnotherWorldGates>(0).All.FirstOrDefault(static gate => !gate.IsKilled)?.Id ?? 0);
            AnotherWorldBossManager.GetInstance().Challenge(gate);
        }),
        ["mobs raid"] = new(Fight.MobsRaid, static () => ActiveMobsRaidManager.GetInstance().IsRunning, static _ => ActiveMobsRaidManager.GetInstance().Join()),
        ["robbery"] = new(Fight.Robbery, static () => MapBoxBattleManager.GetInstance().IsRunning, static test =>
        {
            var box = 0L;
            test.RunOnServer(session =>
            {
                // Begin may be repeated until the fight runs, so a role that already stands at the
                // place does not arrive there again.
                if (Maps.PlaceOf(session) != TreasurePlace)
                    Maps.Arrive(session, TreasurePlace);
                box = Robberies.BoxesOfOthers(session).FirstOrDefault()?.Id ?? 0;
            });
            Request(Messages.BoxBattle, new IntArrayData { Int64Values = { box }, Int32Values = { 25 } });
        }),
        ["job arena"] = new(Fight.JobArena, static () => ArenaJobManager.GetInstance().IsRunning, static _ =>
        {
            // Without a lobby the opponents are unknown, so the first call only asks for it. A
            // later call fights the first target listed there.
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
            test.RunOnServer(session => friend = ComputerPlayers.All(session)[0]);
            FriendPkManager.GetInstance().Challenge(friend);
        }),
        ["rival party"] = new(Fight.RivalParty, static () => MapBattleManager.GetInstance().IsRunning, static test => test.RunOnServer(RivalParties.BeginFight)),
    };

    static DataTemplate Data => DataTemplate.Shipped;

    /// <summary>
    /// The boss of the lowest level. Two kinds of fight use it, and PrepareRole hands out the item
    /// that summons it, so all three stay in step.
    /// </summary>
    static WorldBossTemplate Boss => Data.worldBossTemplates.MinBy(static boss => boss.level.Value)!;

    static MapNodeTemplate TreasurePlace => Data.mapNodeTemplates.First(static place => place.mapTreasureTemplate is not null);

    /// <summary>Gives the role this level and everything that the fights require: money, items, a guild and companions.</summary>
    public static void PrepareRole(Session session, int level)
    {
        // AdaptToLevel receives nothing but the session, so the level has to be in the role before
        // that call.
        session.Role.StateData.Level = level;
        ComputerPlayers.AdaptToLevel(session);
        session.Give(Money.SoulStones, 1_000_000);
        session.Give(Money.Gems, 10_000);
        session.Give(Boss.summonItemTemplate!, 20);
        var guild = Guilds.Make(session, "灯火");
        // Has to be at least the highest unlockLevel that GuildBossOf accepts, which is 5 too.
        guild.Level = 5;
        Guilds.AddMember(session, guild);
        Guilds.SetLeader(guild, session.RoleId);
        GuildDungeons.Open(session, guild, Data.guildDungeonTemplates.First(static tower => tower.index.Value > 0));
        foreach (var personId in ComputerPlayers.All(session).Take(3))
            PartyInvitations.AddCompanion(session.For(personId), session);
    }

    /// <summary>
    /// Takes the first boss of this kind that a guild of level 5 has unlocked, and throws if the
    /// shipped data has none.
    /// </summary>
    static int GuildBossOf(GuildBossType kind) =>
        Data.guildHunterBossTemplates.First(boss => boss.guildBossType == kind && boss.level.Value > 0 && boss.unlockLevel.Value <= 5).index.Value;
}

/*
 * Fills the game with made-up server messages to show raid lobbies, rankings and fights. Lobby
 * scenes derive from RaidScene, whose Open prepares the hero and the raid list before it calls
 * OpenView. Fight scenes derive from InGame instead: they send the state of a fight at once and
 * schedule Finish shortly before the picture, where the scenes of a won fight report its end.
 * Lobbies and fights of the mobs raid share SwarmLobby.Ranks, whose scores match the progress in
 * SwarmLobby.Info and SwarmFight.State.
 */
using Lantern.Gallery.Scenes.Hud;
using Lantern.Gallery.Scenes.World;
using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Gallery.Scenes.Challenges;

/// <summary>Base class of scenes with raids, for a hero of level 42.</summary>
public abstract class RaidScene : PartyScene
{
    protected static readonly RaidBossTemplate camp = Shipped.Data.raidBossTemplates.Named("牛魔大营");

    protected override void Open()
    {
        base.Open();
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(Role(1000021, "青松", 14, 42, 41).StateData));
        Receive(Messages.Inventory, new RoleInventoryData { Id = 1, SpriteStones = 128_450, Gem = 1260 });
        Receive(Messages.RaidBossTimes, new Int32Array2Data { Values = { 1, 2 } });
        // Lists every raid of the shipped data with full base health, so that OpenCamp can find
        // its raid by index.
        Receive(Messages.RaidBosses, new RaidBossData
        {
            RaidBossValues = { Shipped.Data.raidBossTemplates.Select(static raid =>
                new RaidBossValue { RaidBossIndex = raid.index.Value, BaseHp = raid.baseHp.Value, LeftTime = 27_730 }) },
        });
        OpenView();
    }

    /// <summary>
    /// Called at the end of Open, when the role, the inventory and the raids have been received.
    /// </summary>
    protected abstract void OpenView();

    /// <summary>
    /// Needs the raid list from Open: First throws if no received raid has the index of the camp.
    /// </summary>
    protected static void OpenCamp() => View<RaidBossActionDialog>()
        .Show(RaidManager.GetInstance().raids.First(static raid => raid.RaidBossIndex == camp.index.Value));
}

public sealed class RaidList : RaidScene
{
    protected override void OpenView() => Open<RaidBossListDialog>();
}

/// <summary>A raid that nobody has fought today. The rewards are shown instead of the ranking.</summary>
public sealed class RaidLobby : RaidScene
{
    protected override void OpenView() => OpenCamp();
}

public sealed class RaidLobbyMatching : RaidScene
{
    protected override void OpenView()
    {
        OpenCamp();
        // The second entry has the id of the current role, so the ranking includes the player's
        // own row.
        Receive(Messages.RaidBossRanks, new RoleDamageRankListData
        {
            RoleDamageRankValues = { Rank(1, 5, "白露", 9, 1_284_300), Rank(2, 1000021, "青松", 14, 612_480), Rank(3, 6, "阿辰", 7, 98_200),
                Rank(4, 7, "惊蛰", 6, 940) },
        });
        // The hero is one of the four matched roles. The last name is long, to test the room for
        // it.
        Receive(Messages.RaidBossMatch, new RaidBossMatchingData
        {
            RaidBossIndex = camp.index.Value,
            MatchRoleInfos = { Match(1000021, "青松", 14, 42), Match(8, "沈未眠", 3, 41), Match(9, "燕小刀", 6, 42), Match(10, "梦里不知身是客", 5, 40) },
        });
    }

    static RoleDamageRankValue Rank(int rank, long id, string name, int job, long damage) =>
        new() { Rank = rank, RoleId = id, RoleName = name, JobIndex = job, Damage = damage };

    /// <summary>
    /// The attack power only has to look plausible and differ between roles: the hero of level 42
    /// with job 14 gets 17 * 42 + 14 = 728.
    /// </summary>
    static MatchRoleInfo Match(long id, string name, int job, int level) =>
        new() { RoleId = id, RoleName = name, JobIndex = job, Level = level, AttackPower = 17 * level + job, MatchStatus = 1 };
}

public class SwarmLobby : RaidScene
{
    /// <summary>
    /// Builds a new message at each call, so a derived scene can change its copy freely. The
    /// progress of 312 is the sum of the scores in Ranks.
    /// </summary>
    protected virtual ActiveMobsRaidInfo Info => new()
    {
        ActiveMobsRaidData = new ActiveMobsRaidData
        {
            ActiveIndex = 1, Status = 2, StateOverSecond = 432, ApplyPlayerNumber = 7,
            HighLevelPlayers = { Player(44, 14), Player(43, 5), Player(42, 6), Player(41, 3), Player(40, 8), Player(39, 9) }
        },
        IsInBattle = true,
        ChallengeTimes = 1,
        LeftResetTimes = 2,
        ProgressMax = 500,
        ProgressValue = 312,
    };

    /// <summary>
    /// Ranking and state are sent before the dialog opens, so it starts with data. SwarmRanks does
    /// it the other way round.
    /// </summary>
    protected override void OpenView()
    {
        Receive(Messages.MobsRaidTempRank, Ranks());
        Receive(Messages.MobsRaid, Info);
        Open<ActiveMobsRaidDialog>();
    }

    /// <summary>
    /// The level also serves as the role id, so the levels within one list must differ.
    /// </summary>
    protected static HighLevelPlayer Player(int level, int job) => new() { RoleId = level, RoleUnlockLevel = level, JobIndex = job };

    /// <summary>
    /// Makes a ranking in descending order. The hero gets ownId, which must be the id of the
    /// scene's current role, and job 14. The others get ids from 50 and jobs from 3 by their
    /// position, so the third player has id 52 and job 5.
    /// </summary>
    internal static RoleTempRank Ranks(long ownId = 1000021) => new()
    {
        MarkIndex = 1,
        RoleTempRankValues =
        {
            new[] { ("白露", 82), ("青松", 64), ("阿辰", 51), ("柳影", 43), ("老张", 37), ("惊蛰", 22), ("谷雨", 13) }
                .Select((player, index) => new RoleTempRankValue
                {
                    RoleId = player.Item1 == "青松" ? ownId : index + 50, RoleName = player.Item1, RoleJobIndex = player.Item1 == "青松" ? 14 : index + 3,
                    RankValue = player.Item2
                }),
        },
    };
}

/// <summary>The lobby of a mobs raid for a player without attempts left, shortly before the next battle.</summary>
public sealed class SwarmLobbyUsedUp : SwarmLobby
{
    /// <summary>
    /// Fields that aren't set keep the protobuf defaults: no progress, not signed up and not in
    /// battle.
    /// </summary>
    protected override ActiveMobsRaidInfo Info => new()
    {
        ActiveMobsRaidData = new ActiveMobsRaidData
        {
            ActiveIndex = 2, Status = 1, StateOverSecond = 71, ApplyPlayerNumber = 4, HighLevelPlayers = { Player(66, 14), Player(64, 5), Player(63, 6) }
        },
        LeftResetTimes = 1,
        ProgressMax = 750,
    };
}

public sealed class SwarmLobbySignedUp : SwarmLobby
{
    /// <summary>
    /// The copy constructors take over everything from the base message, such as the players and
    /// the number of attempts, and the initializers then replace only what differs before a battle.
    /// The nested data is copied separately because two of its fields change.
    /// </summary>
    protected override ActiveMobsRaidInfo Info => new(base.Info)
    {
        ActiveMobsRaidData = new ActiveMobsRaidData(base.Info.ActiveMobsRaidData) { Status = 1, StateOverSecond = 128 },
        IsApplied = true,
        IsInBattle = false,
        ProgressValue = 0,
    };
}

public sealed class SwarmRanks : RaidScene
{
    protected override void OpenView()
    {
        View<ActiveMobsRaidRankDialog>().OpenForMobsRaid();
        // The rank is the position plus one, which is right only because Ranks lists its players
        // by descending score.
        Receive(Messages.MobsRaidRanks, new DamageRankInfo
        {
            ActiveIndex = 1,
            DamageRankValues =
            {
                SwarmLobby.Ranks().RoleTempRankValues.Select(static (player, index) => new DamageRankValue
                    { Rank = index + 1, RoleId = player.RoleId, RoleName = player.RoleName, JobIndex = 3 + index, RankValue = player.RankValue }),
            },
        });
    }
}

/// <summary>A raid fight in the third tier, which the colour of the boss's bar shows.</summary>
public class RaidFight : InGame
{
    public override float PictureSeconds => 9;

    /// <summary>
    /// Read once in Open for the battle message, so a derived scene chooses the tier by overriding
    /// it.
    /// </summary>
    protected virtual int Tier => 3;

    protected override void Open()
    {
        base.Open();
        var raid = Shipped.Data.raidBossTemplates.Named("牛魔大营");
        var battle = new RaidBossBattleValue
        {
            RaidBossIndex = raid.index.Value, CurrentTier = Tier, MaxHp = 182_250, CurrentHp = 96_094, LeftTime = 156, Version = 1
        };
        Receive(Messages.RaidBossBattle, new RaidBossBattleFullValue
        {
            BattleValue = battle,
            TeamMemberValues = { Member(1, "青松", "守护者", 30), Member(3, "小满", "游侠", 30), Member(4, "墨言", "炎术士", 30), Member(5, "月白", "精灵牧师", 30) },
        });
        // Runs at second 8 of 9, which leaves one second to show what Finish changes. The battle
        // is passed on so that an override can send an update of the same one.
        Later(PictureSeconds - 1, () => Finish(battle));
    }

    /// <summary>
    /// Does nothing here, so the fight is still going on in the picture.
    /// </summary>
    protected virtual void Finish(RaidBossBattleValue battle) { }
}

public sealed class RaidWon : RaidFight
{
    protected override int Tier => 5;

    protected override void Finish(RaidBossBattleValue battle)
    {
        // Sends a copy with no time left, because the first message may still be in use. Its raid,
        // tier and version stay the same.
        Receive(Messages.RaidBossUpdate, new RaidBossBattleValue(battle) { LeftTime = 0 });
        // The gains are added directly to the manager instead of being received as a message.
        foreach (var (item, number) in new[] { ("魂石小袋", 1), ("附魔石", 3) })
            FightGains.GetInstance().Add(Shipped.Data.itemTemplates.Named(item), number);
    }
}

/// <summary>A mobs raid against twelve monsters at once, with the ranking of all players, each of whom fights on a stage of their own.</summary>
public class SwarmFight : InGame
{
    public override float PictureSeconds => 9;

    protected override void Open()
    {
        base.Open();
        Receive(Messages.MobsRaidState, State());
        // The hero has id 1 in this fight, not the 1000021 of the lobby scenes.
        Receive(Messages.MobsRaidTempRank, SwarmLobby.Ranks(ownId: 1));
        // Runs at second 7, or at second 10 in SwarmBoss, which has a longer PictureSeconds.
        Later(PictureSeconds - 2, Finish);
    }

    protected virtual void Finish() { }

    /// <summary>
    /// Describes a running battle. The hero's 64 kills and the total of 312 agree with the scores
    /// in SwarmLobby.Ranks, so change them together.
    /// </summary>
    protected static RoleMobsRaidState State()
    {
        var raid = Shipped.Data.activeMobsRaidTemplates.Named("百鬼夜行");
        return new()
        {
            RoleDamageValue = new() { KillMobProgress = 64 },
            ActiveMobsRaidValue = new()
            {
                Version = 4, ProgressMax = 500, ProgressValue = 312,
                ActiveMobsRaidData = new() { Status = 2, ActiveIndex = raid.index.Value, StatusEndTime = TimeUtils.GetInstance().TrickSecondTime() + 441 },
            },
            MobsRaidMobValues =
            {
                Enumerable.Range(0, 12).Select(index => new MobsRaidMobValue
                    { MobIndex = raid.mobsRaidSpawnDetail.mobsRaidMobs[index % 4].monsterTemplate.index.Value, MobVersion = index + 1 }),
            },
        };
    }

    /// <summary>
    /// Replaces the twelve monsters by the boss and fills the progress bar to its maximum of 500. A
    /// health of 0 reports the boss as dead.
    /// </summary>
    protected static void ReceiveBoss(long health)
    {
        var state = State();
        state.MobsRaidMobValues.Clear();
        state.ActiveMobsRaidValue.ProgressValue = 500;
        state.ActiveMobsRaidValue.BossDamages.Add(new BossDamage
        {
            Index = Shipped.Data.monsterTemplates.Named("黑山老妖★").index.Value, Version = 9, BossHP = health, BossMaxHP = 88_000
        });
        Receive(Messages.MobsRaidState, state);
    }
}

/// <summary>The boss of a mobs raid, which comes when the players have filled the progress bar together.</summary>
public sealed class SwarmBoss : SwarmFight
{
    public override float PictureSeconds => 12;

    protected override void Open()
    {
        base.Open();
        // The boss comes at second 4, after the monsters have been seen, and has eight seconds to
        // appear and fight before the picture.
        Later(4, static () => ReceiveBoss(61_300));
    }
}

public sealed class SwarmWon : SwarmFight
{
    /// <summary>
    /// Reports the boss as dead at second 7, without an earlier message in which it was alive.
    /// </summary>
    protected override void Finish() => ReceiveBoss(0);
}

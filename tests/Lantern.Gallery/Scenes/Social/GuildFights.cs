/*
 * Shows the guild's hunts, shared bosses and dungeons, both as dialogs and as running fights. The
 * dialog scenes build on OwnGuild: each OpenView calls the base first, opens its dialog and then
 * receives the data for it. The fight scenes build on InGame and use Later to send boss or dungeon
 * data some seconds before the picture. Times count back from PictureSeconds, so a change to it
 * moves the messages along. GuildDungeonFight borrows its data from GuildDungeonUnderWay through a
 * nested class.
 */
using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Challenges;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Gallery.Scenes.Social;

/// <summary>The guild hunt before a fight, with one free attempt left.</summary>
public class GuildHunt : OwnGuild
{
    protected override void OpenView()
    {
        base.OpenView();
        // The team is received before the dialog opens. Its leader is the player, and the other
        // two members have ids that also occur in the guild's member list.
        Receive(Messages.Team, new TeamData
        {
            LeaderId = OwnId,
            TeamMemberValues = { PartyMember(OwnId, "青松", 14, 25), PartyMember(FriendId, "柳影", 5, 23), PartyMember(3, "月白", 3, 21) },
        });
        Open<GuildHunterBossDialog>();
        Receive(Messages.GuildHunterBossTimes, 1);
    }

    /// <summary>
    /// Skills and equipment are empty objects rather than left unset, so code that reads a member
    /// finds something to go through.
    /// </summary>
    protected static TeamMemberValue PartyMember(long id, string name, int job, int level) =>
        new() { StateData = Role(id, name, job, level, level).StateData, SkillData = new(), RoleEquipmentData = new() };
}

public sealed class GuildHuntChoice : GuildHunt
{
    protected override void OpenView()
    {
        base.OpenView();
        Open<GuildHunterBossSelectDialog>();
    }
}

public sealed class GuildKillableBosses : OwnGuild
{
    /// <summary>
    /// Copies the base guild and changes only its level, from 4 to 6. OwnGuild.OpenView reads this
    /// property when it sends the guild, so the level is known before any dialog opens.
    /// </summary>
    protected override RoleGuildInfo Guild => new(base.Guild) { GuildLevel = 6 };

    protected override void OpenView()
    {
        base.OpenView();
        Open<GuildShareBossDialog>();
        // The first boss is alive with 3,204,118 of 5,301,126 health, about 60%. The bosses after
        // it have no health left and are marked as dead, so the two fields agree.
        Receive(Messages.GuildShareBosses, new GuildShareBossInfo
        {
            GuildBossValues =
            {
                GuildBossManager.Bosses(GuildBossType.Single).Select(static (boss, i) => new GuildBossValue
                    { Index = boss.index.Value, MaxHp = 5_301_126, CurrentHp = i == 0 ? 3_204_118 : 0, IsDead = i > 0 }),
            },
        });
    }
}

/// <summary>The bosses that the guild fights together. One has a reward to claim, another needs a higher guild level.</summary>
public class GuildSharedBosses : OwnGuild
{
    protected override void OpenView()
    {
        base.OpenView();
        Open<GuildShareBossInfoDialog>();
        // Templates whose guild level is 0 or less are left out. Those of level 1 have damage, a
        // challenge and one of three rewards, and the others only a time and the reward limit, as
        // if nobody had fought them.
        Receive(Messages.GuildShareBossesV2, new GuildShareBossData
        {
            GuildShareBossValues =
            {
                Shipped.Data.GuildShareBossTemplates.Where(static boss => boss.guildLevel.Value > 0).Select(static boss => boss.guildLevel.Value == 1
                    ? new GuildShareBossValue
                    {
                        BossIndex = boss.index.Value, CurrentDamage = 820_400, RewardTimes = 1, RewardMaxTimes = 3, IsChallenged = true, LeftTime = 403_920
                    }
                    : new GuildShareBossValue { BossIndex = boss.index.Value, RewardMaxTimes = 3, LeftTime = 403_920 }),
            },
        });
    }
}

public sealed class GuildDamageRanks : GuildSharedBosses
{
    protected override void OpenView()
    {
        base.OpenView();
        // The dialog is told which message to wait for, so it must be opened with the same message
        // that is received next.
        View<DamageRankDialog>().OpenFor(Messages.GuildShareBossRanks, 1);
        // The entries are sorted by damage. Their sum, 402,118 + 311,020 + 106,400 + 862 =
        // 820,400, equals the CurrentDamage of the level 1 boss in the base scene, so change both
        // together.
        Receive(Messages.GuildShareBossRanks, new RoleDamageRankListData
        {
            RoleDamageRankValues =
            {
                new RoleDamageRankValue { RoleId = FriendId, RoleName = "柳影", JobIndex = 5, SkinIndex = 1, Damage = 402_118 },
                new RoleDamageRankValue { RoleId = OwnId, RoleName = "青松", JobIndex = 14, Damage = 311_020 },
                new RoleDamageRankValue { RoleId = 4, RoleName = "白露", JobIndex = 4, Damage = 106_400 },
                new RoleDamageRankValue { RoleId = 6, RoleName = "石头", JobIndex = 8, Damage = 862 },
            },
        });
    }
}

/// <summary>The fight of a guild hunt.</summary>
public class GuildHuntFight : InGame
{
    public override float PictureSeconds => 14;

    /// <summary>
    /// Derives damage and death from the health, so they can't contradict each other: 81,244 health
    /// gives 122,318 - 81,244 = 41,074 damage, and 0 health gives the full damage and a dead boss.
    /// </summary>
    protected static GuildBossValue Boss(long health, long secondsLeft) => new()
        {
            Index = GuildBossManager.Bosses(GuildBossType.HunterBoss).First().index.Value, Version = 1, MaxHp = 122_318, CurrentHp = health,
            TotalDamage = 122_318 - health, LeftTime = secondsLeft, IsDead = health == 0
        };

    protected override void Open()
    {
        base.Open();
        // With 14 seconds until the picture, the boss arrives unhurt at second 6 and changes at
        // second 12, which leaves two seconds for the change to show.
        Later(PictureSeconds - 8, static () => Receive(Messages.GuildHunterBoss, Boss(122_318, 300)));
        Later(PictureSeconds - 2, UpdateBoss);
    }

    /// <summary>
    /// The step that derived scenes replace. Open hands it to Later as a virtual method, so an
    /// override runs at the same moment.
    /// </summary>
    protected virtual void UpdateBoss() => Receive(Messages.GuildHunterBoss, Boss(81_244, 214));
}

public sealed class GuildHuntWon : GuildHuntFight
{
    protected override void UpdateBoss()
    {
        // The inventory comes before the news of the boss's death, so its new amounts are there
        // when the win is shown.
        Receive(Messages.Inventory, new RoleInventoryData { Id = 1, SpriteStones = 128_980, Gem = 1260 });
        Receive(Messages.GuildHunterBoss, Boss(0, 3));
    }
}

/// <summary>A fight against a shared guild boss, with two rewards that the guild has yet to reach.</summary>
public sealed class GuildSharedFight : InGame
{
    public override float PictureSeconds => 14;

    protected override void Open()
    {
        base.Open();
        // Sent once, at second 6, with no later update, so the remaining eight seconds play on
        // from this state.
        Later(PictureSeconds - 8, static () => Receive(Messages.GuildShareBossV2, new RoleGuildShareBossValue
        {
            BossIndex = Shipped.Data.GuildShareBossTemplates.Named("相柳").index.Value, Version = 1, CurrentGuildDamage = 820_400, LeftTime = 243,
        }));
    }
}

/// <summary>A guild dungeon of which half is done, as one of the guild's managers sees it.</summary>
public class GuildDungeonUnderWay : OwnGuild
{
    protected static GuildDungeonTemplate Dungeon => Shipped.Data.guildDungeonTemplates.Named("沉塔");

    /// <summary>
    /// Builds a dungeon at one level, which must be a valid index into the template's levels. The
    /// main room is put in front of the side rooms, so index 0 holds the player and companions,
    /// while room 2 gets the invented roles 200 to 202. Each monster has (2 + i + index) / 5 of its
    /// health: 2/5 for the first in the main room, 3/5 for the second. The sum i + index must not
    /// exceed 3, or health would pass its maximum. Versions differ as long as a room has at most
    /// ten monsters.
    /// </summary>
    protected static GuildDungeonData DungeonAt(int level, long ownId, params long[] companions) => new()
    {
        Id = 1, Index = Dungeon.index.Value, EndTime = 1_798_700_000, GuildLevel = 4, LevelIndex = level, OverLevel = level, LevelStatus = 1,
        LevelLeftTimeSecs = 214, DungeonScore = 1_840, DungeonRewardsScale = 18,
        ManagerRoleIds = { ownId }, InfoVersion = 1,
        RewardItemValues = { new RewardItemValue
        {
            ItemIndex = Shipped.Data.itemTemplates.Named("附魔石").index.Value, ItemType = (int)Shipped.Data.itemTemplates.Named("附魔石").itemType, ItemNum = 4
        } },
        GuildDungeonRoomInfos =
        {
            Dungeon.guildDungeonLevels[level].guildDungeonLevelValues[0].subRooms.Prepend(Dungeon.guildDungeonLevels[level].guildDungeonLevelValues[0].mainRoom)
                .Select((room, index) => new GuildDungeonRoomInfo
            {
                Index = index,
                RoomRoleIds = { index == 0 ? [ownId, .. companions] : Enumerable.Range(100 * index, index + 1).Select(static role => (long)role) },
                GuildDungeonBuffInfo = new(),
                BossDamages = { room.guildDungeonRoomMobDetails.Select((mob, i) =>
                    new BossDamage
                    {
                        Index = mob.monsterTemplate.index.Value, BossMaxHP = mob.life.Value, BossHP = mob.life.Value * (2 + i + index) / 5,
                        Version = 10 * index + i + 1
                    }) },
            }),
        },
    };

    /// <summary>
    /// Without companions the player is alone in the main room. OpenView reads this property, so a
    /// derived scene changes the whole dialog by overriding it.
    /// </summary>
    protected virtual GuildDungeonData Data => DungeonAt(3, OwnId);

    protected override void OpenView()
    {
        base.OpenView();
        Open<GuildDungeonDialog>();
        Receive(Messages.GuildDungeon, Data);
    }
}

/// <summary>The managers' choice of the difficulty, before the guild dungeon opens.</summary>
public sealed class GuildDungeonChoice : GuildDungeonUnderWay
{
    /// <summary>
    /// Index -1 stands for no dungeon, and no level or rooms are given, so the dialog has only the
    /// guild's level and the player's place among the managers to go by.
    /// </summary>
    protected override GuildDungeonData Data => new() { Index = -1, GuildLevel = 4, ManagerRoleIds = { OwnId } };
}

public sealed class GuildDungeonRankings : GuildDungeonUnderWay
{
    protected override void OpenView()
    {
        base.OpenView();
        View<GuildDungeonRankDialog>().ShowGuildDungeonRank([Dungeon], ["困难"], 0);
        // Ranks come from the order of the array, so the guilds must be listed from best to worst.
        // All entries belong to the one dungeon that the dialog was opened with.
        Receive(Messages.GuildDungeonRanks, new GuildDungeonRankData
        {
            GuildDungeonRankValues =
            {
                new[] { ("长明社", 6, 3_204, 34), ("夜行客", 5, 2_110, 21), ("茶凉会", 3, 940, 9),
                    ("无灯巷", 1, 212, 3) }.Select(static (guild, i) => new GuildDungeonRankValue
                    {
                        GuildRank = i + 1, GuildName = guild.Item1, LevelIndex = guild.Item2, Score = guild.Item3, RewardBonus = guild.Item4,
                        DungeonIndex = Dungeon.index.Value
                    }),
            },
        });
    }
}

/// <summary>A fight in the main room of a guild dungeon, with two other rooms to choose from.</summary>
public sealed class GuildDungeonFight : InGame
{
    /// <summary>Makes the protected data of <see cref="GuildDungeonUnderWay"/> available to this scene.</summary>
    sealed class DungeonAccess : GuildDungeonUnderWay
    {
        /// <summary>
        /// Role 1 is the manager here and shares the main room with roles 2, 3 and 4. A static
        /// method is enough, because DungeonAt is static too and no scene of this class has to be
        /// built.
        /// </summary>
        public static GuildDungeonData At(int level) => DungeonAt(level, 1, 2, 3, 4);
    }

    public override float PictureSeconds => 16;

    protected override void Open()
    {
        base.Open();
        // Both messages carry the same state, the dungeon first and then the room. They arrive at
        // second 6, and the fight has ten seconds to develop before the picture.
        Later(PictureSeconds - 10, static () =>
        {
            Receive(Messages.GuildDungeon, DungeonAccess.At(3));
            Receive(Messages.GuildDungeonRoom, DungeonAccess.At(3));
        });
    }
}

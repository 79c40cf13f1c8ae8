/*
 * Follows a guild dungeon from its opening in the evening through its levels to the loot mail,
 * with real clients and with computer players. CreateGuild makes a guild that meets the
 * conditions, SkipTime moves the shared test clock to the evening and reconnects, and EnterDungeon
 * combines both and enters. The tests then send hits or let time pass with PassTime, and read the
 * room messages or the lobby state. Where a test needs a state that is slow to reach by playing,
 * it edits the run on the server.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.World;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the guild dungeon, which a guild can open in the evening.</summary>
public sealed class GuildDungeonTests : ServerTest
{

    /// <summary>
    /// The tests share this template and only read it. Its index goes into the requests, and its
    /// number of levels drives the test that clears the dungeon.
    /// </summary>
    static readonly GuildDungeonTemplate tower = DataTemplate.Shipped.guildDungeonTemplates.First(static dungeon => dungeon.name == "沉塔");

    [Fact]
    public async Task The_guild_dungeon_opens_in_the_evening_and_requires_rights_and_levels()
    {
        using var player = await CreateGuild();
        // An index of -1 means that no dungeon is open. The clock starts at noon, so the countdown
        // of eight hours ends at 20:00.
        Assert.Equal((-1, 8 * 3600L), await FetchLobby(player) is var before ? (before.Index, before.ApplyCountdownTimeSec) : default);
        Open(player);
        Assert.Equal("未开始", player.ReceiveNextText());
        using var tonight = await SkipTime(player, TimeSpan.FromHours(8));
        Assert.Equal(0, (await FetchLobby(tonight)).ApplyCountdownTimeSec);
        // The player already leads the guild, so this refusal can come only from the guild level.
        // The following steps likewise break or repair one condition at a time, to tell the
        // refusals apart.
        tonight.RunOnServer(static session => Guilds.Of(session).Level = 1);
        Open(tonight);
        Assert.Equal("公会等级>=2", tonight.ReceiveNextText());
        tonight.RunOnServer(static session => (Guilds.Of(session).Level, Guilds.Of(session).LeaderId) = (2, GuildRules.NoLeader));
        Open(tonight);
        Assert.Equal("权限不足", tonight.ReceiveNextText());
        tonight.RunOnServer(static session => Guilds.Of(session).LeaderId = session.RoleId);
        Open(tonight);
        // An opened dungeon lasts an hour. The time is reported in the dungeon message and by a
        // request of its own, and both have to agree.
        Assert.Equal(3600, tonight.ReceiveNext(Messages.GuildDungeon).LeftTimeSecs);
        Assert.Equal(3600, tonight.FetchTcp(Messages.GuildDungeonTime).Value);
        // Entering has its own condition, the soul level of the player. 54 is one below the
        // minimum that CreateGuild sets.
        tonight.RunOnServer(static session => session.Role.StateData.UnlockLevel = 54);
        tonight.SendTcp(Messages.GuildDungeonEntry);
        Assert.Equal("魂力:55", tonight.ReceiveNextText());

        // After cancelling a dungeon, the guild can open another at once. After closing one to get its loot, it has to wait until the next evening.
        tonight.SendTcp(Messages.GuildDungeonRemoval);
        Assert.Equal((-1, 0), tonight.ReceiveNext(Messages.GuildDungeon) is var none ? (none.Index, (int)none.ApplyCountdownTimeSec) : default);
        Open(tonight);
        tonight.ReceiveNext(Messages.GuildDungeon);
        tonight.SendTcp(Messages.GuildDungeonClose);
        tonight.ReceiveNext(Messages.GuildDungeonClose);
        // The clock hasn't moved since 20:00, so the wait until the next evening is exactly one
        // day.
        Assert.Equal(24 * 3600, (await FetchLobby(tonight)).ApplyCountdownTimeSec);
    }

    [Fact]
    public async Task Kills_in_side_rooms_buff_the_main_room_and_a_level_restarts_after_its_time()
    {
        using var player = await EnterDungeon();
        var level = player.ReceiveNext(Messages.GuildDungeonRoom);
        Assert.Equal((0, 0, 2), (level.LevelIndex, level.LevelStatus, level.GuildDungeonRoomInfos.Count));
        // The level hasn't been started yet, so this hit must not count. The check for full health
        // after the start would notice it.
        ReportDamage(player, level.GuildDungeonRoomInfos[0].BossDamages[0], 5);
        // Room 0 is the main room and room 1 the side room. The player moves before the start, so
        // the hits that follow come from the side room.
        player.SendTcp(Messages.GuildDungeonRoomChange, new Int32Data { Value = 1 });
        Assert.Contains(player.RoleId, player.ReceiveNext(Messages.GuildDungeonRoom).GuildDungeonRoomInfos[1].RoomRoleIds);
        player.SendTcp(Messages.GuildDungeonLevelStart);
        level = player.ReceiveNext(Messages.GuildDungeonRoom);
        Assert.Equal((1, 300), (level.LevelStatus, level.LevelLeftTimeSecs));
        Assert.All(level.GuildDungeonRoomInfos.SelectMany(static room => room.BossDamages), static boss => Assert.Equal(boss.BossMaxHP, boss.BossHP));

        // From a side room the player can't hit the bosses of the main room. A boss killed in a side room buffs the main room and comes back later.
        ReportDamage(player, level.GuildDungeonRoomInfos[0].BossDamages[0], 5);
        player.ReceiveNext(Messages.GuildDungeonRoom);
        // The damage is far above the health of the boss, which kills it with one hit. The side
        // room is left with one of its two bosses, while the main room keeps both and gets the
        // buff.
        ReportDamage(player, level.GuildDungeonRoomInfos[1].BossDamages[1], long.MaxValue);
        var after = player.ReceiveNext(Messages.GuildDungeonRoom);
        Assert.Single(after.GuildDungeonRoomInfos[1].BossDamages);
        Assert.Equal(2, after.GuildDungeonRoomInfos[0].BossDamages.Count);
        Assert.Single(after.GuildDungeonRoomInfos[0].GuildDungeonBuffInfo.PlayerBuffs);
        Assert.Equal((60, 3), (after.DungeonScore, after.DungeonRewardsScale));
        // After 151 of the 300 seconds the level is still running, but the killed boss is back and
        // its buff has ended. The second wait brings the total to 302 seconds and ends the level.
        PassTime(1, 151);
        player.SendTcp(Messages.GuildDungeonRoom, new GuildDungeonCheckData());
        after = player.ReceiveNext(Messages.GuildDungeonRoom);
        Assert.Equal(2, after.GuildDungeonRoomInfos[1].BossDamages.Count);
        Assert.Empty(after.GuildDungeonRoomInfos[0].GuildDungeonBuffInfo.PlayerBuffs);

        // The time of the level runs out. The level can then be started again.
        PassTime(1, 151);
        player.ReceiveNext(Messages.GuildDungeonText);
        after = player.ReceiveNext(Messages.GuildDungeonRoom);
        // The level index stays at 0: running out of time doesn't advance the guild, and the
        // status shows that the level waits for another start.
        Assert.Equal((0, 0), (after.LevelIndex, after.LevelStatus));
    }

    [Fact]
    public async Task Clearing_all_levels_ends_the_guild_dungeon_and_sends_the_loot_by_mail()
    {
        using var player = await EnterDungeon();
        var level = player.ReceiveNext(Messages.GuildDungeonRoom);
        // Another member has fought and was deleted since.
        player.RunOnServer(static session =>
        {
            // The role id belongs to nobody, yet it is in a room and has a contribution. Ticks,
            // the damage ranking and the distribution of loot have to cope with it.
            var run = GuildDungeons.Find(session, Guilds.Of(session))!;
            run.GuildDungeonRoomInfos[0].RoomRoleIds.Add(long.MaxValue);
            run.MemberDevoteValues.Add(new DevoteValue { RoleId = long.MaxValue, Value = 5 });
        });
        PassTime(1);
        for (var i = 0; i < tower.guildDungeonLevels.Count; i++)
        {
            // The room message that reports a cleared level already describes the next one, which
            // waits for its start. That is why the level from the end of one round can be checked
            // at the beginning of the next.
            Assert.Equal((i, 0), (level.LevelIndex, level.LevelStatus));
            player.SendTcp(Messages.GuildDungeonLevelStart);
            level = player.ReceiveNext(Messages.GuildDungeonRoom);
            // Reports the full health of each boss in the main room as damage. The bosses of the
            // side room stay alive, so clearing the main room is enough to finish a level.
            var report =
                new UploadMultiBossDamage { UploadVersionDamages = { level.GuildDungeonRoomInfos[0].BossDamages.Select(static boss =>
                    new UploadVersionDamage { Version = boss.Version, Damage = boss.BossHP }) } };
            player.SendTcp(Messages.GuildDungeonHits, report);
            level = player.ReceiveNext(Messages.GuildDungeonRoom);
            Assert.Equal(i + 1, level.OverLevel);
        }
        // The end isn't sent together with the last kill but follows within the next few seconds.
        PassTime(1, 5);
        player.ReceiveNext(Messages.GuildDungeonEnd);
        // The lobby is fetched before the dungeon is closed, because its rewards and score are
        // compared with the mail and the ranking below.
        var over = await FetchLobby(player);
        Assert.Equal((0, 6), (over.EndTime, over.OverLevel));
        Assert.NotEmpty(over.RewardItemValues);
        player.SendTcp(Messages.GuildDungeonRanks, new Int32Data { Value = tower.index.Value });
        var ranks = player.ReceiveNext(Messages.GuildDungeonRanks).GuildDungeonRankValues;
        Assert.Equal(over.DungeonScore, ranks.Single(static rank => rank.GuildName == "灯火").Score);
        // OrderByDescending keeps the order of equal scores, so the comparison holds for ties,
        // too, and fails only if the list isn't sorted.
        Assert.Equal(ranks.OrderByDescending(static rank => rank.Score), ranks);
        player.SendTcp(Messages.GuildDungeonDamage);
        // The deleted member has a contribution of 5 but must not appear in the ranking.
        Assert.Equal(player.RoleId, Assert.Single(player.ReceiveNext(Messages.GuildDungeonDamage).RoleDamageRankValues).RoleId);
        player.SendTcp(Messages.GuildDungeonClose);
        player.ReceiveNext(Messages.GuildDungeonClose);
        // Closing sends one mail, whose items have the same order as the rewards shown in the
        // lobby.
        player.RunOnServer(session => Assert.Equal(over.RewardItemValues.Select(static reward => reward.ItemIndex),
            Assert.Single(session.Get<RoleMail>().RoleMailValues).RoleMailItemValue.Select(static gift => gift.ItemIndex)));
    }

    /// <summary>A member leaves after the dungeon has ended, or the leader disbands the guild while it is still open.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_loot_arrives_even_if_the_player_leaves_the_guild_before(bool isOver)
    {
        using var player = await EnterDungeon();
        player.RunOnServer(session =>
        {
            var (guild, run) = (Guilds.Of(session), GuildDungeons.Find(session, Guilds.Of(session))!);
            // Gives the player a contribution and the run a reward without a fight, so that there
            // is loot to send and somebody to receive it.
            run.MemberDevoteValues.Add(new DevoteValue { RoleId = session.RoleId, Value = 1 });
            run.RewardItemValues.Add(new RewardItemValue { ItemIndex = 5, ItemType = 1, ItemNum = 2 });
            if (!isOver)
                return;
            // In this case the dungeon ends first, and the player gives up the lead to leave as an
            // ordinary member. In the other case the player stays leader, which disbanding needs,
            // and the run is still open.
            GuildDungeons.End(session, guild, run);
            guild.LeaderId = GuildRules.NoLeader;
        });
        player.SendTcp(isOver ? Messages.GuildLeave : Messages.GuildDisbanding);
        // 60 * 31 = 1860 seconds are about half of the hour an opened dungeon lasts, so the mail
        // doesn't have to wait for that hour to pass.
        PassTime(60, 31);
        player.RunOnServer(static session =>
        {
            Assert.Null(Guilds.Find(session));
            // Exactly one mail is expected, so the loot must be neither lost nor sent twice.
            Assert.Equal(2, Assert.Single(session.Get<RoleMail>().RoleMailValues).RoleMailItemValue[0].ItemNum);
        });
    }

    /// <summary>Computer players open the dungeon, start its levels and fight, with or without the player. It is 12:00 UTC at first.</summary>
    [Theory]
    [InlineData(0, 8)]
    [InlineData(-8, 16)]
    public async Task Computer_players_of_a_guild_play_the_guild_dungeon_by_themselves(int timeZone, int hoursUntilEvening)
    {
        // The evening follows the local time. At UTC it is noon and 20:00 comes after 8 hours; at
        // UTC-8 it is 04:00 and 20:00 comes after 16.
        Time.Zone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(timeZone), null, null);
        using var player = await Play();
        player.RunOnServer(static session => GuildEntries.Join(session, Guilds.All(session)[0]));
        using var tonight = await SkipTime(player, TimeSpan.FromHours(hoursUntilEvening));
        var (best, rooms) = (0, 0);
        // Watches 75 * 20 = 1500 seconds in steps of 20. The best values are kept because the run
        // can be gone, or its rooms empty, at a later sample.
        for (var i = 0; i < 75; i++)
        {
            PassTime(1, 20);
            tonight.RunOnServer(session =>
            {
                if (GuildDungeons.Find(session, Guilds.Of(session)) is { } run)
                    (best, rooms) = (Math.Max(best, run.OverLevel),
                        Math.Max(rooms, run.GuildDungeonRoomInfos.Count(static room => room.RoomRoleIds.Count > 0)));
            });
        }
        Assert.InRange(best, 1, 6);
        // At least two rooms were occupied in the same sample, so the computer players spread out
        // instead of staying together.
        Assert.True(rooms > 1);
    }

    [Fact]
    public async Task Computer_players_let_the_player_choose_another_dungeon_after_giving_one_up()
    {
        using var player = await CreateGuild();
        using var tonight = await SkipTime(player, TimeSpan.FromHours(8));
        tonight.RunOnServer(static session =>
        {
            // Moves an online computer player into the guild of the player and makes it a manager,
            // which gives it the right to open a dungeon. It has to leave its old guild before it
            // is added to the new one.
            var officer = ComputerPlayers.All(session).Select(session.For).First(static person => person.IsOnline);
            Guilds.RemoveMember(officer);
            Guilds.AddMember(officer, Guilds.Of(session));
            Guilds.Of(session).ManagerIds.Add(officer.RoleId);
        });
        // The test never opens a dungeon itself. After one tick the officer has done so, and once
        // the leader has removed it, five more seconds must not bring another.
        PassTime(1);
        Assert.Equal(tower.index.Value, (await FetchLobby(tonight)).Index);
        tonight.SendTcp(Messages.GuildDungeonRemoval);
        PassTime(1, 5);
        Assert.Equal(-1, (await FetchLobby(tonight)).Index);
    }

    /// <summary>Each client reports the hits of its whole party, so the damage is divided by the number of players who are there.</summary>
    [Fact]
    public async Task Damage_isnt_shared_with_a_party_member_who_has_disconnected()
    {
        using var player = await EnterDungeon();
        using var mate = await Play("阿月");
        player.RunOnServer(session =>
        {
            var other = session.For(mate.RoleId);
            // The mate needs the soul level for the entry and has to be in the guild. The party is
            // what would make the server divide the damage.
            other.Role.StateData.UnlockLevel = 55;
            Guilds.AddMember(other, Guilds.Of(session));
            Parties.Join(other, session);
        });
        mate.SendTcp(Messages.GuildDungeonEntry);
        mate.ReceiveNext(Messages.GuildDungeonRoom);
        mate.Dispose();
        // The server notices the closed connection on its own time, so the test waits until the
        // mate no longer counts as playing. Hitting earlier could still divide the damage by two.
        for (var isPlaying = true; isPlaying; Thread.Sleep(1))
            player.RunOnServer(session => isPlaying = session.For(mate.RoleId).IsPlaying);
        player.SendTcp(Messages.GuildDungeonLevelStart);
        // Room messages have piled up since both players entered. The last one describes the
        // started level, and its boss gives the version and the health to compare with.
        var boss = player.ReceiveAll(Messages.GuildDungeonRoom)[^1].GuildDungeonRoomInfos[0].BossDamages[0];
        ReportDamage(player, boss, 1000);
        // The whole 1000 has to be taken off. If the mate still counted, it would be 500.
        Assert.Equal(boss.BossHP - 1000, player.ReceiveNext(Messages.GuildDungeonRoom).GuildDungeonRoomInfos[0].BossDamages[0].BossHP);
    }

    [Fact]
    public async Task Travelling_home_removes_the_player_from_the_guild_dungeon()
    {
        using var player = await EnterDungeon();
        player.ReceiveNext(Messages.GuildDungeonRoom);
        player.SendTcp(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
        player.ReceiveNext(Messages.MapChange);
        // The test lets a tick pass before it looks at the rooms, which must no longer list the
        // player.
        PassTime(1);
        Assert.Empty((await FetchLobby(player)).GuildDungeonRoomInfos.SelectMany(static room => room.RoomRoleIds));
        // A client that still asks for its room is told that the dungeon is over for it, and
        // leaving is answered although the player is in no room.
        player.SendTcp(Messages.GuildDungeonRoom, new GuildDungeonCheckData());
        player.ReceiveNext(Messages.GuildDungeonEnd);
        player.SendTcp(Messages.GuildDungeonLeave);
        player.ReceiveNext(Messages.GuildDungeonLeave);
    }

    /// <summary>
    /// A boss is identified by its version, so the caller has to pass one from a current room
    /// message.
    /// </summary>
    static void ReportDamage(Player player, BossDamage boss, long damage) =>
        player.SendTcp(Messages.GuildDungeonHits,
            new UploadMultiBossDamage { UploadVersionDamages = { new UploadVersionDamage { Version = boss.Version, Damage = damage } } });

    static void Open(Player player) => player.SendTcp(Messages.GuildDungeonOpening, new Int32Array2Data { Values = { tower.index.Value, 0 } });

    static Task<GuildDungeonData> FetchLobby(Player player) => player.Fetch(Messages.GuildDungeon);

    /// <summary>Advances the clock, which starts at noon, and reconnects the player.</summary>
    async Task<Player> SkipTime(Player player, TimeSpan time)
    {
        Time.Advance(time);
        return await Reconnect(player);
    }

    /// <summary>Returns a player who has opened the guild dungeon and entered it.</summary>
    async Task<Player> EnterDungeon()
    {
        // The connection from before the evening is disposed on return, while the new one is
        // handed to the caller. The answer to the entry is left unread, so the first room message
        // a test receives is that of the entry.
        using var player = await CreateGuild();
        var tonight = await SkipTime(player, TimeSpan.FromHours(8));
        Open(tonight);
        tonight.ReceiveNext(Messages.GuildDungeon);
        tonight.SendTcp(Messages.GuildDungeonEntry);
        return tonight;
    }

    async Task<Player> CreateGuild()
    {
        var player = await Play();
        player.RunOnServer(static session =>
        {
            // Sets up what opening and entering require: the player as leader, guild level 2 and
            // soul level 55. Tests that check a refusal take one of these away again.
            var guild = Guilds.Make(session, "灯火");
            (guild.LeaderId, guild.Level, guild.Recruiting) = (session.RoleId, 2, GuildRecruiting.Closed);
            Guilds.AddMember(session, guild);
            session.Role.StateData.UnlockLevel = 55;
        });
        return player;
    }
}

/*
 * Sends the guild requests of a client and checks the refusals, the guild that is shown afterwards
 * and what the server has stored. CreateGuild and Join go through the real requests, from paying
 * the founding price to accepting an invitation. Computer players act as time passes: PassTime
 * lets it run while the server is up, and ReturnAfter restarts the server and skips days, which it
 * must then make up for. RunOnServer sets up or reads what the requests don't offer.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the guilds of players and of computer players.</summary>
public sealed class GuildTests : ServerTest
{
    /// <summary>
    /// Names of 2 and 16 characters are accepted, those of 1 and 17 are not, and neither are a name
    /// with a space or one already in use. The last case is one stone short of the price of
    /// 3,000,000.
    /// </summary>
    [Theory]
    [InlineData("灯火", null)]
    [InlineData("一二三四五六七八九十一二三四五六", null)]
    [InlineData("灯", "名称太短")]
    [InlineData("一二三四五六七八九十一二三四五六七", "名称太长")]
    [InlineData("灯 火", "名称不可用")]
    [InlineData("灯下客", "名称已被使用")]
    [InlineData("灯火", "魂石不足", 2_999_999)]
    public async Task Founding_a_guild_costs_soul_stones_and_requires_a_valid_unused_name(string name, string? refusal, long stones = 3_000_000)
    {
        using var player = await Play("小灯", stones);
        player.SendTcp(Messages.GuildCreation, new StringArrayData { Values = { name } });
        if (refusal is not null)
            Assert.Equal(refusal, player.ReceiveNextText());
        else
            Assert.Equal((name, player.RoleId, 1), player.ReceiveNext(Messages.Guild) is var guild
                ? (guild.GuildName, guild.LeaderRoleId, guild.GuildMemberNumber)
                : default);
        // A founding uses up all 3,000,000 stones, while a refused one must leave the stones and
        // the empty guild name untouched.
        player.RunOnServer(session =>
            Assert.Equal((refusal is null ? 0 : stones, refusal is null ? name : ""), (session.Owned(Money.SoulStones), session.Role.StateData.GuildName)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Guilds_of_computer_players_accept_applications_even_while_the_player_is_away(bool isAway)
    {
        using var player = await Play("小灯");
        player.SendTcp(Messages.GuildRecruits, new Int32Data());
        var guilds = player.ReceiveNext(Messages.GuildRecruits).GuildNormalInfos;
        Assert.Equal([(4, 8, 2), (2, 8, 2), (1, 8, 2), (1, 3, 1)], guilds.Select(guild => (guild.GuildLevel, guild.GuildMemberNum, guild.GuildRecruit)));
        player.SendTcp(Messages.GuildApplication, new Int64Data { Value = guilds[0].GuildId });
        Assert.StartsWith("已提交申请", player.ReceiveNextText());
        // The application is still open when the server restarts, so it must outlast the restart
        // and be answered for the time away.
        if (isAway)
        {
            using var later = await ReturnAfter(player, TimeSpan.FromDays(3));
            Assert.Equal(guilds[0].GuildId, (await later.Fetch(Messages.Guild)).GuildId);
            return;
        }
        // The guild takes its time: after the first two steps the player still has no guild, and
        // after four more the application is accepted. The 8 members have then become 9.
        PassTime(30, 2);
        Assert.Equal(0, (await player.Fetch(Messages.Guild)).GuildId);
        PassTime(30, 4);
        Assert.Equal((guilds[0].GuildId, 9), await player.Fetch(Messages.Guild) is var guild ? (guild.GuildId, guild.GuildMemberNumber) : default);
    }

    [Fact]
    public async Task New_guild_members_are_greeted_in_the_guild_chat_only()
    {
        using var player = await Play("小灯");
        using var stranger = await Play("路人");
        player.RunOnServer(static session => GuildEntries.Join(session, Guilds.All(session)[0]));
        PassTime(1, 10);
        var greeting = player.ReceiveNext(Messages.Chat);
        Assert.Equal((int)ChatType.Guild, greeting.ChatType);
        Assert.Contains("小灯", greeting.ChatMsg);
        // Gives the stranger one message to wait for. A chat message sent to the stranger earlier
        // would have arrived before this answer and been read instead.
        stranger.SendTcp(Messages.Gems);
        Assert.DoesNotContain(Messages.Chat.Code, stranger.ReceiveCodes(1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_new_computer_player_greets_the_guild_only_while_online(bool isOnline)
    {
        using var leader = await CreateGuild("小灯");
        leader.RunOnServer(session => GuildEntries.Join(
            ComputerPlayers.All(session).Select(session.For).First(person => Guilds.Find(person) is null && person.IsOnline == isOnline), Guilds.Of(session)));
        PassTime(1, 10);
        // Both cases wait the same time, in which the greeting of an online player does arrive, so
        // silence in the other case means something.
        Assert.Equal(isOnline, leader.ReceiveAll(Messages.Chat).Any());
    }

    [Fact]
    public async Task A_player_can_claim_a_guild_without_a_leader()
    {
        using var player = await Play("小灯");
        var (leaderlessId, ledId) = (0L, 0L);
        player.RunOnServer(session => (leaderlessId, ledId) = (Guilds.All(session)[3].Id, Guilds.All(session)[0].Id));
        await player.Request(Messages.GuildEntry, new Int64Data { Value = ledId });
        Assert.Equal("招募已结束", player.ReceiveNextText());
        await player.Request(Messages.GuildEntry, new Int64Data { Value = leaderlessId });
        // Entering a guild without a leader doesn't make the player its leader; that takes the
        // separate claim.
        Assert.Equal(GuildRules.NoLeader, (await player.Fetch(Messages.Guild)).LeaderRoleId);
        await player.Request(Messages.GuildClaim);
        Assert.Equal((player.RoleId, ""), await player.Fetch(Messages.Guild) is var own ? (own.LeaderRoleId, own.GuildNotice) : default);
        // Clears away greetings for the player's own entry, so that the next chat message read is
        // about the new member.
        PassTime(1, 10);
        player.ReceiveAll();

        // From now on, new members greet the player.
        player.RunOnServer(static session => GuildEntries.Join(
            ComputerPlayers.All(session).Select(session.For).First(static person => Guilds.Find(person) is null && person.IsOnline), Guilds.Of(session)));
        PassTime(1, 10);
        Assert.Contains("小灯", player.ReceiveNext(Messages.Chat).ChatMsg);
    }

    [Fact]
    public async Task Guild_requests_without_the_required_rights_are_refused()
    {
        using var leader = await CreateGuild("小灯");
        using var manager = await Join(leader, "阿月");
        using var member = await Join(leader, "阿日");
        using var stranger = await Play("路人");
        await leader.Request(Messages.GuildManager, Id(manager));

        (Player Who, MessageKind What, Google.Protobuf.IMessage? With, string Refusal)[] refused =
        [
            (member, Messages.GuildRemoval, Id(manager), "权限不足"),
            (member, Messages.GuildNotice, new StringArrayData { Values = { "我来了" } }, "权限不足"),
            (member, Messages.GuildRecruiting, new Int32Data(), "权限不足"),
            (member, Messages.GuildInvitation, Id(stranger), "权限不足"),
            (member, Messages.GuildClaim, null, "公会已有会长"),
            (member, Messages.GuildDisbanding, null, "权限不足"),
            (manager, Messages.GuildRemoval, Id(leader), "权限不足"),
            (manager, Messages.GuildRemoval, Id(manager), "权限不足"),
            (manager, Messages.GuildLeader, Id(member), "权限不足"),
            (manager, Messages.GuildManager, Id(member), "权限不足"),
            (manager, Messages.GuildRemoval, Id(stranger), "对方不在公会中"),
            (leader, Messages.GuildLeave, null, "请先转让公会"),
            (stranger, Messages.GuildDonation, new Int32Data { Value = 1 }, "没有公会"),
        ];
        // The rows run one after another on the same guild. Each refusal must leave the roles as
        // they are, or later rows would no longer meet the rights they expect.
        foreach (var (who, what, with, refusal) in refused)
        {
            who.ReceiveAll();
            Assert.Equal(400, (await who.Request(what, with)).Status);
            Assert.Equal(refusal, who.ReceiveNextText());
        }

        // A manager may change the notice and remove a plain member, both of which were refused to
        // a plain member above. The notice keeps its markup as written, and 3 - 1 = 2 members
        // remain.
        await manager.Request(Messages.GuildNotice, new StringArrayData { Values = { "<size=90>灯</size>" } });
        await manager.Request(Messages.GuildRemoval, Id(member));
        Assert.Equal("你已被移出公会", member.ReceiveNextText());
        Assert.Equal(0, (await member.Fetch(Messages.Guild)).GuildId);
        Assert.Equal((2, "<size=90>灯</size>"), await leader.Fetch(Messages.Guild) is var guild ? (guild.GuildMemberNumber, guild.GuildNotice) : default);
    }

    [Fact]
    public async Task Only_one_guild_invitation_is_open_at_a_time_and_accepting_joins_that_guild()
    {
        using var leader = await CreateGuild("小灯");
        using var other = await CreateGuild("小火");
        using var guest = await Play("路人");
        await leader.Request(Messages.GuildInvitation, Id(guest));
        await other.Request(Messages.GuildInvitation, Id(guest));
        Assert.Equal("对方还在考虑另一个公会的邀请", other.ReceiveNextText());
        // The request names no guild, so it joins the one whose invitation is open. That is the
        // first guild, as the second invitation was refused.
        await guest.Request(Messages.GuildJoin);
        Assert.Equal("小灯会", (await guest.Fetch(Messages.Guild)).GuildName);
    }

    [Fact]
    public async Task A_computer_player_who_is_invited_twice_joins_once_after_a_while()
    {
        using var leader = await CreateGuild("小灯");
        var guest = 0L;
        leader.RunOnServer(session => guest = ComputerPlayers.All(session).Find(person => Guilds.Find(session.For(person)) is null));
        for (var invitations = 0; invitations < 2; invitations++)
            Assert.Equal(200, (await leader.Request(Messages.GuildInvitation, new Int64Data { Value = guest })).Status);
        // A computer player doesn't answer at once, so the leader is still alone. Later, the two
        // invitations bring one member and not two: 1 + 1 = 2.
        Assert.Equal(1, (await leader.Fetch(Messages.Guild)).GuildMemberNumber);
        PassTime(30, 2);
        Assert.Equal(2, (await leader.Fetch(Messages.Guild)).GuildMemberNumber);
    }

    [Fact]
    public async Task A_guild_still_accepts_members_after_its_leader_has_handed_over_and_left()
    {
        using var leader = await CreateGuild("小灯");
        var heir = 0L;
        leader.RunOnServer(session =>
        {
            heir = ComputerPlayers.All(session).Find(person => Guilds.Find(session.For(person)) is null);
            Guilds.AddMember(session.For(heir), Guilds.Of(session));
        });
        // Reads the id before the leader leaves, as the guild shown afterwards has the id 0.
        var id = (await leader.Fetch(Messages.Guild)).GuildId;
        // The handover has to come first, since a leader who wants to leave is refused.
        await leader.Request(Messages.GuildLeader, new Int64Data { Value = heir });
        Assert.Equal(200, (await leader.Request(Messages.GuildLeave)).Status);
        Assert.Equal(0, (await leader.Fetch(Messages.Guild)).GuildId);

        using var other = await Play("阿月", language: LanguageType.EN);
        await other.Request(Messages.GuildApplication, new Int64Data { Value = id });
        PassTime(30, 6);
        Assert.Contains(other.ReceiveAll(Messages.ServerText), static text => text.MsgString == "小灯会 has accepted your application");
        Assert.Equal((id, heir), await other.Fetch(Messages.Guild) is var guild ? (guild.GuildId, guild.LeaderRoleId) : default);
    }

    [Fact]
    public async Task Computer_players_apply_to_a_players_guild_and_donate_while_the_player_is_away()
    {
        using var founder = await CreateGuild("小灯");
        using var leader = await ReturnAfter(founder, TimeSpan.FromDays(2));
        leader.SendTcp(Messages.GuildApplicants, new Int32Data());
        var applicants = leader.ReceiveNext(Messages.GuildApplicants).GuildApplyRoleInfos;
        Assert.Equal(3, applicants.Count);
        // The answer 0 accepts and 1 refuses, as the member list below shows the first applicant
        // but not the second. One of three applications stays open.
        await leader.Request(Messages.GuildDecision, new Int32Array2Data { Values = { applicants[0].ApplyId, 0 } });
        await leader.Request(Messages.GuildDecision, new Int32Array2Data { Values = { applicants[1].ApplyId, 1 } });
        Assert.Equal(1, (await leader.Fetch(Messages.GuildApplyCount)).Value);

        using var later = await ReturnAfter(leader, TimeSpan.FromDays(2));
        // Page 9 doesn't exist in so small a guild, so the server answers with page 1 of 1.
        later.SendTcp(Messages.GuildMembers, new Int32Data { Value = 9 });
        var members = later.ReceiveNext(Messages.GuildMembers);
        Assert.Equal((1, 1), (members.PageIndex, members.PageMax));
        Assert.Equal([leader.RoleId, applicants[0].RoleId], members.GuildMemberValues.Select(member => member.RoleId));
        Assert.InRange(members.GuildMemberValues[1].Contribution, 400, 700);
        // The leader hasn't donated, so the guild's experience is exactly what the one other
        // member has contributed.
        Assert.Equal(members.GuildMemberValues[1].Contribution, (await later.Fetch(Messages.Guild)).GuildExp);
    }

    [Fact]
    public async Task Computer_players_join_an_open_guild_even_if_it_has_unanswered_applications()
    {
        using var founder = await CreateGuild("小灯");
        using var leader = await ReturnAfter(founder, TimeSpan.FromDays(2));
        // The three applications are left unanswered. They must not keep computer players from
        // joining once the guild is open, and it then grows from 1 to 10 members.
        Assert.Equal((3, 1), ((await leader.Fetch(Messages.GuildApplyCount)).Value, (await leader.Fetch(Messages.Guild)).GuildMemberNumber));
        await leader.Request(Messages.GuildRecruiting, new Int32Data { Value = (int)GuildRecruiting.Open });
        using var later = await ReturnAfter(leader, TimeSpan.FromDays(2));
        Assert.Equal(10, (await later.Fetch(Messages.Guild)).GuildMemberNumber);
    }

    [Fact]
    public async Task A_computer_player_who_is_turned_down_or_removed_doesnt_apply_again_at_once()
    {
        using var founder = await CreateGuild("小灯");
        using var leader = await ReturnAfter(founder, TimeSpan.FromDays(2));
        leader.SendTcp(Messages.GuildApplicants, new Int32Data());
        var applicants = leader.ReceiveNext(Messages.GuildApplicants).GuildApplyRoleInfos;
        await leader.Request(Messages.GuildDecision, new Int32Array2Data { Values = { applicants[0].ApplyId, GuildAnswer.Refused } });
        await leader.Request(Messages.GuildDecision, new Int32Array2Data { Values = { applicants[1].ApplyId, GuildAnswer.Accepted } });
        await leader.Request(Messages.GuildRemoval, new Int64Data { Value = applicants[1].RoleId });
        await leader.Request(Messages.GuildRecruiting, new Int32Data { Value = (int)GuildRecruiting.Open });
        using var later = await ReturnAfter(leader, TimeSpan.FromDays(2));
        later.RunOnServer(session =>
        {
            // Others must have joined, or the next check would pass for an empty guild without
            // proving anything. The leader is the first id and is skipped.
            Assert.NotEmpty(Guilds.Of(session).MemberIds.Skip(1));
            Assert.Empty(Guilds.Of(session).MemberIds.Intersect(applicants.Take(2).Select(static applicant => applicant.RoleId)));
        });
    }

    [Fact]
    public async Task A_member_who_was_met_in_a_fight_donates_and_can_lead_the_guild()
    {
        using var founder = await CreateGuild("小灯");
        // Hands the guild to a rival from the fights, so that the player who goes away no longer
        // leads it. The checks below expect no applications and no new members in such a guild.
        founder.RunOnServer(static session =>
        {
            var rival = session.For(Rivals.GetEqualRivals(session, 1)[0]);
            Guilds.AddMember(rival, Guilds.Of(session));
            Guilds.SetLeader(Guilds.Of(session), rival.RoleId);
        });
        using var later = await ReturnAfter(founder, TimeSpan.FromDays(2));
        later.RunOnServer(static session =>
        {
            var guild = Guilds.Of(session);
            Assert.Equal(2, guild.MemberIds.Count);
            Assert.Empty(guild.Applications);
            Assert.InRange(session.Get<GuildMember>(guild.LeaderId).Contribution, 100, 1000);
        });
    }

    [Fact]
    public async Task Computer_players_join_an_open_guild_while_they_are_online()
    {
        using var leader = await CreateGuild("小灯");
        leader.RunOnServer(static session => Guilds.Of(session).Recruiting = GuildRecruiting.Open);
        var (memberCount, wasOnline) = (1, true);
        // Runs until the guild has 8 members or someone has joined while offline, which fails the
        // check after the loop.
        while (memberCount < 8 && wasOnline)
        {
            PassTime(60);
            leader.RunOnServer(session =>
            {
                var members = Guilds.Of(session).MemberIds;
                // Looks at the members added since the last round, which stand at the end of the
                // list, so this must come before the count is updated.
                wasOnline = members.Skip(memberCount).All(id => session.For(id).SeenAt > session.Now - 120_000);
                memberCount = members.Count;
            });
        }
        Assert.True(wasOnline);
    }

    [Fact]
    public async Task Guild_donations_are_limited_per_day_and_earn_guild_experience_and_coins()
    {
        using var player = await CreateGuild("小灯");
        player.RunOnServer(session =>
        {
            session.Give(Money.SoulStones, 10_000);
            // Leaves the guild 100 short of level 2. Three donations earn 100 each, so the first
            // one completes the level and the other two leave 200.
            Guilds.Of(session).Exp = GuildRules.GetLevelUpExp(1)!.Value - 100;
        });
        var gift = new Int32Data { Value = 1 };
        // Three donations a day are allowed, and the fourth is refused. Each accepted one also
        // pays 5 coins, 15 in all.
        foreach (var status in new[] { 200, 200, 200, 400 })
            Assert.Equal(status, await Give());
        Assert.Equal((2, 200), await player.Fetch(Messages.Guild) is var guild ? (guild.GuildLevel, guild.GuildExp) : default);
        player.RunOnServer(session => Assert.Equal(15, session.Count(session.Data.itemTemplates[GuildDonation.CoinItem]!)));
        Time.Advance(TimeSpan.FromDays(1));
        Assert.Equal(200, await Give());
        // Donations must also work for a hero above the last level in the level table.
        player.RunOnServer(static session =>
        {
            session.Role.StateData.Level = LevelTable.LastCompletableLevel + 1;
            session.Give(Money.SoulStones, 2_000_000);
        });
        // This is just the second donation of the new day, so the daily limit can't be what
        // refuses it.
        Assert.Equal(200, await Give());

        async Task<int> Give() => (await player.Request(Messages.GuildDonation, gift)).Status;
    }

    [Fact]
    public async Task A_guild_gets_a_new_leader_when_the_old_one_leaves_and_can_be_disbanded()
    {
        using var leader = await CreateGuild("小灯");
        using var member = await Join(leader, "阿月");
        // Removes the leader directly on the server, as the request to leave is refused to a
        // leader who hasn't handed over the guild.
        leader.RunOnServer(Guilds.RemoveMember);
        Assert.Equal(member.RoleId, (await member.Fetch(Messages.Guild)).LeaderRoleId);
        Assert.Equal(200, (await member.Request(Messages.GuildDisbanding)).Status);
        member.RunOnServer(session => Assert.Equal(4, Guilds.All(session).Count));
    }

    /// <summary>Restarts the server, advances the clock and reconnects the player.</summary>
    async Task<Player> ReturnAfter(Player player, TimeSpan away)
    {
        // The restart comes before the jump in time, so the server has to make up for the days
        // away when the player returns. The steps at the end give it time to do so.
        await RestartServer();
        Time.Advance(away);
        var back = await Reconnect(player);
        PassTime(30, 2);
        return back;
    }

    static Int64Data Id(Player player) => new() { Value = player.RoleId };

    /// <summary>
    /// Gives the founder exactly the price, so nothing is left afterwards. The guild is called
    /// after the founder: 小灯 founds 小灯会.
    /// </summary>
    async Task<Player> CreateGuild(string name)
    {
        var player = await Play(name, GuildRules.FoundingCost);
        Assert.Equal(200, (await player.Request(Messages.GuildCreation, new StringArrayData { Values = { $"{name}会" } })).Status);
        return player;
    }

    /// <summary>
    /// The host must be allowed to invite, and the guest must have no open invitation from another
    /// guild, as a second one is refused.
    /// </summary>
    async Task<Player> Join(Player host, string name)
    {
        var guest = await Play(name);
        await host.Request(Messages.GuildInvitation, Id(guest));
        Assert.Equal(200, (await guest.Request(Messages.GuildJoin)).Status);
        return guest;
    }

    /// <summary>
    /// Sets the stones to a known amount, 0 by default, so that tests of prices are exact. The call
    /// must name the base class, or this method would call itself without end. A call that passes a
    /// language doesn't fit these parameters and goes straight to the base method.
    /// </summary>
    async Task<Player> Play(string name, long stones = 0)
    {
        var player = await base.Play(name);
        player.RunOnServer(session => session.Role.RoleInventoryData.SpriteStones = stones);
        return player;
    }
}

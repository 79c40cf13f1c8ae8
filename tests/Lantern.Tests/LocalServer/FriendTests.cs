/*
 * Plays through friendships between players, blocking, the behaviour of computer players and the
 * rankings. Add sends the message that both asks for a friendship and accepts one, and
 * FetchFriends reads the resulting list from the server. What the server does at intervals, such
 * as announcing friends who came online or letting computer players answer, happens when a test
 * moves the time on with PassTime. The tests therefore depend on the order of sending, passing
 * time and reading. Some prepare or inspect the state directly in RunOnServer.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class FriendTests : ServerTest
{
    /// <summary>Seconds between two checks of which friends are online.</summary>
    const int CheckInterval = 20;

    [Fact]
    public async Task Players_who_ask_each_other_are_friends_until_one_of_them_is_deleted()
    {
        using var one = await Play("小灯");
        using var other = await Play("阿月");
        PassTime(1);
        Add(one, other.RoleId);
        var request = other.ReceiveNext(Messages.Chat);
        Assert.Equal((one.RoleId, "小灯", "想加你为好友"), (request.RoleId, request.ChatName, request.ChatMsg));
        Assert.Empty(FetchFriends(one).FriendValues);

        // Asking back accepts the request, so the friendship begins here without a further
        // message.
        Add(other, one.RoleId);
        Assert.Equal("小灯成为了你的好友", other.ReceiveNextText());
        Assert.Equal((other.RoleId, true), FetchFriends(one).FriendValues.Single() is var friend ? (friend.RoleId, friend.IsOnline) : default);
        one.SendTcp(Messages.PlayerCard, new Int64Data { Value = other.RoleId });
        Assert.True(one.ReceiveNext(Messages.PlayerCard).IsFriend);

        PassTime(CheckInterval);
        // The other player was already online when the friendship began, and so isn't announced.
        Assert.Empty(one.ReceiveAll(Messages.FriendOnline));
        other.RunOnServer(static session => session.Give(Money.Gems, RoleName.RenamingPrice));
        Assert.Equal((200, ""), await other.Request(Messages.Rename, new StringArrayData { Values = { "阿星" } }));
        // FriendRemoval arrives although the friendship goes on, as the next fetch shows. It comes
        // after renaming and again after the friend goes offline, so it doesn't by itself mean
        // that a friendship has ended.
        Assert.Contains(one.ReceiveAll(), static message => message.DataType == Messages.FriendRemoval.Code);
        Assert.Equal("阿星", FetchFriends(one).FriendValues.Single().RoleName);
        other.Dispose();
        // The server notices the closed connection in real time and not through PassTime, so the
        // list is polled until it shows the friend as offline.
        while (FetchFriends(one).FriendValues[0].IsOnline)
            await Task.Delay(10);
        PassTime(CheckInterval);
        Assert.Contains(one.ReceiveAll(), static message => message.DataType == Messages.FriendRemoval.Code);
        using var back = await Reconnect(other);
        PassTime(CheckInterval);
        Assert.Equal(["阿星"], one.ReceiveNext(Messages.FriendOnline).Values);

        await RestartServer();
        using var reconnected = await Reconnect(one);
        var listBefore = FetchFriends(reconnected);
        Assert.Equal((other.RoleId, false), listBefore.FriendValues.Single() is var away ? (away.RoleId, away.IsOnline) : default);
        // Carries the account, pass and role id over from the earlier client, so the role can be
        // deleted without entering the game.
        using var leaving = new Player(Server) { AccountId = other.AccountId, Pass = other.Pass, RoleId = other.RoleId };
        Assert.Equal((200, ""), await leaving.Request(Messages.RoleDeletion));
        var listAfter = FetchFriends(reconnected);
        Assert.Empty(listAfter.FriendValues);
        // The version has to grow although the list got shorter, so that the newer list can be
        // told from the older one.
        Assert.True(listAfter.Version > listBefore.Version);
    }

    [Fact]
    public async Task Friend_request_received_offline_is_shown_in_the_players_language()
    {
        using var player = await Play("小灯");
        using var away = await Play("阿月", language: LanguageType.EN);
        PassTime(1);
        away.Dispose();
        // The request must arrive while its receiver is offline, and the server takes a moment to
        // notice the closed connection.
        for (var isPlaying = true; isPlaying; await Task.Delay(10))
            player.RunOnServer(session => isPlaying = session.For(away.RoleId).IsPlaying);
        Add(player, away.RoleId);
        // Waiting for this text makes sure that the request has been handled before the other
        // player returns.
        player.ReceiveNextText();
        using var back = await Reconnect(away);
        PassTime(1);
        Assert.Equal("Would you be my friend?", back.ReceiveNext(Messages.Chat).ChatMsg);
    }

    [Fact]
    public async Task Blocking_a_player_ends_the_friendship_and_stops_invitations_and_requests()
    {
        using var player = await Play("小灯");
        using var other = await Play("阿月");
        Add(player, other.RoleId);
        Add(other, player.RoleId);
        player.SendTcp(Messages.Block, new Int64Data { Value = other.RoleId });
        Assert.Empty(FetchFriends(player).FriendValues);
        Assert.Empty(FetchFriends(other).FriendValues);
        player.SendTcp(Messages.BlackStatus, new Int64Data { Value = other.RoleId });
        Assert.Equal(other.RoleId, player.ReceiveNext(Messages.BlackStatus).Value);

        other.SendTcp(Messages.TeamInvitation, new Int64Data { Value = player.RoleId });
        Add(other, player.RoleId);
        // Waits until the server has answered the blocked player. An invitation or request that
        // got through would then reach the player ahead of the list asked for next.
        other.ReceiveNextText();
        player.SendTcp(Messages.BlackList);
        Assert.Equal(["阿月"], player.ReceiveFirst(Messages.BlackList).RoleFriendValues.Select(static blocked => blocked.RoleName));

        // Blocking the same player again lifts the block. BlackStatus then goes unanswered, which
        // makes the list the first reply.
        player.SendTcp(Messages.Block, new Int64Data { Value = other.RoleId });
        player.SendTcp(Messages.BlackStatus, new Int64Data { Value = other.RoleId });
        player.SendTcp(Messages.BlackList);
        Assert.Empty(player.ReceiveFirst(Messages.BlackList).RoleFriendValues);
    }

    [Fact]
    public async Task Computer_players_accept_friend_requests_and_send_their_own()
    {
        using var player = await Play("小灯");
        var person = 0L;
        player.RunOnServer(session => person = ComputerPlayers.All(session).Find(id => session.For(id).IsOnline));
        Add(player, person);
        Assert.Equal("已发出好友申请", player.ReceiveNextText());
        // A computer player accepts at a later check and not at once, so time has to pass before
        // the list is read.
        PassTime(CheckInterval);
        Assert.Equal(person, FetchFriends(player).FriendValues.Single().RoleId);

        RoleChatData? request = null;
        // Moves on in steps of 300 seconds, which are the five minutes added here, and gives up
        // after 72 steps or six hours.
        for (var minutes = 0; request is null; minutes += 5)
        {
            Assert.NotEqual(6 * 60, minutes);
            PassTime(300);
            request = player.ReceiveAll(Messages.Chat).Find(static line => line.ChatType == (int)ChatType.Private);
        }
        // The first computer player is a friend already, so a new request has to come from someone
        // else.
        Assert.NotEqual(person, request.RoleId);
        Add(player, request.RoleId);
        Assert.EndsWith("成为了你的好友", player.ReceiveNextText());

        // A friend who is removed doesn't ask again.
        player.SendTcp(Messages.FriendRemoval, new Int64Data { Value = request.RoleId });
        for (var hours = 0; hours < 12; hours++)
        {
            // Twelve steps of 300 seconds make one hour, so the loop covers half a day.
            PassTime(300, 12);
            Assert.DoesNotContain(player.ReceiveAll(Messages.Chat), line => line.ChatType == (int)ChatType.Private && line.RoleId == request.RoleId);
        }

        player.Dispose();
        Time.Advance(TimeSpan.FromDays(1));
        using var back = await Reconnect(player);
        // Requests must not pour in on return after a day away: none may come in the first 60
        // seconds, but at least one in the hour after them.
        PassTime(1, 60);
        Assert.DoesNotContain(back.ReceiveAll(Messages.Chat), static line => line.ChatType == (int)ChatType.Private);
        PassTime(60, 60);
        Assert.Contains(back.ReceiveAll(Messages.Chat), static line => line.ChatType == (int)ChatType.Private);
    }

    [Fact]
    public async Task Computer_players_who_were_met_in_fights_are_online_then_and_accept_friend_requests()
    {
        using var player = await Play("小灯");
        List<long> rivals = [];
        player.RunOnServer(session => rivals = Rivals.GetEqualRivals(session, 4));
        rivals.ForEach(rival => Add(player, rival));
        PassTime(CheckInterval);
        // Both sides are sorted because the order of the friends doesn't matter here.
        Assert.Equal(rivals.Order(), FetchFriends(player).FriendValues.Select(static friend => friend.RoleId).Order());
    }

    [Fact]
    public async Task A_friend_request_is_not_accepted_when_the_list_is_full_by_then()
    {
        using var player = await Play("小灯");
        player.RunOnServer(static session =>
        {
            // This request stays open until the next check. By then the loop below has filled the
            // list with 100 friends.
            Friends.RequestFriendship(session, ComputerPlayers.All(session).Select(session.For).First(static person => person.IsOnline));
            for (var friends = 0; friends < 100; friends++)
            {
                var id = session.NewId();
                // Merging copies the player's whole role including its id, so the id has to be
                // replaced afterwards.
                session.Get<RoleData>(id).MergeFrom(session.Role);
                session.Get<RoleData>(id).StateData.Id = id;
                Friends.RequestFriendship(session, session.For(id));
                Friends.RequestFriendship(session.For(id), session);
            }
        });
        // Five pages for 100 friends fit 20 a page, so an accepted 101st friend would open a sixth
        // page.
        Assert.Equal(5, FetchFriends(player).PageMax);
        PassTime(CheckInterval);
        Assert.Equal(5, FetchFriends(player).PageMax);
    }

    [Fact]
    public async Task Rankings_list_the_player_and_the_computer_players_of_the_villages()
    {
        using var player = await Play("小灯");
        player.RunOnServer(static session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (66, 66));
        // Creates the computer players of the arena, which must not appear in these rankings.
        player.SendTcp(Messages.JobArena);
        player.ReceiveNext(Messages.JobArena);
        var levels = await player.Fetch(Messages.LevelRanking);
        Assert.Equal((0, 1L, 66), (levels.RankType, levels.OwnRankArtifactValue.Rank, levels.OwnRankArtifactValue.Total));
        Assert.Equal(levels.OwnRankArtifactValue, levels.RankArtifactValues[0]);
        // Higher totals come first, and entries with equal totals must stand in the order of their
        // ranks.
        Assert.Equal(levels.RankArtifactValues.OrderByDescending(static entry => entry.Total).ThenBy(static entry => entry.Rank), levels.RankArtifactValues);
        // The one added is the player. Computer players of the arena would make the ranking longer
        // than this.
        player.RunOnServer(session => Assert.Equal(ComputerPlayers.All(session).Count + 1, levels.RankArtifactValues.Count));
        Assert.Equal(1, (await player.Fetch(Messages.HunterRanking)).RankType);
        var artifacts = await player.Fetch(Messages.ArtifactRanking);
        Assert.Null(artifacts.OwnRankArtifactValue);
        Assert.NotEmpty(artifacts.RankArtifactValues);
    }

    static void Add(Player player, long roleId) => player.SendTcp(Messages.FriendAddition, new Int64Data { Value = roleId });

    /// <summary>
    /// Asks anew at each call, so a test that compares several values of one list has to keep the
    /// result.
    /// </summary>
    static FriendListData FetchFriends(Player player)
    {
        player.SendTcp(Messages.Friends, new Int32Data());
        return player.ReceiveNext(Messages.Friends);
    }
}

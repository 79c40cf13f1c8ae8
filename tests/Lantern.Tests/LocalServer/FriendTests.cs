using Lantern.LocalServer.Features;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class FriendTests : ServerTest
{
    /// <summary>Seconds between two checks of which friends are online.</summary>
    const int Look = 20;

    [Fact]
    public async Task Players_who_ask_each_other_are_friends_until_one_of_them_is_deleted()
    {
        using var one = await Play("小灯");
        using var other = await Play("阿月");
        Live(1);
        Add(one, other.RoleId);
        var ask = other.HearNext(Messages.Chat);
        Assert.Equal((one.RoleId, "小灯", "想加你为好友"), (ask.RoleId, ask.ChatName, ask.ChatMsg));
        Assert.Empty(Friends(one).FriendValues);

        Add(other, one.RoleId);
        Assert.Equal("小灯成为了你的好友", other.HearNextRefusal());
        Assert.Equal((other.RoleId, true), Friends(one).FriendValues.Single() is var friend ? (friend.RoleId, friend.IsOnline) : default);
        one.Tell(Messages.PlayerCard, new Int64Data { Value = other.RoleId });
        Assert.True(one.HearNext(Messages.PlayerCard).IsFriend);

        Live(Look);
        // The other player was already online when the friendship began, and so isn't announced.
        Assert.Empty(one.HearAll(Messages.FriendOnline));
        other.Act(static session => session.Give(Money.Gems, RoleName.RenamingPrice));
        Assert.Equal((200, ""), await other.Ask(Messages.Rename, new StringArrayData { Values = { "阿星" } }));
        Assert.Contains(one.HearAll(), static said => said.DataType == Messages.FriendRemoval.Code);
        Assert.Equal("阿星", Friends(one).FriendValues.Single().RoleName);
        other.Dispose();
        while (Friends(one).FriendValues[0].IsOnline)
            await Task.Delay(10);
        Live(Look);
        Assert.Contains(one.HearAll(), static said => said.DataType == Messages.FriendRemoval.Code);
        using var back = await ComeBack(other);
        Live(Look);
        Assert.Equal(["阿星"], one.HearNext(Messages.FriendOnline).Values);

        await Reopen();
        using var again = await ComeBack(one);
        var before = Friends(again);
        Assert.Equal((other.RoleId, false), before.FriendValues.Single() is var away ? (away.RoleId, away.IsOnline) : default);
        using var leaving = new Player(Server) { AccountId = other.AccountId, Pass = other.Pass, RoleId = other.RoleId };
        Assert.Equal((200, ""), await leaving.Ask(Messages.RoleDeletion));
        var after = Friends(again);
        Assert.Empty(after.FriendValues);
        Assert.True(after.Version > before.Version);
    }

    [Fact]
    public async Task Friend_request_received_offline_is_shown_in_the_players_language()
    {
        using var player = await Play("小灯");
        using var away = await Play("阿月", language: LanguageType.EN);
        Live(1);
        away.Dispose();
        for (var isHere = true; isHere; await Task.Delay(10))
            player.Act(session => isHere = session.For(away.RoleId).IsPlaying);
        Add(player, away.RoleId);
        player.HearNextRefusal();
        using var back = await ComeBack(away);
        Live(1);
        Assert.Equal("Would you be my friend?", back.HearNext(Messages.Chat).ChatMsg);
    }

    [Fact]
    public async Task Blocking_a_player_ends_the_friendship_and_stops_invitations_and_requests()
    {
        using var player = await Play("小灯");
        using var bore = await Play("阿月");
        Add(player, bore.RoleId);
        Add(bore, player.RoleId);
        player.Tell(Messages.Block, new Int64Data { Value = bore.RoleId });
        Assert.Empty(Friends(player).FriendValues);
        Assert.Empty(Friends(bore).FriendValues);
        player.Tell(Messages.BlackStatus, new Int64Data { Value = bore.RoleId });
        Assert.Equal(bore.RoleId, player.HearNext(Messages.BlackStatus).Value);

        bore.Tell(Messages.TeamInvitation, new Int64Data { Value = player.RoleId });
        Add(bore, player.RoleId);
        bore.HearNextRefusal();
        player.Tell(Messages.BlackList);
        Assert.Equal(["阿月"], player.Hear(Messages.BlackList).RoleFriendValues.Select(static blocked => blocked.RoleName));

        player.Tell(Messages.Block, new Int64Data { Value = bore.RoleId });
        player.Tell(Messages.BlackStatus, new Int64Data { Value = bore.RoleId });
        player.Tell(Messages.BlackList);
        Assert.Empty(player.Hear(Messages.BlackList).RoleFriendValues);
    }

    [Fact]
    public async Task Computer_players_accept_friend_requests_and_send_their_own()
    {
        using var player = await Play("小灯");
        var person = 0L;
        player.Act(session => person = ComputerPlayers.All(session).Find(id => session.For(id).IsOnline));
        Add(player, person);
        Assert.Equal("已发出好友申请", player.HearNextRefusal());
        Live(Look);
        Assert.Equal(person, Friends(player).FriendValues.Single().RoleId);

        RoleChatData? ask = null;
        for (var minutes = 0; ask is null; minutes += 5)
        {
            Assert.NotEqual(6 * 60, minutes);
            Live(300);
            ask = player.HearAll(Messages.Chat).Find(static line => line.ChatType == (int)ChatType.Private);
        }
        Assert.NotEqual(person, ask.RoleId);
        Add(player, ask.RoleId);
        Assert.EndsWith("成为了你的好友", player.HearNextRefusal());
    }

    [Fact]
    public async Task Rankings_list_the_player_and_the_computer_players_of_the_villages()
    {
        using var player = await Play("小灯");
        player.Act(static session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (66, 66));
        // Creates the computer players of the arena, which must not appear in these rankings.
        player.Tell(Messages.JobArena);
        player.HearNext(Messages.JobArena);
        var levels = await player.Fetch(Messages.LevelRanking);
        Assert.Equal((0, 1L, 66), (levels.RankType, levels.OwnRankArtifactValue.Rank, levels.OwnRankArtifactValue.Total));
        Assert.Equal(levels.OwnRankArtifactValue, levels.RankArtifactValues[0]);
        Assert.Equal(levels.RankArtifactValues.OrderByDescending(static entry => entry.Total).ThenBy(static entry => entry.Rank), levels.RankArtifactValues);
        player.Act(session => Assert.Equal(ComputerPlayers.All(session).Count + 1, levels.RankArtifactValues.Count));
        Assert.Equal(1, (await player.Fetch(Messages.HunterRanking)).RankType);
        var artifacts = await player.Fetch(Messages.ArtifactRanking);
        Assert.Null(artifacts.OwnRankArtifactValue);
        Assert.NotEmpty(artifacts.RankArtifactValues);
    }

    static void Add(Player player, long roleId) => player.Tell(Messages.FriendAddition, new Int64Data { Value = roleId });

    static FriendListData Friends(Player player)
    {
        player.Tell(Messages.Friends, new Int32Data());
        return player.HearNext(Messages.Friends);
    }
}

/*
 * Drives the friend list, black list, rankings and player profiles through the visible interface,
 * against a local server or with messages fed straight to the client. Each test starts with Play,
 * which enters the world and makes an online computer player ask for friendship. That player's id
 * and name are kept in a field, so the tests can find the same person on the server and on screen.
 * Tests with fixed ids such as 8 or 9 use hand-made answers instead.
 */
using Lantern.Game.Combat.Show;
using Lantern.Game.Social;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Social;

public sealed class FriendTests : AccountTest
{
    (long Id, string Name) person;

    /// <summary>
    /// The steps build on each other: the profile must offer removal before blocking, blocking must
    /// empty the friend list, and unblocking must empty the black list.
    /// </summary>
    [Fact]
    public void Player_can_be_added_as_a_friend_blocked_and_unblocked()
    {
        Play();
        ProfileManager.GetInstance().ShowWithActions(person.Id);
        // Waits for the button, because the name can also be visible elsewhere.
        See("加好友");
        Click("加好友");
        Click("社交");
        Click("好友");
        Choose(person.Name);
        Click("查看");
        See("删除好友");
        View<OtherPlayerInfoDialog>().Hide();
        Choose(person.Name);
        Click("屏蔽");
        See("还没有好友");
        Click("黑名单");
        WaitFor(() => View<BlackListDialog>().Node.Texts().Contains(person.Name));
        View<BlackListDialog>().Node.Click(person.Name);
        See("确定要取消屏蔽吗?");
        Click("确定");
        See("没有屏蔽任何人。");
    }

    [Fact]
    public void Rankings_list_players_and_open_their_profiles()
    {
        Play();
        // Level 66 is set before the rankings are opened, so the text "66" shows that the list has
        // arrived from the server.
        RunOnServer(session => session.For(person.Id).Role.StateData.Level = 66);
        Click("更多");
        Click("排行");
        WaitFor(static () => View<RankingsDialog>().Node.Texts().Contains("66"));
        Tabs()[2].IsOn = true;
        WaitFor(() => Texts.Contains("--"));
        // A row showing "--" has no player behind it. The pause gives a wrongly sent request time
        // to be answered, so the check for a hidden profile means something.
        View<RankingsDialog>().Node.Click("--");
        RunBoth(1);
        Assert.False(View<OtherPlayerInfoDialog>().IsShown);
        Tabs()[1].IsOn = true;
        // Waiting for "--" to vanish as well makes sure the rows of the previous tab are gone
        // before a name is clicked.
        WaitFor(() => !Texts.Contains("--") && Texts.Contains(person.Name));
        Click(person.Name);
        See($"#{person.Id}");
        Assert.DoesNotContain("加好友", View<OtherPlayerInfoDialog>().Node.Texts());
        RunBoth(1);
        Game.Tap(20, 20);
        Assert.False(View<OtherPlayerInfoDialog>().IsShown);
    }

    static Toggle[] Tabs() => [.. View<RankingsDialog>().Node.Shown<Toggle>()];

    /// <summary>An answer can arrive after a newer one.</summary>
    [Fact]
    public void Outdated_answers_are_not_shown()
    {
        Play();
        Receive(Messages.Friends, Page(version: 5, "阿辰"));
        // Version 4 comes after version 5 and must be dropped, so 阿辰 stays and 老张 never appears.
        Receive(Messages.Friends, Page(version: 4, "老张"));
        Open<FriendPanel>();
        See("阿辰");
        Assert.DoesNotContain("老张", Texts);

        // No profile was opened here, so neither a filled nor an empty card may put anything on
        // screen.
        Receive(Messages.PlayerCard, new OtherPlayerInfo { TeamMemberValue = new() { StateData = new() { Id = 9, Name = "老张" }, RoleEquipmentData = new() } });
        Receive(Messages.PlayerCard, new OtherPlayerInfo());
        Assert.DoesNotContain("老张", Texts);
        Open<RankingsDialog>();
        Receive(Messages.ArtifactRanking, new RankArtifactData { RankType = 2, RankArtifactValues = { new RankArtifactValue { Rank = 1, RoleName = "老张" } } });
        Assert.DoesNotContain("老张", Texts);
    }

    /// <summary>
    /// RoleEquipmentData is left unset in this answer, so the dialog has to cope with null there
    /// and leave out the skills heading.
    /// </summary>
    [Fact]
    public void Profile_of_a_player_without_equipment_and_skills_can_be_opened()
    {
        Play();
        ProfileManager.GetInstance().ShowWithActions(9);
        Receive(Messages.PlayerCard, new OtherPlayerInfo { TeamMemberValue = new() { StateData = new() { Id = 9, Name = "老张" } } });
        See("老张");
        Assert.DoesNotContain("技能", View<OtherPlayerInfoDialog>().Node.Texts());
    }

    [Fact]
    public void Profile_shows_its_own_hero_from_the_first_moment()
    {
        Play();
        // Both rounds use the same player id but different jobs, so a figure left over from job 5
        // would fail the check for job 6. The figure is checked right after the answer, without
        // waiting, to catch even a brief wrong look.
        foreach (var job in (int[])[5, 6])
        {
            ProfileManager.GetInstance().ShowWithActions(9);
            Receive(Messages.PlayerCard, new OtherPlayerInfo { TeamMemberValue = new() { StateData = new() { Id = 9, JobId = job } } });
            var look = ScriptObjectManager.GetInstance().GetJobTemplate(job)!.GetLook(0);
            Assert.Contains(View<OtherPlayerInfoDialog>().Node.Shown<FigureView>(), figure => figure.Look == look);
            RunBoth(1);
            View<OtherPlayerInfoDialog>().Hide();
        }
    }

    /// <summary>
    /// Searches only the friend panel, because the same name can be visible in other windows, and
    /// waits because the list comes from the server.
    /// </summary>
    void Choose(string friend)
    {
        WaitFor(() => View<FriendPanel>().Node.Texts().Contains(friend));
        View<FriendPanel>().Node.Click(friend);
    }

    static FriendListData Page(long version, string name) =>
        new() { PageIndex = 1, PageMax = 3, Version = version, FriendValues = { new FriendValue { RoleId = 8, RoleName = name } } };

    void Play()
    {
        EnterWorld();
        RunOnServer(session =>
        {
            // Being online is required of the chosen player, and its id and name are stored before
            // the request is made.
            var friend = ComputerPlayers.All(session).Select(session.For).First(static someone => someone.IsOnline);
            person = (friend.RoleId, friend.Role.StateData.Name);
            Friends.RequestFriendship(friend, session);
        });
    }
}

/*
 * Clicks through the arena dialogs by the texts on the screen and checks results, scores and
 * tokens after fights between client and server. Each test begins with Enter, which changes the
 * hero on the server and waits until the client has the new soul level. Clicks or messages then
 * start a fight, and the test polls the singleton manager of that kind of fight for its state.
 * Where a test needs a certain result, it destroys fighters instead of playing the fight to its
 * end. Before the menu is used again after a fight, the tests wait until SpecialAction is false.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Challenges;

/// <summary>Plays the arenas from the menu to the rewards, with a real server and the real combat code.</summary>
public sealed class ArenaPlayTests : AccountTest
{
    /// <summary>
    /// Both rows have soul level 50. The strong hero also gets level 50 with matching skills, so
    /// the same clicks lead to a victory with 4 tokens or to a defeat with 1.
    /// </summary>
    [Theory]
    [InlineData(true, "胜利", 4)]
    [InlineData(false, "战败", 1)]
    public void A_job_arena_fight_pays_after_a_victory_and_after_a_defeat(bool isStrong, string result, int reward)
    {
        Enter(50, isStrong);
        Click("竞技");
        Click("职业竞技");
        // Texts holds whole labels, so the text must match exactly, with the space before the
        // slash.
        WaitFor(() => Texts.Contains("剩余次数:5 /5"));
        Click("挑战");
        WaitFor(static () => ArenaJobManager.GetInstance().IsRunning);
        WaitFor(() => Texts.Contains("职业竞技"));
        // Nobody is destroyed here. The fight is played out by the combat code, so it gets a
        // longer limit.
        WaitFor(() => Texts.Contains(result), minutes: 10);
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
        WaitFor(() => Tokens() == reward);
        Click("竞技");
        Click("职业竞技");
        WaitFor(() => Texts.Contains("剩余次数:4 /5"));
        // Only the loser may still be shown at rank 51. For the strong hero the text must be
        // missing, for the weak one it must be there.
        Assert.Equal(isStrong, !Texts.Contains("今日排名:51"));
        Click("战报");
        WaitFor(() => Texts.Contains(isStrong ? "成功" : "失败"));
    }

    [Fact]
    public void An_arena_fight_can_be_continued_after_the_game_was_closed()
    {
        Enter(50, isStrong: true);
        Click("竞技");
        Click("职业竞技");
        WaitFor(() => Texts.Contains("剩余次数:5 /5"));
        Click("挑战");
        // A foe who is hurt but alive proves that the fight is under way. At 100 percent it may
        // not have begun, and at 0 it may be over.
        WaitFor(static () => ArenaJobManager.GetInstance().Foes.Any(static foe => foe.HpPercentLeft is > 0 and < 100));
        RestartAndEnter();
        See("希初村");
        WaitFor(() => Texts.Contains("有未完成的战斗,是否继续?"));
        Click("确定");
        WaitFor(static () => ArenaJobManager.GetInstance().Foes.Any(static foe => foe.HpPercentLeft is > 0 and < 100));
        // Takes the first foe out, so that the victory doesn't depend on how the resumed fight
        // would go.
        ArenaJobManager.GetInstance().Foes[0].Combat!.Destroy();
        WaitFor(() => Texts.Contains("胜利"));
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
        // The same 4 tokens as for a victory without an interruption, so the restart neither costs
        // the reward nor doubles it.
        WaitFor(() => Tokens() == 4);
    }

    /// <summary>
    /// A victory and a defeat move the score by the same 20 points, to 1020 or 980.
    /// </summary>
    [Theory]
    [InlineData(true, "胜利", 5, "积分:1020")]
    [InlineData(false, "战败", 0, "积分:980")]
    public void A_team_arena_party_gathers_then_fights_and_finds_the_result_in_its_log(bool isWon, string result, int reward, string score)
    {
        Enter(50, isStrong: true);
        Click("竞技");
        Click("组队竞技");
        WaitFor(() => Texts.Contains("寻找队伍"));
        Click("寻找队伍");
        WaitFor(static () => ArenaManager.GetInstance().teamArena.Value?.TeamArenaPartyInfo?.TeamArenaPartyMembers.Count == 4);
        Click("开始匹配");
        WaitFor(static () => TeamArenaBattleManager.GetInstance().IsRunning);
        // IsRunning alone isn't enough, because Destroy is called on the combat objects of the
        // fighters below.
        WaitFor(static () => TeamArenaBattleManager.GetInstance().Foes.Any(static foe => foe.Combat is not null));
        // Equal parties win by chance, so the test decides which one loses.
        var losers = isWon ? TeamArenaBattleManager.GetInstance().Foes : TeamArenaBattleManager.GetInstance().Own;
        // Waits for the first wound on the losing side, so that the fight is decided after it has
        // really begun.
        WaitFor(() => losers.Any(static fighter => fighter.HpPercentLeft < 100));
        foreach (var fighter in losers)
            fighter.Combat!.Destroy();
        WaitFor(() => Texts.Contains(result));
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
        Click("竞技");
        Click("组队竞技");
        WaitFor(() => Texts.Any(text => text.StartsWith(score)));
        WaitFor(() => Tokens() == reward);
        // The clock of the truce runs on, so only the beginning of the text is compared.
        Assert.Contains(Texts, static text => text.StartsWith("休战:00:"));
        Click("战报");
        WaitFor(() => Texts.Contains(isWon ? "胜利" : "失败"));
        Click("小灯");
        WaitFor(() => Texts.Contains("控制"));
        // Eight labels fit two parties of four fighters.
        Assert.Equal(8, Texts.Count(static text => text == "控制"));
    }

    [Fact]
    public void A_leader_can_invite_members_until_the_party_is_full()
    {
        Enter(50, isStrong: true);
        Click("竞技");
        Click("组队竞技");
        WaitFor(() => Texts.Contains("创建队伍"));
        Click("创建队伍");
        WaitFor(static () => MemberNames().Count == 1);
        Open<ArenaTeamLFGRoleListDialog>();
        // Each round invites one player: with 1, 2 and 3 members in the party, three clicks make
        // it four. The wait in each round makes sure that the last invitation has arrived before
        // the next click.
        for (var members = 1; members < 4; members++)
        {
            // A player who has just joined the party stays on the list of candidates for a moment.
            WaitFor(() => View<ArenaTeamLFGRoleListDialog>().Node.Texts().ToList() is var texts
                && texts.Contains("邀请") && MemberNames().Count == members && !MemberNames().Exists(texts.Contains));
            Click("邀请");
        }
        // The test doesn't close the list itself. It has to disappear once the fourth member is
        // in.
        WaitFor(static () => !View<ArenaTeamLFGRoleListDialog>().IsShown);

        // Gives an empty list while there is no party yet, so the waits can poll it before the
        // server has answered.
        static List<string> MemberNames() => ArenaManager.GetInstance().teamArena.Value?.TeamArenaPartyInfo is { } party
            ? [.. party.TeamArenaPartyMembers.Select(static member => member.MemberBaseInfo.RoleName)] : [];
    }

    [Fact]
    public void The_team_arena_lobby_shows_whether_a_member_is_in_another_fight()
    {
        Enter(50, isStrong: true);
        using var companion = Join("阿月");
        // The team arena asks for soul level 50, which the companion doesn't get from Enter.
        companion.RunOnServer(static session => session.Role.StateData.UnlockLevel = 50);
        Click("竞技");
        Click("组队竞技");
        WaitFor(() => Texts.Contains("创建队伍"));
        Click("创建队伍");
        WaitFor(static () => ArenaManager.GetInstance().teamArena.Value?.TeamArenaPartyInfo is not null);
        companion.SendTcp(Messages.TeamArenaSeeking);
        // Waits for the answer to the companion, so that the server knows about the search before
        // the leader sends the invitation.
        companion.ReceiveNext(Messages.TeamArena);
        Request(Messages.TeamArenaInvitation, companion.RoleId);
        WaitFor(() => Texts.Contains("开始匹配") && Texts.Contains("阿月"));
        // Begins the fight directly on the server. The leader's client can learn about it only
        // from what the server sends.
        companion.RunOnServer(static session => Fights.Begin(session, Fight.Dungeon));
        WaitFor(() => Texts.Contains("成员不能匹配"));
        companion.RunOnServer(static session => Fights.ReturnToMap(session));
        WaitFor(() => Texts.Contains("开始匹配"));
        // The companion starts another fight before the lobby is updated.
        companion.RunOnServer(static session => Fights.Begin(session, Fight.Dungeon));
        // There is no wait between the new fight and this click, so the lobby still offers the
        // match. The server has to refuse it, and the refusal must not look like a network
        // failure.
        Click("开始匹配");
        WaitFor(() => Texts.Contains("成员不能匹配"));
        Assert.DoesNotContain("网络不佳,是否重新尝试?", Texts);
    }

    [Fact]
    public void Ranked_duels_open_at_soul_level_20_and_a_victory_raises_the_score()
    {
        // Soul level 19 is one below the limit, so the menu has to name the requirement of 20.
        Enter(19, isStrong: true);
        Click("竞技");
        Assert.Contains("魂力要求:20", Texts);
        RunOnServer(static session => session.Role.StateData.UnlockLevel = 20);
        // The new level was set on the server. Clicking before the client has it would still find
        // the duels closed.
        WaitFor(static () => RoleManager.GetInstance().SoulLevel == 20);
        Click("竞技");
        Click("组队竞技");
        // Soul level 20 opens the ranked duels, but not the team arena, which needs 50.
        Assert.Contains("魂力要求:50", Texts);
        Click("积分对决");
        WaitFor(() => Texts.Contains("剩余次数:5"));
        Click("单人开战");
        Assert.False(View<PkDialog>().IsShown);
        WaitFor(static () => PkManager.GetInstance().Foes.Any(static foe => foe.HpPercentLeft is > 0 and < 100));
        PkManager.GetInstance().Foes[0].Combat!.Destroy();
        WaitFor(() => Texts.Contains("胜利"));
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
        WaitFor(() => Tokens() == 1);
        Click("竞技");
        Click("积分对决");
        WaitFor(() => Texts.Contains("剩余次数:4") && Texts.Any(static text => text.Contains("积分:1020")));
    }

    [Fact]
    public void A_friend_can_be_challenged_to_a_duel_without_a_reward()
    {
        Enter(30, isStrong: true);
        long personId = 0;
        // The tests rely on RunOnServer having finished its action when it returns, so personId is
        // set for the next line.
        RunOnServer(session => personId = ComputerPlayers.All(session).First(person => session.For(person).IsOnline));
        RoleFriendsManager.GetInstance().AddFriend(personId);
        Click("社交");
        Click("好友");
        WaitFor(static () =>
        {
            // Asks for the list again on each poll, until the new friend is in it.
            RoleFriendsManager.GetInstance().RefreshFriendList();
            return RoleFriendsManager.GetInstance().friends.Count == 1;
        });
        Click(RoleFriendsManager.GetInstance().friends[0].RoleName);
        Click("查看");
        WaitFor(() => Texts.Contains("切磋"));
        Click("切磋");
        WaitFor(static () => FriendPkManager.GetInstance().Foes.Any(static foe => foe.HpPercentLeft is > 0 and < 100));
        Assert.False(View<FriendPanel>().IsShown);
        // IsWon is null while the duel is undecided. Either result will do, because the test is
        // about the missing reward.
        WaitFor(static () => FriendPkManager.GetInstance().IsWon is not null, minutes: 10);
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
        Assert.Equal(0, Tokens());
    }

    [Fact]
    public void Leaving_a_duel_before_it_begins_ends_it_on_the_server_too()
    {
        Enter(30, isStrong: true);
        var duel = new FriendPkData();
        // Puts the server into a duel by hand and then sends the client the matching message, so
        // that no menu or invitation is needed.
        RunOnServer(session =>
        {
            Fights.Begin(session, Fight.Duel);
            duel.OwnTeam.Add(session.RoleId);
            duel.FriendTeam.Add(ComputerPlayers.All(session)[0]);
        });
        Receive(Messages.FriendPk, duel);
        Assert.NotNull(FriendPkManager.GetInstance().LoadedShare);
        FriendPkManager.GetInstance().GiveUp();
        WaitFor(() =>
        {
            // Reset on each poll. The server fills it in before the value is returned.
            var isFree = false;
            RunOnServer(session => isFree = !Fights.IsInAny(session));
            return isFree;
        });
    }

    /// <summary>Enters the world with a hero of this soul level. A strong hero also has the same normal level, with suitable skills and equipment.</summary>
    void Enter(int level, bool isStrong)
    {
        EnterWorld();
        RunOnServer(session =>
        {
            session.Role.StateData.UnlockLevel = level;
            // The weak hero keeps the level and equipment that he entered the world with.
            if (!isStrong)
                return;
            // AdaptToLevel gets nothing but the session, so the level has to be set before it.
            session.Role.StateData.Level = level;
            ComputerPlayers.AdaptToLevel(session);
        });
        WaitFor(() => RoleManager.GetInstance().SoulLevel == level);
    }

    int Tokens() => Count("挑战令");
}

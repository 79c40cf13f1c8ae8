/*
 * Checks fights between two parties of heroes: robberies, rival parties and arenas, from the
 * message that begins them to the reports the client sends back. Receive hands a server message to
 * the client directly, while the client's own messages travel over a connection to a test server
 * and are read with Received. Tests alternate such messages with Run, which advances simulated
 * time, and use WaitFor where something must first cross the connection. In a robbery the client
 * finds the result itself, but in a rival party fight the server decides it. The fight managers
 * are singletons, so one test can check that a fight leaves nothing behind for the next.
 */
using Google.Protobuf;
using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.World;

/// <summary>Tests fights between heroes: the fighters, the result and the reports to the server.</summary>
public sealed class TwoSidedFightTests : HeroOnStageTest
{
    readonly TestServer server = new();
    /// <summary>
    /// Collects what has been taken from the server, because a message can be taken only once but
    /// several checks may ask for it.
    /// </summary>
    readonly List<CommonData> received = [];

    public TwoSidedFightTests()
    {
        // The server counts as started, so requests don't wait for it. The old connection is
        // closed before the one to the test server is made.
        GameManager.GetInstance().serverStart = Task.CompletedTask;
        Tcp.SocketQuit();
        Connect(server);
        // The request is sent again at each check until one arrives, which proves that the
        // connection works before a test begins.
        WaitFor(() =>
        {
            Sync.BaseRequest(Messages.Gems);
            return server.HasReceived;
        });
    }

    /// <summary>
    /// Needs at least one fighter on the side and throws if there is none.
    /// </summary>
    static CombatMod Fighter(CombatTag side) => CombatManager.GetInstance().GetCombatMods(side)[0];

    /// <summary>
    /// Four ways to end a robbery. Only the death of the opponent wins it. Losing the hero, running
    /// out of time and giving up all count as defeat.
    /// </summary>
    [Theory]
    [InlineData("foe", true, "胜利")]
    [InlineData("hero", false, "战败")]
    [InlineData("time", false, "战败")]
    [InlineData("leave", false, "战败")]
    public void Only_the_first_result_of_a_fight_counts_and_the_party_returns_afterwards(string end, bool isWon, string result)
    {
        // The second opponent carries no data, and the fight must begin with the first one all the
        // same.
        Receive(Messages.BoxBattle, new BoxBattleInfo
        {
            Version = 6, LeftDuring = 60, RobberyType = 25, MineTeamMemberValues = { Hero }, EnemyTeamMemberValues = { Rival, new TeamMemberValue() }
        });
        // Nobody is hurt in the first 1.5 seconds. By 9.5 seconds at least one side must have lost
        // health.
        Run(1.5);
        Assert.Equal((100, 100), Health());
        Run(8);
        Assert.NotEqual((100, 100), Health());
        switch (end)
        {
            case "foe": Fighter(CombatTag.EnemyHero).Destroy(); break;
            case "hero": Fighter(CombatTag.PlayerHero).Destroy(); break;
            case "time": WaitUntilTimeIsOver(); break;
            case "leave": MapBoxBattleManager.GetInstance().GiveUp(); break;
        }
        Run(0.1);
        Assert.Contains(result, Scene.Texts());
        // A later result changes nothing.
        var health = Health();
        // Reports the opposite result. Health that stays the same for 1.5 seconds also shows that
        // the fighting has stopped. The fight remains open to show its result and closes between
        // 1.6 and 2.6 seconds after the end.
        MapBoxBattleManager.GetInstance().PkDone(!isWon);
        Run(1.5);
        Assert.Equal(health, Health());
        Assert.True(MapBoxBattleManager.GetInstance().IsRunning);
        Run(1);
        Assert.False(MapBoxBattleManager.GetInstance().IsRunning);
        Assert.DoesNotContain(result, Scene.Texts());
        WaitFor(() => Received(Messages.Travel, Int32Data.Parser).Count > 0);
        // Single also proves that the second, opposite result sent no report of its own.
        var report = Assert.Single(Received(Messages.BoxBattleResult, ArenaSameJobBattleResult.Parser));
        Assert.Equal((6, isWon), (report.Version, report.Result));
        // Both sides must have hit, and a hit takes at least one point, so the total can't be
        // below the number of hits.
        Assert.True(report.DamageTimes > 0 && report.DamageTotal >= report.DamageTimes && report.DamageTakeTimes > 0
            && report.DamageTake >= report.DamageTakeTimes);
    }

    [Theory]
    [InlineData(true, "战斗胜利")]
    [InlineData(false, "战斗失败")]
    public void A_rival_party_fight_loads_its_fighters_and_ends_with_the_servers_result(bool isWon, string result)
    {
        var status = new MapBattleStatus
        {
            Version = 7, ChallengerRoleId = OtherId, TargetRoleId = OwnId,
            ChallengerTeamMembers = { new MapBattleTeamMemberValue { RoleId = OtherId, CurrentHp = -1 } },
            EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = OwnId, CurrentHp = -1 } },
        };
        // Sends a copy, because the test goes on changing the status and a message already handed
        // over must not change with it.
        Receive(Messages.MapBattle, status.Clone());
        // Unanswered requests for fighters are repeated. Meanwhile the idle battle continues.
        Run(4.5);
        // Both requests are for the challenger, as fighters are requested one after the other. The
        // player's own fighter isn't requested until the first has arrived.
        WaitFor(() => Received(Messages.MapBattleFighter, Int64Data.Parser).Count == 2);
        Assert.Equal((1, 0), (SpawnUtil.GetInstance().turnSize.Value > 0 ? 1 : 0, CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero).Count));
        // The second message answers the repeated request. It must not count as another fighter,
        // so one of two is loaded and the progress is 50%.
        Receive(Messages.MapBattleFighter, Rival);
        Receive(Messages.MapBattleFighter, Rival);
        Run(0.3);
        Assert.Contains("50%", Scene.Texts());
        Receive(Messages.MapBattleFighter, Hero);
        Run(1);
        Receive(Messages.MapBattleFighter, Hero);
        Run(1);
        Assert.Equal([OtherId, OtherId, OwnId], Received(Messages.MapBattleFighter, Int64Data.Parser).Select(static role => role.Value));
        var (hero, rival) = (Assert.Single(CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero)),
            Assert.Single(CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero)));
        // The rival is the challenger here and stands on the left, so the player's hero, as the
        // target, is on the right.
        Assert.True(rival.GetPosition().X < 0 && hero.GetPosition().X > 0);

        // The opponent's client decides where its hero stands. Reported health can't lower the local value, except to 0.
        Run(4);
        var hp = hero.GetTempCombatState().hp;
        (status.ChallengerTeamMembers[0].CurrentHp, status.EnemiesTeamMembers[0].CurrentHp) = (1, hp / 2);
        status.ChallengerTeamMembers[0].Position.Add([3, 2]);
        Receive(Messages.MapBattle, status.Clone());
        Assert.Equal((new(3, 2), hp), (rival.GetPosition(), hero.GetTempCombatState().hp));
        // Even with its last health, a side isn't at 0 %.
        rival.ModifyHp(1);
        View<PkProgressDialog>().Show(MapBattleManager.GetInstance());
        Assert.Contains("1%", View<PkProgressDialog>().Node.Texts());
        rival.Destroy();
        Run(0.1);
        // The client reports that the rival has no health left, but it goes on with the fight,
        // because only the server may declare the result.
        WaitFor(() => Received(Messages.MapBattleReport, MapBattleStatus.Parser).LastOrDefault() is { } report && report.ChallengerTeamMembers[0].CurrentHp == 0
            && report.EnemiesTeamMembers[0].CurrentHp > 0);
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // The result is also shown as a toast, because an open view hides the stage.
        Open<MapTreasureDialog>();
        // Result is told from the challenger's side. The challenger is the rival here, so a
        // victory of the player arrives as false.
        Receive(Messages.MapBattle, new MapBattleStatus(status) { Status = 1, Result = !isWon });
        Run(0.1);
        Assert.Contains(result, View<PkProgressDialog>().Node.Texts());
        Assert.Contains(result, View<RequestTextDialog>().Node.Texts());
        // Giving up has no effect after the result.
        MapBattleManager.GetInstance().GiveUp();
        Receive(Messages.MapBattleEnd);
        Run(2.1);
        Assert.False(MapBattleManager.GetInstance().IsRunning);
        // GiveUp came after the result, so the client may neither have reported an end of its own
        // nor have sent an exit message.
        Assert.DoesNotContain(Received(Messages.MapBattleReport, MapBattleStatus.Parser), static report => report.Status == 1);
        Assert.Empty(Received(Messages.MapBattleExit, Int32Data.Parser));
    }

    [Fact]
    public void A_rival_who_leaves_while_the_fighters_are_loading_isnt_waited_for()
    {
        // Role 9 comes first in the list and never answers, so loading could not finish if it were
        // still expected after leaving.
        var status = new MapBattleStatus
        {
            Version = 7, ChallengerRoleId = OwnId, ChallengerTeamMembers = { new MapBattleTeamMemberValue { RoleId = OwnId } },
            EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = 9 }, new MapBattleTeamMemberValue { RoleId = OtherId } }
        };
        Receive(Messages.MapBattle, status.Clone());
        Receive(Messages.MapBattleFighter, Hero);
        Open<MapTreasureDialog>();
        status.EnemiesTeamMembers.RemoveAt(0);
        Receive(Messages.MapBattle, status);
        // The changed member list belongs to the same fight. Taking it over must not close a view
        // the player has opened meanwhile.
        Assert.True(View<MapTreasureDialog>().IsShown);
        // The hero was already delivered before the update. The repeated message must not add a
        // second one or take the rival's place.
        Receive(Messages.MapBattleFighter, Hero);
        Receive(Messages.MapBattleFighter, Rival);
        Run(2);
        Assert.Equal(OtherId, Assert.Single(CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero)).GetCombatModule().GetCombatRoleId());
    }

    [Fact]
    public void Leaving_while_the_fighters_are_loading_ends_only_that_fight()
    {
        var status = new MapBattleStatus
        {
            Version = 7, ChallengerRoleId = OwnId, TargetRoleId = OtherId, ChallengerTeamMembers = { new MapBattleTeamMemberValue { RoleId = OwnId } },
            EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = OtherId } }
        };
        Receive(Messages.MapBattle, status);
        Run(0.1);
        Scene.Click("退出");
        Run(0.1);
        Scene.Click("确定");
        Assert.False(GameUtil.GetInstance().SpecialAction());
        WaitFor(() => Received(Messages.MapBattleExit, Int32Data.Parser).Count == 1);
        // The server may still send messages about the fight just left. Neither its status, nor
        // two notices of its end, nor a late fighter may bring it back.
        Receive(Messages.MapBattle, status);
        for (var times = 0; times < 2; times++)
            Receive(Messages.MapBattle, new MapBattleStatus(status) { Status = 1 });
        Receive(Messages.MapBattleFighter, Hero);
        Assert.False(MapBattleManager.GetInstance().IsRunning);
        // Some servers don't number the fights, so a new one can have the same version.
        Receive(Messages.MapBattle, status);
        // Version 7 was left and then reported as over, so the same number now stands for a new
        // fight.
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // The next role that enters the game can be attacked, too.
        MapBattleManager.GetInstance().GiveUp();
        // This time no notice of the end follows GiveUp. The fight with the same version can begin
        // again only because the memory of the fight left behind goes with the role.
        RoleInGame.GetInstance().Leave();
        EnterGame();
        Receive(Messages.MapBattle, status);
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // A message that an unknown fight is over begins that fight.
        MapBattleManager.GetInstance().GiveUp();
        Receive(Messages.MapBattle, new MapBattleStatus(status) { Version = 8, Status = 1 });
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // A player whom the rival party has called out of another fight is sent home.
        MapBattleManager.GetInstance().GiveUp();
        Receive(Messages.BoxBattle, new BoxBattleInfo { LeftDuring = 60, MineTeamMemberValues = { Hero }, EnemyTeamMemberValues = { Rival } });
        Run(1);
        // The rival party has to interrupt a robbery that is still running, so no travel message
        // may have been sent up to here.
        Assert.Empty(Received(Messages.Travel, Int32Data.Parser));
        Receive(Messages.MapBattle, new MapBattleStatus(status) { Version = 9 });
        MapBattleManager.GetInstance().GiveUp();
        WaitFor(() => Received(Messages.Travel, Int32Data.Parser).Count > 0);

        // Confirming to leave one rival party must not leave the next one.
        Receive(Messages.MapBattle, new MapBattleStatus(status) { Version = 10 });
        Scene.Click("退出");
        Receive(Messages.MapBattleEnd);
        Receive(Messages.MapBattle, new MapBattleStatus(status) { Version = 11 });
        Scene.Click("确定");
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // With another member it is still the same fight.
        Scene.Click("退出");
        // The initializer adds role 9 to the copied list, so the rival side now has two members.
        // The version is still 11, so the confirmation remains valid and ends the fight.
        Receive(Messages.MapBattle, new MapBattleStatus(status) { Version = 11, EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = 9 } } });
        Scene.Click("确定");
        Assert.False(MapBattleManager.GetInstance().IsRunning);
    }

    [Fact]
    public void Team_arena_logs_show_the_players_party_on_the_left()
    {
        Open<ArenaTeamLogDialog>();
        Receive(Messages.TeamArenaLog, new ArenaTeamLog
        {
            ArenaTeamLogValues = { new ArenaTeamLogValue { Team1Leader = new() { RoleName = "别人" }, Team2Leader = new() { RoleName = "我们" }, TeamNo = 2 } }
        });
        Run(0.1);
        Assert.Equal(["我们", "别人"], Scene.Texts().Where(static text => text is "我们" or "别人"));
    }

    [Fact]
    public void A_fight_with_incomplete_opponent_data_never_begins()
    {
        // Both messages are expected to cause errors. One has an opponent with nothing but state
        // data, the other has no fighters at all.
        ExpectsErrors = true;
        Receive(Messages.Pk, new PkData { OwnTeamMemberValues = { Hero }, EnemyTeamMemberValues = { new TeamMemberValue { StateData = Rival.StateData } } });
        Receive(Messages.Pk, new PkData());
        Assert.False(GameUtil.GetInstance().SpecialAction());
    }

    [Fact]
    public void A_fight_without_opponents_is_won_at_the_first_death()
    {
        // TargetTeamMemberValues is left empty. An empty side doesn't count as beaten from the
        // start, so the result is still open after three seconds.
        Receive(Messages.JobArenaBattle, new ArenaSameJobBattleInfo { Version = 7, BattleLeftDuring = 60, OwnTeamMemberValues = { Hero } });
        Run(3);
        Assert.Null(ArenaJobManager.GetInstance().IsWon);
        // The first death makes the game look for a winner. The player wins, even though the
        // fallen hero is the player's own.
        Fighter(CombatTag.PlayerHero).Destroy();
        Run(0.1);
        Assert.True(ArenaJobManager.GetInstance().IsWon);
    }

    [Fact]
    public void An_unfinished_arena_fight_can_be_continued_until_its_time_is_over()
    {
        var (arena, battle) = (ArenaJobManager.GetInstance(), new ArenaSameJobBattleInfo
        {
            Version = 7, BattleLeftDuring = 60, OwnTeamMemberValues = { Hero }, TargetTeamMemberValues = { Rival }
        });
        Receive(Messages.UnfinishedJobArenaBattle, battle);
        // Opening another view may close the question. The server then sends the battle again.
        PanelManager.GetInstance().CloseAllViews();
        Receive(Messages.UnfinishedJobArenaBattle, battle);
        // The question is already open. A repeated message must not add another, so a single
        // confirmation has to close it.
        Receive(Messages.UnfinishedJobArenaBattle, battle);
        Run(20);
        Scene.Click("确定");
        // The time goes on while the question waits: of 60 seconds, 20 have passed, which leaves
        // about 40. A missing value becomes 0 and fails the check.
        Assert.InRange(arena.SecondsLeft ?? 0, 39, 40);
        Assert.False(View<ConfirmDialog>().IsShown);
        arena.Exit(false);

        Receive(Messages.UnfinishedJobArenaBattle, battle);
        // After 61 of 60 seconds the fight can't be continued, so confirming only shows that it is
        // over.
        Run(61);
        Scene.Click("确定");
        Assert.False(arena.IsRunning);
        Assert.Contains("挑战已结束", Scene.Texts());
    }

    [Fact]
    public void A_fighter_message_answers_a_single_and_a_list_request_and_lists_load_in_order()
    {
        var (loader, calls) = (ServerUtils.GetInstance(), new List<string>());
        loader.LoadTargetTeamMemberValue(OwnId, hero => calls.Add(hero.encryptionRoleStateData.name));
        // A request for this role is already waiting. The first callback stays and this one is
        // never called.
        loader.LoadTargetTeamMemberValue(OwnId, _ => calls.Add("never"));
        Assert.True(loader.LoadTargetTeamMemberValues([OwnId, OtherId, OwnId], found => calls.Add($"{found.Count}"), (number, all) => calls.Add($"{number}/{all}")));
        // Only one list can load at a time, so a second is refused until the first is complete.
        Assert.False(loader.LoadTargetTeamMemberValues([OtherId], _ => calls.Add("never")));
        // The list waits for own, other, own. The first rival is not awaited yet and is skipped.
        // The hero answers the single request and gives 1/3, and the next hero is skipped. A rival
        // gives 2/3, the following one is skipped, and a hero gives 3/3 and completes the list.
        // The last message finds nobody waiting.
        foreach (var fighter in (TeamMemberValue[])[Rival, Hero, Hero, Rival, Rival, Hero, Hero])
            Receive(Messages.Fighter, fighter);
        Assert.Equal(["青松", "1/3", "2/3", "3/3", "3"], calls);
        // An empty list is refused even when nothing else is loading, and its callback isn't
        // called.
        Assert.False(loader.LoadTargetTeamMemberValues([], _ => calls.Add("never")));
    }

    /// <summary>Waits until the time of the fight is over. No fighter can die meanwhile.</summary>
    void WaitUntilTimeIsOver()
    {
        Fighter(CombatTag.EnemyHero).SetLockHp(true);
        Fighter(CombatTag.PlayerHero).SetLockHp(true);
        // The fight has run for 9.5 seconds already, so at most 52 more go beyond its limit of 60.
        // The loop stops as soon as there is a result.
        for (var tenth = 0; tenth < 520 && MapBoxBattleManager.GetInstance().IsWon is null; tenth++)
            Run(0.1);
    }

    /// <summary>
    /// Percentage of health left for the first fighter of each party.
    /// </summary>
    static (int Own, int Foe) Health() => (MapBoxBattleManager.GetInstance().Own[0].HpPercentLeft, MapBoxBattleManager.GetInstance().Foes[0].HpPercentLeft);

    List<T> Received<T>(MessageKind message, MessageParser<T> parser) where T : IMessage<T>
    {
        // Takes over everything that has arrived so far, then parses only the messages with the
        // wanted code. Earlier messages are included, so counts cover the whole test.
        while (server.HasReceived)
            received.Add(server.Receive());
        return [.. received.Where(envelope => envelope.DataType == message.Code).Select(envelope => parser.ParseFrom(envelope.Data))];
    }

    public override void Dispose()
    {
        // The base class cleans up first, while the server it may still be connected to exists.
        base.Dispose();
        server.Dispose();
    }
}

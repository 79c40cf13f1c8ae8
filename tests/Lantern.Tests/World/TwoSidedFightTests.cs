using Google.Protobuf;
using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.World;

/// <summary>Heroes against heroes: who fights, who has won, and what the server hears of it.</summary>
public sealed class TwoSidedFightTests : HeroOnStage
{
    readonly TestServer server = new();
    readonly List<CommonData> heard = [];

    public TwoSidedFightTests()
    {
        GameManager.GetInstance().serverStart = Task.CompletedTask;
        Tcp.SocketQuit();
        Connect(server);
        WaitFor(() =>
        {
            Sync.BaseRequest(Messages.Gems);
            return server.Hears;
        });
    }

    static CombatMod Fighter(CombatTag side) => CombatManager.GetInstance().GetCombatMods(side)[0];

    [Theory]
    [InlineData("foe", true, "胜利")]
    [InlineData("hero", false, "战败")]
    [InlineData("time", false, "战败")]
    [InlineData("leave", false, "战败")]
    public void The_first_result_counts_and_then_the_party_is_back_at_its_place(string end, bool isWon, string result)
    {
        Hear(Messages.BoxBattle, new BoxBattleInfo
        {
            Version = 6, LeftDuring = 60, RobberyType = 25, MineTeamMemberValues = { Hero }, EnemyTeamMemberValues = { Rival, new TeamMemberValue() }
        });
        Run(1.5);
        Assert.Equal((100, 100), Lives());
        Run(8);
        Assert.NotEqual((100, 100), Lives());
        switch (end)
        {
            case "foe": Fighter(CombatTag.EnemyHero).Destroy(); break;
            case "hero": Fighter(CombatTag.PlayerHero).Destroy(); break;
            case "time": WaitUntilTimeIsOver(); break;
            case "leave": MapBoxBattleManager.GetInstance().GiveUp(); break;
        }
        Run(0.1);
        Assert.Contains(result, Scene.Texts());
        // Whatever still happens changes nothing.
        var lives = Lives();
        MapBoxBattleManager.GetInstance().PkDone(!isWon);
        Run(1.5);
        Assert.Equal(lives, Lives());
        Assert.True(MapBoxBattleManager.GetInstance().IsRunning);
        Run(1);
        Assert.False(MapBoxBattleManager.GetInstance().IsRunning);
        Assert.DoesNotContain(result, Scene.Texts());
        WaitFor(() => Heard(Messages.Travel, Int32Data.Parser).Count > 0);
        var report = Assert.Single(Heard(Messages.BoxBattleResult, ArenaSameJobBattleResult.Parser));
        Assert.Equal((6, isWon), (report.Version, report.Result));
        Assert.True(report.DamageTimes > 0 && report.DamageTotal >= report.DamageTimes && report.DamageTakeTimes > 0
            && report.DamageTake >= report.DamageTakeTimes);
    }

    [Theory]
    [InlineData(true, "战斗胜利")]
    [InlineData(false, "战斗失败")]
    public void A_rival_party_is_fetched_one_by_one_and_fights_until_the_server_says_who_has_won(bool isWon, string result)
    {
        var status = new MapBattleStatus
        {
            Version = 7, ChallengerRoleId = Other, TargetRoleId = Own,
            ChallengerTeamMembers = { new MapBattleTeamMemberValue { RoleId = Other, CurrentHp = -1 } },
            EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = Own, CurrentHp = -1 } },
        };
        Hear(Messages.MapBattle, status.Clone());
        // What gets lost is asked for again, and meanwhile the hero goes on with his monsters.
        Run(4.5);
        WaitFor(() => Heard(Messages.MapBattleFighter, Int64Data.Parser).Count == 2);
        Assert.Equal((1, 0), (SpawnUtil.GetInstance().turnSize.Value > 0 ? 1 : 0, CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero).Count));
        Hear(Messages.MapBattleFighter, Rival);
        Hear(Messages.MapBattleFighter, Rival);
        Run(0.3);
        Assert.Contains("50%", Scene.Texts());
        Hear(Messages.MapBattleFighter, Hero);
        Run(1);
        Hear(Messages.MapBattleFighter, Hero);
        Run(1);
        Assert.Equal([Other, Other, Own], Heard(Messages.MapBattleFighter, Int64Data.Parser).Select(static role => role.Value));
        var (hero, rival) = (Assert.Single(CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero)),
            Assert.Single(CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero)));
        Assert.True(rival.GetPosition().X < 0 && hero.GetPosition().X > 0);

        // The other client knows best where its hero stands. Life only rises to what it says.
        Run(4);
        var life = hero.GetTempCombatState().hp;
        (status.ChallengerTeamMembers[0].CurrentHp, status.EnemiesTeamMembers[0].CurrentHp) = (1, life / 2);
        status.ChallengerTeamMembers[0].Position.Add([3, 2]);
        Hear(Messages.MapBattle, status.Clone());
        Assert.Equal((new(3, 2), life), (rival.GetPosition(), hero.GetTempCombatState().hp));
        rival.Destroy();
        Run(0.1);
        WaitFor(() => Heard(Messages.MapBattleReport, MapBattleStatus.Parser).LastOrDefault() is { } report && report.ChallengerTeamMembers[0].CurrentHp == 0
            && report.EnemiesTeamMembers[0].CurrentHp > 0);
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // Whoever has a window open doesn't see the stage.
        Open<MapTreasureDialog>();
        Hear(Messages.MapBattle, new MapBattleStatus(status) { Status = 1, Result = !isWon });
        Run(0.1);
        Assert.Contains(result, View<PkProgressDialog>().Node.Texts());
        Assert.Contains(result, View<RequestTextDialog>().Node.Texts());
        // Nor is anything left to give up.
        MapBattleManager.GetInstance().GiveUp();
        Hear(Messages.MapBattleEnd);
        Run(2.1);
        Assert.False(MapBattleManager.GetInstance().IsRunning);
        Assert.DoesNotContain(Heard(Messages.MapBattleReport, MapBattleStatus.Parser), static report => report.Status == 1);
        Assert.Empty(Heard(Messages.MapBattleExit, Int32Data.Parser));
    }

    [Fact]
    public void A_rival_who_goes_before_all_have_come_isnt_waited_for()
    {
        var status = new MapBattleStatus
        {
            Version = 7, ChallengerRoleId = Own, ChallengerTeamMembers = { new MapBattleTeamMemberValue { RoleId = Own } },
            EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = 9 }, new MapBattleTeamMemberValue { RoleId = Other } }
        };
        Hear(Messages.MapBattle, status.Clone());
        Hear(Messages.MapBattleFighter, Hero);
        Open<MapTreasureDialog>();
        status.EnemiesTeamMembers.RemoveAt(0);
        Hear(Messages.MapBattle, status);
        Assert.True(View<MapTreasureDialog>().IsShown);
        Hear(Messages.MapBattleFighter, Hero);
        Hear(Messages.MapBattleFighter, Rival);
        Run(2);
        Assert.Equal(Other, Assert.Single(CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero)).GetCombatModule().GetCombatRoleId());
    }

    [Fact]
    public void Who_doesnt_want_to_wait_for_his_rivals_leaves_and_isnt_called_back()
    {
        var status = new MapBattleStatus
        {
            Version = 7, ChallengerRoleId = Own, TargetRoleId = Other, ChallengerTeamMembers = { new MapBattleTeamMemberValue { RoleId = Own } },
            EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = Other } }
        };
        Hear(Messages.MapBattle, status);
        Run(0.1);
        Scene.Click("退出");
        Run(0.1);
        Scene.Click("确定");
        Assert.False(GameUtil.GetInstance().SpecialAction());
        WaitFor(() => Heard(Messages.MapBattleExit, Int32Data.Parser).Count == 1);
        Hear(Messages.MapBattle, status);
        for (var times = 0; times < 2; times++)
            Hear(Messages.MapBattle, new MapBattleStatus(status) { Status = 1 });
        Hear(Messages.MapBattleFighter, Hero);
        Assert.False(MapBattleManager.GetInstance().IsRunning);
        // Not every server numbers them.
        Hear(Messages.MapBattle, status);
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // Whoever plays next can be attacked as well.
        MapBattleManager.GetInstance().GiveUp();
        RoleInGame.GetInstance().Leave();
        EnterGame();
        Hear(Messages.MapBattle, status);
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // Only of a fight that he knows it ends anything that it is over.
        MapBattleManager.GetInstance().GiveUp();
        Hear(Messages.MapBattle, new MapBattleStatus(status) { Version = 8, Status = 1 });
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // Whom they have called out of another fight has a way home.
        MapBattleManager.GetInstance().GiveUp();
        Hear(Messages.BoxBattle, new BoxBattleInfo { LeftDuring = 60, MineTeamMemberValues = { Hero }, EnemyTeamMemberValues = { Rival } });
        Run(1);
        Assert.Empty(Heard(Messages.Travel, Int32Data.Parser));
        Hear(Messages.MapBattle, new MapBattleStatus(status) { Version = 9 });
        MapBattleManager.GetInstance().GiveUp();
        WaitFor(() => Heard(Messages.Travel, Int32Data.Parser).Count > 0);

        // Who says that he has had enough of them doesn't mean the next ones.
        Hear(Messages.MapBattle, new MapBattleStatus(status) { Version = 10 });
        Scene.Click("退出");
        Hear(Messages.MapBattleEnd);
        Hear(Messages.MapBattle, new MapBattleStatus(status) { Version = 11 });
        Scene.Click("确定");
        Assert.True(MapBattleManager.GetInstance().IsRunning);

        // With somebody more they are still the same.
        Scene.Click("退出");
        Hear(Messages.MapBattle, new MapBattleStatus(status) { Version = 11, EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = 9 } } });
        Scene.Click("确定");
        Assert.False(MapBattleManager.GetInstance().IsRunning);
    }

    [Fact]
    public void In_its_reports_the_own_party_stands_on_the_left_whoever_has_begun()
    {
        Open<ArenaTeamLogDialog>();
        Hear(Messages.TeamArenaLog, new ArenaTeamLog
        {
            ArenaTeamLogValues = { new ArenaTeamLogValue { Team1Leader = new() { RoleName = "别人" }, Team2Leader = new() { RoleName = "我们" }, TeamNo = 2 } }
        });
        Run(0.1);
        Assert.Equal(["我们", "别人"], Scene.Texts().Where(static text => text is "我们" or "别人"));
    }

    [Fact]
    public void A_fight_against_somebody_who_came_incomplete_never_begins()
    {
        ExpectsErrors = true;
        Hear(Messages.Pk, new PkData { OwnTeamMemberValues = { Hero }, EnemyTeamMemberValues = { new TeamMemberValue { StateData = Rival.StateData } } });
        Hear(Messages.Pk, new PkData());
        Assert.False(GameUtil.GetInstance().SpecialAction());
    }

    [Fact]
    public void Whom_nobody_opposes_wins_with_the_first_who_falls()
    {
        Hear(Messages.JobArenaBattle, new ArenaSameJobBattleInfo { Version = 7, BattleLeftDuring = 60, OwnTeamMemberValues = { Hero } });
        Run(3);
        Assert.Null(ArenaJobManager.GetInstance().IsWon);
        Fighter(CombatTag.PlayerHero).Destroy();
        Run(0.1);
        Assert.True(ArenaJobManager.GetInstance().IsWon);
    }

    [Fact]
    public void A_fight_left_in_its_midst_is_asked_about_and_only_goes_on_as_long_as_it_has_time()
    {
        var (arena, battle) = (ArenaJobManager.GetInstance(), new ArenaSameJobBattleInfo
        {
            Version = 7, BattleLeftDuring = 60, OwnTeamMemberValues = { Hero }, TargetTeamMemberValues = { Rival }
        });
        Hear(Messages.UnfinishedJobArenaBattle, battle);
        // What the player opens then may put the question away.
        PanelManager.GetInstance().ShowGround();
        Hear(Messages.UnfinishedJobArenaBattle, battle);
        Hear(Messages.UnfinishedJobArenaBattle, battle);
        Run(20);
        Scene.Click("确定");
        Assert.InRange(arena.SecondsLeft ?? 0, 39, 40);
        Assert.False(View<ConfirmDialog>().IsShown);
        arena.Exit(false);

        Hear(Messages.UnfinishedJobArenaBattle, battle);
        Run(61);
        Scene.Click("确定");
        Assert.False(arena.IsRunning);
        Assert.Contains("挑战已结束", Scene.Texts());
    }

    [Fact]
    public void One_answer_serves_all_who_wait_for_that_fighter_and_a_list_comes_in_its_order()
    {
        var (loader, told) = (ServerUtils.GetInstance(), new List<string>());
        loader.LoadTargetTeamMemberValue(Own, hero => told.Add(hero.encryptionRoleStateData.name));
        loader.LoadTargetTeamMemberValue(Own, _ => told.Add("never"));
        Assert.True(loader.LoadTargetTeamMemberValues([Own, Other, Own], found => told.Add($"{found.Count}"), (number, all) => told.Add($"{number}/{all}")));
        Assert.False(loader.LoadTargetTeamMemberValues([Other], _ => told.Add("never")));
        foreach (var fighter in (TeamMemberValue[])[Rival, Hero, Hero, Rival, Rival, Hero, Hero])
            Hear(Messages.Fighter, fighter);
        Assert.Equal(["青松", "1/3", "2/3", "3/3", "3"], told);
        Assert.False(loader.LoadTargetTeamMemberValues([], _ => told.Add("never")));
    }

    /// <summary>Nobody falls meanwhile.</summary>
    void WaitUntilTimeIsOver()
    {
        Fighter(CombatTag.EnemyHero).SetLockHp(true);
        Fighter(CombatTag.PlayerHero).SetLockHp(true);
        for (var tenth = 0; tenth < 520 && MapBoxBattleManager.GetInstance().IsWon is null; tenth++)
            Run(0.1);
    }

    static (int Own, int Foe) Lives() => (MapBoxBattleManager.GetInstance().Own[0].LeftHp, MapBoxBattleManager.GetInstance().Foes[0].LeftHp);

    List<T> Heard<T>(MessageKind message, MessageParser<T> parser) where T : IMessage<T>
    {
        while (server.Hears)
            heard.Add(server.Receive());
        return [.. heard.Where(envelope => envelope.DataType == message.Code).Select(envelope => parser.ParseFrom(envelope.Data))];
    }

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }
}

using Lantern.Game.Account;
using Lantern.LocalServer.Features;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.Account;

public sealed class WrongAnswerTests : AccountTest
{
    [Fact]
    public void Nonsense_in_place_of_the_heroes_is_no_empty_list()
    {
        MakeHero();
        using var web = new TestWeb(TestWeb.Reply(200, "<html>"));
        GameManager.GetInstance().http_port = web.Port;
        AccountManager.GetInstance().ReloadRoleList();
        See("网络不佳,是否重新尝试?");
        See("小灯\n");
        GameManager.GetInstance().http_port = Ports.Http;
        Click("确定");
        WaitFor(() => !Texts.Contains("加载角色中..."));
        See("小灯\n");
    }

    /// <summary>Else he would try again, and read that the name is taken.</summary>
    [Fact]
    public void A_hero_who_was_made_though_the_answer_got_lost_is_found()
    {
        MakeHero();
        Click("创建角色");
        using var web = new TestWeb(TestWeb.Reply(500), TestWeb.Reply(500));
        GameManager.GetInstance().http_port = web.Port;
        Create("阿月");
        See("网络不佳,是否重新尝试?");
        Act(static session => NewRole.Create(session, "阿月", session.Data.jobTemplates.First()));
        GameManager.GetInstance().http_port = Ports.Http;
        Click("确定");
        See("阿月\n");
        Assert.False(View<RoleCreatePanel>().IsShown);
    }

    /// <summary>Such as a player's sheet that he asked for just before he left.</summary>
    [Fact]
    public void What_opens_late_can_make_room_for_itself_without_taking_the_heroes_away()
    {
        MakeHero();
        PanelManager.GetInstance().ShowGround(andQuestions: false);
        See("小灯\n");
    }

    [Fact]
    public void However_often_the_roles_are_said_to_have_changed_there_is_one_question()
    {
        MakeHero();
        CloseServer();
        for (var push = 0; push < 50; push++)
            Hear(Messages.RoleDeletion);
        See("网络不佳,是否重新尝试?");
        Hear(Messages.RoleDeletion);
        OpenServer();
        Click("确定");
        Assert.DoesNotContain("网络不佳,是否重新尝试?", Texts);
        WaitFor(() => !Texts.Contains("加载角色中..."));
    }

    [Fact]
    public void An_empty_place_in_the_party_or_on_a_hero_keeps_nobody_out_of_the_world()
    {
        OpenServer();
        OpenGame();
        SignIn();
        var bare = new TeamMemberValue { RoleEquipmentData = new() { EquipmentValue = { new RoleEquipmentValue() } } };
        var world = new RoleJoinGameData
        {
            MapData = new RoleMapData { MapIndex = 56 }, TeamData = new TeamData { TeamMemberValues = { new TeamMemberValue(), bare } }
        };
        Hear(Messages.JoinGame, world);
        See("希初村");
    }
}

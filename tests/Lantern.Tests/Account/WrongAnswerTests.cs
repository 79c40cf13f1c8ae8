/*
 * Checks that the role list and the way into the world survive broken, lost, repeated or sparse
 * answers. Most tests start with a hero already listed, then point http_port at a test server with
 * prepared replies or close the real one. Setting the port back, or reopening the server, before
 * clicking "确定" lets the retry succeed. Receive hands a message to the game directly, without the
 * server having to send it.
 */
using Lantern.Game.Account;
using Lantern.LocalServer.Features;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.Account;

public sealed class WrongAnswerTests : AccountTest
{
    [Fact]
    public void Invalid_role_list_response_keeps_the_known_heroes()
    {
        StartWithNewHero();
        // The status says success but the body is no role list, so the failure shows only when the
        // answer is read.
        using var web = new TestHttpServer(TestHttpServer.Reply(200, "<html>"));
        GameManager.GetInstance().http_port = web.Port;
        AccountManager.GetInstance().ReloadRoleList();
        See("网络不佳,是否重新尝试?");
        // The known hero must stay visible while the question is open, not just after the retry.
        See("小灯\n");
        GameManager.GetInstance().http_port = Ports.Http;
        Click("确定");
        // Once the loading text is gone, the hero seen below comes from the finished reload.
        WaitFor(() => !Texts.Contains("加载角色中..."));
        See("小灯\n");
    }

    /// <summary>If the hero didn't appear, the player would try again, and the server would refuse the name as already used.</summary>
    [Fact]
    public void Hero_whose_creation_reply_was_lost_appears_in_the_list()
    {
        StartWithNewHero();
        Click("创建角色");
        using var web = new TestHttpServer(TestHttpServer.Reply(500), TestHttpServer.Reply(500));
        GameManager.GetInstance().http_port = web.Port;
        Create("阿月");
        See("网络不佳,是否重新尝试?");
        // Creates the hero on the server itself, which leaves things as if the request had worked
        // and only its reply was lost.
        RunOnServer(static session => NewRole.Create(session, "阿月", session.Data.jobTemplates.First()));
        GameManager.GetInstance().http_port = Ports.Http;
        Click("确定");
        See("阿月\n");
        // With the hero in the list there is nothing left to create, so the panel has to close by
        // itself.
        Assert.False(View<RoleCreatePanel>().IsShown);
    }

    /// <summary>A profile requested in the game can open later, over the role list. Its chat button closes all views.</summary>
    [Fact]
    public void Closing_all_views_leaves_the_role_list_open()
    {
        StartWithNewHero();
        PanelManager.GetInstance().CloseAllViews(includeQuestions: false);
        See("小灯\n");
    }

    [Fact]
    public void Repeated_role_list_changes_without_a_server_ask_once_for_a_retry()
    {
        StartWithNewHero();
        CloseServer();
        for (var change = 0; change < 50; change++)
            Receive(Messages.RoleDeletion);
        See("网络不佳,是否重新尝试?");
        // One more change while the question is already open. A single click must then clear it,
        // so 51 messages may not have stacked up 51 questions.
        Receive(Messages.RoleDeletion);
        OpenServer();
        Click("确定");
        Assert.DoesNotContain("网络不佳,是否重新尝试?", Texts);
        WaitFor(() => !Texts.Contains("加载角色中..."));
    }

    [Fact]
    public void Role_can_enter_with_empty_party_members_and_equipment_slots()
    {
        OpenServer();
        OpenGame();
        SignIn();
        // This member has an equipment entry with nothing in it, while the other one below has no
        // data at all. Entering the world must cope with both.
        var unequippedMember = new TeamMemberValue { RoleEquipmentData = new() { EquipmentValue = { new RoleEquipmentValue() } } };
        var world = new RoleJoinGameData
        {
            MapData = new RoleMapData { MapIndex = 56 }, TeamData = new TeamData { TeamMemberValues = { new TeamMemberValue(), unequippedMember } }
        };
        Receive(Messages.JoinGame, world);
        See("希初村");
    }
}

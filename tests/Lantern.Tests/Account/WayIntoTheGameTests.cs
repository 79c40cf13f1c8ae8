/*
 * Plays the way from the title screen over the role list into the world against a local server,
 * including the refusals and interruptions a player can meet. The tests act like a player: they
 * click on visible labels, write into the shown field, and use See or WaitFor before the next step
 * because answers take time. Most begin with OpenServer, OpenGame and SignIn in that order.
 * Closing and reopening the server or the game within a test shows what outlives a restart.
 */
using Lantern.Engine.Device;
using Lantern.Engine.Widgets;
using Lantern.Game.Foundation.Dialogs;
using Lantern.Game.Net.Account;

namespace Lantern.Tests.Account;

public sealed class WayIntoTheGameTests : AccountTest
{
    [Fact]
    public void A_new_player_comes_into_the_world_and_finds_the_hero_again()
    {
        OpenServer();
        OpenGame();
        Click("开始游戏");
        // Starting is refused until the agreement has been accepted, which SignIn takes care of
        // next.
        See("您必须要同意用户协议才能继续游戏");
        SignIn();
        // The space inside the name is dropped: the list shows "小灯".
        Create("小 灯");
        See("小灯\n等级:1 / 魂力:1");
        Assert.Contains("1 / 4", Texts);
        Click("进入游戏");
        See("希初村");
        Assert.Contains("小灯", Texts);

        Click("返回角色列表");
        See("进入游戏");
        // Both server and game start anew, so the hero can be found again only if it was saved.
        CloseServer();
        OpenServer();
        OpenGame();
        Click("继续游戏");
        See("小灯\n等级:1 / 魂力:1");
        Click("进入游戏");
        See("希初村");
    }

    [Fact]
    public void Names_are_refused_with_a_reason_and_can_be_written_anew()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("灯");
        See("昵称太短");
        Create("管理员");
        See("不能使用该昵称");
        // Nine characters, and then a lone space, are stopped before anything is sent, so the
        // progress text doesn't appear. Eight characters are accepted below, which puts the limit
        // between the two.
        Create("一二三四五六七八九");
        Create(" ");
        Assert.DoesNotContain("创建角色中...", Texts);
        Create("一二三四五六七八");
        See("一二三四五六七八\n");
        Click("创建角色");
        Create("一二三四五六七八");
        See("昵称重复");
        // The refused name stays in the field for the player to correct.
        Assert.Equal("一二三四五六七八", Field().Text);
    }

    [Fact]
    public void A_tap_beside_the_controls_reaches_nothing_behind_the_screen()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Write("小灯");
        // Taps down the middle of the screen, from 100 to 1550 in steps of 50. If one got through
        // to something behind, the written name could be lost.
        for (var y = 100; y < 1600; y += 50)
            Game.Tap(540, y);
        Assert.Equal("小灯", Field().Text);
    }

    [Fact]
    public void A_hero_is_deleted_by_its_number_one_in_two_hours()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("小灯");
        See("小灯\n");
        Click("创建角色");
        Create("阿月");
        // Both heroes have to be listed before the first deletion, so that one is left for the
        // second attempt.
        Game.WaitFor(() => Game.Scene.Shown<UIRoleItem>().Count() == 2);
        Delete();
        Game.WaitFor(() => !Texts.Any(text => text.Contains("小灯\n")));
        See("阿月\n");
        Delete();
        See("每2小时内只能删除1个角色");
        See("阿月\n");
    }

    [Fact]
    public void A_hero_wears_the_skin_that_was_bought_for_gems()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("小灯");
        See("300");
        Click("默认皮肤");
        Click("玄武");
        Click("确定");
        See("宝石不足");
        Click("默认皮肤");
        Click("铜雀");
        See("即将购买 [<color=#849BE4>铜雀</color>]");
        Click("确定");
        // The balance of 300 changes when the purchase has gone through. Only then is the skin
        // chosen a second time, now to wear it.
        Game.WaitFor(() => !Texts.Contains("300"));
        Click("默认皮肤");
        Click("铜雀");
        See("铜雀");
        Click("进入游戏");
        See("希初村");
    }

    [Fact]
    public void Without_a_network_the_player_is_asked_until_there_is_one()
    {
        OpenServer();
        OpenGame(() => Game.Device.Network = NetworkReach.None);
        // Either answer leads back to the same question while there is no network; the click on
        // "确定" after the loop relies on that too.
        foreach (var answer in new[] { "确定", "取消" })
        {
            See("无法连接服务器,请检查网络设置");
            Click(answer);
        }
        Game.Device.Network = NetworkReach.Local;
        Click("确定");
        Assert.DoesNotContain("无法连接服务器,请检查网络设置", Texts);
        SignIn();
    }

    [Fact]
    public void A_lost_server_is_asked_again_when_the_player_wants_it()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("小灯");
        See("小灯\n");
        // The ports are kept so that the reopened server can be reached where the game already
        // looks for it.
        var (tcp, http) = Ports;
        CloseServer();
        Click("进入游戏");
        See("网络不佳,是否重新尝试?");
        // Cancelling must take away the waiting dialog as well, and the hero can then be entered
        // again with the same question as the result.
        Click("取消");
        Assert.False(WaitingDialog.GetInstance().IsShown);
        Click("进入游戏");
        See("网络不佳,是否重新尝试?");
        OpenServer(tcp, http);
        Click("确定");
        // The server has forgotten who signed in before it was closed.
        See("已断开连接");
        Click("确定");
        Assert.True(Game.App.IsQuitting);
    }

    [Fact]
    public void A_code_takes_the_account_to_another_device()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("小灯");
        See("小灯\n");
        AuthorizationCodeShowDialog.GetInstance().Show();
        // Other numbers may be on the screen, so only one above 9999 is taken for the code.
        Game.WaitFor(() => Texts.Any(text => long.TryParse(text, out var code) && code > 9999));
        Click("复制");
        See("复制成功");
        var code = Game.Device.Clipboard;

        // The other device has not accepted the agreement, so the code login is refused first for
        // that reason.
        OpenGame(device: "other");
        Click("授权码登录");
        See("您必须要同意用户协议才能继续游戏");
        Agree();
        Click("授权码登录");
        // A wrong code leaves the dialog open, and the right one can be written into the same
        // field.
        Write("12345");
        Click("登录");
        See("授权码无效");
        Write(code);
        Click("登录");
        See("小灯\n");
    }

    /// <summary>
    /// Deletes a hero by copying the confirmation number from the screen. The number is the last
    /// text that consists of digits, and the button is the last one labelled "删除", because the
    /// dialog's controls come after those of the list.
    /// </summary>
    void Delete()
    {
        Game.Scene.Shown<Button>().Single(static button => button.Node.Name == "DeleteRole").Click();
        var number = Texts.Last(static text => long.TryParse(text, out _));
        var ok = Game.Scene.Shown<Button>().Last(static button => button.Node.Texts().Contains("删除"));
        // The input is compared as a number, not as text: if 42 is asked for, "142" keeps the
        // button disabled while "042" enables it.
        Write("1" + number);
        Assert.False(ok.Interactable);
        Write("0" + number);
        ok.Click();
    }
}

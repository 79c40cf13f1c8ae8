/*
 * Tests the way from the title screen into the world: signing in, creating, choosing and deleting
 * heroes, and what the player sees when the network or the server fails. The tests click texts on
 * a headless client that talks to a real local server, both on the clock of the base class. See
 * and WaitFor let time pass until something appears, whereas a plain Assert looks at the present
 * screen. Hence RunBoth often precedes a check that something is absent.
 */
using Lantern.Engine.Device;
using Lantern.Game.Account;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;

namespace Lantern.Tests.Account;

public sealed class EnteringTests : AccountTest
{
    [Fact]
    public void New_player_creates_a_hero_and_finds_it_again_after_a_restart()
    {
        OpenServer();
        OpenGame();
        Click("开始游戏");
        See("您必须要同意用户协议才能继续游戏");
        SignIn();
        // The space is dropped from the name, as the next line shows.
        Create("小 灯");
        See("小灯\n等级:1 / 魂力:2");
        Assert.Contains("1 / 4", Texts);
        Click("进入游戏");
        See("希初村");
        Assert.Contains("小灯", Texts);

        LeaveWorld();
        See("进入游戏");
        CloseServer();
        // Closing keeps the world folder, and OpenGame uses the same preferences again, so both
        // the hero and the sign-in must survive.
        OpenServer();
        OpenGame();
        Click("继续游戏");
        See("小灯\n等级:1 / 魂力:2");
        Click("进入游戏");
        See("希初村");
    }

    [Fact]
    public void Listeners_are_notified_when_a_role_changes_enters_and_leaves()
    {
        StartWithNewHero();
        var (steps, stateChanges) = (new List<RoleEvent>(), 0);
        RoleInGame.GetInstance().AddListener(steps.Add);
        EnterAndLeave();
        Assert.Equal([RoleEvent.Changes, RoleEvent.Enters, RoleEvent.Leaves], steps);
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => stateChanges++);
        EnterAndLeave();
        // The first visit filled indexes 0 to 2. The same hero entering again adds no Changes, so
        // this visit fills 3 and 4, and the one of the new hero starts at 5.
        Assert.Equal([RoleEvent.Enters, RoleEvent.Leaves], steps[3..]);
        // The listener is called when it is added, when the role enters, and when the full state of the role has arrived.
        Assert.Equal(3, stateChanges);
        // Another device of the same account creates a hero and enters the world.
        using var other = Join("阿影");
        Click("创建角色");
        Create("阿月");
        // The three are 小灯, 阿影 from the other device and 阿月.
        WaitFor(() => Game.Scene.Shown<UIRoleItem>().Count() == 3);
        See("阿月\n");
        EnterAndLeave();
        Assert.Equal([RoleEvent.Changes, RoleEvent.Enters, RoleEvent.Leaves], steps[5..]);

        void EnterAndLeave()
        {
            Click("进入游戏");
            See("希初村");
            // See returns as soon as the place name is shown. The extra second lets later messages
            // of entering arrive before the hero leaves.
            RunBoth(1);
            LeaveWorld();
            See("进入游戏");
        }
    }

    /// <summary>The message that the role list has changed can arrive when the hero has already entered the game.</summary>
    [Fact]
    public void Late_role_list_reload_does_not_remove_the_hero_from_the_game()
    {
        EnterWorld();
        AccountManager.GetInstance().ReloadRoleList();
        WaitFor(() => !Texts.Contains("加载角色中..."));
        var before = RoleInventoryManager.GetInstance().GetSpriteStoneNum();
        // The stones are given on the server only, so the client's balance rises by 77 only if the
        // server still reaches this hero.
        RunOnServer(static session => session.Give(Money.SoulStones, 77));
        WaitFor(() => RoleInventoryManager.GetInstance().GetSpriteStoneNum() == before + 77, "The server takes him for gone.");
    }

    [Fact]
    public void Refused_hero_names_show_the_reason_and_stay_editable()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("灯");
        See("昵称太短");
        Create("管理员");
        See("不能使用该昵称");
        // Nine characters and a blank name must not start a creation, while eight characters are
        // accepted below.
        Create("一二三四五六七八九");
        Create(" ");
        Assert.DoesNotContain("创建角色中...", Texts);
        Create("一二三四五六七八");
        See("一二三四五六七八\n");
        Click("创建角色");
        Create("一二三四五六七八");
        See("昵称重复");
        // After the refusal the name must still be in the field, so that the player can change it.
        Assert.Equal("一二三四五六七八", Field().Text);
    }

    [Fact]
    public void Taps_beside_the_controls_do_not_reach_the_screen_behind()
    {
        OpenServer();
        OpenGame();
        SignIn();
        EnterText("小灯");
        // Thirty taps go down the middle of the screen, from 100 to 1550. One that got through
        // could close or empty the form.
        for (var y = 100; y < 1600; y += 50)
            Game.Tap(540, y);
        Assert.Equal("小灯", Field().Text);
    }

    [Fact]
    public void Deleting_a_hero_needs_its_id_and_works_once_in_two_hours()
    {
        MakeTwoHeroes();
        DeleteSelectedHero();
        WaitFor(() => !Texts.Any(text => text.Contains("阿月\n")));
        See("小灯\n");
        // Hardly any game time has passed since the first deletion, so this one falls within the
        // two hours and 小灯 must remain.
        DeleteSelectedHero();
        See("每2小时内只能删除1个角色");
        See("小灯\n");
    }

    [Fact]
    public void Entering_with_a_hero_that_was_just_deleted_shows_no_network_error()
    {
        MakeTwoHeroes();
        DeleteSelectedHero();
        // This click doesn't wait for the deletion to be answered, so the client asks to enter
        // with a hero that the server is removing.
        Click("进入游戏");
        See("小灯\n");
        RunBoth(1);
        Assert.DoesNotContain("网络不佳,是否重新尝试?", Texts);
        Click("进入游戏");
        See("希初村");
    }

    [Fact]
    public void Double_tap_on_the_pin_pins_the_hero_once()
    {
        MakeTwoHeroes();
        // The first number is the position of the selected hero, not the number of heroes: pinning
        // moves 阿月 from 2 to 1, and unpinning moves her back.
        Assert.Contains("2 / 4", Texts);
        var pin = Game.Scene.Shown<Button>().Single(static button => button.Node.Name == "PinRole");
        pin.Click();
        // No time passes between the clicks. If the second one counted too, it would undo the pin,
        // and the second of running below would reveal that.
        pin.Click();
        See("1 / 4");
        RunBoth(1);
        Assert.Contains("1 / 4", Texts);
        pin.Click();
        See("2 / 4");
    }

    [Fact]
    public void Hero_wears_a_skin_bought_for_gems()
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
        // The balance of 300 disappears once the purchase is paid. Only then is the skin chosen
        // again, this time without a purchase to confirm.
        WaitFor(() => !Texts.Contains("300"));
        Click("默认皮肤");
        Click("铜雀");
        See("铜雀");
        Click("进入游戏");
        See("希初村");
    }

    [Fact]
    public void Network_error_dialog_comes_back_until_the_device_has_a_network()
    {
        OpenServer();
        // The network has to be missing before the game starts, which is why it is set in the
        // prepare step.
        OpenGame(() => Game.Device.Network = NetworkReach.None);
        foreach (var answer in new[] { "确定", "取消" })
        {
            See("无法连接服务器,请检查网络设置");
            TcpUtil.GetInstance().InitSocket();
            Click(answer);
        }
        Game.Device.Network = NetworkReach.Local;
        // This click needs the dialog to be there again, so it also proves that 取消 brought it
        // back.
        Click("确定");
        Assert.DoesNotContain("无法连接服务器,请检查网络设置", Texts);
        SignIn();
    }

    [Fact]
    public void Player_can_continue_after_server_outages()
    {
        OpenServer();
        OpenGame();
        AcceptAgreement();
        // Closing sets the client's ports to 0, so every attempt fails until OpenServer sets the
        // new ones. The outage strikes during sign-in, then on entering, then in the world.
        CloseServer();
        Click("开始游戏");
        See("登录失败");
        OpenServer();
        Click("开始游戏");
        See("给他起个名字");
        Create("小灯");
        See("小灯\n");

        CloseServer();
        Click("进入游戏");
        See("网络不佳,是否重新尝试?");
        Click("取消");
        // A waiting dialog left open after the cancelled attempt would keep the player from trying
        // again.
        Assert.False(WaitingDialog.GetInstance().IsShown);
        Click("进入游戏");
        See("网络不佳,是否重新尝试?");
        OpenServer();
        Click("确定");
        See("希初村");
        RunBoth(6);
        // Skills have to arrive too, which shows that the retried entry loaded the hero and not
        // just the place.
        WaitFor(() => RoleSkillManager.GetInstance().GetLocalRoleSkillValue().Count > 0);

        CloseServer();
        WaitFor(static () => !TcpUtil.GetInstance().isConnected);
        RunBoth(5);
        See("无法连接服务器,请检查网络设置");
        OpenServer();
        WaitForConnection();
        LeaveWorld();
        Click("进入游戏");
        See("希初村");
    }

    [Fact]
    public void Player_unknown_to_the_server_is_asked_to_restart()
    {
        EnterWorld();
        // The new server has no accounts, while the client still holds the old one and reconnects
        // with it.
        ReplaceServer();
        WaitFor(static () => !TcpUtil.GetInstance().isConnected);
        WaitForConnection();
        RunBoth(5);
        See("已断开连接");
        Click("取消");
        Assert.DoesNotContain("已断开连接", Texts);
        LeaveWorld();
        See("已断开连接");
        // The refusal arrives over TCP and over HTTP. Once the role list is refused, the dialog has no cancel button.
        WaitFor(() => !Texts.Contains("取消"));
        Click("确定");
        Assert.True(Game.App.IsQuitting);
    }

    [Fact]
    public void Authorization_code_signs_in_on_another_device()
    {
        StartWithNewHero();
        AuthorizationCodeShowDialog.GetInstance().Show();
        // The code is recognised as a number above 9999, which passes over the small numbers on
        // the screen.
        WaitFor(() => Texts.Any(text => long.TryParse(text, out var code) && code > 9999));
        Click("复制");
        See("复制成功");
        // The clipboard must be read now, since OpenGame replaces the client together with its
        // device.
        var code = Game.Device.Clipboard;

        // Another preferences folder acts as a second device, without a stored sign-in or accepted
        // agreement.
        OpenGame(preferencesFolder: "other");
        Click("授权码登录");
        See("您必须要同意用户协议才能继续游戏");
        AcceptAgreement();
        Click("授权码登录");
        EnterText("12345");
        CloseServer();
        Click("登录");
        See("网络不好,请重新尝试");
        // The reopened server keeps its world, so the copied code must still be valid after the
        // restart.
        OpenServer();
        Click("登录");
        See("授权码无效");
        EnterText(code);
        Click("登录");
        See("小灯\n");
    }

    /// <summary>Creates two heroes. The second one is selected.</summary>
    void MakeTwoHeroes()
    {
        StartWithNewHero();
        Click("创建角色");
        Create("阿月");
        WaitFor(() => Game.Scene.Shown<UIRoleItem>().Count() == 2);
        See("阿月\n");
    }

    /// <summary>Waits until the client is connected again, which happens with the next heartbeat.</summary>
    void WaitForConnection()
    {
        RunBoth(5);
        // Being connected isn't enough: an error dialog that is still open could get the next
        // clicks.
        WaitFor(static () => TcpUtil.GetInstance().isConnected && !RequestTextDialog.GetInstance().IsShown);
    }

    /// <summary>
    /// Returns without waiting for the server's answer, so callers decide whether to wait.
    /// </summary>
    void DeleteSelectedHero()
    {
        Game.Scene.Shown<Button>().Single(static button => button.Node.Name == "DeleteRole").Click();
        var roleId = Texts.Last(static text => long.TryParse(text, out _));
        var ok = Game.Scene.Shown<Button>().Last(static button => button.Node.Texts().Contains("删除"));
        // The id must match as a number. For an id of 12, 112 keeps the button disabled, while 012
        // is accepted.
        EnterText("1" + roleId);
        Assert.False(ok.Interactable);
        EnterText("0" + roleId);
        ok.Click();
    }
}

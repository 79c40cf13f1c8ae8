/*
 * Tests the settings dialog: saved volume, frame rate and view distance, deleting the account,
 * gift codes and the review button. Calling OpenGame a second time stands for a restart, so what
 * is still set afterwards must have come from the saved preferences. A callback given to OpenGame
 * prepares preferences or the platform for the game that is starting. Controls are found by their
 * visible text or their order, so the dialog has to be open before they are used.
 */
using Lantern.Engine.Device;
using Lantern.Engine.Input;
using Lantern.Game.Hud;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Hud;

public sealed class SettingsTests : AccountTest
{
    [Fact]
    public void Volume_and_frame_rate_chosen_by_the_player_survive_a_restart()
    {
        OpenGame();
        RunBoth(1);
        // No music plays until the player raises its volume. The title track then starts at once,
        // without a restart.
        Assert.Empty(Game.Audio.Loops);
        Open<SettingsDialog>();
        var (music, effects) = (Sliders[0], Sliders[1]);
        music.Value = 0.4f;
        effects.Value = 0.7f;
        Assert.Equal("title", Assert.Single(Game.Audio.Loops).Clip.Name);
        // These buttons show the current choice, and a click moves to the next one: from 60 to 90
        // frames, and from the farthest view distance to the one below.
        Click("FPS: 60");
        Click("最远");
        SettingsDialog.GetInstance().Hide();
        Open<SettingsDialog>();
        Assert.Single(Game.Audio.Played);

        OpenGame();
        Assert.Equal(0.4f, GameSettings.GetInstance().musicVolume.Value);
        Assert.Equal(90, Game.App.Screen.FrameRate);
        Open<SettingsDialog>();
        Assert.Contains("70%", Texts);
        // A label can only be clicked while it is shown, so the loop also proves the order of the
        // choices. Both settings wrap around: 30 is followed by 60, and the nearest distance by
        // the farthest.
        foreach (var choice in new[] { "FPS: 90", "FPS: 120", "FPS: 144", "FPS: 30", "远", "中", "近" })
            Click(choice);
        Assert.Contains("FPS: 60", Texts);
        Assert.Contains("最远", Texts);
    }

    /// <summary>
    /// The first frame rate, 5, isn't one of the choices from 30 to 144, and -1 stands for values
    /// below any range.
    /// </summary>
    [Theory]
    [InlineData(5, 4)]
    [InlineData(-1, -1)]
    public void Invalid_saved_settings_are_replaced_by_the_defaults(int frameRate, int viewDistance)
    {
        OpenGame(() =>
        {
            Game.App.Preferences.SetInt("frameRate", frameRate);
            Game.App.Preferences.SetInt("viewDistance", viewDistance);
        });
        Open<SettingsDialog>();
        Assert.Contains("FPS: 60", Texts);
        Assert.Contains("最远", Texts);
    }

    [Fact]
    public void Account_can_be_deleted_after_30_seconds_if_only_one_hero_is_left()
    {
        EnterWorld();
        Open<SettingsDialog>();
        Click("删除账号");
        Click("确定");
        // Waits out the 30 seconds before the second confirmation can be given.
        RunBoth(31);
        Click("确定");
        See("删除成功");
        // The server doesn't know the account any more.
        RegularRequests.SendHeartbeat();
        RunBoth(1);
        // The heartbeat of the deleted account must not bring up the message about a lost
        // connection. The game quits by itself about three seconds after the deletion.
        Assert.DoesNotContain("已断开连接", Texts);
        RunBoth(2.1);
        Assert.True(Game.App.IsQuitting);

        OpenGame();
        // Two heroes on the client are enough for the refusal, which appears without a
        // confirmation.
        RoleManager.GetInstance().RefreshRoleList(new RoleList { Roles = { new RoleData(), new RoleData() } });
        Open<SettingsDialog>();
        Click("删除账号");
        See("请先删除其他角色");
    }

    [Fact]
    public void Gift_code_may_contain_spaces_and_is_redeemed_once()
    {
        EnterWorld();
        Open<SettingsDialog>();
        Click("礼包码");
        // White space alone counts as an empty code. The next code keeps its inner space, while
        // the space and line break at its end must not spoil it.
        Type(" \n");
        Click("兑换");
        See("兑换码为空或过长");
        Type("lantern 2026 \n");
        RunBoth(1);
        Game.App.Input.PressKey(Key.Enter);
        See("兑换成功");
        WaitFor(static () => ObtainDialog.GetInstance().Node.Texts().Contains("+100"));
        // The dialog has closed after success. Opened again, it must accept a new code.
        Assert.DoesNotContain("兑换", Texts);
        Click("礼包码");
        Field().Type("another");
        Assert.Equal("another", Field().Text);
    }

    /// <summary>On iOS, reviews are requested through the store, and gift codes aren't offered.</summary>
    [Fact]
    public void Review_button_is_only_shown_on_phones()
    {
        OpenGame();
        Open<SettingsDialog>();
        Assert.DoesNotContain("评价", Texts);
        OpenGame(() => Game.Device.Platform = Platform.Ios);
        Open<SettingsDialog>();
        Assert.DoesNotContain("礼包码", Texts);
        Click("评价");
        // There is no store in the test, so the logged error is the evidence that the click
        // requested a review.
        Assert.Contains("requestFlowOperation Error:PlayStoreNotFound", Game.Log);
    }

    /// <summary>
    /// Replaces the text of the last shown field and doesn't append to it.
    /// </summary>
    void Type(string text) => Game.Scene.Shown<TextField>().Last().Text = text;

    /// <summary>
    /// Collected anew on each access, in scene order: the music slider comes first, then the
    /// effects.
    /// </summary>
    List<Slider> Sliders => [.. Game.Scene.Shown<Slider>()];
}

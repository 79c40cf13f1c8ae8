/*
 * Closes views with a tap and repeats it 0.16 seconds later at the same point, which may now
 * belong to the settings, the stage or the menu. The constructor starts the game and opens
 * InGamePanel, and TapTwice does the tapping. Afterwards FindTop must return the view beneath, or
 * null if there was none.
 */
using System.Numerics;
using Lantern.Game.Hud;
using Lantern.Game.World;
using Proto;

namespace Lantern.Tests.Look;

/// <summary>Whoever taps once too often on what closes by itself hits nothing that lies behind.</summary>
public sealed class TapTooManyTests : HeadlessApp
{
    public TapTooManyTests()
    {
        // Never completed, so code that awaits serverStart doesn't get any further during the
        // test.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        Open<InGamePanel>();
    }

    [Fact]
    public void Windows_over_the_settings_change_none_of_them()
    {
        Open<SettingsDialog>();
        foreach (var language in (string[])["Русский", "Italiano", "简体中文"])
        {
            Open<UiLanguageDialog>();
            TapTwice(language);
        }
        Open<UseCdKeyDialog>();
        View<UseCdKeyDialog>().Node.Shown<TextField>().Single().Text = "lantern";
        TapTwice("兑换");
        foreach (var answer in (string[])["取消", "确定"])
        {
            Ask("?", static () => { });
            TapTwice(answer);
        }

        // Called after each window is opened, so a changed setting is noticed at the window that
        // let the tap through.
        void TapTwice(string text)
        {
            this.TapTwice(Scene, text);
            var settings = GameSettings.GetInstance();
            Assert.Equal((false, false, 0), (settings.bangs.Value, settings.offDamageNumber.Value, settings.effectAudio.Value));
            Assert.Same(View<SettingsDialog>(), PanelManager.GetInstance().FindTop());
        }
    }

    [Fact]
    public void What_closes_over_the_stage_and_the_menu_opens_nothing_there()
    {
        Open<WorldMapPanel>();
        TapTwice(View<WorldMapPanel>().Node.Shown<Button>().Last());
        Assert.Null(PanelManager.GetInstance().FindTop());

        for (var line = 0; line < 20; line++)
            Hear(Messages.Chat, new RoleChatData { ChatName = "阿辰", RoleId = 7, ChatMsg = "你好" });
        Run(0.1);
        var buttons = Scene.Shown<ChatBox>().Single().Node.Shown<Button>().ToList();
        buttons[^1].Click();
        TapTwice(UiRoot.GetInstance().Notices.Shown<Button>().ElementAt(1));
        Assert.Null(PanelManager.GetInstance().FindTop());
        // The second tap must also leave the focus in a text field, which FindTop would not
        // reveal.
        Assert.IsType<TextField>(App.Pointer.Focus);
        buttons[^2].Click();
        TapTwice(UiRoot.GetInstance().Notices, "公会");
        Assert.Null(PanelManager.GetInstance().FindTop());
    }

    void TapTwice(Node view, string text) => TapTwice(view.Shown<Button>().Last(button => button.Node.Texts().Contains(text)));

    void TapTwice(Button button)
    {
        // Gives the view a second to settle, then fixes the point while the button still exists.
        Run(1);
        var place = UiRoot.GetInstance().Canvas.ToScreen(Vector2.Transform(default, button.Node.World));
        Tap(place.X, place.Y);
        // If the button were still shown, the second tap would hit it and not what lies behind.
        Assert.False(button.IsShown);
        Run(0.16);
        Tap(place.X, place.Y);
    }
}

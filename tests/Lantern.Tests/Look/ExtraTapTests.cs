/*
 * Taps a button that closes its own view, then taps the same screen point again and checks that
 * nothing behind it reacted. The constructor starts the game and opens InGamePanel before each
 * test. The tests put a view over others and hand the button to the TapTwice overloads, of which
 * the one that takes a text only looks up the button for the other. The result is read from
 * PanelManager's FindTop: null means that no view was opened, otherwise it must be the view that
 * lay directly beneath.
 */
using System.Numerics;
using Lantern.Game.Challenges;
using Lantern.Game.Hud;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.World;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.Look;

/// <summary>Tests that an extra tap on a view that has just closed doesn't hit what lies behind it.</summary>
public sealed class ExtraTapTests : HeadlessApp
{
    public ExtraTapTests()
    {
        // Nothing completes this task, so code that awaits serverStart keeps waiting throughout
        // the test. It is set first so that StartGame already finds it.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        Open<InGamePanel>();
    }

    [Fact]
    public void Extra_tap_on_a_window_over_the_settings_changes_no_setting()
    {
        Open<SettingsDialog>();
        foreach (var language in (string[])["Русский", "Italiano", "简体中文"])
        {
            Open<UiLanguageDialog>();
            TapTwice(language);
        }
        // The same step with two gaps, so that both a very quick and a slower second tap are
        // covered.
        foreach (var pause in (double[])[0.16, 0.3])
        {
            Open<UseCdKeyDialog>();
            View<UseCdKeyDialog>().Node.Shown<TextField>().Single().Text = "lantern";
            TapTwice("兑换", pause);
        }
        foreach (var answer in (string[])["取消", "确定"])
        {
            Ask("?", static () => { });
            TapTwice(answer);
        }

        // Checks after each pair of taps, so a failure belongs to the window just closed. A tap
        // that got through to the settings would alter one of the three values or open another
        // view on top.
        void TapTwice(string text, double pause = 0.16)
        {
            // The local function hides the methods of the same name, so they can only be reached
            // through `this`.
            this.TapTwice(Scene, text, pause);
            var settings = GameSettings.GetInstance();
            Assert.Equal((false, false, 0), (settings.leavesRoomForNotch.Value, settings.hidesDamageNumbers.Value, settings.effectVolume.Value));
            Assert.Same(View<SettingsDialog>(), PanelManager.GetInstance().FindTop());
        }
    }

    [Fact]
    public void Extra_tap_on_a_closed_view_opens_nothing_on_the_stage_or_the_menu()
    {
        Open<WorldMapPanel>();
        TapTwice(View<WorldMapPanel>().Node.Shown<Button>().Last());
        Assert.Null(PanelManager.GetInstance().FindTop());

        for (var line = 0; line < 20; line++)
            Receive(Messages.Chat, new RoleChatData { ChatName = "阿辰", RoleId = 7, ChatMsg = "你好" });
        Run(0.1);
        // The list is taken once, so both indexes from the end below refer to the same set of
        // buttons, whatever opens in between.
        var buttons = Scene.Shown<ChatBox>().Single().Node.Shown<Button>().ToList();
        buttons[^1].Click();
        TapTwice(UiRoot.GetInstance().Notices.Shown<Button>().ElementAt(1));
        Assert.Null(PanelManager.GetInstance().FindTop());
        // FindTop only notices views. The focus shows in addition that the second tap left the
        // player in a text field.
        Assert.IsType<TextField>(App.Pointer.Focus);
        buttons[^2].Click();
        TapTwice(UiRoot.GetInstance().Notices, "公会");
        Assert.Null(PanelManager.GetInstance().FindTop());
    }

    [Fact]
    public void Extra_tap_after_buying_departing_or_starting_a_fight_opens_nothing()
    {
        Receive(Messages.Inventory, new RoleInventoryData { SpriteStones = 1000 });
        var shop = DataTemplate.Shipped.shopTemplates.First(static shop => shop.name == "杂货铺");
        View<MapShopDialog>().Show(shop);
        // The purchase closes this dialog and uncovers the shop. A second tap that hit an item
        // there would open a dialog again, and the shop would no longer be on top.
        View<BuyItemDialog>().Show(shop.index.Value, shop.shopItemDetails[0]);
        TapTwice(Scene, "购买");
        Assert.Same(View<MapShopDialog>(), PanelManager.GetInstance().FindTop());
        View<BuyItemDialog>().Show(shop.index.Value, shop.shopItemDetails[0]);
        TapTwice(Scene, "购买", 0.4);
        Assert.Same(View<MapShopDialog>(), PanelManager.GetInstance().FindTop());
        var offer = new ExGoodsValue { ItemData = new ItemData { ItemIndex = 5, ItemType = 1, ItemParam = 9 }, Price = 20 };
        View<ExchangeBuyItemDialog>().Show(Goods.Of([offer]).Single());
        TapTwice(Scene, "购买", 0.4);
        Assert.Same(View<MapShopDialog>(), PanelManager.GetInstance().FindTop());
        // The shop has to go, or FindTop could not return null in the steps that follow.
        View<MapShopDialog>().Hide();

        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = 1, JobId = 14, Level = 9, UnlockLevel = 9 }));
        var (village, path) = (Place("希初村"), Place("竹林小径"));
        // The role stands in one place and the map offers another, so there is a journey to depart
        // on.
        GameUtil.GetInstance().currentMap.Value = village;
        View<WorldMapPanel>().Show(path);
        TapTwice(Scene, "前往");
        Assert.Null(PanelManager.GetInstance().FindTop());
        Open<PkDialog>();
        TapTwice(Scene, "单人开战", 0.3);
        Assert.Null(PanelManager.GetInstance().FindTop());

        Open<OtherMapTreasureDialog>();
        // Four owners fill the list behind the selection, so that there is something for a stray
        // tap to hit.
        var owners = Enumerable.Range(1, 4).Select(static id => new MapCompleteBoxList { RoleId = id, MapCompleteBoxValues = { new MapCompleteBoxValue() } });
        Receive(Messages.OtherMapBoxes, new MapRoleCompleteBoxList { MapCompleteBoxLists = { owners } });
        View<MapBoxRobberySelectDialog>().Show(new MapCompleteBoxValue());
        TapTwice(Scene, "10%", 0.3);
        Assert.Same(View<OtherMapTreasureDialog>(), PanelManager.GetInstance().FindTop());

        static MapNodeTemplate Place(string name) => DataTemplate.Shipped.mapNodeTemplates.First(place => place.name == name);
    }

    [Theory]
    [InlineData(GuildRecruiting.Open, "加入")]
    [InlineData(GuildRecruiting.ByApplication, "提交申请")]
    public void Extra_tap_after_choosing_a_guild_opens_no_other_guild(GuildRecruiting recruiting, string button)
    {
        Open<GuildRecruitListDialog>();
        // All six guilds recruit in the same way. Only the first is opened, and the others stay in
        // the list behind it, where a second tap could open one.
        var guilds = Enumerable.Range(1, 6).Select(id => new GuildNormalInfo { GuildId = id, GuildName = $"{id}", GuildRecruit = (int)recruiting }).ToList();
        Receive(Messages.GuildRecruits, new RecruitGuildList { GuildNormalInfos = { guilds } });
        View<OtherGuildInfoDialog>().Show(guilds[0]);
        TapTwice(Scene, button, 0.3);
        Assert.Same(View<GuildRecruitListDialog>(), PanelManager.GetInstance().FindTop());
    }

    [Fact]
    public void Extra_tap_after_founding_a_guild_stays_on_its_page()
    {
        Open<GuildCreateDialog>();
        View<GuildCreateDialog>().Node.Shown<TextField>().Single().Text = "lantern";
        Scene.Click("创建");
        // The answer arrives between the taps, so the second one falls on the guild's page that
        // has replaced the dialog.
        TapTwice(Scene, "确定", 0.3, () => Receive(Messages.Guild, new RoleGuildInfo { GuildId = 1, GuildName = "lantern", GuildLevel = 1 }));
        Assert.Same(View<GuildInfoDialog>(), PanelManager.GetInstance().FindTop());
    }

    /// <summary>
    /// Takes the last match among the shown buttons, and throws if none contains the text.
    /// </summary>
    void TapTwice(Node view, string text, double pause = 0.16, Action? answer = null) =>
        TapTwice(view.Shown<Button>().Last(button => button.Node.Texts().Contains(text)), pause, answer);

    void TapTwice(Button button, double pause = 0.16, Action? answer = null)
    {
        // The view stays open for a second first, so that the first tap isn't itself taken for an
        // extra one.
        Run(1);
        // The point is worked out before the first tap, because the button is gone afterwards.
        var center = UiRoot.GetInstance().Canvas.ToScreen(Vector2.Transform(default, button.Node.World));
        Tap(center.X, center.Y);
        // The first tap alone must hide the button, before any answer. Otherwise the second would
        // just hit it again and prove nothing.
        Assert.False(button.IsShown);
        answer?.Invoke();
        Run(pause);
        Tap(center.X, center.Y);
    }
}

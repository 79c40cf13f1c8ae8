/*
 * Opens real panels and dialogs in windows of different shapes and checks where they lie, which of
 * them is on top and who receives the input. The constructor starts the game once per test. Each
 * test then resizes the window, opens views in a deliberate order and runs frames, so that layout
 * and input are processed before anything is read. The order of opening matters, because it
 * decides what Escape closes and what a new view covers or hides.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Input;
using Lantern.Game.Equipment;
using Lantern.Game.Foundation.Values;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Hud;

/// <summary>Tests the interface around the stage, including wide windows, which show the stage beside the screens.</summary>
public sealed class BroadWindowTests : HeadlessApp
{
    public BroadWindowTests()
    {
        GameStart.StartGame();
        // This task never completes, so code that awaits the server start stays waiting during the
        // test.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
    }

    [Theory]
    [InlineData(1080, 1920, 1)]
    [InlineData(1440, 1080, 0.578)]
    [InlineData(1600, 900, 0.62)]
    [InlineData(2560, 1080, 0.715)]
    public void Screens_open_beside_the_stage_in_wide_windows(int width, int height, float stageShare)
    {
        App.Screen.Resize(width, height);
        // The window alone doesn't narrow the stage: it keeps the full width until the in-game
        // panel is open.
        Assert.Equal(1, Camera.Main!.WidthShare);
        Open<InGamePanel>();
        Open<InventoryPanel>();
        Frame();
        // At 1600 by 900, the stage gets 0.62 * 1600 = 992 pixels, which leaves 608 for the
        // screens. A tall window isn't divided, so its share stays 1.
        Assert.Equal(stageShare, Camera.Main.WidthShare, 0.001f);
        var bag = View<InventoryPanel>().Node.Rect!;
        Assert.Equal(UiRoot.ColumnWidth, bag.Size.X, 1f);
        // The middle of the stage shows the middle of the world, wherever the stage is.
        Assert.Equal(0, Camera.Main.FromScreen(new Vector2(width * stageShare / 2, 0)).X, 0.1f);
        View<InGamePanel>().Hide();
        // Hiding the in-game panel is enough to give the stage the full width again. The test
        // doesn't close the inventory first.
        Assert.Equal(1, Camera.Main.WidthShare);
    }

    [Fact]
    public void World_map_is_centred_after_a_resize_as_after_opening()
    {
        Open<InGamePanel>();
        Open<WorldMapPanel>();
        Run(0.1);
        var village = Scene.Find("希初村")!;
        App.Screen.Resize(1600, 900);
        Run(0.1);
        // The position is kept before the map is reopened at the same window size. Opening centres
        // the map afresh, so a resize that didn't centre it would leave a different position here.
        var resized = village.Position;
        View<WorldMapPanel>().Hide();
        Open<WorldMapPanel>();
        Run(0.1);
        Assert.Equal(village.Position, resized);
    }

    [Fact]
    public void Emoji_cells_cover_the_menu_cells_in_windows_of_any_shape()
    {
        Open<InGamePanel>();
        var panel = View<InGamePanel>().Node;
        Run(0.1);
        // The last button of the chat box opens the emoji popup, which stays open through all the
        // resizes below.
        panel.Shown<ChatBox>().Single().Node.Shown<Button>().Last().Click();
        foreach (var (width, height) in new[] { (1080, 1920), (1600, 900), (900, 1600) })
        {
            App.Screen.Resize(width, height);
            Run(0.3);
            // The first menu button is compared with the second button among the notices. Both are
            // measured in world coordinates, as they have different parents.
            Assert.Equal(AreaOf(panel.Shown<ButtonMenu>().Single().Node.Shown<Button>().First()),
                AreaOf(UiRoot.GetInstance().Notices.Shown<Button>().ElementAt(1)));
        }

        // Rounding the corners to whole units keeps small floating-point differences from failing
        // the comparison.
        static (Vector2, Vector2) AreaOf(Button button) =>
            (Vector2.Round(Vector2.Transform(button.Node.Rect!.Min, button.Node.World)),
                Vector2.Round(Vector2.Transform(button.Node.Rect.Max, button.Node.World)));
    }

    [Fact]
    public void Escape_closes_the_topmost_view()
    {
        Open<InGamePanel>();
        Open<InventoryPanel>();
        Open<WorldMapPanel>();
        Ask("sure?", null);
        // The popup is opened last and lies among the notices, so the first Escape must close it
        // and leave the question open.
        View<InGamePanel>().Node.Shown<ChatBox>().Single().Node.Shown<Button>().Last().Click();
        Escape();
        Assert.Empty(UiRoot.GetInstance().Notices.Shown<Popup>());
        Assert.True(View<ConfirmDialog>().IsShown);
        Escape();
        Assert.False(View<ConfirmDialog>().IsShown);
        Escape();
        Assert.False(View<WorldMapPanel>().IsShown);
        Assert.True(View<InventoryPanel>().IsShown);
        Escape();
        // Only the in-game panel is left for this fifth press, and it must stay open.
        Escape();
        Assert.False(View<InventoryPanel>().IsShown);
        Assert.True(View<InGamePanel>().IsShown);
    }

    [Fact]
    public void World_map_is_not_covered_by_dialogs_that_were_open_beside_the_stage()
    {
        App.Screen.Resize(1600, 900);
        Open<InGamePanel>();
        Open<InventoryPanel>();
        Open<SettingsDialog>();
        Open<WorldMapPanel>();
        // Beside the stage, the map replaces the dialog instead of opening under it.
        Assert.False(View<SettingsDialog>().IsShown);
        // The player can also tap a place on the map beside a dialog.
        Open<SettingsDialog>();
        Scene.Find("希初村")!.GetComponentInChildren<Button>()!.Click();
        // The details of the place take over from the settings, so two dialogs are never open side
        // by side here.
        Assert.Equal((false, true), (View<SettingsDialog>().IsShown, View<MapNodeInfoDialog>().IsShown));
        View<WorldMapPanel>().Back();
        // Going back from the map returns to the inventory, which was opened before it and has not
        // been lost.
        Assert.True(View<InventoryPanel>().IsShown);

        // In a narrow window, the map opens over a dialog only when the hero reaches an NPC, and the player may be writing there.
        App.Screen.Resize(1080, 1920);
        Open<SettingsDialog>();
        Open<WorldMapPanel>();
        Assert.True(View<SettingsDialog>().IsShown);
    }

    [Fact]
    public void Tap_on_the_stage_closes_the_menu_beside_it()
    {
        App.Screen.Resize(1600, 900);
        Open<InGamePanel>();
        Run(0.1);
        View<InGamePanel>().Node.Shown<ChatBox>().Single().Node.Shown<Button>().Last().Click();
        // A full second shows that the popup doesn't close by itself, so the tap below must be
        // what closes it.
        Run(1);
        Assert.Single(UiRoot.GetInstance().Notices.Shown<Popup>());
        // The stage covers the left 992 pixels of this window, so x = 40 lies on it. Press and
        // release get a frame each, so that both are processed separately.
        App.Input.MovePointer(new(40, 450));
        App.Input.Press();
        Frame();
        App.Input.Release();
        Frame();
        Assert.Empty(UiRoot.GetInstance().Notices.Shown<Popup>());
    }

    [Fact]
    public void Crafting_at_the_smith_is_not_covered_by_dialogs_that_were_open_beside_the_stage()
    {
        App.Screen.Resize(1600, 900);
        Open<InGamePanel>();
        Open<SettingsDialog>();
        // Only a shop with an anvil is suitable, because the test clicks its crafting button next.
        View<MapShopDialog>().Show(DataTemplate.Shipped.shopTemplates.First(static shop => shop.hasAnvil));
        View<MapShopDialog>().Node.Click("打造");
        // Being shown isn't enough: the settings dialog opened earlier must not be above the
        // crafting panel.
        Assert.Same(View<CraftPanel>(), PanelManager.GetInstance().FindTop());
    }

    [Fact]
    public void Gains_are_shown_in_front_of_the_world_map()
    {
        App.Screen.Resize(1600, 900);
        Open<InGamePanel>();
        Open<WorldMapPanel>();
        ObtainDialog.GetInstance().Create("玄铁剑 +1", null, ObtainType.None, isFromFight: false);
        // The text has to be among the notices. Without the map, gains are looked for on the stage
        // instead, as in the test that adds them up.
        Assert.Contains("玄铁剑 +1", UiRoot.GetInstance().Notices.Texts());
    }

    [Fact]
    public void Stage_cannot_be_tapped_while_a_question_is_shown_beside_it()
    {
        App.Screen.Resize(1600, 900);
        Open<InGamePanel>();
        Ask("sure?", null);
        // The first pass presses while the question is open, and then hides it. The second presses
        // the same point, which now must reach the stage. The frame at the start of each pass lets
        // the change take effect before the press.
        foreach (var isAsked in new[] { true, false })
        {
            Frame();
            App.Input.MovePointer(new(40, 450));
            App.Input.Press();
            Frame();
            Assert.Equal(isAsked, App.Pointer.IsHeldByInterface);
            App.Input.Release();
            View<ConfirmDialog>().Hide();
        }
    }

    [Fact]
    public void Escape_in_a_text_field_only_ends_typing()
    {
        Open<TeamInviteDialog>();
        Scene.Shown<TextField>().First().Focus();
        // The focused field uses up this key press, so the dialog closes only with the next one.
        Escape();
        Assert.True(View<TeamInviteDialog>().IsShown);
        Escape();
        Assert.False(View<TeamInviteDialog>().IsShown);
    }

    [Fact]
    public void Gains_of_one_kind_are_added_up_while_their_notice_is_shown()
    {
        Open<InGamePanel>();
        var gains = ObtainDialog.GetInstance();
        gains.Create(ObtainType.Exp, 24);
        gains.Create(ObtainType.Gem, 1);
        gains.Create(ObtainType.Exp, 30);
        // The gain of 30 joins the existing notice, 24 + 30 = 54, which keeps its place before the
        // gem. The gem counts separately.
        Assert.Equal(["+54", "+1"], UiRoot.GetInstance().Stage.Texts().Where(static text => text.StartsWith('+')));
        // After 1.6 s both notices are gone, so the next gain starts at 5 and not at 59.
        Run(1.6);
        gains.Create(ObtainType.Exp, 5);
        Assert.Equal(["+5"], UiRoot.GetInstance().Stage.Texts().Where(static text => text.StartsWith('+')));
        gains.Create(ObtainType.Exp, -5);
        // A loss gets its own notice. If it were added to the gain, the two would cancel out to 0.
        Assert.Equal(["+5", "-5"], UiRoot.GetInstance().Stage.Texts().Where(static text => text.EndsWith('5')));
    }

    [Fact]
    public void More_button_is_marked_only_while_a_button_behind_it_has_news()
    {
        Open<InGamePanel>();
        var news = new Watched<int>(0);
        var menu = Node.Create<ButtonMenu>();
        menu.Node.SetParent(View<InGamePanel>().Node);
        // Thirteen buttons are too many to show at once, so some of them move behind the button
        // labelled 更多. They all share one watched value, so it doesn't matter which ones are
        // hidden.
        menu.With([.. Enumerable.Range(1, 13).Select(number => Lantern.Game.Look.Blocks.Tile("plus", $"{number}", static () => { }).Marked(news).Node)]);
        // Going back to 0 checks that the dot also disappears, not just that it appears.
        foreach (var count in new[] { 0, 1, 0 })
        {
            news.Value = count;
            Run(1.1);
            Assert.Equal(count > 0, menu.Node.Shown<Button>()
                .Single(static button => button.Node.Texts().Contains("更多")).Node.Children.Any(static mark => mark is { Name: "Dot", Active: true }));
        }
    }

    /// <summary>
    /// Runs a frame after the key press, so that the views have reacted to it before the caller
    /// checks them.
    /// </summary>
    void Escape()
    {
        App.Input.PressKey(Key.Escape);
        Frame();
    }
}

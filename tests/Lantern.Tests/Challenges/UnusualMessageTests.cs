/*
 * Feeds single server messages to the client's views and checks what the player then sees. Most
 * tests open a view, hand it a message with Receive, let a little time pass with Run and look at
 * the visible texts or at a manager's state. No server answers here, so whatever a test doesn't
 * send stays missing, and several tests depend on that silence. The order of opening, receiving
 * and hiding is what each test is about, so it can't be rearranged freely.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Tests.World;
using Proto;

namespace Lantern.Tests.Challenges;

/// <summary>Tests views that are reopened, or whose messages are repeated, incomplete, missing or badly timed.</summary>
public sealed class UnusualMessageTests : HeroOnStageTest
{
    /// <summary>
    /// Both messages carry the same 30 seconds, so a view that only reacts to a changed value would
    /// miss the second one. Running 32 seconds in between lets the first countdown end. After 0.1
    /// seconds, 29.9 is left and is shown rounded up as 00:00:30.
    /// </summary>
    [Fact]
    public void A_repeated_arena_message_restarts_the_waiting_time_for_new_opponents()
    {
        Open<ArenaSingleDialog>();
        for (var times = 0; times < 2; times++, Run(32))
        {
            Receive(Messages.JobArena, new ArenaSameJobRoleInfo { RefreshWaitDuring = 30 });
            Run(0.1);
            Assert.Contains("00:00:30", Scene.Texts());
        }
    }

    /// <summary>
    /// Samples the countdown every 0.1 seconds, about 105 times, and repeats the message at every
    /// 23rd sample. The server only sends whole seconds, so a repeat can be off by a fraction: at
    /// sample 46, 15.85 seconds are left but 16 are sent. A view that simply restarted from that
    /// number would show some seconds too long.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_countdown_to_the_next_fight_runs_evenly_even_if_the_server_repeats_it(bool isInAnotherWorld)
    {
        if (isInAnotherWorld)
            Open<AnotherWorldDialog>();
        else
            Open<ArenaTeamDialog>();
        var shown = new List<string>();
        // Starting at 20.45 keeps every sample at least 0.05 away from a whole second, so small
        // errors of the repeated subtraction can't change the rounded value.
        for (var secondsLeft = 20.45; secondsLeft > 10; secondsLeft -= 0.1, Run(0.1))
        {
            var seconds = (int)Math.Ceiling(secondsLeft);
            if (shown.Count % 23 == 0 && isInAnotherWorld)
                Receive(Messages.AnotherWorld, new AnotherWorldInfo
                {
                    TeamInfo = new()
                    {
                        StartBattleWaitSecond = seconds, RoleInfos = { Enumerable.Range(1, 4).Select(static id => new AnotherWorldRoleInfo { RoleId = id }) }
                    }
                });
            else if (shown.Count % 23 == 0)
                Receive(Messages.TeamArena,
                    new TeamArenaInfo { TeamArenaPartyInfo = new(), ChallengeStaus = TeamArenaStatus.Truce, TruceLeftDuring = seconds });
            shown.Add(Scene.Texts().Last(static text => text.Contains("00:")));
        }
        // Each full second should cover about ten samples. The first and the last group are left
        // out because the sampling starts and ends in the middle of a second.
        Assert.All(shown.GroupBy(static text => text).Skip(1).SkipLast(1), static second => Assert.InRange(second.Count(), 9, 11));
    }

    [Fact]
    public void The_toggle_for_automatic_boss_fights_only_changes_with_the_servers_answer()
    {
        var boss = DataTemplate.Shipped.worldBossTemplates.First(static boss => !boss.hideInList && boss.mapType == MapType.OriginLand).index.Value;
        Receive(Messages.WorldBosses, new WorldBossData());
        Open<WorldBossCheckDialog>();
        // The second false follows a click, so it shows that the click hasn't left the toggle on.
        // The final true shows that the server's answer does switch it.
        foreach (var isOn in (bool[])[false, false, true])
        {
            Receive(Messages.BossAuto, new BossAutoInfo { BossAutoValues = { new BossAutoValue { BossIndex = boss, AutoTimes = 1, IsOpenAuto = isOn } } });
            Run(0.1);
            var toggle = Scene.Shown<Toggle>().Last();
            Assert.Equal(isOn, toggle.IsOn);
            toggle.Click();
        }
    }

    /// <summary>
    /// The match message arrives while the page is open and puts it into the searching state. After
    /// hiding and showing it again, the text that offers to start a search must be back.
    /// </summary>
    [Fact]
    public void Reopening_the_raid_page_shows_no_search_for_companions()
    {
        View<RaidBossActionDialog>().Show(new() { RaidBossIndex = 1 });
        Receive(Messages.RaidBossMatch, new RaidBossMatchingData());
        View<RaidBossActionDialog>().Hide();
        View<RaidBossActionDialog>().Show(new() { RaidBossIndex = 1 });
        Assert.Contains("开始匹配", Scene.Texts());
    }

    /// <summary>
    /// Page numbers in messages count from zero, so index 1 of at most 2 is shown as 2/3, while
    /// RequestPage counts from one. After reopening, the number of pages is still known, but the
    /// old row must be gone because no answer for the first page has come yet.
    /// </summary>
    [Fact]
    public void The_list_of_other_players_boxes_reopens_on_its_first_page()
    {
        Open<OtherMapTreasureDialog>();
        Receive(Messages.OtherMapBoxes, new MapRoleCompleteBoxList
        {
            PageIndex = 1, MaxPageIndex = 2, MapCompleteBoxLists = { new MapCompleteBoxList { RoleId = OtherId, RoleName = "白露", JobIndex = 14 } }
        });
        Run(0.1);
        Assert.Equal((true, true), (Scene.Texts().Contains("2/3"), Scene.Texts().Contains("Lv.0 白露")));
        // The page number changes at once, before the server answers.
        MapBoxManager.RequestPage(3);
        Assert.Contains("3/3", Scene.Texts());
        View<OtherMapTreasureDialog>().Hide();
        Open<OtherMapTreasureDialog>();
        Run(0.1);
        Assert.Equal((true, false), (Scene.Texts().Contains("1/3"), Scene.Texts().Contains("Lv.0 白露")));
    }

    /// <summary>
    /// The click shows its effect at once, before any answer. None comes in this test, so the
    /// toggle must have gone back by the time 1.1 seconds have passed. The skill needs advanced
    /// details and a learned level for this test.
    /// </summary>
    [Fact]
    public void The_skill_toggle_reverts_if_the_server_doesnt_answer()
    {
        var skill = DataTemplate.Shipped.skillTemplates.First(static skill => skill.skillAdvancedDetails.Count > 0).index.Value;
        View<SkillDetailDialog>().Show(LocalRoleSkillValue.Of(new RoleSkillValue { SkillIndex = skill, SkillUnlockLevel = 1, SkillLearnLevel = 1 }));
        Run(0.1);
        var disableToggle = View<SkillDetailDialog>().Node.Shown<Toggle>().Single();
        disableToggle.Click();
        Assert.True(disableToggle.IsOn);
        Run(1.1);
        Assert.False(disableToggle.IsOn);
    }

    /// <summary>
    /// The message reports success but carries no text, so there is nothing to show and the earlier
    /// toast has to stay.
    /// </summary>
    [Fact]
    public void A_server_text_without_content_doesnt_replace_the_current_toast()
    {
        Toast("已分享");
        Receive(Messages.ServerText, new CommonResponse { IsOk = true });
        Run(0.1);
        Assert.Contains("已分享", Scene.Texts());
    }

    /// <summary>
    /// The first offer has no ItemData, the second has an empty one. Only the second may count,
    /// both in the search results and in the number of ended offers, which are filled by different
    /// messages.
    /// </summary>
    [Fact]
    public void Market_offers_without_an_item_are_skipped()
    {
        var list = new ExGoodsListData { ExGoodsValues = { new ExGoodsValue(), new ExGoodsValue { ItemData = new() } } };
        Open<ExchangeDialog>();
        Receive(Messages.ExchangeSearch, list);
        Receive(Messages.OldGoods, list);
        Assert.Equal((1, 1), (ExchangeManager.GetInstance().searched.goods.Count, ExchangeManager.GetInstance().endedCount.Value));
    }

    /// <summary>When other lots end or their prices change, a lot can move to another page.</summary>
    [Fact]
    public void The_bidding_dialog_stays_open_when_its_lot_moves_to_another_page()
    {
        var sword = DataTemplate.Shipped.equipmentTemplates.First().index.Value;
        Open<AuctionPanel>();
        // The second message has the same page number but holds only lot 8, so lot 7, which the
        // dialog shows, is no longer on the page.
        Receive(Messages.Auctions, Page(1, 7));
        View<AuctionBiddingDialog>().Show(View<AuctionPanel>().lots[0]);
        Receive(Messages.Auctions, Page(1, 8));
        Assert.True(View<AuctionBiddingDialog>().IsShown);

        ExAuctionGoodsData Page(int index, long id) => new()
        {
            PageIndex = index, ExAuctionShelfDatas = { new ExAuctionShelfData { Id = id, ItemIndex = sword, ItemNum = 1, LeftTimeSecond = 600 } }
        };
    }

    /// <summary>Some servers send the same item type for everything that isn't equipment.</summary>
    [Fact]
    public void Auctioned_supplies_are_shown_even_with_another_item_type()
    {
        var potion = DataTemplate.Shipped.itemTemplates.First(static item => item.itemType == ItemType.Supplies);
        Open<AuctionPanel>();
        // The tab for supplies is chosen before the message arrives, so the lot is only kept if
        // it's sorted by its template and not by the type in the message.
        Scene.Shown<Toggle>().Single(static tab => tab.Node.Texts().Contains("补给")).IsOn = true;
        Receive(Messages.Auctions, new ExAuctionGoodsData
        {
            ExAuctionShelfDatas = { new ExAuctionShelfData { Id = 7, ItemIndex = potion.index.Value, ItemType = (int)ItemType.Item, ItemNum = 3 } }
        });
        Assert.Single(View<AuctionPanel>().lots);
    }

    [Fact]
    public void An_empty_page_after_the_last_one_doesnt_say_that_nothing_is_on_sale()
    {
        Open<ExchangeOwnerDialog>();
        // An empty list with index 1 is merely a page past the end, as the first page may still
        // hold goods. The same empty list with the default index 0 means that nothing is on sale
        // at all.
        Receive(Messages.OwnGoods, new ExGoodsListData { PageIndex = 1 });
        Run(0.1);
        Assert.DoesNotContain(Scene.Texts(), static text => text.StartsWith("你还没有东西在卖"));
        Receive(Messages.OwnGoods, new ExGoodsListData());
        Run(0.1);
        Assert.Contains(Scene.Texts(), static text => text.StartsWith("你还没有东西在卖"));
    }

    /// <summary>
    /// Index 6 is shown as page 7. No message follows the reopening, so the view itself must go
    /// back to the first page. Only the texts of this view are searched, so a 7 elsewhere on the
    /// screen doesn't matter.
    /// </summary>
    [Fact]
    public void The_lists_of_own_and_public_goods_reopen_on_their_first_page()
    {
        var page = new ExGoodsListData { PageIndex = 6, ExGoodsValues = { new ExGoodsValue { ItemData = new() } } };
        foreach (var (view, message) in (ReadOnlySpan<(BaseView, Question<Int32Data, ExGoodsListData>)>)
            [(View<ExchangeOwnerDialog>(), Messages.OwnGoods), (View<ExchangePublicDialog>(), Messages.PublicGoods)])
        {
            view.Show();
            Receive(message, page);
            Assert.Contains("7", view.Node.Texts());
            view.Hide();
            view.Show();
            Assert.DoesNotContain("7", view.Node.Texts());
        }
    }

    /// <summary>
    /// The offer is opened before the client has heard of any crystals. The button must become
    /// usable through the message alone, without reopening the dialog.
    /// </summary>
    [Fact]
    public void An_open_gacha_offer_becomes_available_when_the_number_of_crystals_arrives()
    {
        View<GachaShopBuyDialog>().Show(DataTemplate.Shipped.gachaTemplates[GachaManager.ActiveGacha]!.gachaExchangeItems[0]);
        Receive(Messages.GachaShop, new Int32Array2Data { Values = { GachaManager.ActiveGacha, 100 } });
        Assert.True(View<GachaShopBuyDialog>().Node.Shown<Button>().Single(static button => button.Node.Texts().Contains("兑换")).Interactable);
    }

    [Fact]
    public void A_level_up_doesnt_repeat_the_animation_of_a_fight_result()
    {
        Open<WorldBossStateDialog>();
        WorldBossManager.GetInstance().isBossDead.Value = true;
        // Two seconds let the animation finish at full height. If the level-up played it again,
        // the scale would differ from 1.
        Run(2);
        ReceiveLevelUp();
        Assert.Equal(1, View<WorldBossStateDialog>().Node.Shown<ResultBand>().Single().Node.Scale.Y);
    }

    [Fact]
    public void A_level_up_doesnt_interrupt_typing_a_page_number_in_the_market()
    {
        Open<ExchangeDialog>();
        Receive(Messages.ExchangeSearch, new ExGoodsListData { ExGoodsValues = { new ExGoodsValue { ItemData = new() } } });
        var page = View<ExchangeDialog>().Node.Shown<TextField>().Single();
        page.Focus();
        // The field already holds the 1 of the first page, so typing 2 gives 12. A redraw that
        // rewrote the field would lose the typed digit.
        page.Type("2");
        ReceiveLevelUp();
        Assert.Equal("12", page.Text);
    }

    /// <summary>
    /// Puts the hero into the role list at level 1 first, so that the message with level 2 is a
    /// real rise for a role the client knows.
    /// </summary>
    static void ReceiveLevelUp()
    {
        var hero = new RoleStateData { Id = OwnId, MapIndex = 2, Level = 1 };
        RoleManager.GetInstance().RefreshRoleList(new RoleList { Roles = { new RoleData { StateData = hero } } });
        Receive(Messages.LevelUp, new IntArrayData { Int64Values = { OwnId }, Int32Values = { 2 } });
    }
}

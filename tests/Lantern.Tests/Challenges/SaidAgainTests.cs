/*
 * Feeds the dialogs with messages that are repeated, empty, late or incomplete, and checks what
 * they show. Hear plays the part of the server, Run lets time pass, and the texts and controls of
 * the scene are then read. Many tests send equal data twice or open a dialog again, because state
 * that is left over or a change that goes unnoticed would show there.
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

/// <summary>The server says what it has said before, or nothing at all. What the player sees is true all the same.</summary>
public sealed class SaidAgainTests : HeroOnStage
{
    [Fact]
    public void Who_meets_the_same_rivals_again_waits_for_others_as_long_as_before()
    {
        Open<ArenaSingleDialog>();
        // The 32 seconds between the rounds are longer than the countdown of 30, so it has run out
        // when the same message comes again. Equal data must start it anew.
        for (var times = 0; times < 2; times++, Run(32))
        {
            Hear(Messages.JobArena, new ArenaSameJobRoleInfo { RefreshWaitDuring = 30 });
            Run(0.1);
            // After 0.1 seconds 29.9 are left, which are shown rounded up.
            Assert.Contains("00:00:30", Scene.Texts());
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_truce_runs_evenly_however_often_it_is_told(bool isInAnotherWorld)
    {
        if (isInAnotherWorld)
            Open<AnotherWorldDialog>();
        else
            Open<ArenaTeamDialog>();
        var seen = new List<string>();
        // The server repeats the time every 23 steps, which is every 2.3 seconds, and in whole
        // seconds rounded up. With 20.45 left it says 21, and with about 18.15 left it says 19, so
        // its messages don't fit the running clock exactly.
        for (var left = 20.45; left > 10; left -= 0.1, Run(0.1))
        {
            var seconds = (int)Math.Ceiling(left);
            if (seen.Count % 23 == 0 && isInAnotherWorld)
                Hear(Messages.AnotherWorld, new AnotherWorldInfo
                {
                    TeamInfo = new()
                    {
                        StartBattleWaitSecond = seconds, RoleInfos = { Enumerable.Range(1, 4).Select(static id => new AnotherWorldRoleInfo { RoleId = id }) }
                    }
                });
            else if (seen.Count % 23 == 0)
                Hear(Messages.TeamArena, new TeamArenaInfo { TeamArenaPartyInfo = new(), ChallengeStaus = TeamArenaStatus.Truce, TruceLeftDuring = seconds });
            seen.Add(Scene.Texts().Last(static text => text.Contains("00:")));
        }
        // Each shown second has to last about ten steps of 0.1 seconds. A clock that jumps with
        // each message would make some longer or shorter. The first and the last are left out, as
        // they are cut off.
        Assert.All(seen.GroupBy(static text => text).Skip(1).SkipLast(1), static second => Assert.InRange(second.Count(), 9, 11));
    }

    [Fact]
    public void A_boss_is_hunted_without_the_player_once_the_server_says_so()
    {
        var boss = DataTemplate.Shipped.worldBossTemplates.First(static boss => !boss.hideInList && boss.mapType == MapType.OriginLand).index.Value;
        Hear(Messages.WorldBosses, new WorldBossData());
        Open<WorldBossCheckDialog>();
        // The click at the end of each round asks for a change that the server hasn't confirmed.
        // The second false is equal to the first, and still the toggle has to show it again.
        foreach (var isOn in (bool[])[false, false, true])
        {
            Hear(Messages.BossAuto, new BossAutoInfo { BossAutoValues = { new BossAutoValue { BossIndex = boss, AutoTimes = 1, IsOpenAuto = isOn } } });
            Run(0.1);
            var hunt = Scene.Shown<Toggle>().Last();
            Assert.Equal(isOn, hunt.IsOn);
            hunt.Click();
        }
    }

    [Fact]
    public void Who_comes_back_to_a_raid_looks_for_nobody()
    {
        View<RaidBossActionDialog>().Show(new() { RaidBossIndex = 1 });
        Hear(Messages.RaidBossMatch, new RaidBossMatchingData());
        View<RaidBossActionDialog>().Hide();
        // The search was shown when the dialog was hidden. Shown again for the same raid, it has
        // to offer the match anew.
        View<RaidBossActionDialog>().Show(new() { RaidBossIndex = 1 });
        Assert.Contains("开始匹配", Scene.Texts());
    }

    [Fact]
    public void Who_looks_for_boxes_again_begins_with_the_first_page()
    {
        Open<OtherMapTreasureDialog>();
        // PageIndex counts from 0 and MaxPageIndex is the last index, so 1 and 2 are shown as 2/3.
        Hear(Messages.OtherMapBoxes, new MapRoleCompleteBoxList
        {
            PageIndex = 1, MaxPageIndex = 2, MapCompleteBoxLists = { new MapCompleteBoxList { RoleId = Other, RoleName = "白露", JobIndex = 14 } }
        });
        Run(0.1);
        Assert.Equal((true, true), (Scene.Texts().Contains("2/3"), Scene.Texts().Contains("白露")));
        // The number tells that the next one is on its way.
        MapBoxManager.Turn(3);
        Assert.Contains("3/3", Scene.Texts());
        View<OtherMapTreasureDialog>().Hide();
        Open<OtherMapTreasureDialog>();
        Run(0.1);
        // Opened again, the dialog shows the first page, and the name from the old page is gone.
        Assert.Equal((true, false), (Scene.Texts().Contains("1/3"), Scene.Texts().Contains("白露")));
    }

    [Fact]
    public void A_skill_is_used_on_until_the_server_has_switched_it_off()
    {
        var skill = DataTemplate.Shipped.skillTemplates.First(static skill => skill.skillAdvancedDetails.Count > 0).index.Value;
        View<SkillDetailDialog>().Show(LocalRoleSkillValue.Of(new RoleSkillValue { SkillIndex = skill, SkillUnlockLevel = 1, SkillLearnLevel = 1 }));
        Run(0.1);
        var isOff = View<SkillDetailDialog>().Node.Shown<Toggle>().Single();
        isOff.Click();
        // The click alone doesn't turn the toggle. It still shows the old state here and changes
        // within the next 1.1 seconds.
        Assert.True(isOff.IsOn);
        Run(1.1);
        Assert.False(isOff.IsOn);
    }

    [Fact]
    public void An_answer_without_words_takes_no_others_place()
    {
        Toast("已分享");
        // This answer succeeds but carries no text, so it must not replace the message that is on
        // the screen.
        Hear(Messages.ServerText, new CommonResponse { IsOk = true });
        Run(0.1);
        Assert.Contains("已分享", Scene.Texts());
    }

    [Fact]
    public void A_listing_without_its_thing_takes_no_other_off_the_market()
    {
        // The first listing has no ItemData and is skipped. The second has it and must be counted
        // in both lists.
        var list = new ExGoodsListData { ExGoodsValues = { new ExGoodsValue(), new ExGoodsValue { ItemData = new() } } };
        Open<ExchangeDialog>();
        Hear(Messages.ExchangeSearch, list);
        Hear(Messages.OldGoods, list);
        Assert.Equal((1, 1), (ExchangeManager.GetInstance().found.goods.Count, ExchangeManager.GetInstance().endedCount.Value));
    }

    /// <summary>Others end before it, or cost more, and it stands on another page.</summary>
    [Fact]
    public void A_bid_isnt_interrupted_because_its_lot_moves_to_another_page()
    {
        var sword = DataTemplate.Shipped.equipmentTemplates.First().index.Value;
        Open<AuctionPanel>();
        Hear(Messages.Auctions, Page(1, 7));
        View<AuctionBiddingDialog>().Show(View<AuctionPanel>().lots[0]);
        // The same page now holds lot 8 instead of lot 7, for which the bidding dialog is open.
        // The dialog must not take this for the end of the auction.
        Hear(Messages.Auctions, Page(1, 8));
        Assert.True(View<AuctionBiddingDialog>().IsShown);

        ExAuctionGoodsData Page(int index, long id) => new()
        {
            PageIndex = index, ExAuctionShelfDatas = { new ExAuctionShelfData { Id = id, ItemIndex = sword, ItemNum = 1, LeftTimeSecond = 600 } }
        };
    }

    /// <summary>That they are no equipment is all that some servers say.</summary>
    [Fact]
    public void Supplies_are_auctioned_whatever_number_their_type_has()
    {
        var potion = DataTemplate.Shipped.itemTemplates.First(static item => item.itemType == ItemType.Supplies);
        Open<AuctionPanel>();
        Scene.Shown<Toggle>().Single(static tab => tab.Node.Texts().Contains("补给")).IsOn = true;
        // The message gives the general type for items, while the potion's template says supplies.
        // The lot has to stay under the tab for supplies.
        Hear(Messages.Auctions, new ExAuctionGoodsData
        {
            ExAuctionShelfDatas = { new ExAuctionShelfData { Id = 7, ItemIndex = potion.index.Value, ItemType = (int)ItemType.Item, ItemNum = 3 } }
        });
        Assert.Single(View<AuctionPanel>().lots);
    }

    [Fact]
    public void An_empty_page_behind_the_last_one_doesnt_claim_that_nothing_is_on_sale()
    {
        Open<ExchangeOwnerDialog>();
        // Index 1 is the second page. That it is empty says nothing about the first one, so the
        // hint must not appear. The next message has index 0, and there it must.
        Hear(Messages.OwnGoods, new ExGoodsListData { PageIndex = 1 });
        Run(0.1);
        Assert.DoesNotContain(Scene.Texts(), static text => text.StartsWith("你还没有东西在卖"));
        Hear(Messages.OwnGoods, new ExGoodsListData());
        Run(0.1);
        Assert.Contains(Scene.Texts(), static text => text.StartsWith("你还没有东西在卖"));
    }

    [Fact]
    public void Who_looks_at_the_public_display_or_his_own_goods_again_begins_with_the_first_page()
    {
        // Index 6 is shown as page 7, a number that must be gone when the view is opened again.
        var page = new ExGoodsListData { PageIndex = 6, ExGoodsValues = { new ExGoodsValue { ItemData = new() } } };
        foreach (var (view, message) in (ReadOnlySpan<(BaseView, Question<Int32Data, ExGoodsListData>)>)
            [(View<ExchangeOwnerDialog>(), Messages.OwnGoods), (View<ExchangePublicDialog>(), Messages.PublicGoods)])
        {
            view.Show();
            Hear(message, page);
            Assert.Contains("7", view.Node.Texts());
            view.Hide();
            view.Show();
            Assert.DoesNotContain("7", view.Node.Texts());
        }
    }

    [Fact]
    public void Who_looks_at_an_offer_before_his_crystals_are_counted_can_have_it_then()
    {
        View<GachaShopBuyDialog>().Show(DataTemplate.Shipped.gachaTemplates[GachaManager.Offered]!.gachaExchangeItems[0]);
        // The dialog was opened before this number of crystals arrived, so its button has to be
        // enabled by the message and not only on opening.
        Hear(Messages.GachaShop, new Int32Array2Data { Values = { GachaManager.Offered, 100 } });
        Assert.True(View<GachaShopBuyDialog>().Node.Shown<Button>().Single(static button => button.Node.Texts().Contains("兑换")).Interactable);
    }

    [Fact]
    public void How_a_fight_went_is_told_once_also_when_the_hero_rises_by_it()
    {
        Open<WorldBossStateDialog>();
        WorldBossManager.GetInstance().hasFallen.Value = true;
        // Gives the band with the result time to open fully. If the rise showed it anew, its scale
        // would no longer be 1 at the check.
        Run(2);
        Rise();
        Assert.Equal(1, View<WorldBossStateDialog>().Node.Shown<ResultBand>().Single().Node.Scale.Y);
    }

    [Fact]
    public void Whoever_types_a_page_of_the_market_can_go_on_when_his_hero_rises()
    {
        Open<ExchangeDialog>();
        Hear(Messages.ExchangeSearch, new ExGoodsListData { ExGoodsValues = { new ExGoodsValue { ItemData = new() } } });
        var page = View<ExchangeDialog>().Node.Shown<TextField>().Single();
        page.Focus();
        page.Type("2");
        Rise();
        // The field holds the current page, 1, and the typed 2 is added to it. The rise must not
        // reset the text to 1.
        Assert.Equal("12", page.Text);
    }

    /// <summary>
    /// Makes the hero known at level 1 and then reports level 2. The two arrays of the message
    /// belong together by position: the hero's id and his new level.
    /// </summary>
    static void Rise()
    {
        var hero = new RoleStateData { Id = Own, MapIndex = 2, Level = 1 };
        RoleManager.GetInstance().RefreshRoleList(new RoleList { Roles = { new RoleData { StateData = hero } } });
        Hear(Messages.LevelUp, new IntArrayData { Int64Values = { Own }, Int32Values = { 2 } });
    }
}

/*
 * Plays the market through the client's dialogs while RunOnServer prepares and inspects the state
 * of the server behind them. Each test enters the game with Play and seeds money, offers or bids
 * in a server session. The client learns of these changes by messages, so the tests wait with
 * WaitFor or See before they click on. Results are then compared on the client, in the bag and the
 * shown texts, and in some tests also in the server's stored data.
 */
using Lantern.Game.Combat;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Market;

/// <summary>Tests selling, buying and bidding on the market against a server.</summary>
public sealed class ExchangeTests : AccountTest
{
    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();

    /// <summary>
    /// The whole path of a sale: put the sword up, let game time pass until it is sold, collect the
    /// proceeds and compare the balance.
    /// </summary>
    [Fact]
    public void Simple_sword_is_sold_within_ten_minutes_and_paid_out()
    {
        Play();
        var sword = Named("青铜剑");
        RunOnServer(session =>
        {
            session.Role.RoleInventoryData.SpriteStones = 100;
            session.Give(sword);
        });
        // The gift reaches the client by message. Without this wait, First below could find no
        // sword in the bag and throw.
        WaitFor(() => Bag.GetTargetItemNum(sword, true) == 1 && Bag.GetSpriteStoneNum() == 100);

        ItemUtil.GetInstance().ShowItemData(Bag.GetRoleInventoryEquipmentData().First(piece => piece.ItemIndex == sword.index.Value));
        Click("交易");
        Assert.Contains("上架(--)", Texts);
        See("上架(0/5)");
        // The expected proceeds are the base price less a twentieth, in integer division: a price
        // of 1,010 gives 1,010 - 50 = 960.
        WaitFor(() => Texts.Contains($"{sword.basePrice.Value - sword.basePrice.Value / 20:N0}"));
        View<NewExchangePutDialog>().Node.Click("上架(");
        WaitFor(() => Bag.GetTargetItemNum(sword, true) == 0);

        // Time is skipped in steps of one minute, with a look at the server after each, so the
        // loop ends soon after the sale. If the sword isn't sold after ten steps, the loop just
        // ends and the next check fails.
        for (var minute = 0; minute < 10 && !HasEnded(); minute++)
            SkipMinutes(minutes: 1);
        See("已售出");
        // The proceeds are known without opening the market.
        Assert.True(ExchangeManager.GetInstance().vault.Value?.SsValue > 0);
        Click("交易");
        Click("已结束");
        See("收款");
        View<ExchangeOldItemsDialog>().Node.Click(sword.GetName());
        See("没有等着你收的东西。");
        var fee = sword.basePrice.Value / 100;
        // The balance combines the 100 stones from the start, the fee of a hundredth and the
        // proceeds. With a base price of 1,010 that is 100 - 10 + 1,010 - 50 = 1,050.
        WaitFor(() => Bag.GetSpriteStoneNum() == 100 - fee + sword.basePrice.Value - sword.basePrice.Value / 20);

        bool HasEnded()
        {
            // The result leaves the server session through this captured variable, so the method
            // relies on RunOnServer having finished the delegate when it returns.
            var isSold = false;
            RunOnServer(session => isSold = !Stalls.Own(session).Any());
            return isSold;
        }
    }

    /// <summary>
    /// The offer comes from a computer player, so the hero buys from another role and has to pay
    /// the full price.
    /// </summary>
    [Fact]
    public void Equipment_can_be_found_and_bought_on_the_market()
    {
        Play();
        var sword = Named("黑铁剑");
        var price = 0L;
        RunOnServer(session =>
        {
            session.Role.RoleInventoryData.SpriteStones = 100_000;
            var seller = session.For(ComputerPlayers.All(session)[0]);
            // The price is taken from the stored offer instead of being computed here, so the
            // label and the final balance are compared with what the server really asks for.
            price = Stalls.Offer(seller, sword, seller.Make(sword), TradeMoney.SoulStones, -10, seller.Now, TimeSpan.FromHours(1)).Price;
        });
        WaitFor(static () => Bag.GetSpriteStoneNum() == 100_000);
        Click("交易");
        See("主手");

        Click("主手");
        See("黑铁剑");
        WaitFor(() => Texts.Contains("-50%"));
        Click("黑铁剑");
        See("公示");
        // Both conditions are needed: the price can be visible before a row is, and First in the
        // next line throws if there is no row.
        WaitFor(() => Texts.Contains($"{price:N0}") && View<ExchangeDialog>().Node.Shown<GoodsRow>().Any());
        View<ExchangeDialog>().Node.Shown<GoodsRow>().First().GetComponent<Button>()!.Click();
        Assert.True(View<EquipmentDialog>().IsShown);

        View<EquipmentDialog>().Node.Click("购买");
        See("即将购买");
        Click("确定");
        // Payment and delivery are awaited together, so the test passes only when the sword is in
        // the bag and exactly the price is gone from the 100,000 stones.
        WaitFor(() => Bag.GetTargetItemNum(sword, true) == 1 && Bag.GetSpriteStoneNum() == 100_000 - price);
    }

    /// <summary>The player doesn't have to choose the currency first.</summary>
    [Fact]
    public void Items_that_are_only_sold_for_gems_are_shown_at_once()
    {
        Play();
        var stone = Named("重铸石");
        RunOnServer(session =>
        {
            // Offers of this item that already exist could be in another currency, so they are
            // removed. ToList completes the search before the first removal changes the stored
            // data.
            foreach (var old in session.AllReadOnly<ExGoodsValue>().Where(goods => goods.ItemData.ItemIndex == stone.index.Value).ToList())
                session.Remove(old.Id);
            var seller = session.For(ComputerPlayers.All(session)[0]);
            Stalls.Offer(seller, stone, seller.Make(stone, 7), TradeMoney.Gems, 0, seller.Now, TimeSpan.FromHours(1));
        });
        Click("交易");
        See("主手");
        View<ExchangeDialog>().Node.Shown<Toggle>().Single(static tab => tab.Node.Texts().Contains("材料")).Click();
        Click("强化");
        See("原石");
        Click("其他");
        See("重铸石");
        Click("重铸石");
        // The amount 7 is the one passed to Make above, which ties the row to this offer.
        See("重铸石 x7");
    }

    /// <summary>Most items are only sold for soul stones. The item that was shown before doesn't decide the currency.</summary>
    [Fact]
    public void Quick_purchase_shows_offers_in_the_currency_they_are_sold_for()
    {
        Play();
        var ore = Named("铁矿石");
        RunOnServer(session =>
        {
            var seller = session.For(ComputerPlayers.All(session)[0]);
            Stalls.Offer(seller, ore, seller.Make(ore, 7), TradeMoney.SoulStones, 0, seller.Now, TimeSpan.FromHours(1));
        });
        // Showing and hiding another item first gives the dialog a chance to keep that item's
        // currency, which must not affect the ore.
        View<FastBuyItemDialog>().Show(Named("乾坤袋"));
        View<FastBuyItemDialog>().Hide();
        View<FastBuyItemDialog>().Show(ore);
        See("铁矿石 x7");
    }

    [Fact]
    public void Withdrawing_an_item_that_was_just_sold_does_not_withdraw_another()
    {
        Play();
        RunOnServer(static session =>
        {
            // The offers are made with the hero's own session, so they appear in the owner dialog
            // and can be withdrawn there.
            foreach (var name in (string[])["青铜剑", "黑铁剑"])
                Stalls.Offer(session, Named(name), session.Make(Named(name)), TradeMoney.SoulStones, 3, session.Now, TimeSpan.FromHours(1));
        });
        Open<ExchangeOwnerDialog>();
        WaitFor(static () => Rows().Count == 2);
        // The ids are remembered now because the rows move up: once the first offer is gone,
        // Rows()[0] is the other item.
        var (sold, kept) = (Rows()[0].Item.Id, Rows()[1].Item.Id);
        Rows()[0].GetComponent<Button>()!.Click();
        See("确定下架吗");
        RunOnServer(session =>
        {
            // The offer disappears on the server while its confirmation is still open on the
            // client. A confirmation that went by the position of the row would now withdraw the
            // wrong item.
            session.Remove(sold);
            Exchange.SendChanged(session);
        });
        WaitFor(static () => Rows().Count == 1);
        Click("确定");
        See("已出售");
        // The other offer must still be stored, and be the only one left.
        RunOnServer(session => Assert.Equal(kept, Assert.Single(Stalls.Own(session)).Id));

        static List<GoodsRow> Rows() => [.. View<ExchangeOwnerDialog>().Node.Shown<GoodsRow>()];
    }

    [Fact]
    public void Open_bidding_dialog_shows_the_current_price_of_its_lot()
    {
        Play();
        var lotId = 0L;
        RunBoth(1);
        RunOnServer(static session =>
        {
            session.Account.Gems = 5000;
            // Adding zero leaves the balance at 5000, the number that the wait below expects on
            // the client.
            session.Give(Money.Gems, 0);
        });
        WaitFor(static () => Bag.roleInventoryData.Value.Gem == 5000);
        Click("交易");
        Click("拍卖");
        WaitFor(static () => View<AuctionPanel>().lots.Count > 0);
        var shown = View<AuctionPanel>().lots.Last();
        View<AuctionBiddingDialog>().Show(shown);
        lotId = shown.Data.Id;

        RunOnServer(session =>
        {
            // A computer player outbids the lot while its dialog is open, so the dialog must
            // follow the message instead of keeping the price it was opened with.
            var storedLot = session.Get<Lot>(lotId);
            (storedLot.BidderId, storedLot.BiddingPrice) = (ComputerPlayers.All(session)[0], storedLot.BiddingPrice + 17);
            Auctions.SendChanged(session);
        });
        // The object in the dialog is expected to hold the price from before the change, hence the
        // addition: a lot at 300 must now show 317 in front of the arrow.
        See($"{shown.Data.BiddingPrice + 17:N0} →");
        View<AuctionBiddingDialog>().Node.Click("出价");
        See("你领先");
        RunOnServer(session =>
        {
            var storedLot = session.Get<Lot>(lotId);
            Assert.Equal(session.RoleId, storedLot.BidderId);
            // The whole bid is taken from the gems at once. A bid of 400 leaves 4,600.
            Assert.Equal(5000 - storedLot.BiddingPrice, session.Owned(Money.Gems));
        });
        View<AuctionBiddingDialog>().Hide();
        View<AuctionPanel>().Back();
        // Going back must hide the auction and show the exchange dialog again, and both are
        // compared in one step.
        Assert.Equal((false, true), (View<AuctionPanel>().IsShown, View<ExchangeDialog>().IsShown));
    }

    /// <summary>
    /// Searches the items before the equipment and returns the first exact match. An unknown name
    /// throws, so a renamed template fails the test at its start.
    /// </summary>
    static ItemTemplate Named(string name) => DataTemplate.Shipped.itemTemplates.Concat(DataTemplate.Shipped.equipmentTemplates)
        .First(item => item.name == name);

    /// <summary>
    /// Returns only when the hero's equipment has arrived and its fighter exists. Tests that click
    /// or change the bag earlier would race against loading.
    /// </summary>
    void Play()
    {
        StartWithNewHero();
        Click("进入游戏");
        WaitFor(static () => RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Count > 0 && PlayerRoleUtil.GetInstance().GetCombat() is not null);
    }
}

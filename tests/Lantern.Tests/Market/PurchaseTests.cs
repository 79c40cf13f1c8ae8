/*
 * Buys gems through PayUtilsV5 from a simulated store and compares the gems on the server before
 * and after. Store hands each paid order to the callback it got in Connect and keeps it in
 * OpenOrders until Confirm succeeds, so that list tells whether the client has confirmed. The
 * tests enter the world first and then set the service, because the purchase is credited to the
 * signed-in account.
 */
using Lantern.Game.Market;
using Lantern.Game.Platform;
using Lantern.Tests.Account;

namespace Lantern.Tests.Market;

/// <summary>Tests that a purchase is delivered exactly once, to the account that has paid, even if messages get lost.</summary>
public sealed class PurchaseTests : AccountTest
{
    [Fact]
    public void Purchase_is_delivered_once_even_if_its_confirmation_was_lost()
    {
        EnterWorld();
        var store = new Store();
        PayUtilsV5.GetInstance().Service = store;
        var before = Gems();
        // The server delivers the gems, but the confirmation doesn't reach the store.
        store.LosesConfirmations = true;
        PayUtilsV5.GetInstance().OnPurchase("gems_1");
        See("Confirmation failed - Product: 'gems_1'");
        Assert.Equal(before + 60, Gems());
        // The failed confirmation leaves the order open, which is the state that the restart below
        // needs.
        Assert.Single(store.OpenOrders);

        // After a restart, the store reports the open order again.
        store.LosesConfirmations = false;
        // Only the game restarts. The same store object is set again, so its open order survives
        // as it would in a real store.
        OpenGame();
        PayUtilsV5.GetInstance().Service = store;
        Click("继续游戏");
        See("小灯\n");
        Click("进入游戏");
        See("希初村");
        WaitFor(() => store.OpenOrders.Count == 0, "The order was never confirmed.");
        // The order was reported twice but is worth 60 gems once, so the server has to recognize
        // it.
        Assert.Equal(before + 60, Gems());
    }

    /// <summary>The device remembers the account of each order. Here it is one that the server doesn't know.</summary>
    [Theory]
    [InlineData(ReceiptKind.Google)]
    [InlineData(ReceiptKind.Apple)]
    public void Order_of_another_account_is_not_delivered_to_this_one(ReceiptKind receipt)
    {
        EnterWorld();
        var (store, before) = (new Store { Receipt = receipt }, Gems());
        PayUtilsV5.GetInstance().Service = store;
        // This must be stored before the purchase. The store's list is still empty, so the first
        // order gets the id "order 0", and its key is "order_" followed by that id.
        Game.App.Preferences.SetString("order_order 0", "777 888");
        PayUtilsV5.GetInstance().OnPurchase("gems_1");
        See("验证失败!");
        Assert.Equal(before, Gems());
        // An order that isn't delivered must not be confirmed either, or its real owner could no
        // longer receive it.
        Assert.Single(store.OpenOrders);
    }

    [Fact]
    public void Local_store_sells_again_after_the_clock_was_years_ahead()
    {
        EnterWorld();
        PayUtilsV5.GetInstance().Service = new LocalStore();
        var (before, now) = (Gems(), Time.Now);
        // The first purchase is made 20 years ahead and the second at the old time. The second
        // must still count as a new order, so the total rises by 60 + 60 = 120.
        Time.Now = now.AddYears(20);
        PayUtilsV5.GetInstance().OnPurchase("gems_1");
        WaitFor(() => Gems() == before + 60);
        Time.Now = now;
        PayUtilsV5.GetInstance().OnPurchase("gems_1");
        WaitFor(() => Gems() == before + 120);
    }

    [Fact]
    public void Missing_store_or_refused_purchase_leaves_no_waiting_dialog()
    {
        EnterWorld();
        // No service has been set yet, so this purchase meets a device without a store.
        PayUtilsV5.GetInstance().OnPurchase("gems_1");
        See("此设备没有商店");
        PayUtilsV5.GetInstance().Service = new Store { Refusal = "UserCancelled" };
        PayUtilsV5.GetInstance().OnPurchase("gems_1");
        See("OnPurchaseFailed:UserCancelled");
        Assert.False(View<PayRequireDialog>().IsShown);
    }

    /// <summary>
    /// Reads the server's number instead of the client's, so a wrong display can't hide a missing
    /// or double delivery.
    /// </summary>
    long Gems()
    {
        var gems = 0L;
        RunOnServer(session => gems = session.Account.Gems);
        return gems;
    }

    /// <summary>
    /// The simulated store completes each call at once. Its settings decide whether it refuses
    /// purchases or loses confirmations.
    /// </summary>
    sealed class Store : IStore
    {
        Action<StoreOrder> onPaid = static _ => { };

        public List<StoreOrder> OpenOrders { get; } = [];
        public string? Refusal { get; init; }
        public bool LosesConfirmations { get; set; }
        public ReceiptKind Receipt { get; init; } = ReceiptKind.Google;

        public Task Connect(Action<StoreOrder> onPaid, Action<string> onDisconnected)
        {
            this.onPaid = onPaid;
            return Task.CompletedTask;
        }

        public Task FetchOpenOrders()
        {
            OpenOrders.ForEach(onPaid);
            return Task.CompletedTask;
        }

        public Task Purchase(string productId)
        {
            // Thrown before an order is added, so a refused purchase leaves nothing open.
            if (Refusal is not null)
                throw new StoreException(Refusal);
            // Apple's orders don't always name the product.
            OpenOrders.Add(new StoreOrder($"order {OpenOrders.Count}", Receipt == ReceiptKind.Apple ? "" : productId, "secret"));
            // The order has to be in the list before the callback runs, since a confirmation
            // removes it from there.
            onPaid(OpenOrders[^1]);
            return Task.CompletedTask;
        }

        public Task Confirm(StoreOrder order)
        {
            // Thrown before the removal, so the order stays open and FetchOpenOrders reports it
            // again.
            if (LosesConfirmations)
                throw new IOException("offline");
            OpenOrders.Remove(order);
            return Task.CompletedTask;
        }
    }
}

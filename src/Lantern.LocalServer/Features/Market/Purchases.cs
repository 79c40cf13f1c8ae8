namespace Lantern.LocalServer.Features;

/// <summary>
/// Credits orders from an app store, each only once, to the account and role that paid. The server can't check a payment with the store. So it
/// only credits an account that is in the game, and on average one order a day, which is as much as the local store sells. A pass is a
/// product that starts VIP services for 30 days and sends a letter with gifts for each of these days, even if the player is away.
/// </summary>
static class Purchases
{
    const int PassDays = 30;

    public static void Add(Routes routes)
    {
        routes.OnJson<GooglePayment>("ApiGemCheckOderGoogle",
            static (session, order) => Deliver(session, order.OrderID, order.ProductId, order.AccountId, order.RoleId));
        routes.OnJson<ApplePayData>("ApiGemCheckOder",
            static (session, order) => Deliver(session, order.TransactionID, order.ProductId, order.AccountId, order.RoleId));
        routes.EverySecond(SendPassLetters);
    }

    static object Deliver(Session session, string order, string product, long accountId, long roleId)
    {
        var orders = session.Get<Orders>(accountId);
        if (order == "" || session.Get<Account>(accountId).Id != accountId || !session.Get<Account>(accountId).Roles.Contains(roleId)
            || session.Data.gemStoreItems.FirstOrDefault(item => item.productId == product) is not { } bought)
            throw new Refusal(404);
        if (!orders.Delivered.Add(order))
            return "";
        if (!session.Players.Any(player => player.AccountId == accountId))
            throw new Refusal(401);
        // An order made just before midnight may arrive after it. It must not use up the one order of the new day.
        // A day that is still to come was noted while the clock was ahead.
        orders.Day = Math.Max(orders.Day > session.Today ? 0 : orders.Day + 1, session.Today - 1);
        if (orders.Day > session.Today)
            throw new Refusal(429);
        var role = session.For(roleId);
        role.Give(Money.Gems, bought.gems.Value);
        foreach (var gift in bought.obtainItemValues.Where(static gift => !gift.daily))
            role.GiveOrMail(gift.itemTemplate, gift.number.Value);
        // First send the due letters of earlier passes. Those of the new pass start tomorrow.
        SendPassLetters(role);
        if (bought.vipType.Value == 0)
            return "";
        // The day of the last letters lies in the future if the clock was ahead. That must not delay the next letters.
        var passes = role.Get<Passes>(accountId);
        passes.Day = Math.Min(passes.Day, Vip.LastDay(role, bought.vipType.Value));
        foreach (var service in (int[])[VipTypes.VIPAutoPotion, VipTypes.VIPOffLineHunter, bought.vipType.Value])
            Vip.Extend(role, service, PassDays);
        return "";
    }

    internal static void SendPassLetters(Session session)
    {
        var passes = session.Get<Passes>(session.AccountId);
        // If the clock was set back, don't send any letters twice.
        if (passes.Day >= session.Today)
            return;
        foreach (var pass in session.Data.gemStoreItems.Where(static item => item.vipType.Value > 0))
            for (var day = passes.Day + 1; passes.Day > 0 && day <= session.Today && Vip.RunsOn(session, pass.vipType.Value, day); day++)
                Mails.Send(session, DisplayLanguage.GetWord(pass.title, session.Language), "", pass.obtainItemValues.Where(static gift => gift.daily)
                    .Select(static gift => (gift.itemTemplate, gift.number.Value, false)));
        passes.Day = session.Today;
    }

    sealed class Orders
    {
        public HashSet<string> Delivered = [];

        /// <summary>The last day for which an order was credited, counted like <see cref="Session.Today"/>.</summary>
        public int Day;
    }

    /// <summary>The last day for which letters were sent, counted like <see cref="Session.Today"/>.</summary>
    sealed class Passes
    {
        public int Day;
    }

    sealed record GooglePayment(string ProductId, string Token, string OrderID, long AccountId, long RoleId);

    sealed record ApplePayData(long AccountId, long RoleId, string Receipt, string TransactionID, string ProductId);
}

namespace Lantern.LocalServer.Features;

/// <summary>
/// What was paid for in a store. An order is credited once, to the account and role that paid, however often it is shown. Nobody can ask the
/// store here, so only who plays is credited, and as often as this machine's own store sells: once a day. A pass starts its service, and
/// sends a letter for each day on which it runs, also for the days that its player was away.
/// </summary>
static class Purchases
{
    const int PassDays = 30;

    public static void Add(Routes routes)
    {
        routes.OnRecord<GooglePayment>("ApiGemCheckOderGoogle",
            static (session, order) => Deliver(session, order.OrderID, order.ProductId, order.AccountId, order.RoleId));
        routes.OnRecord<ApplePayData>("ApiGemCheckOder",
            static (session, order) => Deliver(session, order.TransactionID, order.ProductId, order.AccountId, order.RoleId));
        routes.EverySecond(SendLetters);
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
        // One bought just before midnight may be shown after it, and leaves the new day its own.
        orders.Day = Math.Max(orders.Day + 1, session.Today - 1);
        if (orders.Day > session.Today)
            throw new Refusal(429);
        var role = session.For(roleId);
        role.Give(Money.Gems, bought.gems.Value);
        foreach (var gift in bought.obtainItemValues.Where(static gift => !gift.daily))
            role.GiveOrMail(gift.itemTemplate, gift.number.Value);
        // What the old ones still owe comes first: the new one sends its letters from tomorrow on.
        SendLetters(role);
        if (bought.vipType.Value == 0)
            return "";
        // A clock that once ran ahead doesn't keep them back.
        var passes = role.Get<Passes>(accountId);
        passes.Day = Math.Min(passes.Day, Vip.LastDay(role, bought.vipType.Value));
        foreach (var service in (int[])[VipTypes.VIPAutoPotion, VipTypes.VIPOffLineHunter, bought.vipType.Value])
            Vip.Extend(role, service, PassDays);
        return "";
    }

    internal static void SendLetters(Session session)
    {
        var passes = session.Get<Passes>(session.AccountId);
        // A clock that was set back brings none of them again.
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

        /// <summary>Up to this day each has had its order.</summary>
        public int Day;
    }

    /// <summary>The last day whose letters were sent.</summary>
    sealed class Passes
    {
        public int Day;
    }

    sealed record GooglePayment(string ProductId, string Token, string OrderID, long AccountId, long RoleId);

    sealed record ApplePayData(long AccountId, long RoleId, string Receipt, string TransactionID, string ProductId);
}

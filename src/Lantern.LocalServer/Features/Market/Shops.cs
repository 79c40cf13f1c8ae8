namespace Lantern.LocalServer.Features;

/// <summary>Shops with fixed offers. Some have a purchase limit for each account or role.</summary>
static class Shops
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.BuyLimit, (session, request) =>
        {
            var offer = GetOffer(session, request);
            var limits = Limits(session, request, offer).ToList();
            var (left, resetsAt) = limits.Count > 0 ? limits.Min(limit => (limit.Left, limit.ResetsAt)) : (offer.MaxAtOnce, 0);
            return new Int32Array2Data { Values = { request.Values.Take(3), left, (int)session.SecondsUntil(resetsAt) } };
        });
        routes.On(Messages.ShopPurchase, Buy);
    }

    static void Buy(Session session, Int32Array2Data request)
    {
        var (offer, times) = (GetOffer(session, request), request.Values.ElementAtOrDefault(3));
        if (times < 1 || times > (offer.itemTemplate is EquipmentTemplate ? 1 : offer.IsLimited ? int.MaxValue : offer.MaxAtOnce))
            throw new Refusal(400);
        if (offer.hasItHide && session.Bag(offer.itemTemplate.itemType).Any(item => item.ItemIndex == offer.itemTemplate.index.Value))
            throw new Refusal("已拥有");
        if (offer.GuildLevelRequire.Value > (Guilds.Find(session)?.Level ?? 0))
            throw new Refusal("公会等级不足");
        foreach (var limit in Limits(session, request, offer))
            limit.AddPurchases(times);
        session.Pay(offer.Cost ?? throw new Refusal(404), times);
        session.Give(offer.itemTemplate, checked(Math.Max(1, offer.num.Value) * times), offer.isBinding);
    }

    /// <summary>Returns the requested offer. The request begins with the shop, the item and its type.</summary>
    static ShopItemDetail GetOffer(Session session, Int32Array2Data request) =>
        request.Values is [var shop, var item, var type, ..]
        && session.Data.shopTemplates[shop]?.shopItemDetails.Find(offer =>
            !offer.hide && offer.itemTemplate.index.Value == item && (int)offer.itemTemplate.itemType == type) is { } offer
            ? offer
            : throw new Refusal(404);

    static IEnumerable<Limit> Limits(Session session, Int32Array2Data request, ShopItemDetail offer)
    {
        var key = string.Join(' ', request.Values.Take(3));
        if (offer.AccountDailyLimit.Value > 0)
            yield return new(session, session.AccountId, $"{key} daily", offer.AccountDailyLimit.Value, 1);
        if (offer.AccountLimit.Value > 0)
            yield return new(session, session.AccountId, key, offer.AccountLimit.Value, 0);
        if (offer.RoleLimit.Value > 0)
            yield return new(session, session.RoleId, key, offer.RoleLimit.Value, offer.RoleLimitDays.Value);
    }

    /// <summary>A limit on the purchases within a number of days, the first of which is the day of the first purchase. 0 days = never reset.</summary>
    readonly struct Limit(Session session, long owner, string key, int max, int days)
    {
        public int Left => Math.Max(0, max - (Current?.Times ?? 0));
        public long ResetsAt => Current?.ResetsAt ?? 0;

        Purchase? Current => session.Get<Purchases>(owner).Of.GetValueOrDefault(key) is { } bought
            // One hour more, because the day on which summer time ends has 25 hours.
            && (bought.ResetsAt == 0 || session.IsStillAhead(bought.ResetsAt, TimeSpan.FromHours(days * 24 + 1))) ? bought : null;

        public void AddPurchases(int times)
        {
            if (times > Left)
                throw new Refusal("次数不足");
            var bought = Current ?? new Purchase { ResetsAt = days > 0 ? session.Now + session.SecondsUntilMidnight(days) * 1000 : 0 };
            bought.Times += times;
            session.Get<Purchases>(owner).Of[key] = bought;
        }
    }

    sealed class Purchases
    {
        public Dictionary<string, Purchase> Of = [];
    }

    sealed class Purchase
    {
        public int Times;
        public long ResetsAt;
    }
}

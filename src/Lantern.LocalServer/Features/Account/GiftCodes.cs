/*
 * Looks up the upper-cased code in the templates and hands out its gifts. The used codes and the
 * last attempt are in one record per account, so its roles share them.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Gift codes, each valid once per account. The client may repeat a request, so the same code is ignored for a second.</summary>
static class GiftCodes
{
    static readonly TimeSpan repeatTime = TimeSpan.FromSeconds(1);

    public static void Add(Routes routes) => routes.On(Messages.GiftCode, Redeem);

    static void Redeem(Session session, StringArrayData request)
    {
        var code = request.Values.FirstOrDefault("").ToUpperInvariant();
        var used = session.Get<UsedCodes>(session.AccountId);
        // An ignored repeat doesn't renew LastAt. Of requests at 0, 600 and 1100 ms, the second is
        // dropped and the third is handled again.
        if (used.Last == code && session.Now - used.LastAt < repeatTime.TotalMilliseconds)
            return;
        (used.Last, used.LastAt) = (code, session.Now);
        if (session.Data.giftCodeTemplates.FirstOrDefault(known => known.code == code) is not { } gift)
        {
            session.Say("没有这个礼包码");
            return;
        }
        // Add returns false for a code that is already in the set, so this line both checks and
        // records the use.
        if (!used.Codes.Add(code))
        {
            session.Say("这个礼包码已经用过了");
            return;
        }
        foreach (var (item, number) in gift.gifts.Select(static part => (part.key, part.value.Value)))
            session.GiveOrMail(item, number);
        session.Say("兑换成功");
    }

    sealed class UsedCodes
    {
        public HashSet<string> Codes = [];
        public string Last = "";
        public long LastAt;
    }
}

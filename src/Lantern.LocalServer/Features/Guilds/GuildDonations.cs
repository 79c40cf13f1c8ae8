/*
 * Lets members pay for donations, which reward them with coins and their guild with experience.
 * Donate handles the request, TryAdd checks and counts it in the GuildMember, and AddExp raises
 * the guild's level.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Donations of the members, which give their guild experience. Each kind has a daily limit.</summary>
static class GuildDonations
{
    public static void Add(Routes routes) => routes.On(Messages.GuildDonation, Donate);

    static void Donate(Session session, Int32Data kind)
    {
        var guild = Guilds.Of(session);
        var donation = GuildDonation.Find(kind.Value) ?? throw new Refusal(404);
        if (!TryAdd(session, guild, donation, session.Today))
            throw new Refusal("次数不足");
        session.Pay(donation == GuildDonation.OfGems ? Money.Gems : Money.SoulStones, donation.Price(session.Role.StateData.Level));
        session.Give(session.Data.itemTemplates[GuildDonation.CoinItem]!, donation.Coins);
        session.Send(Messages.GuildExp, donation.Exp);
    }

    /// <summary>Counts a donation. Returns false if the member has reached the limit for that day.</summary>
    public static bool TryAdd(Session session, Guild guild, GuildDonation donation, int day)
    {
        var member = session.Get<GuildMember>();
        // The counts are reset only when a donation comes on another day. The total Contribution
        // stays.
        if (member.Day != day)
        {
            (member.Day, member.ContributionToday) = (day, 0);
            member.Donations.Clear();
        }
        var times = member.Donations.GetValueOrDefault(donation.Id);
        if (times >= donation.TimesPerDay)
            return false;
        member.Donations[donation.Id] = times + 1;
        member.Contribution += donation.Exp;
        member.ContributionToday += donation.Exp;
        AddExp(guild, donation.Exp);
        return true;
    }

    public static void AddExp(Guild guild, long exp)
    {
        guild.Exp += exp;
        // One gift can raise several levels, and the rest is kept. If levels 1 and 2 need 100 and
        // 200, then 350 leads to level 3 with 50. Where no further level exists, null ends the
        // loop and experience just adds up.
        while (GuildRules.GetLevelUpExp(guild.Level) is { } needed && guild.Exp >= needed)
            (guild.Level, guild.Exp) = (guild.Level + 1, guild.Exp - needed);
    }
}

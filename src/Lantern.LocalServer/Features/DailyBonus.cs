namespace Lantern.LocalServer.Features;

/// <summary>The calendar of gifts for signing in.</summary>
static class DailyBonus
{
    const int Claimable = 1;

    public static void Add(Routes routes) => routes.On(Messages.DailyBonusCount, session =>
        session.Get<DailyLoginBonusData>().DailyLoginBonusValues.Count(static day => day.Status == Claimable));
}

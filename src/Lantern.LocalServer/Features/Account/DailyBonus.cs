namespace Lantern.LocalServer.Features;

/// <summary>
/// The calendar of sign-in gifts, at most one a day. A missed day delays the gifts but skips none. After the final gift, the calendar starts
/// over. Gifts that were claimed while the computer's clock was ahead can delay later gifts by as many days.
/// </summary>
static class DailyBonus
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.DailyBonus, Calendar);
        routes.On(Messages.DailyBonusClaim, Claim);
        routes.On(Messages.DailyBonusCount, CountClaimable);
        routes.AtMidnight(SendState);
    }

    static Int32Data CountClaimable(Session session) => IsClaimable(session) ? 1 : 0;

    static bool IsClaimable(Session session) =>
        SignInsOf(session) is var signIns && session.Today != signIns.LastDay && signIns.Count <= session.Today - signIns.FirstDay;

    static SignIns SignInsOf(Session session)
    {
        var signIns = session.Get<SignIns>();
        // The first day is unknown in new records, and in worlds saved by older versions.
        if (signIns.FirstDay == 0)
            signIns.FirstDay = session.Today - signIns.Count;
        signIns.FirstDay = Math.Min(signIns.FirstDay, session.Today);
        return signIns;
    }

    static SignInTemplate TemplateOf(Session session) => session.Data.signInTemplates.First();

    /// <summary>Returns the number of claimed gifts in the calendar. A complete calendar stays visible until the next gift can be claimed.</summary>
    static int CountClaimed(Session session)
    {
        var (count, days) = (session.Get<SignIns>().Count, TemplateOf(session).days.Count);
        return count > 0 && count % days == 0 && !IsClaimable(session) ? days : count % days;
    }

    static DailyLoginBonusData Calendar(Session session)
    {
        var (claimed, isClaimable) = (CountClaimed(session), IsClaimable(session));
        return new DailyLoginBonusData
        {
            DailyLoginBonusValues =
            {
                TemplateOf(session).days.Select((day, index) => new DailyLoginBonusValue
                {
                    ItemIndex = day.key.index.Value,
                    ItemType = (int)day.key.itemType,
                    ItemNumber = day.value.Value,
                    Status = index < claimed ? (int)DailyBonusStatus.Claimed
                        : index == claimed && isClaimable ? (int)DailyBonusStatus.Claimable : (int)DailyBonusStatus.Upcoming,
                }),
            },
        };
    }

    /// <summary>Gives today's gift. A repeated request gives nothing more.</summary>
    static void Claim(Session session)
    {
        if (IsClaimable(session))
        {
            var gift = TemplateOf(session).days[CountClaimed(session)];
            session.Give(gift.key, gift.value.Value);
            var signIns = session.Get<SignIns>();
            (signIns.Count, signIns.LastDay) = (signIns.Count + 1, session.Today);
        }
        SendState(session);
    }

    static void SendState(Session session)
    {
        session.Send(Messages.DailyBonus, Calendar(session));
        session.Send(Messages.DailyBonusCount, CountClaimable(session));
    }

    sealed class SignIns
    {
        public int Count;
        public int LastDay;

        /// <summary>The day from which on the role can claim one gift a day, counted like <see cref="Session.Today"/>.</summary>
        public int FirstDay;
    }
}

namespace Lantern.LocalServer.Features;

/// <summary>Pays a player for the time away, as if the hero had kept fighting. The amount is the estimate shown for the place.</summary>
static class Absences
{
    static readonly TimeSpan updateInterval = TimeSpan.FromSeconds(30);
    static readonly TimeSpan minAbsence = TimeSpan.FromMinutes(5);

    /// <summary>Maximum time that is paid, counted from the beginning of the absence. A longer absence is more likely a wrong clock.</summary>
    static readonly TimeSpan maxAbsence = TimeSpan.FromDays(30);

    public static void Add(Routes routes) => routes.EverySecond(session =>
    {
        var presence = session.Get<Presence>();
        var away = session.Now - presence.SeenAt;
        if (IsReturning(session))
        {
            Mails.ExtendLifetimes(session, TimeSpan.FromMilliseconds(away));
            PartyInvitations.ExtendStays(session);
            PayAbsence(session, presence, away);
        }
        else if (away <= -minAbsence.TotalMilliseconds)
        {
            presence.LivedBefore = Math.Min(presence.LivedBefore - away, (long)maxAbsence.TotalMilliseconds);
            // Markets and daily limits follow the clock, so they wait until it has caught up.
            session.Say("电脑的时钟调回去了:什么都没丢,只是有些东西要多等一会儿。");
        }
        presence.Place = Maps.Destination(session);
        if (Math.Abs(away) < updateInterval.TotalMilliseconds)
            return;
        presence.SeenAt = session.Now;
        PartyInvitations.EndWaits(session);
    });

    public static long SeenAt(Session session) => session.Get<Presence>().SeenAt;

    /// <summary>Returns whether the player has just come back, and hasn't been paid for the absence yet.</summary>
    public static bool IsReturning(Session session) => SeenAt(session) is > 0 and var seenAt && session.Now - seenAt >= minAbsence.TotalMilliseconds;

    static void PayAbsence(Session session, Presence presence, long away)
    {
        var repeatedTime = Math.Min(away, presence.LivedBefore);
        presence.LivedBefore -= repeatedTime;
        var paidTime = Math.Min(away, (long)maxAbsence.TotalMilliseconds) - repeatedTime;
        if (paidTime >= minAbsence.TotalMilliseconds)
            PayIncome(session, session.Data.mapNodeTemplates[presence.Place] ?? Maps.PlaceOf(session),
                TimeSpan.FromMilliseconds(away - repeatedTime), TimeSpan.FromMilliseconds(paidTime));
    }

    static void PayIncome(Session session, MapNodeTemplate place, TimeSpan away, TimeSpan paidTime)
    {
        var state = session.Role.StateData;
        var estimate = IncomeEstimate.Of(place, state.Level, state.AttackPower);
        if (estimate.Kills == 0)
            return;
        var leftAt = session.Now - (long)away.TotalMilliseconds;
        var hours = paidTime.TotalHours;
        var turns = (int)Math.Min(int.MaxValue, estimate.Kills * hours);
        var stoneShare = double.Lerp(IncomeEstimate.ShareWithoutService, 1, Vip.ActiveShare(session, VipTypes.VIPOffLineHunter, leftAt, paidTime));
        var income = new RoleOfflineIncome
        {
            OfflineDuring = (long)away.TotalSeconds,
            SsValue = (long)(estimate.SpriteStones * hours * stoneShare),
            SoulValue = (long)(estimate.Souls * hours),
            ExpValue = (long)(estimate.Exp * hours),
            SsAdditionScale = Bonuses.During(session, StateType.SoulStoneAddition, leftAt, paidTime),
            ExpAdditionScale = Bonuses.During(session, StateType.ExpAddition, leftAt, paidTime),
            ChallengeTimes = ChallengePoints.Change(session, Math.Max(0, place.challengeValueModify.Value) * turns),
        };
        session.Give(Money.SoulStones, AddBonus(income.SsValue, income.SsAdditionScale));
        session.Give(Money.Souls, income.SoulValue);
        session.Give(Money.Experience, AddBonus(income.ExpValue, income.ExpAdditionScale));
        foreach (var (item, number, isBound) in RollLoot(session, place, turns))
        {
            session.GiveOrMail(item, number, isBound);
            income.RewardItemValues.Add(new RewardItemValue
            {
                ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNum = number, IsBound = isBound
            });
        }
        session.Send(Messages.OfflineIncome, income);
    }

    /// <summary>Adds a bonus, rounded like in the client.</summary>
    static long AddBonus(long amount, float bonus) => amount + (long)MathF.Round(amount * bonus);

    /// <summary>Returns the loot of an absence, with one entry for each item. Of the same equipment there is only one piece.</summary>
    static IEnumerable<(ItemTemplate Item, int Number, bool IsBound)> RollLoot(Session session, MapNodeTemplate place, int turns)
    {
        var turnValues = place.spawnDetail.turnValues;
        var loot = new List<(ItemTemplate Item, int Number, bool IsBound)>();
        foreach (var group in turnValues.SelectMany(static turn => turn.dropDetail.dropInfoValues))
            for (var times = Drops.RoundAtRandom(session.Random, group.dropValue.Value * turns / turnValues.Count); times > 0; times--)
                loot.Add(Drops.Pick(session.Random, group.dropInfoWeightValues));
        return loot.GroupBy(static drop => (drop.Item, drop.IsBound))
            .Select(static drops => (drops.Key.Item, drops.Key.Item is EquipmentTemplate ? 1 : drops.Sum(static drop => drop.Number), drops.Key.IsBound))
            .BestFirst();
    }

    sealed class Presence
    {
        public long SeenAt;

        /// <summary>The last place or destination of the role. The role counts as having fought there while the player was away.</summary>
        public int Place;

        /// <summary>Milliseconds by which the clock was set back. This time was already played or paid, so it is subtracted from the next absences.</summary>
        public long LivedBefore;
    }
}

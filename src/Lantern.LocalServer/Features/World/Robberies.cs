namespace Lantern.LocalServer.Features;

/// <summary>Robberies of other players' treasure boxes. A party fights for a share of a box. For the largest share, there can be one defender more.</summary>
static class Robberies
{
    const int OwnersPerPlace = 8, OwnersPerPage = 4;
    /// <summary>Maximum number of tickets that a role can have. Each robbery costs one.</summary>
    const int MaxTickets = 5;

    static readonly TimeSpan ticketInterval = TimeSpan.FromHours(2);

    public static void Add(Routes routes)
    {
        routes.On(Messages.OtherMapBoxes, (session, page) => GetPage(session, page.Value));
        routes.On(Messages.BoxTicket, BuyTicket);
        routes.On(Messages.BoxBattle, Begin);
        routes.On(Messages.BoxBattleResult, Finish);
        routes.EverySecond(LoseOverdueFight);
        routes.AtMidnight(static session =>
        {
            if (session.Get<Raid>().FilledOn == 0)
                return;
            TreasureBoxes.SendState(session);
            session.Send(Messages.OtherMapBoxes, GetPage(session, 0));
        });
    }

    /// <summary>Returns the boxes of other players in all places. Only those at the role's own place can be robbed.</summary>
    public static IEnumerable<TreasureBoxes.Box> BoxesOfOthers(Session session) => Targets(session).Select(static target => target.Box);

    /// <summary>Returns the boxes of other players in all places, except companions: they would have to fight against their own party.</summary>
    static List<Target> Targets(Session session)
    {
        var (raid, party) = (session.Get<Raid>(), Parties.MemberIds(session));
        if (raid.FilledOn != session.Today)
            Fill(session, raid);
        return raid.Targets.FindAll(target => !party.Contains(target.Owner));
    }

    /// <summary>Gives all places new boxes, once a day. A box that the player is fighting for stays.</summary>
    static void Fill(Session session, Raid raid)
    {
        raid.FilledOn = session.Today;
        raid.Targets =
        [
            .. raid.Targets.Where(target => raid.Fight.Version != 0 && target.Box.Id == raid.BoxId),
            .. session.Data.mapNodeTemplates.Where(static place => place.mapTreasureTemplate is not null).SelectMany(place =>
                Rivals.GetEqualRivals(session, OwnersPerPlace)
                    .Select(owner => new Target { Owner = owner, Box = TreasureBoxes.Create(session.For(owner), place) })),
        ];
    }

    static List<Target> TargetsHere(Session session) => Targets(session).FindAll(target => target.Box.Place == Maps.PlaceOf(session).index.Value);

    static MapRoleCompleteBoxList GetPage(Session session, int index)
    {
        var targets = TargetsHere(session);
        var lastPage = Math.Max(0, (targets.Count - 1) / OwnersPerPage);
        var raid = session.Get<Raid>();
        var page = raid.Page = Math.Clamp(index, 0, lastPage);
        var shown = targets.Skip(page * OwnersPerPage).Take(OwnersPerPage).ToList();
        // The owners were as strong as the role when the boxes were filled, hours ago. Bring them up to its current level.
        shown.ForEach(target => Rivals.RaiseLevel(session, session.For(target.Owner), Rivals.LevelSpread));
        return new()
        {
            PageIndex = page,
            MaxPageIndex = lastPage,
            Tickets = TicketsLeft(session),
            MaxTickets = MaxTickets,
            RecoverDuring = TicketsLeft(session) < MaxTickets ? session.SecondsUntil(raid.NextTicketAt) : 0,
            MapCompleteBoxLists = { shown.Select(target => TreasureBoxes.StateOf(session.For(target.Owner), [target.Box])) },
        };
    }

    static int TicketsLeft(Session session)
    {
        var raid = session.Get<Raid>();
        while (raid.UsedTickets > 0 && !session.IsStillAhead(raid.NextTicketAt, ticketInterval))
        {
            raid.UsedTickets--;
            raid.NextTicketAt += (long)ticketInterval.TotalMilliseconds;
        }
        return MaxTickets - raid.UsedTickets;
    }

    static void BuyTicket(Session session)
    {
        if (TicketsLeft(session) >= MaxTickets)
            throw new Refusal("次数已满");
        session.Pay(Money.Gems, TreasureRules.RobberyPrice);
        var raid = session.Get<Raid>();
        raid.UsedTickets--;
        session.Send(Messages.OtherMapBoxes, GetPage(session, raid.Page));
    }

    static BoxBattleInfo Begin(Session session, IntArrayData request)
    {
        var (boxId, share) = (request.Int64Values.ElementAtOrDefault(0), request.Int32Values.ElementAtOrDefault(0));
        var raid = session.Get<Raid>();
        if (!raid.Fight.IsRunning(session) || (raid.BoxId, raid.Share) != (boxId, share))
            Begin(session, raid, boxId, share);
        Fights.Begin(session, Fight.Robbery);
        return StateOf(session, raid);
    }

    static void Begin(Session session, Raid raid, long boxId, int share)
    {
        if (!TreasureRules.robberyShares.Contains(share) || TargetsHere(session).Find(target => target.Box.Id == boxId) is not { } target)
            throw new Refusal("道具不存在");
        if (TicketsLeft(session) == 0)
            throw new Refusal("次数不足");
        if (raid.UsedTickets++ == 0)
            raid.NextTicketAt = session.Now + (long)ticketInterval.TotalMilliseconds;
        (raid.Place, raid.BoxId, raid.Share) = (target.Box.Place, boxId, share);
        raid.Fight.Begin(session);
        Rivals.RaiseLevel(session, session.For(target.Owner), Rivals.LevelSpread);
        raid.Defenders = [target.Owner];
        // Most parties are worse equipped than their rivals, so they face one fighter less, except for the largest share. The owner always defends.
        var defenderCount = Parties.MemberIds(session).Count - (share == TreasureRules.robberyShares[^1] ? 0 : 1);
        while (raid.Defenders.Count < defenderCount)
            raid.Defenders.Add(Rivals.GetCompanion(session, raid.Defenders).RoleId);
    }

    public static void SendState(Session session)
    {
        if (session.Get<Raid>() is var raid && raid.Fight.IsRunning(session))
            session.Send(Messages.BoxBattle, StateOf(session, raid));
    }

    static BoxBattleInfo StateOf(Session session, Raid raid) => new()
    {
        Version = raid.Fight.Version,
        BoxId = raid.BoxId,
        MapIndex = raid.Place,
        RobberyType = raid.Share,
        BattleEndTime = raid.Fight.EndsAt / 1000,
        LeftDuring = session.SecondsUntil(raid.Fight.EndsAt),
        MineTeamMemberValues = { Parties.MemberIds(session).Select(member => Parties.Snapshot(session, member)) },
        EnemyTeamMemberValues = { raid.Defenders.Select(member => Parties.Snapshot(session, member)) },
    };

    static void Finish(Session session, ArenaSameJobBattleResult result)
    {
        var raid = session.Get<Raid>();
        if (!raid.Fight.End(session, Fight.Robbery, result.Version) || !result.Result)
            return;
        var target = raid.Targets.Find(target => target.Box.Id == raid.BoxId);
        var stolen = Math.Min(raid.Share * 100, target?.Box.Value ?? 0);
        if (target is null || stolen == 0)
        {
            session.Send(Messages.BoxReward, new BoxRewardInfo { RewardsType = BoxRewardType.Claimed });
            return;
        }
        target.Box.Value -= stolen;
        if (target.Box.Value == 0)
            raid.Targets.Remove(target);
        TreasureBoxes.Open(session, target.Box.Place, stolen, raid.Fight.SecondsFought(session));
        session.Send(Messages.BoxStolenNotice, new BoxStolenNotice
        {
            Thief = session.Role.StateData.Name, ThiefRoleId = session.RoleId, Target = session.For(target.Owner).Role.StateData.Name,
            TargetRoleId = target.Owner, BoxRarity = target.Box.Rarity, StolenValue = stolen, LeftValue = target.Box.Value,
        });
    }

    static void LoseOverdueFight(Session session)
    {
        var raid = session.Get<Raid>();
        if (raid.Fight.IsLost(session))
            raid.Fight.End(session, Fight.Robbery, raid.Fight.Version);
    }

    sealed class Raid
    {
        /// <summary>The day on which the places got their boxes, counted like <see cref="Session.Today"/>.</summary>
        public int FilledOn;
        public List<Target> Targets = [];

        /// <summary>The page of targets that was shown last.</summary>
        public int Page;
        public int UsedTickets;
        public long NextTicketAt;

        public TimedFight Fight = new();
        public int Place;
        public long BoxId;
        /// <summary>The part of the box that the party fights for, in percent.</summary>
        public int Share;
        public List<long> Defenders = [];
    }

    sealed class Target
    {
        public long Owner;
        public TreasureBoxes.Box Box = new();
    }
}

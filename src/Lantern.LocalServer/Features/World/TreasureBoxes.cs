namespace Lantern.LocalServer.Features;

/// <summary>
/// Treasure boxes. In places with treasure, every ten turns (groups of monsters) fill one, up to ten boxes in each place. The owner can open a
/// box after a waiting time, which is longer for rarer ones.
/// </summary>
static class TreasureBoxes
{
    const int TurnsPerBox = 10, MaxBoxes = 10;

    /// <summary>Boxes of this rarity and above are announced to everyone.</summary>
    public const int GoodRarity = (int)Rarity.Legend;

    static readonly TimeSpan minWait = TimeSpan.FromMinutes(5);

    /// <summary>Chance of each rarity, in percent.</summary>
    static readonly int[] weights = [50, 25, 13, 7, 4, 1];

    public static void Add(Routes routes)
    {
        routes.On(Messages.OwnMapBox, Overview);
        routes.On(Messages.MapBoxDisplay, StateHere);
        routes.On(Messages.FinishedMapBoxes, List);
        routes.On(Messages.BoxClaim, Claim);
        routes.EverySecond(OpenAutomatically);
    }

    public static void OnTurnEnd(Session session, MapNodeTemplate place)
    {
        if (place.mapTreasureTemplate is null)
            return;
        var chest = session.Get<Chest>();
        if (chest.Boxes.Count(box => box.Place == place.index.Value) >= MaxBoxes)
            return;
        var turns = chest.Turns[place.index.Value] = (chest.Turns.GetValueOrDefault(place.index.Value) + 1) % TurnsPerBox;
        if (turns > 0)
        {
            session.Send(Messages.OwnMapBox, Overview(session));
            session.Send(Messages.MapBoxDisplay, StateHere(session));
            return;
        }
        chest.Boxes.Add(Create(session, place));
        if (chest.Boxes[^1].Rarity >= GoodRarity)
            Notices.SendToAll(session, Messages.GoodBoxNotice,
                new GoodBoxNotice { RoleName = session.Role.StateData.Name, Rarity = chest.Boxes[^1].Rarity, MapIndex = place.index.Value });
        SendState(session);
    }

    public static Box Create(Session session, MapNodeTemplate place)
    {
        var left = session.Random.Range(0, weights.Sum());
        var rarity = Array.FindIndex(weights, weight => (left -= weight) < 0);
        var bonus = ItemUtil.GetInstance().GetHunterValueAddition(session.Role.StateData.AttackPower);
        return new Box
        {
            Id = session.NewId(),
            Place = place.index.Value,
            Rarity = rarity,
            Value = 100 * TreasureRules.BoxAmount(rarity, Math.Max(0, bonus)),
            OpensAt = session.Now + (long)WaitFor(rarity).TotalMilliseconds,
        };
    }

    static TimeSpan WaitFor(int rarity) => minWait * (rarity + 1);

    static bool CanBeOpened(Session session, Box box) => !session.IsStillAhead(box.OpensAt, WaitFor(box.Rarity));

    static MapBoxInfo Overview(Session session) => new()
    {
        MapProgressBoxValues =
        {
            session.Get<Chest>().Turns.Where(static place => place.Value > 0)
                .Select(static place => new MapProgressBoxValue { MapIndex = place.Key, Progress = place.Value, MaxProgress = TurnsPerBox }),
        },
        MapCompleteBoxInfos =
        {
            CountByPlace(session.Get<Chest>().Boxes),
        },
        OtherPlayerMapCompleteBoxInfos = { CountByPlace(Robberies.BoxesOfOthers(session)) },
        OtherPlayerMapGoodBoxInfos = { CountByPlace(Robberies.BoxesOfOthers(session).Where(static box => box.Rarity >= GoodRarity)) },
    };

    static IEnumerable<MapCompleteBoxInfo> CountByPlace(IEnumerable<Box> boxes) =>
        boxes.GroupBy(static box => box.Place).Select(static boxes => new MapCompleteBoxInfo { MapIndex = boxes.Key, Number = boxes.Count() });

    static MapBoxDisplayInfo StateHere(Session session)
    {
        var (chest, place) = (session.Get<Chest>(), Maps.PlaceOf(session));
        return new()
        {
            MapIndex = place.index.Value,
            Progress = chest.Turns.GetValueOrDefault(place.index.Value),
            MaxProgress = place.mapTreasureTemplate is null ? 0 : TurnsPerBox,
            OtherBoxNumber = Robberies.BoxesOfOthers(session).Count(box => box.Place == place.index.Value),
            MineBoxNumber = chest.Boxes.Count(box => box.Place == place.index.Value),
        };
    }

    static MapCompleteBoxList List(Session session) => StateOf(session, session.Get<Chest>().Boxes);

    /// <summary>Returns the boxes with their owner's data.</summary>
    public static MapCompleteBoxList StateOf(Session session, IEnumerable<Box> boxes)
    {
        var owner = RoleCard.Of(session);
        return new()
        {
            RoleId = owner.Id,
            RoleName = owner.Name,
            UnlockLevel = owner.SoulLevel,
            JobIndex = owner.JobId,
            SkinIndex = owner.SkinIndex,
            GuildName = owner.Guild,
            AttackPower = owner.HunterValue,
            MapCompleteBoxValues =
            {
                boxes.Select(box => new MapCompleteBoxValue
                {
                    BoxId = box.Id,
                    MapIndex = box.Place,
                    Value = box.Value,
                    Rarity = box.Rarity,
                    CloseLeftDuring = session.SecondsUntil(box.OpensAt, WaitFor(box.Rarity)),
                }),
            },
        };
    }

    /// <summary>Opens a box. The answer to a repeated request is only the current list.</summary>
    static void Claim(Session session, Int64Data id)
    {
        var boxes = session.Get<Chest>().Boxes;
        if (boxes.Find(box => box.Id == id.Value) is { } box && CanBeOpened(session, box))
        {
            boxes.Remove(box);
            Open(session, box.Place, box.Value);
        }
        SendState(session);
    }

    /// <summary>Updates everything in the client that shows the role's boxes.</summary>
    public static void SendState(Session session)
    {
        session.Send(Messages.FinishedMapBoxes, List(session));
        session.Send(Messages.OwnMapBox, Overview(session));
        session.Send(Messages.MapBoxDisplay, StateHere(session));
    }

    /// <summary>Opens boxes automatically if the VIP service for that is running. The client shows their contents like any loot.</summary>
    static void OpenAutomatically(Session session)
    {
        var boxes = session.Get<Chest>().Boxes;
        if (!boxes.Exists(box => CanBeOpened(session, box)) || Vip.DaysLeft(session, VipTypes.VIPBoxExpert) == 0)
            return;
        foreach (var box in boxes.FindAll(box => CanBeOpened(session, box)))
        {
            boxes.Remove(box);
            GiveContents(session, box.Place, box.Value);
        }
        SendState(session);
    }

    /// <summary>Opens a box, or a robbed share of one. <paramref name="value"/> is in hundredths of a percent of the place's treasure.</summary>
    /// <param name="secondsFought">Duration of the robbers' fight; null for the owner.</param>
    public static void Open(Session session, int place, int value, long? secondsFought = null) => session.Send(Messages.BoxReward, new BoxRewardInfo
    {
        RewardsType = secondsFought is null ? BoxRewardType.Own : BoxRewardType.Robbed,
        RewardsPercent = value / 100,
        RewardItemValues = { GiveContents(session, place, value, secondsFought) },
    });

    static List<RewardItemValue> GiveContents(Session session, int place, int value, long? secondsFought = null)
    {
        var treasure = session.Data.mapNodeTemplates[place]?.mapTreasureTemplate?.dropDetail.dropInfoValues ?? [];
        var rewards = new List<RewardItemValue>();
        foreach (var (item, number, isBound) in Drops.Roll(session.Random, treasure, value / 10_000f).BestFirst())
        {
            session.GiveOrMail(item, number, isBound);
            if (item.itemType != ItemType.Equipment
                && rewards.Find(known => known.ItemType == (int)item.itemType && known.ItemIndex == item.index.Value && known.IsBound == isBound) is { } known)
                known.ItemNum += number;
            else
                rewards.Add(new RewardItemValue { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNum = number, IsBound = isBound });
        }
        // A box also contains the soul stones of the turns that filled it. Robbers get an amount that suits their own level, and are also paid for the fight.
        var turns = TurnsPerBox * value / 10_000f;
        var stones = secondsFought is { } seconds
            ? Spoils.RewardFightTime(session, seconds, turns)
            : (int)(turns * session.Data.mapNodeTemplates[place]!.spawnDetail.AverageSoulStonesPerTurn);
        if (secondsFought is null)
            session.Give(Money.SoulStones, stones);
        rewards.Add(new RewardItemValue { ItemIndex = (int)Money.SoulStones, ItemType = (int)ItemType.Item, ItemNum = stones });
        return rewards;
    }

    sealed class Chest
    {
        /// <summary>Number of turns since the last box, by place.</summary>
        public Dictionary<int, int> Turns = [];
        public List<Box> Boxes = [];
    }

    public sealed class Box
    {
        public long Id;
        public int Place;
        public int Rarity;

        /// <summary>Contents in hundredths of a percent of the place's treasure.</summary>
        public int Value;
        public long OpensAt;
    }
}

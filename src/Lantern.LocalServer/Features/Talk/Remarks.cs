namespace Lantern.LocalServer.Features.Talk;

/// <summary>What computer players say without being asked, every few minutes. They mention their real levels, equipment, finds and offers.</summary>
static class Remarks
{
    const int MinLevelForBoxes = 20;

    /// <summary>Maximum difference between the player's level and that of the equipment advertised.</summary>
    const int MaxLevelDifference = 10;

    static readonly TimeSpan minSilence = TimeSpan.FromMinutes(4), maxSilence = TimeSpan.FromMinutes(9);

    /// <summary>Minimum time between two remarks of the same computer player.</summary>
    static readonly TimeSpan personInterval = TimeSpan.FromMinutes(40);

    /// <summary>The possible remarks. Each returns false if there is nothing to say.</summary>
    static readonly Func<Session, List<Session>, bool>[] remarks = [SeekParty, SeekMembers, Forge, OpenBox, ReportVictory, ReportLevel, AdvertiseOffer];

    public static void Add(Routes routes) => routes.EverySecond(session =>
    {
        var silence = session.Get<Silence>(0);
        if (session.IsStillAhead(silence.EndsAt, maxSilence))
            return;
        var isFirstSilence = silence.EndsAt == 0;
        silence.EndsAt = session.Now + (long)double.Lerp(minSilence.TotalMilliseconds, maxSilence.TotalMilliseconds, session.Random.Value);
        if (isFirstSilence)
            return;
        var people = Speech.Speakers(session).FindAll(static person => Math.Abs(person.Now - person.Get<Known>().SpokeAt) > personInterval.TotalMilliseconds);
        remarks.OrderBy(_ => session.Random.Value).Any(remark => remark(session, people));
    });

    /// <summary>A computer player who would join the player's party says that it is looking for one.</summary>
    static bool SeekParty(Session player, List<Session> people) => people.Find(person => PartyInvitations.SeeksParty(person, player)) is { } person
        && Remark(person, Occasion.SeeksParty, player.Data.jobTemplates[person.Role.StateData.JobId]!.GetName,
            Speech.Untranslated(person.Role.StateData.Level));

    /// <summary>A computer player advertises its guild, but only to a player without one.</summary>
    static bool SeekMembers(Session player, List<Session> people)
    {
        if (Guilds.Find(player) is not null)
            return false;
        var person = people.Find(static person => Guilds.Find(person) is { Recruiting: not GuildRecruiting.Closed } guild && Guilds.HasFreeSlot(guild));
        return person is not null && Remark(person, Occasion.SeeksMembers, Speech.Untranslated(Guilds.Of(person).Name));
    }

    /// <summary>A computer player forges a piece to the next level at which that can fail. If it fails, it says that the piece broke, but keeps it.</summary>
    static bool Forge(Session player, List<Session> people)
    {
        foreach (var person in people)
            if (person.Role.RoleEquipmentData.EquipmentValue.Select(static worn => worn.EquipmentData).OrderBy(_ => player.Random.Value)
                .FirstOrDefault(piece => ItemUtil.CanForge(Pieces.TemplateOf(person, piece), piece)) is { } piece)
            {
                var template = Pieces.TemplateOf(person, piece);
                var level = Math.Max(piece.ItemExtraValue, ItemUtil.safeForgeLevels[(int)template.equipmentType]);
                if (player.Random.Value >= ItemUtil.GetForgeChance(template.equipmentType, level, hasLuckScroll: false, ServerEvents.HasForgeEvent(player)))
                {
                    Notices.AnnounceForging(person, piece, level + 1);
                    return Remark(person, Occasion.Broke, template.GetName);
                }
                piece.ItemExtraValue = piece.ItemExtraValue2 = level + 1;
                Notices.AnnounceForging(person, piece, level + 1);
                return Remark(person, Occasion.Forged, template.GetName, Speech.Untranslated(level + 1));
            }
        return false;
    }

    /// <summary>A computer player opens a box with a rare item in it. This is only tried some of the time, so that it stays rare.</summary>
    static bool OpenBox(Session player, List<Session> people)
    {
        if (player.Random.Value > 0.4f || people.Find(static person => person.Role.StateData.Level >= MinLevelForBoxes) is not { } person)
            return false;
        var boxes = player.Data.itemTemplates.Where(static item => RareDrops(item).Any()).ToList();
        var box = boxes[player.Random.Range(0, boxes.Count)];
        var (found, _, _) = Drops.Pick(player.Random, [.. RareDrops(box)]);
        if (person.FreeSlots(found.itemType) > 0)
            person.Give(found);
        Notices.AnnounceFind(person, box, found);
        return Remark(person, Occasion.Found, found.GetName, box.GetName);
    }

    static IEnumerable<DropInfoWeightValue> RareDrops(ItemTemplate box) =>
        box.suppliesDetail.dropItemValues.SelectMany(static group => group.dropInfoWeightValues).Where(static candidate => candidate.isNotice);

    /// <summary>
    /// A computer player reports a victory over the captain of its hunting ground, the first monster of the last turn. Those in a party don't,
    /// because they are somewhere else.
    /// </summary>
    static bool ReportVictory(Session player, List<Session> people)
    {
        if (people.Find(static person => ComputerPlayers.KeepsGrowing(person) && person.Role.StateData.TeamId == 0) is not { } person)
            return false;
        var place = ComputerPlayers.HuntingGround(person);
        return Remark(person, Occasion.Victory, place.spawnDetail.turnValues[^1].mobInfoValues[0].monsterTemplate.GetName, place.GetName);
    }

    /// <summary>A computer player reports a new level, if it has reached one since the last check.</summary>
    static bool ReportLevel(Session player, List<Session> people)
    {
        foreach (var person in people)
        {
            var (known, level) = (person.Get<Known>(), person.Role.StateData.Level);
            var before = known.Level;
            known.Level = level;
            if (before > 0 && level > before)
                return Remark(person, Occasion.LevelledUp, Speech.Untranslated(level));
        }
        return false;
    }

    /// <summary>A computer player advertises equipment that it has on the market now, near the player's level.</summary>
    static bool AdvertiseOffer(Session player, List<Session> people)
    {
        var (level, sellers) = (player.Role.StateData.Level, people.ToDictionary(static person => person.RoleId));
        var offers = Exchange.Offers(player).Where(goods => !Exchange.IsOnDisplay(player, goods) && sellers.ContainsKey(goods.RoleId))
            .Select(goods => (Seller: sellers[goods.RoleId], Item: Exchange.TemplateOf(player, goods.ItemData)))
            .Where(offer => offer.Item is EquipmentTemplate piece && Math.Abs(piece.level.Value - level) <= MaxLevelDifference).ToList();
        if (offers.Count == 0)
            return false;
        var (seller, item) = offers[player.Random.Range(0, offers.Count)];
        return Remark(seller, Occasion.Sells, item.GetName);
    }

    static bool Remark(Session person, Occasion occasion, params Func<LanguageType, string>[] values)
    {
        person.Get<Known>().SpokeAt = person.Now;
        return Speech.Plan([person], occasion, person.Random.Range(2f, 10), ChatType.World, 0, values);
    }

    sealed class Silence
    {
        public long EndsAt;
    }

    /// <summary>A computer player's level at the last check, and the time of its last remark.</summary>
    sealed class Known
    {
        public int Level;
        public long SpokeAt;
    }
}

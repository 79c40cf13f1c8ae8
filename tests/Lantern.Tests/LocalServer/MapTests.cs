/*
 * Plays the client's side of travel and fighting against a test server whose clock the tests move
 * by hand. The client learns its place and monsters from a RoleMapData message, lowers the
 * MobLeftNum values and sends it back as a report; the server pays for the kills and answers a
 * finished turn with the next one. The offline tests let a player leave, move the clock, reconnect
 * and check the income report. A report only counts once spawnDelay has passed since the turn
 * began.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Shops;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class MapTests : ServerTest
{
    /// <summary>
    /// These places lie along one road in this order, so a journey from the village to the moor
    /// passes the path and the bridge.
    /// </summary>
    static readonly MapNodeTemplate village = Place("希初村"), path = Place("竹林小径"), bridge = Place("青石桥"), moor = Place("萤火原");
    /// <summary>
    /// The shortest time after which the server accepts kills of a new turn. Tests advance the
    /// clock by it before they report.
    /// </summary>
    static readonly TimeSpan spawnDelay = TimeSpan.FromSeconds(SpawnDetail.MinDelay);

    [Fact]
    public async Task Roles_travel_along_the_roads_to_places_that_are_open_to_them()
    {
        using var player = await Play();
        // A refused journey is answered with the reason and then with the place where the role
        // still is, so the client can return to it.
        Travel(player, moor);
        Assert.Equal("魂力:3", player.ReceiveFirstText());
        Assert.Equal(village.index.Value, player.ReceiveFirst(Messages.MapChange).MapIndex);
        Travel(player, Place("渔火湾"));
        Assert.Equal("距离过远", player.ReceiveFirstText());
        Assert.Equal(village.index.Value, player.ReceiveFirst(Messages.MapChange).MapIndex);

        // UnlockLevel is what the soul requirement is checked against.
        player.RunOnServer(session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (20, 20));
        // The second, identical request must not restart or lengthen the journey: it yields the
        // same message as the first.
        Travel(player, moor);
        Travel(player, moor);
        var first = player.ReceiveNext(Messages.MapChange);
        Assert.Equal((path.index.Value, 0), (first.MapIndex, first.MobDamages.Count));
        // ChangeMapIndexes holds the places still ahead, with the destination last. There are no
        // monsters until it is empty.
        Assert.Equal([bridge.index.Value, moor.index.Value], first.ChangeMapIndexes);
        Assert.Equal(first, player.ReceiveNext(Messages.MapChange));
        PassTime(3);
        Assert.Equal([moor.index.Value], player.ReceiveNext(Messages.MapChange).ChangeMapIndexes);
        PassTime(3);
        var last = player.ReceiveNext(Messages.MapChange);
        Assert.Equal((moor.index.Value, 0), (last.MapIndex, last.ChangeMapIndexes.Count));
        Assert.NotEmpty(last.MobDamages);
        Travel(player, path);
        // On the way back from the moor the role is at the bridge first, with only the path still
        // ahead. The pattern just names the message so that two of its values can be compared.
        Assert.Equal((bridge.index.Value, 1), player.ReceiveNext(Messages.MapChange) is var back ? (back.MapIndex, back.ChangeMapIndexes.Count) : default);
    }

    [Fact]
    public async Task A_boat_transfer_requires_a_soul_level_and_costs_souls()
    {
        // The bay is too far to reach by road from the village, but the boat goes there directly.
        // The requirement is checked before the price: with level 45 and no souls, the refusal
        // changes from the level to the souls.
        using var player = await Play();
        var bay = Place("渔火湾");
        Cross("魂力:45");
        player.RunOnServer(static session => session.Role.StateData.UnlockLevel = 45);
        Cross("魂不足");
        player.RunOnServer(static session => session.Role.StateData.SoulExp = 600);
        Cross(null);
        Assert.Equal(bay.index.Value, player.ReceiveNext(Messages.MapChange).MapIndex);
        // The crossing costs 500 of the 600 souls.
        player.RunOnServer(static session => Assert.Equal(100, session.Role.StateData.SoulExp));
        Cross("距离过远");

        // Requests the crossing and expects the given refusal. With null it reads nothing, so the
        // caller must receive the answer itself.
        void Cross(string? refusal)
        {
            player.SendTcp(Messages.Transfer, new Int32Data { Value = bay.index.Value });
            if (refusal is not null)
                Assert.Equal(refusal, player.ReceiveNextText());
        }
    }

    [Fact]
    public async Task Each_kill_is_rewarded_once_even_if_reports_are_early_repeated_or_late()
    {
        using var oldClient = await Play();
        Travel(oldClient, path);
        var map = oldClient.ReceiveFirst(Messages.MapChange);
        // The copies keep their own counts: old stays as the turn began, while early claims that
        // the monsters are dead at once.
        var old = map.Clone();
        var early = map.Clone();
        foreach (var mob in early.MobDamages)
            mob.MobLeftNum = 0;
        oldClient.SendTcp(Messages.MapReport, early);
        // Waiting for an answer on the same connection gives the server time to handle the early
        // report before the clock moves. Otherwise that report might be counted as a timely one.
        oldClient.FetchTcp(Messages.Gems);
        Time.Advance(spawnDelay);
        map.MobDamages[0].MobLeftNum--;
        oldClient.SendTcp(Messages.MapReport, map);
        // Sends the same count again. The server pays for the difference to what it knows, which
        // is zero the second time.
        oldClient.SendTcp(Messages.MapReport, map);
        // The first gain message must already state the experience that the role has after both
        // reports, so neither the early nor the repeated one added anything.
        var gained = oldClient.ReceiveNext(Messages.ExpGain).Values[1];
        Assert.Equal(gained, (await oldClient.Fetch(Messages.WholeRole)).StateData.Exp);

        await RestartServer();
        using var player = await Reconnect(oldClient);
        // The lowered count must survive the restart, or the same kill could be reported again.
        Assert.Equal(map, (await player.Fetch(Messages.JoinGame)).MapData);
        // FinishTurn sets the counts in map itself to zero, so map serves below as a late report
        // of a finished turn.
        var next = FinishTurn(player, map);
        Assert.Equal(map.TurnCounter + 1, next.TurnCounter);
        Assert.NotEqual(map.TurnIndex, next.TurnIndex);
        var role = await player.Fetch(Messages.WholeRole);
        player.SendTcp(Messages.MapReport, old);
        player.SendTcp(Messages.MapReport, map);
        // Discards what the late reports caused to be sent; the comparison of the whole role shows
        // that they changed nothing.
        player.ReceiveAll();
        Assert.Equal(role, await player.Fetch(Messages.WholeRole));

        // Kills from just before a journey count, even if the report arrives after its start.
        next.MobDamages[0].MobLeftNum = 0;
        Travel(player, village);
        player.SendTcp(Messages.MapReport, next);
        Assert.True(player.ReceiveNext(Messages.SoulExpGain).Values[2] > 0);
    }

    /// <summary>The income estimate leaves out the experience for the turn as a whole.</summary>
    [Fact]
    public async Task Clearing_a_turn_gives_experience_besides_that_for_its_monsters()
    {
        using var player = await Play();
        var beach = Place("赤石滩");
        var level = beach.unlockLevel.Value;
        player.RunOnServer(session =>
        {
            session.Role.StateData.Level = level;
            // Begins two turns in a row so that the second one, turns[1], is the current one.
            MapTurns.Begin(session, beach, []);
            MapTurns.Begin(session, beach, []);
        });
        var turns = beach.spawnDetail.turnValues;
        FinishTurn(player, (await player.Fetch(Messages.JoinGame)).MapData);
        Assert.Equal(turns[1].Exp, (await player.Fetch(Messages.WholeRole)).StateData.Exp);
        var estimate = IncomeEstimate.Of(beach, level, 400);
        // The Exp of a turn includes the part for the turn as a whole, dropDetail.exp. Without
        // that part, the average over the turns must match the estimate per kill.
        Assert.Equal(turns.Average(static turn => turn.Exp - turn.dropDetail.exp.Value), estimate.Exp / estimate.Kills, 0.1);
    }

    [Fact]
    public async Task Saved_monsters_are_replaced_if_the_data_of_the_place_has_changed()
    {
        using var player = await Play();
        // Saves a turn and a monster that don't fit the place. On joining, the monsters must be
        // those that the place's data lists for the turn sent along.
        player.RunOnServer(session => session.Role.MapData = new RoleMapData
        {
            MapIndex = path.index.Value, TurnIndex = 9, MobDamages = { new MobDamage { MobIndex = 1, MobLeftNum = 3 } }
        });
        var map = (await player.Fetch(Messages.JoinGame)).MapData;
        Assert.Equal(path.spawnDetail.turnValues[map.TurnIndex].mobInfoValues.Select(mob => mob.monsterTemplate.index.Value),
            map.MobDamages.Select(mob => mob.MobIndex));
        player.RunOnServer(session => session.Role.MapData.MapIndex = 1);
        Assert.Equal(village.index.Value, (await player.Fetch(Messages.JoinGame)).MapData.MapIndex);
    }

    [Fact]
    public async Task Reported_gains_add_up_to_what_the_player_owns()
    {
        using var player = await Play();
        Travel(player, path);
        var map = player.ReceiveFirst(Messages.MapChange);
        var reported = new RoleInventoryData();
        long exp = 0, souls = 0, items = 0;
        // So many turns bring level-ups and item finds, which the last assertion makes sure of.
        for (var turns = 0; turns < 150; turns++)
        {
            foreach (var mob in map.MobDamages)
                mob.MobLeftNum = 0;
            Time.Advance(spawnDelay);
            player.SendTcp(Messages.MapReport, map);
            // Reads the messages until the next wave arrives, which comes after the gains of the
            // finished turn. An Inventory message replaces the last known state, while experience
            // and souls are added up from Values[2].
            for (var envelope = player.ReceiveFirst(); ; envelope = player.ReceiveFirst())
                if (envelope.DataType == Messages.NextWave.Code)
                {
                    map = RoleMapData.Parser.ParseFrom(envelope.Data);
                    break;
                }
                else if (envelope.DataType == Messages.Inventory.Code)
                    reported = RoleInventoryData.Parser.ParseFrom(envelope.Data);
                else if (envelope.DataType == Messages.ExpGain.Code)
                    exp += Int64Array2Data.Parser.ParseFrom(envelope.Data).Values[2];
                else if (envelope.DataType == Messages.SoulExpGain.Code)
                    souls += Int64Array2Data.Parser.ParseFrom(envelope.Data).Values[2];
                else if (envelope.DataType == Messages.ItemAdded.Code)
                    items++;
        }
        var role = await player.Fetch(Messages.WholeRole);
        Assert.Equal(role.RoleInventoryData, reported);
        // Fights yield one soul stone for two souls, so twice the stones must equal the souls.
        Assert.Equal((role.StateData.SoulExp, 2 * reported.SpriteStones), (souls, souls));
        // A level-up takes its cost from Exp. A role at level 3 has therefore earned its current
        // Exp plus the costs of levels 1 and 2.
        Assert.Equal(exp, role.StateData.Exp + Enumerable.Range(1, role.StateData.Level - 1).Sum(LevelTable.GetLevelUpExp));
        Assert.True(role.StateData.Level > 2 && items > 0);
    }

    [Fact]
    public async Task Equipment_and_buffs_increase_the_experience_and_soul_stones_from_fights()
    {
        using var player = await Play();
        Travel(player, path);
        var map = player.ReceiveFirst(Messages.MapChange);
        var plain = await Earn();
        // The incense and the worn piece work together; the ranges below hold for their combined
        // bonus.
        player.RunOnServer(session =>
        {
            foreach (var incense in new[] { "历练香", "寻石香" })
                TimedBuffs.Give(session, session.Data.itemTemplates.First(item => item.name == incense).suppliesDetail!.buffAttackDetails[0]);
            NewRole.Wear(session, new ItemData
            {
                Id = session.NewId(), ItemIndex = session.Data.equipmentTemplates.First(piece => piece.name == "小狐").index.Value
            });
        });
        var boosted = await Earn();
        Assert.InRange((double)boosted.Exp / plain.Exp, 1.2, 1.23);
        // Without a bonus, stones / souls * 2 is 1, so the result is the bonus factor for stones
        // alone.
        Assert.InRange((double)boosted.Stones / boosted.Souls * 2, 1.2, 1.23);

        async Task<(long Exp, long Stones, long Souls)> Earn()
        {
            // Resets level and gains so that both runs start alike. The large number of monsters
            // makes the gains so big that rounding and single drops hardly affect the ratios.
            player.RunOnServer(session =>
            {
                session.Role.StateData.Level = path.unlockLevel.Value;
                session.Role.StateData.Exp = session.Role.StateData.SoulExp = session.Role.RoleInventoryData.SpriteStones = 0;
                session.Role.MapData.MobDamages[^1].MobLeftNum = 100_000;
            });
            map = FinishTurn(player, map);
            var role = await player.Fetch(Messages.WholeRole);
            var exp = role.StateData.Exp + Enumerable.Range(1, role.StateData.Level - 1).Sum(LevelTable.GetLevelUpExp);
            return (exp, role.RoleInventoryData.SpriteStones, role.StateData.SoulExp);
        }
    }

    /// <summary>At the highest level, no place gives experience any more.</summary>
    [Fact]
    public async Task The_time_of_a_fight_pays_as_much_at_the_highest_level_as_at_the_one_before()
    {
        using var player = await Play();
        player.RunOnServer(static session =>
        {
            // The second level is the highest, where fights give no experience, so its pay must
            // not be derived from that.
            Assert.Equal(PayAt(LevelTable.LastCompletableLevel), PayAt(LevelTable.LastCompletableLevel + 1));

            int PayAt(int level)
            {
                session.Role.StateData.Level = level;
                return Spoils.RewardFightTime(session, seconds: 60);
            }
        });
    }

    [Fact]
    public async Task Offline_income_matches_the_estimate_shown_for_the_place()
    {
        using var leaver = await Play();
        Travel(leaver, path);
        leaver.ReceiveFirst(Messages.MapChange);
        // A role on a journey counts as fighting at its destination while the player is away.
        leaver.RunOnServer(session => (session.Role.MapData.MapIndex, session.Role.MapData.StartSpawnTime) = (village.index.Value, session.Now));
        leaver.RunOnServer(session => session.Role.MapData.ChangeMapIndexes.Add(path.index.Value));
        leaver.RunOnServer(static session => NewRole.Wear(session,
            new ItemData { Id = session.NewId(), ItemIndex = session.Data.equipmentTemplates.First(static piece => piece.name == "小狐").index.Value }));
        PassTime(1);
        // Taken before the restart, because the income is based on the level and attack power that
        // the role had when it left.
        var role = await leaver.Fetch(Messages.WholeRole);
        await RestartServer();
        Time.Advance(TimeSpan.FromHours(8));

        using var player = await Reconnect(leaver);
        PassTime(1);
        var income = player.ReceiveNext(Messages.OfflineIncome);
        var estimate = IncomeEstimate.Of(path, role.StateData.Level, role.StateData.AttackPower);
        // The extra 2 seconds allow for the time steps around the absence.
        Assert.InRange(income.OfflineDuring, 8 * 3600, 8 * 3600 + 2);
        // Estimates are per hour. Souls are paid for the full 8 hours, but soul stones only for a
        // quarter of them, hence the factor 2 in the next line.
        Assert.InRange(income.SoulValue / (estimate.Souls * 8), 0.99, 1.01);
        Assert.InRange(income.SsValue / (estimate.SpriteStones * 2), 0.99, 1.01);
        Assert.NotEmpty(income.RewardItemValues);
        // Pieces of equipment don't stack, so each one found has its own entry.
        Assert.All(income.RewardItemValues.Where(static found => found.ItemType == (int)ItemType.Equipment), static found => Assert.Equal(1, found.ItemNum));
        var roleAfter = await player.Fetch(Messages.WholeRole);
        Assert.InRange(income.SsAdditionScale, 0.05, 0.07);
        // SsValue leaves out the bonus of the worn piece. The stones received are SsValue * (1 +
        // SsAdditionScale), give or take one for rounding.
        Assert.InRange(roleAfter.RoleInventoryData.SpriteStones - income.SsValue * (1 + income.SsAdditionScale), -1, 1);
        Assert.Equal(income.SoulValue, roleAfter.StateData.SoulExp);
        Assert.True(roleAfter.StateData.Level > 1);

        // After the clock is set back, the player gets an explanation and loses nothing. Setting it right again pays nothing.
        foreach (var wrong in (TimeSpan[])[TimeSpan.FromDays(3), TimeSpan.FromDays(9999)])
        {
            // While the clock is back, the player gets only the text. Once it is right again, the
            // souls must be unchanged, so the jump forward isn't paid as an absence.
            Time.Now -= wrong;
            PassTime(1);
            Assert.StartsWith("电脑的时钟调回去了", player.ReceiveNextText());
            Time.Now += wrong;
            PassTime(1);
            Assert.Equal(roleAfter.StateData.SoulExp, (await player.Fetch(Messages.WholeRole)).StateData.SoulExp);
        }
        // The report states the whole absence, but the player is only paid for 30 days.
        Time.Now += TimeSpan.FromDays(9999);
        PassTime(1);
        income = player.ReceiveNext(Messages.OfflineIncome);
        // The first income raised the level, so the estimate has to be made again from the newer
        // state.
        estimate = IncomeEstimate.Of(path, roleAfter.StateData.Level, roleAfter.StateData.AttackPower);
        // OfflineDuring is in seconds; the division turns it into whole days.
        Assert.Equal(9999, income.OfflineDuring / (24 * 3600));
        Assert.InRange(income.SoulValue / (estimate.Souls * 24 * 30), 0.99, 1.01);
    }

    [Fact]
    public async Task Offline_income_is_reported_after_the_computer_has_slept()
    {
        using var sleeper = await Play();
        sleeper.RunOnServer(session => session.Role.MapData.MapIndex = path.index.Value);
        PassTime(1);
        // The server keeps running here and only the clock jumps. It must drop the connection and
        // then treat the gap like an absence.
        Time.Advance(TimeSpan.FromHours(8));
        sleeper.AssertDisconnected();
        using var player = await Reconnect(sleeper);
        PassTime(1);
        Assert.InRange(player.ReceiveNext(Messages.OfflineIncome).OfflineDuring, 8 * 3600, 8 * 3600 + 2);
    }

    /// <summary>
    /// Without the service, a quarter of the stones is paid. With 1 service day out of 4, the share
    /// is (1 + 3 * 0.25) / 4 = 0.4375.
    /// </summary>
    [Theory]
    [InlineData(0, 4, 0.25)]
    [InlineData(1, 4, 0.4375)]
    [InlineData(30, 4, 1)]
    [InlineData(30, 370, 1)] // Only the first 30 days are paid.
    public async Task Offline_income_counts_the_hunter_service_only_for_the_days_it_was_active(int serviceDays, int daysAway, double stoneShare)
    {
        using var leaver = await Play();
        leaver.RunOnServer(session =>
        {
            session.Role.MapData.MapIndex = path.index.Value;
            Vip.Extend(session, VipTypes.VIPOffLineHunter, serviceDays);
        });
        PassTime(1);
        var hourlyStones = 0f;
        // Copies the hourly rate out before the restart, as the role's state at departure counts.
        leaver.RunOnServer(session =>
            hourlyStones = IncomeEstimate.Of(path, session.Role.StateData.Level, session.Role.StateData.AttackPower).SpriteStones);
        await RestartServer();
        Time.Advance(TimeSpan.FromDays(daysAway));
        using var player = await Reconnect(leaver);
        PassTime(1);
        // An absence of 4 days gives 96 paid hours, one of 370 days gives 720.
        var paidHours = 24 * Math.Min(daysAway, 30);
        Assert.Equal(stoneShare, player.ReceiveNext(Messages.OfflineIncome).SsValue / (hourlyStones * paidHours), 0.01);
    }

    [Fact]
    public async Task Offline_income_includes_timed_buffs_until_they_ended()
    {
        using var leaver = await Play();
        leaver.RunOnServer(static session =>
        {
            session.Role.MapData.MapIndex = path.index.Value;
            TimedBuffs.Give(session, session.Data.itemTemplates.First(static item => item.name == "寻石香").suppliesDetail!.buffAttackDetails[0]);
        });
        PassTime(1);
        await RestartServer();
        Time.Advance(TimeSpan.FromHours(3));
        using var player = await Reconnect(leaver);
        PassTime(1);
        // The scale applies to the whole absence, so a buff that ended on the way counts only in
        // part: 0.05 over three hours is worth as much as 0.15 during one.
        Assert.Equal(0.05, player.ReceiveNext(Messages.OfflineIncome).SsAdditionScale, 0.001);
        // The expired buff may only be removed after the income has been worked out, since the
        // income still needs it.
        PassTime(1);
        player.RunOnServer(static session => Assert.Empty(session.Get<BuffData>().BuffValues));
    }

    /// <summary>
    /// Single throws if the shipped data has no such place or more than one, so a renamed place
    /// fails at once.
    /// </summary>
    static MapNodeTemplate Place(string name) => DataTemplate.Shipped.mapNodeTemplates.Single(place => place.name == name);

    static void Travel(Player player, MapNodeTemplate place) => player.SendTcp(Messages.Travel, new Int32Data { Value = place.index.Value });

    /// <summary>
    /// Reports the current turn as cleared and returns the next one. It changes the given map, so
    /// callers that need the old counts must clone it first.
    /// </summary>
    RoleMapData FinishTurn(Player player, RoleMapData map)
    {
        Time.Advance(spawnDelay);
        foreach (var mob in map.MobDamages)
            mob.MobLeftNum = 0;
        player.SendTcp(Messages.MapReport, map);
        return player.ReceiveNext(Messages.NextWave);
    }
}

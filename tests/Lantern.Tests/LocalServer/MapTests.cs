using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Shops;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class MapTests : ServerTest
{
    static readonly MapNodeTemplate village = Place("希初村"), path = Place("竹林小径"), bridge = Place("青石桥"), moor = Place("萤火原");
    static readonly TimeSpan untilMonstersCome = TimeSpan.FromSeconds(SpawnDetail.ShortestDelay);

    [Fact]
    public async Task Roles_travel_along_the_roads_to_places_that_are_open_to_them()
    {
        using var player = await Play();
        Travel(player, moor);
        Assert.Equal("魂力:3", player.HearRefusal());
        Assert.Equal(village.index.Value, player.Hear(Messages.MapChange).MapIndex);
        Travel(player, Place("渔火湾"));
        Assert.Equal("距离过远", player.HearRefusal());
        Assert.Equal(village.index.Value, player.Hear(Messages.MapChange).MapIndex);

        player.Act(session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (20, 20));
        Travel(player, moor);
        Travel(player, moor);
        var first = player.HearNext(Messages.MapChange);
        Assert.Equal((path.index.Value, 0), (first.MapIndex, first.MobDamages.Count));
        Assert.Equal([bridge.index.Value, moor.index.Value], first.ChangeMapIndexes);
        Assert.Equal(first, player.Hear(Messages.MapChange));
        Live(3);
        Assert.Equal([moor.index.Value], player.Hear(Messages.MapChange).ChangeMapIndexes);
        Live(3);
        var last = player.Hear(Messages.MapChange);
        Assert.Equal((moor.index.Value, 0), (last.MapIndex, last.ChangeMapIndexes.Count));
        Assert.NotEmpty(last.MobDamages);
        Travel(player, path);
        Assert.Equal((bridge.index.Value, 1), player.Hear(Messages.MapChange) is var back ? (back.MapIndex, back.ChangeMapIndexes.Count) : default);
    }

    [Fact]
    public async Task A_boat_transfer_requires_a_soul_level_and_costs_souls()
    {
        using var player = await Play();
        var bay = Place("渔火湾");
        Cross("魂力:45");
        player.Act(static session => session.Role.StateData.UnlockLevel = 45);
        Cross("魂不足");
        player.Act(static session => session.Role.StateData.SoulExp = 600);
        Cross(null);
        Assert.Equal(bay.index.Value, player.HearNext(Messages.MapChange).MapIndex);
        player.Act(static session => Assert.Equal(100, session.Role.StateData.SoulExp));
        Cross("距离过远");

        void Cross(string? refusal)
        {
            player.Tell(Messages.Transfer, new Int32Data { Value = bay.index.Value });
            if (refusal is not null)
                Assert.Equal(refusal, player.HearNextRefusal());
        }
    }

    [Fact]
    public async Task Each_kill_is_rewarded_once_even_if_reports_are_early_repeated_or_late()
    {
        using var before = await Play();
        Travel(before, path);
        var wave = before.Hear(Messages.MapChange);
        var old = wave.Clone();
        var hasty = wave.Clone();
        foreach (var mob in hasty.MobDamages)
            mob.MobLeftNum = 0;
        before.Tell(Messages.MapReport, hasty);
        before.AskFor(Messages.Gems);
        Time.Advance(untilMonstersCome);
        wave.MobDamages[0].MobLeftNum--;
        before.Tell(Messages.MapReport, wave);
        before.Tell(Messages.MapReport, wave);
        var gained = before.HearNext(Messages.ExpGain).Values[1];
        Assert.Equal(gained, (await before.Fetch(Messages.WholeRole)).StateData.Exp);

        await Reopen();
        using var player = await ComeBack(before);
        Assert.Equal(wave, (await player.Fetch(Messages.JoinGame)).MapData);
        var next = Finish(player, wave);
        Assert.Equal(wave.TurnCounter + 1, next.TurnCounter);
        Assert.NotEqual(wave.TurnIndex, next.TurnIndex);
        var role = await player.Fetch(Messages.WholeRole);
        player.Tell(Messages.MapReport, old);
        player.Tell(Messages.MapReport, wave);
        player.HearAll();
        Assert.Equal(role, await player.Fetch(Messages.WholeRole));

        // Kills from just before a journey count, even if the report arrives after its start.
        next.MobDamages[0].MobLeftNum = 0;
        Travel(player, village);
        player.Tell(Messages.MapReport, next);
        Assert.True(player.HearNext(Messages.SoulExpGain).Values[2] > 0);
    }

    /// <summary>The estimate for the time away leaves out the experience of the turn itself.</summary>
    [Fact]
    public async Task Clearing_a_whole_turn_also_gives_the_experience_of_the_turn_itself()
    {
        using var player = await Play();
        var beach = Place("赤石滩");
        var level = beach.unlockLevel.Value;
        player.Act(session =>
        {
            session.Role.StateData.Level = level;
            Waves.Begin(session, beach, []);
            Waves.Begin(session, beach, []);
        });
        var turns = beach.spawnDetail.turnValues;
        Finish(player, (await player.Fetch(Messages.JoinGame)).MapData);
        Assert.Equal(turns[1].Exp, (await player.Fetch(Messages.WholeRole)).StateData.Exp);
        var away = IncomeEstimate.Of(beach, level, 400);
        Assert.Equal(turns.Average(static turn => turn.Exp - turn.dropDetail.exp.Value), away.Exp / away.Kills, 0.1);
    }

    [Fact]
    public async Task Saved_monsters_are_replaced_if_the_data_of_the_place_has_changed()
    {
        using var player = await Play();
        player.Act(session => session.Role.MapData = new RoleMapData
        {
            MapIndex = path.index.Value, TurnIndex = 9, MobDamages = { new MobDamage { MobIndex = 1, MobLeftNum = 3 } }
        });
        var map = (await player.Fetch(Messages.JoinGame)).MapData;
        Assert.Equal(path.spawnDetail.turnValues[map.TurnIndex].mobInfoValues.Select(mob => mob.monsterTemplate.index.Value),
            map.MobDamages.Select(mob => mob.MobIndex));
        player.Act(session => session.Role.MapData.MapIndex = 1);
        Assert.Equal(village.index.Value, (await player.Fetch(Messages.JoinGame)).MapData.MapIndex);
    }

    [Fact]
    public async Task Reported_gains_add_up_to_what_the_player_owns()
    {
        using var player = await Play();
        Travel(player, path);
        var wave = player.Hear(Messages.MapChange);
        var told = new RoleInventoryData();
        long exp = 0, souls = 0, items = 0;
        for (var waves = 0; waves < 150; waves++)
        {
            foreach (var mob in wave.MobDamages)
                mob.MobLeftNum = 0;
            Time.Advance(untilMonstersCome);
            player.Tell(Messages.MapReport, wave);
            for (var envelope = player.Hear(); ; envelope = player.Hear())
                if (envelope.DataType == Messages.NextWave.Code)
                {
                    wave = RoleMapData.Parser.ParseFrom(envelope.Data);
                    break;
                }
                else if (envelope.DataType == Messages.Inventory.Code)
                    told = RoleInventoryData.Parser.ParseFrom(envelope.Data);
                else if (envelope.DataType == Messages.ExpGain.Code)
                    exp += Int64Array2Data.Parser.ParseFrom(envelope.Data).Values[2];
                else if (envelope.DataType == Messages.SoulExpGain.Code)
                    souls += Int64Array2Data.Parser.ParseFrom(envelope.Data).Values[2];
                else if (envelope.DataType == Messages.ItemAdded.Code)
                    items++;
        }
        var role = await player.Fetch(Messages.WholeRole);
        Assert.Equal(role.RoleInventoryData, told);
        Assert.Equal((role.StateData.SoulExp, 2 * told.SpriteStones), (souls, souls));
        Assert.Equal(exp, role.StateData.Exp + Enumerable.Range(1, role.StateData.Level - 1).Sum(LevelTable.GetLevelUpExp));
        Assert.True(role.StateData.Level > 2 && items > 0);
    }

    [Fact]
    public async Task Equipment_and_buffs_increase_the_experience_and_soul_stones_from_fights()
    {
        using var player = await Play();
        Travel(player, path);
        var wave = player.Hear(Messages.MapChange);
        var plain = await Earn();
        player.Act(session =>
        {
            foreach (var incense in new[] { "历练香", "寻石香" })
                TimedBuffs.Give(session, session.Data.itemTemplates.First(item => item.name == incense).suppliesDetail!.buffAttackDetails[0]);
            NewRole.Wear(session, new ItemData
            {
                Id = session.NewId(), ItemIndex = session.Data.equipmentTemplates.First(piece => piece.name == "小狐").index.Value
            });
        });
        var rich = await Earn();
        Assert.InRange((double)rich.Exp / plain.Exp, 1.2, 1.23);
        Assert.InRange((double)rich.Stones / rich.Souls * 2, 1.2, 1.23);

        async Task<(long Exp, long Stones, long Souls)> Earn()
        {
            player.Act(session =>
            {
                session.Role.StateData.Level = path.unlockLevel.Value;
                session.Role.StateData.Exp = session.Role.StateData.SoulExp = session.Role.RoleInventoryData.SpriteStones = 0;
                session.Role.MapData.MobDamages[^1].MobLeftNum = 100_000;
            });
            wave = Finish(player, wave);
            var role = await player.Fetch(Messages.WholeRole);
            var exp = role.StateData.Exp + Enumerable.Range(1, role.StateData.Level - 1).Sum(LevelTable.GetLevelUpExp);
            return (exp, role.RoleInventoryData.SpriteStones, role.StateData.SoulExp);
        }
    }

    [Fact]
    public async Task Offline_income_matches_the_estimate_shown_for_the_place()
    {
        using var before = await Play();
        Travel(before, path);
        before.Hear(Messages.MapChange);
        // A role on a journey counts as fighting at its destination while the player is away.
        before.Act(session => (session.Role.MapData.MapIndex, session.Role.MapData.StartSpawnTime) = (village.index.Value, session.Now));
        before.Act(session => session.Role.MapData.ChangeMapIndexes.Add(path.index.Value));
        before.Act(static session => NewRole.Wear(session,
            new ItemData { Id = session.NewId(), ItemIndex = session.Data.equipmentTemplates.First(static piece => piece.name == "小狐").index.Value }));
        Live(1);
        var role = await before.Fetch(Messages.WholeRole);
        await Reopen();
        Time.Advance(TimeSpan.FromHours(8));

        using var player = await ComeBack(before);
        Live(1);
        var income = player.HearNext(Messages.OfflineIncome);
        var estimate = IncomeEstimate.Of(path, role.StateData.Level, role.StateData.AttackPower);
        Assert.InRange(income.OfflineDuring, 8 * 3600, 8 * 3600 + 2);
        Assert.InRange(income.SoulValue / (estimate.Souls * 8), 0.99, 1.01);
        Assert.InRange(income.SsValue / (estimate.SpriteStones * 2), 0.99, 1.01);
        Assert.NotEmpty(income.RewardItemValues);
        Assert.All(income.RewardItemValues.Where(static found => found.ItemType == (int)ItemType.Equipment), static found => Assert.Equal(1, found.ItemNum));
        var rich = await player.Fetch(Messages.WholeRole);
        Assert.InRange(income.SsAdditionScale, 0.05, 0.07);
        Assert.InRange(rich.RoleInventoryData.SpriteStones - income.SsValue * (1 + income.SsAdditionScale), -1, 1);
        Assert.Equal(income.SoulValue, rich.StateData.SoulExp);
        Assert.True(rich.StateData.Level > 1);

        // After the clock is set back, the player gets an explanation and loses nothing. Setting it right again pays nothing.
        foreach (var wrong in (TimeSpan[])[TimeSpan.FromDays(3), TimeSpan.FromDays(9999)])
        {
            Time.Now -= wrong;
            Live(1);
            Assert.StartsWith("电脑的时钟调回去了", player.HearNextRefusal());
            Time.Now += wrong;
            Live(1);
            Assert.Equal(rich.StateData.SoulExp, (await player.Fetch(Messages.WholeRole)).StateData.SoulExp);
        }
        Time.Now += TimeSpan.FromDays(9999);
        Live(1);
        Assert.Equal(30 * 24 * 3600, player.HearNext(Messages.OfflineIncome).OfflineDuring);
    }

    [Theory]
    [InlineData(0, 0.25)]
    [InlineData(1, 0.4375)]
    [InlineData(30, 1)]
    public async Task Offline_income_counts_the_hunter_service_only_for_the_days_it_was_active(int days, double share)
    {
        using var before = await Play();
        before.Act(session =>
        {
            session.Role.MapData.MapIndex = path.index.Value;
            Vip.Extend(session, VipTypes.VIPOffLineHunter, days);
        });
        Live(1);
        var whole = 0f;
        before.Act(session => whole = 4 * 24 * IncomeEstimate.Of(path, session.Role.StateData.Level, session.Role.StateData.AttackPower).SpriteStones);
        await Reopen();
        Time.Advance(TimeSpan.FromDays(4));
        using var player = await ComeBack(before);
        Live(1);
        Assert.Equal(share, player.HearNext(Messages.OfflineIncome).SsValue / whole, 0.01);
    }

    [Fact]
    public async Task Offline_income_counts_incense_for_as_long_as_it_burned()
    {
        using var before = await Play();
        before.Act(static session =>
        {
            session.Role.MapData.MapIndex = path.index.Value;
            TimedBuffs.Give(session, session.Data.itemTemplates.First(static item => item.name == "寻石香").suppliesDetail!.buffAttackDetails[0]);
        });
        Live(1);
        await Reopen();
        Time.Advance(TimeSpan.FromHours(3));
        using var player = await ComeBack(before);
        Live(1);
        Assert.Equal(0.05, player.HearNext(Messages.OfflineIncome).SsAdditionScale, 0.001);
        Live(1);
        player.Act(static session => Assert.Empty(session.Get<BuffData>().BuffValues));
    }

    static MapNodeTemplate Place(string name) => DataTemplate.Shipped.mapNodeTemplates.Single(place => place.name == name);

    static void Travel(Player player, MapNodeTemplate place) => player.Tell(Messages.Travel, new Int32Data { Value = place.index.Value });

    RoleMapData Finish(Player player, RoleMapData wave)
    {
        Time.Advance(untilMonstersCome);
        foreach (var mob in wave.MobDamages)
            mob.MobLeftNum = 0;
        player.Tell(Messages.MapReport, wave);
        return player.HearNext(Messages.NextWave);
    }
}

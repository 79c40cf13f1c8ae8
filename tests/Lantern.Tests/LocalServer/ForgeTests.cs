/*
 * Checks what forging, repairing, exchanging forge experience and reforging do to equipment,
 * materials and gems. A test gets its player from Play and fills the bag inside RunOnServer with
 * Give, GiveStack and SetGems, which work on the server's session. It then calls Forging there or
 * sends messages as a client would, and compares the session's state or the received replies. Gems
 * and stones are often handed out so exactly that a double charge shows in what is left. The
 * chance tests compare measured shares with those that ItemUtil reports.
 */
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests forging, repairing and reforging: costs, chances, and repeated requests after lost answers.</summary>
public sealed class ForgeTests : ServerTest
{
    static readonly EquipmentTemplate hat = Named("千灯皮帽"), sword = Named("千灯剑");

    [Fact]
    public async Task Forging_succeeds_as_often_as_the_displayed_chances_say()
    {
        // A share measured over 10,000 rolls has a standard deviation of at most sqrt(0.25 /
        // 10,000) = 0.005, so the tolerance of 0.015 below leaves room for three of them.
        const int Rolls = 10_000;
        using var player = await Play();
        foreach (var isLucky in (bool[])[false, true])
            for (var level = 2; level < 8; level++)
            {
                var (improved, broken) = (0, 0);
                player.RunOnServer(session =>
                {
                    var piece = Give(session, hat);
                    var (stones, scrolls) = (GiveStack(session, ItemUtil.FindForgeStone(hat)!), GiveStack(session, ItemUtil.FindLuckScroll(hat)!));
                    // An attempt changes the level, the break state and the materials, so they are
                    // put back before the next one. Otherwise later rolls would run at other
                    // chances or without stones.
                    for (var roll = 0; roll < Rolls; roll++)
                    {
                        (piece.ItemExtraValue, piece.ItemExtraValue2, piece.IsBroken) = (level, level, false);
                        (stones.ItemParam, scrolls.ItemParam) = (900, 900);
                        // The clone holds the piece as it was before the attempt, while Forge
                        // changes the one in the bag.
                        Forging.Forge(session,
                            new ForgeV2 { ForgeType = (int)(isLucky ? ForgeType.StepWithLuckScroll : ForgeType.Step), ItemData = piece.Clone() });
                        improved += piece.ItemExtraValue == level + 1 && !piece.IsBroken ? 1 : 0;
                        broken += piece.ItemExtraValue == level && piece.IsBroken ? 1 : 0;
                        Assert.Equal((900 - 2, isLucky ? 899 : 900), (stones.ItemParam, scrolls.ItemParam));
                    }
                    session.Take(piece.Id, ItemType.Equipment);
                });
                // An outcome outside the two counted ones, such as a lost level or a success that
                // leaves the piece broken, would make the sum fall short.
                Assert.Equal(Rolls, improved + broken);
                Assert.Equal(ItemUtil.GetForgeChance(hat.equipmentType, level, isLucky), improved / (double)Rolls, 0.015);
            }
    }

    /// <summary>Normally only one attempt in twenty succeeds at this level.</summary>
    [Fact]
    public async Task The_first_forging_of_a_role_always_succeeds_and_each_result_is_announced()
    {
        using var player = await Play();
        player.RunOnServer(static session =>
        {
            var piece = Give(session, hat);
            piece.ItemExtraValue = 8;
            session.Give(ItemUtil.FindForgeStone(hat)!, 4);
            // The first pass must succeed and lift the piece from 8 to 9. The second must fail and
            // leave it at 9, but broken. Two stones go into each.
            foreach (var isBroken in (bool[])[false, true])
            {
                Forging.Forge(session, new ForgeV2 { ForgeType = (int)ForgeType.Step, ItemData = piece.Clone() });
                Assert.Equal((9, isBroken), (piece.ItemExtraValue, piece.IsBroken));
            }
        });
        // ForgeLevel in a notice is the level that was tried for: the failed attempt reports 10
        // although the piece stays at 9. The pattern with var receives a notice once, so both
        // compared values come from the same one.
        foreach (var result in ((bool, int)[])[(true, 9), (false, 10)])
            Assert.Equal(result, player.ReceiveNext(Messages.ForgeNotice) is var notice ? (notice.Success, notice.ForgeLevel) : default);
    }

    [Fact]
    public async Task A_repeated_forge_request_is_served_once_even_after_a_restart()
    {
        using var player = await Play();
        ItemData piece = null!;
        player.RunOnServer(session =>
        {
            // Cloned before forging, so that both sendings of the request carry the same data.
            piece = Give(session, sword).Clone();
            session.Give(ItemUtil.FindForgeStone(sword)!, 7);
        });
        var request = new ForgeV2 { ForgeType = (int)ForgeType.Safe, ItemData = piece };
        Assert.Equal(200, (await player.Request(Messages.Forge, request)).Status);
        // After the restart the server can recognise the repeat by saved data, but not by what it
        // held in memory.
        await RestartServer();

        using var reconnected = await Reconnect(player);
        Assert.Equal(200, (await reconnected.Request(Messages.Forge, request)).Status);
        reconnected.RunOnServer(session =>
        {
            var forged = session.GetItem(piece.Id, ItemType.Equipment);
            // One stone left of seven means that six were taken, and the repeat took no more,
            // although it was answered with 200 too.
            Assert.Equal((2, 2, false, 1), (forged.ItemExtraValue, forged.ItemExtraValue2, forged.IsBroken, session.Count(ItemUtil.FindForgeStone(sword)!)));
        });
    }

    [Fact]
    public async Task A_repair_is_paid_once_and_turns_its_cost_into_forge_experience()
    {
        using var player = await Play();
        var util = ItemUtil.GetInstance();
        var (plainCost, fullCost) = (util.GetRepairCost(sword, 0, true), util.GetRepairCost(sword, 1, false));
        var (id, copy) = (0L, 0L);
        player.RunOnServer(session =>
        {
            var piece = Give(session, sword);
            (piece.ItemExtraValue, piece.ItemExtraValue2, piece.IsBroken, piece.IsBinding, id, copy) = (7, 7, true, true, piece.Id, Give(session, sword).Id);
            // Exactly enough for one plain and one full repair, so a repeated request that paid
            // again would show in the balance.
            SetGems(session, plainCost + fullCost);
        });
        // The copy is used up by the first pass, yet the same request must still get 200 and
        // change nothing more.
        for (var i = 0; i < 2; i++)
            Assert.Equal(200, (await player.Request(Messages.Repair, new Int64Array2Data { Values = { id, copy } })).Status);
        Check(6, plainCost, fullCost);
        player.RunOnServer(session => session.GetItem(id, ItemType.Equipment).IsBroken = true);
        // The refused request must leave the gems alone, or the valid one after it couldn't be
        // paid.
        Assert.Equal(400, (await player.Request(Messages.FullRepair, new Int64Array2Data { Values = { id, 2 } })).Status);
        for (var i = 0; i < 2; i++)
            Assert.Equal(200, (await player.Request(Messages.FullRepair, new Int64Array2Data { Values = { id, 1 } })).Status);
        Check(7, plainCost + fullCost, 0);

        // The plain repair costs a level (7 to 6) and the full one restores it, while
        // ItemExtraValue2 stays at 7. Assert.Single also proves that the copy was consumed.
        void Check(int level, long experience, long gems) => player.RunOnServer(session =>
        {
            var piece = Assert.Single(session.Bag(ItemType.Equipment));
            Assert.Equal((id, false, level, 7, experience, gems),
                (piece.Id, piece.IsBroken, piece.ItemExtraValue, piece.ItemExtraValue2, piece.ForgeExp, session.Owned(Money.Gems)));
        });
    }

    [Fact]
    public async Task Two_bound_pieces_can_exchange_their_forge_experience()
    {
        using var player = await Play();
        var (one, other) = (0L, 0L);
        var level = ItemUtil.GetInstance().GetRepairForgeLevel(hat, 40_000);
        player.RunOnServer(session =>
        {
            var (first, second) = (Give(session, sword), Give(session, hat));
            (first.IsBinding, first.ForgeExp, first.ItemExtraValue, first.ItemExtraValue2, second.ItemExtraValue) = (true, 40_000, 8, 9, 3);
            (one, other) = (first.Id, second.Id);
            SetGems(session, 2000);
        });
        var request = new Int64Array2Data { Values = { one, other } };
        // The hat isn't bound yet, so the exchange is refused, and the 2,000 gems must remain for
        // the second try.
        Assert.Equal(400, (await player.Request(Messages.ForgeExpTransfer, request)).Status);
        player.RunOnServer(session => session.GetItem(other, ItemType.Equipment).IsBinding = true);
        Assert.Equal(200, (await player.Request(Messages.ForgeExpTransfer, request)).Status);
        player.RunOnServer(session =>
        {
            // Both pieces fall to level 0. ItemExtraValue2 follows the experience: the sword drops
            // from 9 to 6 without any, and the hat gets the level computed above for 40,000.
            Assert.Equal([(0, 6, 0L), (0, level, 40_000L)],
                session.Bag(ItemType.Equipment).Select(static piece => (piece.ItemExtraValue, piece.ItemExtraValue2, piece.ForgeExp)));
            Assert.Equal(0, session.Owned(Money.Gems));
        });
    }

    [Fact]
    public async Task Rolled_stats_wait_until_the_player_accepts_them()
    {
        using var player = await Play();
        var id = new Int64Data();
        player.RunOnServer(session =>
        {
            var piece = Give(session, hat);
            (piece.ItemParam, id.Value) = (1, piece.Id);
            session.Give(ItemUtil.ReforgeStone, 2);
            // Stones and gems together are worth reforgeCost plus bindingReforgeCost. If these
            // were 5 and 3, the two stones would leave 3 + 3 = 6 to be paid in gems.
            SetGems(session, (hat.reforgeCost.Value - 2 + hat.bindingReforgeCost.Value) * ItemUtil.GemsPerReforgeStone);
        });
        player.SendTcp(Messages.ReforgeRoll, id);
        var pending = player.ReceiveNext(Messages.Reforge).Param;
        player.SendTcp(Messages.Reforge, id);
        Assert.Equal((pending, 1), player.ReceiveNext(Messages.Reforge) is var state ? (state.Param, state.EquipmentData.ItemParam) : default);
        // The second adoption finds nothing pending and must keep the adopted roll instead of
        // overwriting it with 0.
        for (var i = 0; i < 2; i++)
        {
            player.SendTcp(Messages.ReforgeAdoption, id);
            Assert.Equal((0, pending), player.ReceiveNext(Messages.Reforge) is var accepted ? (accepted.Param, accepted.EquipmentData.ItemParam) : default);
        }
        player.SendTcp(Messages.ReforgeBinding, id);
        player.SendTcp(Messages.ReforgeGemRoll, id);
        player.SendTcp(Messages.ReforgeGemRoll, id);
        // The text says that there aren't enough gems: the second gem roll is one more than the
        // balance covers.
        Assert.Equal("宝石不足", player.ReceiveNextText());
        player.RunOnServer(static session => Assert.Equal((0, 0L), (session.Count(ItemUtil.ReforgeStone), session.Owned(Money.Gems))));
    }

    /// <summary>The best roll must appear too, although it can't be stored as 0, which means a piece without a roll.</summary>
    [Fact]
    public void Random_stats_appear_as_often_as_the_displayed_chances_say()
    {
        const int Rolls = 10_000;
        var random = new RandomSource(1);
        var piece = new EquipmentTemplate { subState = [new() { stateType = StateType.Strength, fixedValue = 3, extraValue = 2 },
            new() { stateType = StateType.Mana, fixedValue = 1, extraValue = 1 }] };
        var drawn = Enumerable.Range(0, Rolls).Select(_ => PieceRolls.Roll(random, piece))
            .Select(roll => ItemUtil.GetInstance().GetSubStates(piece, roll)).ToList();
        for (var extra = 0; extra <= 2; extra++)
            Assert.Equal(ItemUtil.RateTest(2, extra), drawn.Count(states => states[0].value == 3 + extra) / (double)Rolls, 0.015);
        Assert.Equal(ItemUtil.RateTest(1, 1), drawn.Count(static states => states[1].value == 2) / (double)Rolls, 0.015);

        var numbers = hat.randomStateTemplate!.stateNums;
        var counts = Enumerable.Range(0, Rolls).Select(_ => ItemUtil.GetInstance().GetSubStates(hat, PieceRolls.Roll(random, hat)).Count).ToList();
        // The expected share of a count is its weight over the sum of the weights: 1 and 3 would
        // give 0.25 and 0.75.
        Assert.All(numbers,
            number => Assert.Equal(number.value.Value / (double)numbers.Sum(static all => all.value.Value),
                counts.Count(count => count == number.key.Value) / (double)Rolls, 0.015));
    }

    /// <summary>
    /// Relies on a new piece being added at the end of the bag. The result is the bag's own object,
    /// so a test that writes to it changes the server's state.
    /// </summary>
    static ItemData Give(Session session, EquipmentTemplate template)
    {
        session.Give(template);
        return session.Bag(ItemType.Equipment)[^1];
    }

    /// <summary>
    /// Pays away the whole balance first, so that the new one is exact whatever the player owned.
    /// </summary>
    static void SetGems(Session session, long gems)
    {
        session.Pay(Money.Gems, session.Owned(Money.Gems));
        session.Give(Money.Gems, gems);
    }

    static ItemData GiveStack(Session session, ItemTemplate item)
    {
        session.Give(item);
        return session.Bag(ItemType.Item).First(stack => stack.ItemIndex == item.index.Value);
    }


    static EquipmentTemplate Named(string name) => DataTemplate.Shipped.equipmentTemplates.First(piece => piece.name == name);
}

/*
 * Checks equipment in two ways. The tests of wearing and transferring send messages as a client,
 * read the replies in order and then look at the bag and the money inside the server. The tests of
 * changed kinds and rolled stats call ItemUtil and PieceRolls directly on templates and need no
 * connection. In all of them ItemParam carries the result of identification: positive once
 * identified, negative after sealing or a reset.
 */
using Google.Protobuf;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests equipment on the server: identifying, wearing, sealing and transferring pieces, and rolling their stats.</summary>
public sealed class PieceTests : ServerTest
{
    /// <summary>
    /// Serves both as the piece that is worn and sealed and as the source of the random stats whose
    /// chances are counted.
    /// </summary>
    static readonly EquipmentTemplate sword = Named("流沙剑");

    [Fact]
    public async Task Equipment_must_be_identified_and_requires_a_level_to_be_worn()
    {
        using var player = await Play();
        ItemData piece = null!;
        player.RunOnServer(session => session.Give(sword));
        piece = player.ReceiveNext(Messages.ItemAdded);
        // The hero's level is too low as well, so this text shows that identification is checked
        // before the level.
        Assert.Equal("尚未鉴定", RequestRefusal(Messages.EquipmentWear, piece));
        player.SendTcp(Messages.EquipmentIdentification, new Int64Data { Value = piece.Id });
        piece = player.ReceiveNext(Messages.ItemUpdated);
        Assert.True(piece is { IsBinding: true, ItemParam: > 0 });
        Assert.Equal("等级不足", RequestRefusal(Messages.EquipmentWear, piece));
        player.RunOnServer(session => session.Role.StateData.Level = sword.level.Value);
        // Identifying a second time must not roll new stats: the piece that is put on below still
        // has to equal the one received after the first time.
        player.SendTcp(Messages.EquipmentIdentification, new Int64Data { Value = piece.Id });
        player.SendTcp(Messages.EquipmentWear, piece);
        Assert.Equal(piece, player.ReceiveNext(Messages.EquipmentAdded).EquipmentData);
        // A worn piece has left the bag, so wearing it again finds no item.
        Assert.Equal("道具不存在", RequestRefusal(Messages.EquipmentWear, piece));
        player.SendTcp(Messages.EquipmentTakenOff, new Int64Data { Value = piece.Id });
        player.SendTcp(Messages.EquipmentSealing, new Int64Data { Value = piece.Id });
        // Sealing undoes both effects of identification: the piece is no longer bound and its
        // ItemParam is negative.
        Assert.True(player.ReceiveNext(Messages.ItemUpdated) is { IsBinding: false, ItemParam: < 0 });
        // The hero starts with 300 gems, and only the price of one sealing may be missing.
        player.RunOnServer(session => Assert.Equal(300 - ItemUtil.GetInstance().GetSealCost(sword).Cost, session.Owned(Money.Gems)));

        // Skips item updates and other messages that arrive before the text.
        string RequestRefusal(MessageKind message, IMessage payload)
        {
            player.SendTcp(message, payload);
            return player.ReceiveNextText();
        }
    }

    [Fact]
    public async Task Transferring_a_piece_costs_items_once_and_keeps_its_forge_level()
    {
        using var player = await Play();
        var change = Named("青铜剑").equipmentTransferCostList[0];
        var cost = change.costItems[0];
        player.RunOnServer(session =>
        {
            session.Give(Named("青铜剑"));
            session.Bag(ItemType.Equipment)[0].ItemExtraValue2 = 4;
            // Enough for one transfer but one item short of two. With a price of 5 the hero gets 9
            // and must have 4 left.
            session.Give(cost.key, 2 * cost.value.Value - 1);
        });
        // The sword was given before the cost items, so the first added item is the sword and its
        // id goes into the request.
        var request = new IntArrayData
        {
            Int64Values = { player.ReceiveNext(Messages.ItemAdded).Id },
            Int32Values = { change.targetEquipmentTemplate.index.Value },
        };
        Assert.Equal(200, (await player.Request(Messages.EquipmentTransfer, request)).Status);
        // Repeating the identical request must be refused; the counts below show that it took no
        // items.
        Assert.Equal(404, (await player.Request(Messages.EquipmentTransfer, request)).Status);
        player.RunOnServer(session =>
        {
            var piece = session.Bag(ItemType.Equipment)[0];
            Assert.Equal((change.targetEquipmentTemplate.index.Value, 4, cost.value.Value - 1),
                (piece.ItemIndex, piece.ItemExtraValue2, session.Count(cost.key)));
        });
    }

    [Fact]
    public void A_transfer_resets_the_rolled_stats_if_only_one_of_the_pieces_can_have_any()
    {
        // Groups all transfers of the shipped data: true if both pieces or neither can have rolled
        // stats, false if exactly one can.
        var changes = DataTemplate.Shipped.equipmentTemplates.SelectMany(static from =>
            from.equipmentTransferCostList.Select(change => (from, to: change.targetEquipmentTemplate)))
            .ToLookup(static change => change.from.HasRolledStats == change.to.HasRolledStats);
        foreach (var isAlike in (bool[])[true, false])
        {
            var (from, to) = changes[isAlike].First();
            var piece = new ItemData { ItemIndex = from.index.Value, ItemParam = 1, ItemExtraValue = 4 };
            ItemUtil.ChangeKind(piece, from, to);
            // Alike pieces keep the roll of 1, others fall back to -1 and must be identified
            // again. The extra value 4 survives either way.
            Assert.Equal((to.index.Value, isAlike ? 1 : -1, 4), (piece.ItemIndex, piece.ItemParam, piece.ItemExtraValue));
        }
    }

    /// <summary>Checks the chances of each number of stats, each stat and each value.</summary>
    [Fact]
    public void Rolled_stats_follow_the_displayed_chances()
    {
        const int Rolls = 20_000;
        // The fixed seed makes each run draw the same numbers, so the tolerances below can't fail
        // by chance.
        var random = new RandomSource(1);
        var plain = new EquipmentTemplate { subState = [new() { stateType = StateType.Block, fixedValue = 5, extraValue = 3 }] };
        // This piece has a single stat worth 5 plus up to 3, so a value of 8 is the best roll.
        var best = Enumerable.Range(0, Rolls).Count(_ => ItemUtil.GetInstance().GetSubStates(plain, Checked(PieceRolls.Roll(random, plain))) is [{ value: 8 }]);
        // One in 16 is about 1250 of the 20,000 rolls; the tolerance accepts roughly 1050 to 1450.
        Assert.Equal(1 / 16f, best / (float)Rolls, 0.01f);

        var states = sword.randomStateTemplate!;
        var piece = new EquipmentTemplate { randomStateTemplate = states };
        var rolls = Enumerable.Range(0, Rolls).Select(_ => ItemUtil.GetInstance().GetSubStates(piece, Checked(PieceRolls.Roll(random, piece)))).ToList();
        var all = states.stateNums.Sum(static number => number.value.Value);
        // A number's expected share is its weight divided by the sum of all weights, compared with
        // the share of rolls that have that many stats.
        Assert.All(states.stateNums,
            number => Assert.Equal(number.value.Value / (float)all, rolls.Count(roll => roll.Count == number.key.Value) / (float)Rolls, 0.015f));
        var weights = states.randomSubStates.Sum(static state => state.weight.Value);
        // Here the share is taken of all stats drawn, not of all rolls, because a roll can hold
        // several.
        Assert.All(states.randomSubStates, state =>
            Assert.Equal(state.weight.Value / (float)weights,
                rolls.Sum(roll => roll.Count(stat => stat.stateType == state.stateType)) / (float)rolls.Sum(static roll => roll.Count), 0.015f));

        // Stops the test at a roll of zero or less, since such a value would make an identified
        // piece look unidentified.
        static int Checked(int roll) => roll > 0 ? roll : throw new InvalidOperationException("This reads as not identified.");
    }

    /// <summary>
    /// Throws if no shipped piece has this name; with several, the first one counts.
    /// </summary>
    static EquipmentTemplate Named(string name) => DataTemplate.Shipped.equipmentTemplates.First(piece => piece.name == name);
}

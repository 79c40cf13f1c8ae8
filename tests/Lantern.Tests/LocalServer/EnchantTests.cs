/*
 * Two tests enchant and transfer through requests to a server and then check the pieces and the
 * purse; the third rolls directly with a seeded random source and needs no client. Rolling and
 * adopting are separate steps: a roll waits in NewItemExtraValue until its adoption moves it to
 * ItemExtraValue3. Give puts the pieces into the bag and returns the bag's own object, which a
 * test may go on changing.
 */
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests enchanting: its cost, its chances, and repeated requests after lost answers.</summary>
public sealed class EnchantTests : ServerTest
{
    static readonly EquipmentTemplate sword = Named("千灯剑"), greatSword = Named("赤帝剑");
    /// <summary>
    /// The first enchantment that suits the main hand, so it fits both swords.
    /// </summary>
    static readonly EnchantTemplate runes = DataTemplate.Shipped.enchantTemplates.First(static enchant => ItemUtil.SuitsSlot(enchant, EquipmentType.MainHands));

    [Fact]
    public async Task Rolled_enchantments_survive_a_restart_and_are_accepted_only_once()
    {
        using var player = await Play();
        var id = 0L;
        player.RunOnServer(session =>
        {
            id = Give(session, sword, isBound: true).Id;
            session.Give(runes.costIemTemplate, 5);
        });
        var request = new Int64Array2Data { Values = { id, runes.index.Value } };
        Assert.Equal(200, (await player.Request(Messages.EnchantRoll, request)).Status);
        await RestartServer();

        using var reconnected = await Reconnect(player);
        reconnected.SendTcp(Messages.Enchant, new Int64Data { Value = id });
        var state = reconnected.ReceiveNext(Messages.Enchant);
        // After the restart the roll is still waiting, and the piece itself is unchanged.
        Assert.True(state.NewItemExtraValue > 0 && state.EquipmentData.ItemExtraValue3 == 0);
        Assert.Equal(runes.enchantExpModify.Value, state.EnchantExp);
        // A client that missed the first answer asks again. The second adoption must return the
        // same state and not overwrite the enchantment with the empty roll.
        for (var i = 0; i < 2; i++)
        {
            reconnected.SendTcp(Messages.EnchantAdoption, new Int64Data { Value = id });
            Assert.Equal((0L, state.NewItemExtraValue), reconnected.ReceiveNext(Messages.Enchant) is var accepted
                ? (accepted.NewItemExtraValue, accepted.EquipmentData.ItemExtraValue3)
                : default);
        }
        reconnected.RunOnServer(session => Assert.Equal(5 - ItemUtil.GetEnchantCost(sword, true), session.Count(runes.costIemTemplate)));
    }

    [Fact]
    public async Task Enchantment_transfer_costs_gems_and_is_limited_by_the_rarity_of_the_target()
    {
        using var player = await Play();
        player.RunOnServer(session =>
        {
            var (piece, material) = (Give(session, sword, isBound: true), Give(session, greatSword, isBound: true));
            (material.EnchantExp, material.ItemExtraValue3) = (9000, ItemUtil.PackSkills([54, 1202]));
            // The target has its own 100 so that the result shows whether it is added to what the
            // material brings.
            piece.EnchantExp = 100;
            session.Give(Money.Gems, 9010 - 300);
            material.IsLocked = true;
        });
        // The pieces are told apart by their order in the bag, the sword given first. The pattern
        // matches exactly two pieces; with any other number both ids become 0.
        var (targetId, materialId) = (await player.Fetch(Messages.WholeRole)).InventoryEquipmentData.ItemData is [var first, var second]
            ? (first.Id, second.Id)
            : default;
        var request = new Int64Array2Data { Values = { materialId, targetId } };
        Assert.Equal("无法继承", await GetRefusal());
        player.RunOnServer(session => session.GetItem(materialId, ItemType.Equipment).IsLocked = false);
        Assert.Equal(200, (await player.Request(Messages.EnchantInheritance, request)).Status);
        // The transfer used up the material, so a repeated request no longer finds it.
        Assert.Equal("道具不存在", await GetRefusal());
        player.RunOnServer(session =>
        {
            var piece = Assert.Single(session.Bag(ItemType.Equipment));
            // 8100 is nine tenths of the material's 9000, without the target's 100. Of the two
            // skills only 54 fits on the sword, and the gems given are spent exactly.
            Assert.Equal((8100L, 54L, 0L), (piece.EnchantExp, piece.ItemExtraValue3, session.Owned(Money.Gems)));
        });

        async Task<string> GetRefusal()
        {
            Assert.Equal(400, (await player.Request(Messages.EnchantInheritance, request)).Status);
            return player.ReceiveNextText();
        }
    }

    [Fact]
    public void Enchantment_levels_appear_as_often_as_the_displayed_chances_say()
    {
        const int Rolls = 10_000;
        var random = new RandomSource(1);
        var drawn = Enumerable.Range(0, Rolls).SelectMany(_ => Enchants.RollSkills(random, runes, greatSword)).ToList();
        Assert.Equal(Rolls * 3, drawn.Count);
        var levels = ItemUtil.GetEnchantLevels(runes, greatSword.rarity);
        // The last digit of a skill value is its level, as in 1202 for level 2. Each level's share
        // of the 30,000 draws may differ from its share of the weights by 0.01, which is 300
        // draws.
        Assert.All(levels,
            level => Assert.Equal(level.Weight / (float)levels.Sum(static other => other.Weight),
                drawn.Count(value => value % 10 == level.Level) / (float)drawn.Count, 0.01f));
    }

    static ItemData Give(Session session, EquipmentTemplate template, bool isBound)
    {
        session.Give(template, isBound: isBound);
        var piece = session.Bag(ItemType.Equipment)[^1];
        piece.ItemParam = 1;
        return piece;
    }


    static EquipmentTemplate Named(string name) => DataTemplate.Shipped.equipmentTemplates.First(piece => piece.name == name);
}

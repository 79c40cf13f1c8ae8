/*
 * Two tests send craft requests to a running server and compare the status, the refusal text and
 * what the player owns afterwards. The third calls CraftOrder.Arrange directly with recipes of its
 * own and with shipped ones. The iron test computes its amounts from the shipped recipe, so it
 * still holds when the recipe's costs change.
 */
using Lantern.Game.Equipment;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests crafting: its cost, and the order in which the recipes are shown.</summary>
public sealed class CraftTests : ServerTest
{
    static readonly CombineTargetDetail iron = Recipe("铁锭"), hammer = Recipe("镇山锤");

    [Fact]
    public async Task Crafting_costs_materials_and_soul_stones_and_bound_materials_bind_the_product()
    {
        using var player = await Play();
        var ore = iron.materialItems[0];
        player.RunOnServer(session =>
        {
            // There is unbound ore for three crafts, bound ore for one, and exactly enough soul
            // stones for four. The stones are paid away first so that the balance starts from
            // zero.
            session.Give(ore.itemTemplate, ore.requireNum.Value * 3);
            session.Give(ore.itemTemplate, ore.requireNum.Value, isBound: true);
            session.Pay(Money.SoulStones, session.Owned(Money.SoulStones));
            session.Give(Money.SoulStones, iron.cost.Value * 4);
        });
        // Without useBound the bound ore does not count, so the ore suffices for three crafts and
        // not for four.
        Assert.Equal("材料不足", await GetRefusal(iron, 4));
        Assert.Equal(200, await Craft(iron, 2));
        Check(2, 0, 2 * iron.cost.Value);
        // Only one unbound and one bound portion are left. Both products of this request become
        // bound, although half of the ore was not.
        Assert.Equal(200, await Craft(iron, 2, useBound: true));
        Check(2, 2, 0);
        // The ore given above is used up as well, but the missing soul stones are the reason that
        // is reported.
        Assert.Equal("魂石不足", await GetRefusal(iron, 1));

        void Check(int unbound, int bound, long stones) => player.RunOnServer(session => Assert.Equal((unbound, bound, stones),
            (session.Count(iron.targetItemTemplate, false), session.Count(iron.targetItemTemplate) - session.Count(iron.targetItemTemplate, false),
                session.Owned(Money.SoulStones))));

        async Task<int> Craft(CombineTargetDetail recipe, int times, bool useBound = false) =>
            (await player.Request(Messages.Craft, new RequestCombineItemV3
            {
                CombineIndex = recipe.index.Value, Times = times, UseBindingMaterial = useBound
            })).Status;

        async Task<string> GetRefusal(CombineTargetDetail recipe, int times)
        {
            Assert.Equal(400, await Craft(recipe, times));
            return player.ReceiveNextText();
        }
    }

    [Fact]
    public async Task Crafting_with_a_full_bag_is_refused_and_costs_nothing()
    {
        using var player = await Play();
        player.RunOnServer(session =>
        {
            foreach (var material in hammer.materialItems)
                session.Give(material.itemTemplate, material.requireNum.Value * 2);
            session.Give(Money.SoulStones, 1000);
            // One free slot remains, enough for the first of the two hammers. The request must
            // fail as a whole instead of making one.
            while (session.FreeSlots(ItemType.Equipment) > 1)
                session.Give(hammer.targetItemTemplate);
        });
        var request = new RequestCombineItemV3 { CombineIndex = hammer.index.Value, Times = 2 };
        Assert.Equal(400, (await player.Request(Messages.Craft, request)).Status);
        Assert.Equal("背包已满", player.ReceiveNextText());
        player.RunOnServer(static session =>
            Assert.All(hammer.materialItems, material => Assert.Equal(material.requireNum.Value * 2, session.Count(material.itemTemplate))));
    }

    /// <summary>A weapon type that fills its final row exactly is followed by an empty row.</summary>
    [Fact]
    public void Recipes_of_each_weapon_type_start_in_a_new_row_sorted_by_level()
    {
        // The levels run from 5 down to 1, and the bows are passed in before the swords, so an
        // unsorted result fails.
        CombineTargetDetail[] swords = [.. Enumerable.Range(1, 5).Select(static level => Weapon(WeaponType.Sword, 6 - level))];
        CombineTargetDetail[] bows = [Weapon(WeaponType.Bow, 1), Weapon(WeaponType.Bow, 2)];
        var first = WeaponType.Sword < WeaponType.Bow ? swords : bows;
        var second = first == swords ? bows : swords;
        var arranged = CraftOrder.Arrange([.. bows, .. swords]);
        // The weapon type with the lower enum value comes first and is padded, the last one is
        // not. Five recipes in four columns would need 4 - 5 % 4 = 3 empty cells, in five columns
        // 5 - 0 = 5, a whole row.
        Assert.Equal(
        [
            .. first.OrderBy(LevelOf), .. Enumerable.Repeat(CraftOrder.EmptyCell, CraftOrder.Columns - first.Length % CraftOrder.Columns),
            .. second.OrderBy(LevelOf),
        ], arranged);

        var scrolls = DataTemplate.Shipped.combineTargetDetails
            .Where(static recipe => recipe.targetItemTemplate.craftSortType == CraftSortType.EnchantScrollForge).ToList();
        // Enchant scrolls keep the order of the data and get no empty cells.
        Assert.Equal(scrolls, CraftOrder.Arrange(scrolls));

        static int LevelOf(CombineTargetDetail recipe) => ((EquipmentTemplate)recipe.targetItemTemplate).level.Value;
        static CombineTargetDetail Weapon(WeaponType type, int level) =>
            new() { targetItemTemplate = new EquipmentTemplate { weaponType = type, level = level } };
    }

    static CombineTargetDetail Recipe(string product) => DataTemplate.Shipped.combineTargetDetails.First(recipe => recipe.targetItemTemplate.name == product);
}

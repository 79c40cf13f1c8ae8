/*
 * Checks how items are used up or moved: by direct use, by transfer from the warehouse and by
 * automatic potions. Each test starts a role with Play, arranges its state inside RunOnServer,
 * sends requests as a client and compares the answers with the server's own state. Items are
 * looked up by name in the shipped templates, so the expected results depend on that data.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Shops;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the use of items. An item that can't be used stays in the bag, and the player is told why.</summary>
public sealed class ItemUseTests : ServerTest
{
    /// <summary>
    /// A null refusal means that the use must succeed; cost names a second item that is given
    /// beforehand and must be used up. The rows for the first box go through its conditions one by
    /// one: level, missing material, success with the key, and a full bag.
    /// </summary>
    [Theory]
    [InlineData("锦盒", "等级需求:20", null, 0)]
    [InlineData("锦盒", "材料不足", null, 20)]
    [InlineData("锦盒", null, "铜钥匙", 20)]
    [InlineData("锦盒", "背包已满", "铜钥匙", 20, true)]
    [InlineData("木箱", null, null, 1)]
    [InlineData("招年幡", "无法操作", null, 60)]
    [InlineData("地牢令", "次数已满", null, 60)]
    [InlineData("十猎令", "魂力:20", null, 1)]
    [InlineData("归乡符", "你已经在村里了", null, 1)]
    [InlineData("散力丹", "没什么可以收回的", null, 1)]
    [InlineData("洗髓丹", "没什么可以收回的", null, 1)]
    [InlineData("玄龟震秘籍", null, null, 20)]
    [InlineData("死战秘籍", "职业不符", null, 20)]
    [InlineData("小空经瓶", "经验不足", null, 1)]
    [InlineData("小满经瓶", null, null, 1)]
    [InlineData("续战符", "挑战点已满", null, 1)]
    [InlineData("角色扩充书", null, null, 1)]
    [InlineData("夜行帖", null, null, 1)]
    public async Task Using_an_item_consumes_it_or_is_refused_with_a_reason(string name, string? refusal, string? cost, int level, bool isBagFull = false)
    {
        using var player = await Play();
        var item = Named(name);
        player.RunOnServer(session =>
        {
            session.Role.StateData.Level = Math.Max(1, level);
            session.Give(item, 2);
            if (cost is not null)
                session.Give(Named(cost));
            // Fills the remaining equipment slots, which leaves no room for another piece.
            if (isBagFull)
                session.Give(session.Data.equipmentTemplates.First(), session.FreeSlots(ItemType.Equipment));
        });
        // Fetched after the setup, so the comparison at the end sees only what the request
        // changes.
        var before = await player.Fetch(Messages.WholeRole);
        var id = before.InventorySuppliesData.ItemData.First(entry => entry.ItemIndex == item.index.Value).Id;
        Assert.Equal(refusal is null ? 200 : 400, (await player.Request(Messages.ItemUse, new Int64Data { Value = id })).Status);
        // Two were given, so one must be left, and the cost must be gone.
        if (refusal is null)
            player.RunOnServer(session => Assert.Equal((1, 0), (session.Count(item), cost is null ? 0 : session.Count(Named(cost)))));
        else
        {
            Assert.Equal(refusal, player.ReceiveNextText());
            Assert.Equal(before, await player.Fetch(Messages.WholeRole));
        }
    }

    [Fact]
    public async Task A_stack_taken_from_the_warehouse_fills_up_the_stacks_of_a_full_bag()
    {
        using var player = await Play();
        var stone = Named("重铸石");
        long id = 0;
        player.RunOnServer(session =>
        {
            // Fills the free slots but leaves the stones 3 short of full stacks. Of the 5 stored
            // stones, 3 therefore fit and 2 stay behind.
            session.Give(stone, stone.maxStack.Value * session.FreeSlots(stone.itemType) - 3);
            var stored = session.Make(stone, 5);
            session.Get<WarehouseData>().ItemDataList.Add(stored);
            id = stored.Id;
        });
        // The first request moves 3 stones and succeeds; the second finds no room and is refused.
        // After both, 2 stones remain stored under the same id.
        foreach (var status in new[] { 200, 400 })
        {
            Assert.Equal(status, (await player.Request(Messages.WarehouseTake, new Int64Data { Value = id })).Status);
            player.RunOnServer(session => Assert.Equal((0, 2), (session.SpaceFor(stone, false), session.Get<WarehouseData>().ItemDataList.Single().ItemParam)));
        }
        // Paying 2 stones makes just enough room for the rest, and the emptied warehouse entry
        // must disappear.
        player.RunOnServer(session => session.Pay(stone, 2));
        Assert.Equal(200, (await player.Request(Messages.WarehouseTake, new Int64Data { Value = id })).Status);
        player.RunOnServer(session => Assert.Equal((0, 0), (session.SpaceFor(stone, false), session.Get<WarehouseData>().ItemDataList.Count)));
    }

    [Fact]
    public async Task Automatic_potions_are_used_until_only_locked_ones_are_left()
    {
        using var player = await Play();
        var cake = Named("桂花糕");
        player.RunOnServer(session => session.Give(cake, 2));
        player.SendTcp(Messages.AutoPotion, new Int32Data { Value = cake.index.Value });
        Assert.Equal("自动使用需要月卡或饭票", player.ReceiveNextText());
        player.RunOnServer(static session => Vip.Extend(session, VipTypes.VIPAutoPotion, 1));
        player.SendTcp(Messages.AutoPotion, new Int32Data { Value = cake.index.Value });
        Assert.Single(player.ReceiveNext(Messages.AutoPotions).AutoUseBuffValues);

        // As time passes, one of the two cakes is used up and its buff is reported.
        PassTime(1);
        Assert.Single(player.ReceiveNext(Messages.RoleBuffs).BuffValues);
        player.RunOnServer(session =>
        {
            Assert.Equal(1, session.Count(cake));
            // With the last cake locked, nothing may renew the buff when it ends. BuffOverTime is
            // compared on the scale of session.Now / 1000, so adding 1 puts the end just ahead.
            session.Bag(ItemType.Supplies).First(entry => entry.ItemIndex == cake.index.Value).IsLocked = true;
            session.Get<BuffData>().BuffValues[0].BuffOverTime = session.Now / 1000 + 1;
        });
        // The buff is still running in this message; the next one, after more time, comes without
        // it.
        Assert.Single(player.ReceiveNext(Messages.RoleBuffs).BuffValues);
        PassTime(1);
        Assert.Empty(player.ReceiveNext(Messages.RoleBuffs).BuffValues);
        player.RunOnServer(session => Assert.Equal(1, session.Count(cake)));

        // The player can still use a locked item.
        var id = (await player.Fetch(Messages.WholeRole)).InventorySuppliesData.ItemData.First(entry => entry.ItemIndex == cake.index.Value).Id;
        Assert.Equal(200, (await player.Request(Messages.ItemUse, new Int64Data { Value = id })).Status);
    }

    static ItemTemplate Named(string name) => DataTemplate.Shipped.itemTemplates.First(item => item.name == name);
}

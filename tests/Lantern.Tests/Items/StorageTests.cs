/*
 * Plays through storage boxes, warehouse pages, crates and automatic potions in the client's
 * dialogs, with a local server behind them. Each test stocks the role on the server, waits until
 * the client's managers show it, acts through a dialog or manager and then checks the client, the
 * server or both. The waits matter, since gifts and answers reach the client later than the call
 * that causes them.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Shops;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Items;

/// <summary>Tests storing, taking out and using items through the interface.</summary>
public sealed class StorageTests : AccountTest
{
    /// <summary>
    /// xUnit creates a new instance for each test, so each one starts with its own entry into the
    /// world.
    /// </summary>
    public StorageTests()
    {
        EnterWorld();
    }

    [Fact]
    public void Storage_boxes_are_filled_and_supplies_can_be_used_from_them()
    {
        RunOnServer(static session =>
        {
            foreach (var (name, number) in ((string, int)[])[("矿石箱", 1), ("药箱", 1), ("铁矿石", 40), ("桂花糕", 3)])
                session.Give(Named(name), number);
        });
        WaitFor(static () => StorageBoxManager.GetInstance().HasStorageItem());
        View<InventoryPanel>().Show(ItemType.Special);
        Click("快速收纳");
        // Done when the bag holds nothing more that belongs in a storage box.
        WaitFor(static () => !StorageBoxManager.GetInstance().HasStorageItem());

        StorageBoxDialog.GetInstance().Show(DataTemplate.Shipped.storageBoxTemplates.First(static box => box.name == "药箱"));
        // The content of the boxes can arrive shortly after the bag has been emptied.
        WaitFor(static () => Cakes() is not null);
        // Keeps the entry from before the use, when it counts 3. The checks of the selection below
        // rely on this older entry.
        var cakes = Cakes()!;
        StorageBoxDialog.GetInstance().Node.Click(Named("桂花糕").GetRarityName());
        View<ItemDialog>().Node.Click("分享");
        See("已分享");
        View<ItemDialog>().Hide();
        StorageBoxDialog.GetInstance().SetTicked(cakes, true);
        StorageBoxDialog.GetInstance().Node.Click("使用");
        // One of three cakes was used, so 2 must remain in storage.
        WaitFor(static () => StorageBoxManager.GetInstance().storage.Any(static entry => entry is { ItemNumber: 2 }));
        RunOnServer(static session => Assert.Single(session.Get<BuffData>().BuffValues));

        // The item stays selected although its count has changed, until the player deselects it.
        Assert.True(StorageBoxDialog.GetInstance().IsTicked(cakes));
        StorageBoxDialog.GetInstance().SetTicked(cakes, false);
        Assert.False(StorageBoxDialog.GetInstance().IsTicked(cakes));
    }

    /// <summary>Each tap counts even if the server answers late, and a change of the content doesn't lead back to an earlier page.</summary>
    [Fact]
    public void Each_quick_tap_goes_to_the_next_warehouse_page()
    {
        Open<WarehouseDialog>();
        See("1/6");
        var forward = WarehouseDialog.GetInstance().Node.Shown<Button>().ElementAt(1);
        forward.Click();
        forward.Click();
        // A late answer to the first tap, while two taps have already asked for the third page. If
        // it reset the page, the next tap would lead to 3/6 instead of 4/6.
        Receive(Messages.Warehouse, new WarehouseData { PageIndex = 1 });
        forward.Click();
        Receive(Messages.WarehouseChanged);
        RunBoth(1);
        See("4/6");
    }

    [Fact]
    public void Items_taken_out_are_left_in_the_bag_for_five_minutes()
    {
        RunOnServer(static session =>
        {
            Vip.Extend(session, VipTypes.VIPAutoPotion, 1);
            session.Give(Named("药箱"));
            // Put into the storage data directly, so the cakes never were in the bag before they
            // are taken out.
            session.Get<RoleStorageData>().RoleStorageItemValues.Add(new RoleStorageItemValue
                { ItemId = session.NewId(), ItemIndex = Named("桂花糕").index.Value, ItemType = (int)ItemType.Supplies, ItemNumber = 5 });
        });
        StorageBoxDialog.GetInstance().Show(DataTemplate.Shipped.storageBoxTemplates.First(static box => box.name == "药箱"));
        WaitFor(static () => Cakes() is not null);
        StorageBoxDialog.GetInstance().Node.Click("取出");
        WaitFor(static () => StorageBoxManager.GetInstance().HasStorageItem());
        // After 70 seconds the cakes must still be in the bag. The next step reaches 370 seconds,
        // which is past the five minutes.
        RunBoth(70);
        Assert.True(StorageBoxManager.GetInstance().HasStorageItem());
        RunBoth(300);
        Assert.False(StorageBoxManager.GetInstance().HasStorageItem());
    }

    [Fact]
    public void Boxes_open_one_after_the_other_until_none_is_left()
    {
        var crate = Named("木箱");
        RunOnServer(session => session.Give(crate, 3));
        WaitFor(() => RoleInventoryManager.GetInstance().GetTargetItemNum(crate, true) == 3);
        AutoOpenBoxDialog.GetInstance().AutoUse(crate.index.Value);
        // Seeing 2 of the 3 crates left proves that they are opened singly and not all at once.
        See("x2");
        WaitFor(static () => !AutoOpenBoxDialog.GetInstance().IsShown);
        WaitFor(() => RoleInventoryManager.GetInstance().GetTargetItemNum(crate, true) == 0);
    }

    [Fact]
    public void Automatic_potion_is_only_used_when_its_buff_is_missing()
    {
        var cake = Named("桂花糕");
        RunOnServer(session => session.Give(cake, 3));
        WaitFor(() => RoleInventoryManager.GetInstance().GetTargetItemNum(cake, true) == 3);
        // No buff is active yet, so adding the cake uses one at once and leaves 2.
        AutoUsePotionManager.GetInstance().Add(cake);
        WaitFor(static () => ServerBuffManager.GetInstance().serverCombatBuffData.Value.Count == 1);
        AutoUsePotionManager.GetInstance().Add(cake);
        // Gives a wrong second use the time to happen before the server's count is checked.
        RunBoth(2);
        RunOnServer(session => Assert.Equal(2, session.Count(cake)));
    }

    /// <summary>
    /// Returns null while no cakes are stored. It reads the list anew on each call, so it can be
    /// polled in WaitFor.
    /// </summary>
    static RoleStorageItemValue? Cakes() =>
        StorageBoxManager.GetInstance().storage.FirstOrDefault(static entry => entry.ItemIndex == Named("桂花糕").index.Value);

    static ItemTemplate Named(string name) => DataTemplate.Shipped.itemTemplates.First(item => item.name == name);
}

/*
 * Plays server messages into a headless client and reads back what is on screen, so the tests
 * cover the way from a message through the bag's state to a notice. The constructor starts the
 * game anew for each test. A test then sends payloads through FromServer, lets time pass with Run
 * or Frame, and compares the shown texts or the numbers in Bag. The small builders at the end make
 * the payloads. The order of the messages and the pauses between them are part of each case,
 * because changes that follow each other closely are merged into one notice.
 */
using System.Numerics;
using Google.Protobuf;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.Items;

/// <summary>Tests how the client handles messages about the bag, and which gains and losses it shows.</summary>
public sealed class InventoryTests : HeadlessApp
{
    /// <summary>
    /// Ore both looks up an entry of itemTemplates and goes into messages as ItemIndex, so it has
    /// to mean the same item in both places.
    /// </summary>
    const int Ore = 5, Other = 6;

    /// <summary>
    /// First throws if the shipped data has no piece of this name, and then every test of this
    /// class fails while its static fields are set up.
    /// </summary>
    static readonly EquipmentTemplate sword = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.name == "青铜剑");

    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();

    public InventoryTests()
    {
        // Nobody completes this source, so its task stays pending and code that awaits serverStart
        // never gets past it. It is assigned before StartGame so that the start already finds it.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
    }

    [Fact]
    public void Tap_counts_even_if_the_bag_changes_before_the_release()
    {
        var handedIn = 0;
        var ore = DataTemplate.Shipped.itemTemplates[Ore]!;
        // The nine pieces lie in a storage box and the bag is still empty, so the later ItemAdded
        // is a real change while the dialog is open.
        FromServer(Messages.StorageBox, new RoleStorageData
            { RoleStorageItemValues = { new RoleStorageItemValue { ItemId = 1, ItemIndex = Ore, ItemType = (int)ore.itemType, ItemNumber = 9 } } });
        InventoryItemPickDialog.GetInstance().PickItem(ore, 0, static _ => { }, () => handedIn++);
        Run(0.1);
        // Single also checks that exactly one shown button has this text and no other.
        var button = Scene.Shown<Button>().Single(static button => button.Node.Texts().SequenceEqual(["提交"])).Node;
        App.Input.MovePointer(UiRoot.GetInstance().Canvas.ToScreen(Vector2.Transform(default, button.World)));
        App.Input.Press();
        Frame();
        // The change arrives between press and release, with a frame on each side so that the
        // dialog can react to it. If that replaced the pressed button, the release would hit
        // another node and handedIn would stay 0.
        FromServer(Messages.ItemAdded, Stack(1, Ore, 3));
        Frame();
        App.Input.Release();
        Frame();
        Assert.Equal(1, handedIn);
    }

    /// <summary>
    /// Changes are summed per item until the notice appears: ore gives 3 - 1 = +2, and the other
    /// item gives 1 - 1 = 0, which is still listed, without a sign.
    /// </summary>
    [Fact]
    public void Quick_changes_of_an_item_are_shown_in_one_notice()
    {
        FromServer(Messages.ItemAdded, Stack(1, Ore, 3));
        FromServer(Messages.ItemAdded, Stack(2, Other, 1));
        Run(0.2);
        FromServer(Messages.ItemUpdated, Stack(1, Ore, 2));
        // The next messages include three that must change nothing: an update for the unknown id
        // 99, a second removal of id 2, and a removal of id 1 under a type that doesn't match its
        // stack.
        FromServer(Messages.ItemUpdated, Stack(99, Ore, 50));
        FromServer(Messages.ItemRemoval, Removal(2, ItemType.Item));
        FromServer(Messages.ItemRemoval, Removal(2, ItemType.Item));
        FromServer(Messages.ItemRemoval, Removal(1, (ItemType)7));
        // Only 0.2 seconds have passed, so the sum must not be on screen yet; after 0.3 more it
        // must be.
        Assert.DoesNotContain(Scene.Texts(), static text => text.EndsWith("+2"));
        Run(0.3);
        Assert.Equal([$"{NameOf(Other)} 0", $"{NameOf(Ore)} +2"], Scene.Texts().Where(static text => text.Contains("<color")));
        Assert.Equal(2, Assert.Single(Bag.GetRoleInventoryItemData()).ItemParam);
    }

    /// <summary>
    /// One item of a stack is used up just before another item arrives, which is how opening a box
    /// looks in the messages. The gain has to appear in Notices although gains are marked as coming
    /// from a fight both before and after it.
    /// </summary>
    [Fact]
    public void Content_of_an_opened_box_is_shown_above_the_bag_during_a_fight()
    {
        UiRoot.GetInstance().ShowStage(0);
        Open<InventoryPanel>();
        FromServer(Messages.ItemAdded, Stack(2, Other, 2));
        ObtainDialog.GetInstance().MarkNextAsFromFight();
        Run(0.1);
        FromServer(Messages.ItemUpdated, Stack(2, Other, 1));
        FromServer(Messages.ItemAdded, Stack(1, Ore, 3));
        Run(0.1);
        ObtainDialog.GetInstance().MarkNextAsFromFight();
        Run(0.5);
        Assert.Contains($"{NameOf(Ore)} +3", UiRoot.GetInstance().Notices.Texts());
    }

    /// <summary>
    /// The second message raises the stack from 3 to 5, so the running notice has to grow from +3
    /// to +5 instead of a second one appearing with +2.
    /// </summary>
    [Fact]
    public void Loot_of_one_kind_is_added_up_while_its_notice_is_shown()
    {
        UiRoot.GetInstance().ShowStage(0);
        Scene.Add(Node.Create<QuietRow>());
        Run(2);
        FromServer(Messages.ItemAdded, Stack(1, Ore, 3));
        Run(0.5);
        FromServer(Messages.ItemUpdated, Stack(1, Ore, 5));
        Run(0.5);
        Assert.Contains($"获得 {NameOf(Ore)} +5", Scene.Texts());
        // Waits until the notice is gone, so the next gain starts a new sum. That gain is 6 - 5 =
        // 1, which is shown without a number; neither the old sum nor the stack's total of 6 may
        // show up.
        Run(6);
        FromServer(Messages.ItemUpdated, Stack(1, Ore, 6));
        Run(0.5);
        Assert.Contains($"获得 {NameOf(Ore)}", Scene.Texts());
        Assert.DoesNotContain("6", Scene.Texts());
    }

    /// <summary>
    /// The gain arrives before the income list, so it has to be held back long enough for the list
    /// to claim it. The dialog is hidden before the check so that its own texts don't count.
    /// </summary>
    [Fact]
    public void Loot_listed_as_offline_income_is_not_shown_again_as_found()
    {
        UiRoot.GetInstance().ShowStage(0);
        Scene.Add(Node.Create<QuietRow>());
        Run(2);
        FromServer(Messages.ItemAdded, Stack(1, Ore, 3));
        FromServer(Messages.OfflineIncome, new RoleOfflineIncome());
        Run(0.5);
        View<OfflineIncomeDialog>().Hide();
        Assert.DoesNotContain(Scene.Texts(), static text => text.StartsWith("获得 "));
    }

    /// <summary>The client only requests the list of automatic potions when the bag opens, so it may not know the list yet.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Automatically_used_or_stored_items_are_shown_on_the_stage(bool knowsAutoPotions)
    {
        var cake = DataTemplate.Shipped.itemTemplates.First(static item => item.name == "桂花糕").index.Value;
        UiRoot.GetInstance().ShowStage(0);
        Open<SettingsDialog>();
        if (knowsAutoPotions)
            FromServer(Messages.AutoPotions, new RoleAutoUseBuffPotion { AutoUseBuffValues = { new AutoUseBuffValue { ItemIndex = cake } } });
        // These lists set the starting numbers, five ore and two cakes, from which the losses
        // below are counted.
        FromServer(Messages.CarriedItems, new RoleInventoryItemData { ItemData = { Stack(1, Ore, 5) } });
        FromServer(Messages.CarriedSupplies, new RoleInventoryItemData { ItemData = { Cakes(2) } });
        Run(2);
        FromServer(Messages.ItemUpdated, Cakes(1));
        // Has to be set before the removal, so that the ore leaves the bag while a storage box is
        // being filled.
        StorageBoxManager.GetInstance().isFilling.Value = true;
        FromServer(Messages.ItemRemoval, Removal(1, ItemType.Item));
        Run(0.5);
        Assert.Equal([$"{NameOf(Ore)} -5", $"{NameOf(cake)} -1"], UiRoot.GetInstance().Stage.Texts().Where(static text => text.Contains(" -")));

        // Copies a stack and changes its type, since cakes belong to the supplies and would
        // otherwise be looked for among the plain items.
        ItemData Cakes(int number) => new(Stack(2, cake, number)) { ItemType = (int)ItemType.Supplies };
    }

    /// <summary>
    /// The added stack has the id and number that the whole role already listed, so it must neither
    /// appear twice in the bag nor count as +5. The first list of box contents is a starting point
    /// too, not a gain of 9.
    /// </summary>
    [Fact]
    public void Items_already_known_from_the_whole_role_are_not_shown_as_gains()
    {
        FromServer(Messages.WholeRole, new RoleData { InventoryItemData = new RoleInventoryItemData { ItemData = { Stack(1, Ore, 5) } } });
        FromServer(Messages.ItemAdded, Stack(1, Ore, 5));
        FromServer(Messages.StorageBox, new RoleStorageData { RoleStorageItemValues = { Stored(9, false) } });
        Run(0.5);
        Assert.Single(Bag.GetRoleInventoryItemData());
        Assert.DoesNotContain(Scene.Texts(), static text => text.Contains("<color"));
    }

    [Fact]
    public void Items_moved_into_a_storage_box_are_shown_as_stored_not_as_lost()
    {
        // The box is known to hold 2 before the first loss and doesn't change with it, so 6 - 5 is
        // a real loss of 1. Later the remaining 5 leave the bag while the box grows from 2 to 7,
        // which makes them stored.
        FromServer(Messages.CarriedItems, new RoleInventoryItemData { ItemData = { Stack(1, Ore, 6) } });
        FromServer(Messages.StorageBox, new RoleStorageData { RoleStorageItemValues = { Stored(2, false) } });
        FromServer(Messages.ItemUpdated, Stack(1, Ore, 5));
        Run(0.5);
        Assert.Equal([$"{NameOf(Ore)} -1"], Scene.Texts().Where(static text => text.Contains("<color")));
        Run(2);
        FromServer(Messages.ItemRemoval, Removal(1, ItemType.Item));
        FromServer(Messages.StorageBox, new RoleStorageData { RoleStorageItemValues = { Stored(7, false) } });
        Run(0.5);
        Assert.Equal([$"{NameOf(Ore)} 收纳 x5"], Scene.Texts().Where(static text => text.Contains("<color")));
    }

    /// <summary>
    /// A swap arrives as four messages, and in between piece 1 is nowhere while piece 2 is both
    /// worn and carried. Only the state after all four tells that nothing was gained or lost. The
    /// last removal has no matching message about worn equipment, so it does count as a loss.
    /// </summary>
    [Fact]
    public void Swapping_equipment_is_shown_neither_as_a_gain_nor_as_a_loss()
    {
        FromServer(Messages.CarriedEquipment, new RoleInventoryItemData { ItemData = { Gear(1) } });
        FromServer(Messages.WornEquipment, new RoleEquipmentData { EquipmentValue = { new RoleEquipmentValue { EquipmentData = Gear(2) } } });
        FromServer(Messages.ItemRemoval, Removal(1, ItemType.Equipment));
        FromServer(Messages.ItemAdded, Gear(2));
        FromServer(Messages.EquipmentTakenOff, new Int64Data { Value = 2 });
        FromServer(Messages.EquipmentAdded, new RoleEquipmentValue { EquipmentData = Gear(1) });
        Run(0.5);
        Assert.DoesNotContain(Scene.Texts(), static text => text.Contains("<color"));
        Assert.Empty(FightGains.GetInstance().Gains);
        FromServer(Messages.ItemRemoval, Removal(2, ItemType.Equipment));
        Run(0.5);
        Assert.Single(Scene.Texts(), static text => text.EndsWith(" -1"));
    }

    [Fact]
    public void Equipment_worn_before_it_has_left_the_bag_is_not_shown_as_lost()
    {
        FromServer(Messages.CarriedEquipment, new RoleInventoryItemData { ItemData = { Gear(1) } });
        FromServer(Messages.EquipmentAdded, new RoleEquipmentValue { EquipmentData = Gear(1) });
        // The pause separates the two messages, so they can't be merged as one quick change; the
        // removal has to be recognised because the piece is already worn.
        Run(0.5);
        FromServer(Messages.ItemRemoval, Removal(1, ItemType.Equipment));
        Run(0.5);
        Assert.DoesNotContain(Scene.Texts(), static text => text.Contains("<color"));
    }

    [Fact]
    public void Money_changes_are_shown_but_not_the_difference_between_two_roles()
    {
        // The first message only sets the starting amounts. The second gives 400 - 1000 = -600 and
        // 250 - 100 = +150. The third has another role id, so its drop to 5 is no change of money.
        foreach (var (id, stones, gems) in ((long, long, long)[])[(0, 1000, 100), (0, 400, 250), (8, 5, 5)])
            FromServer(Messages.Inventory, new RoleInventoryData { Id = id, SpriteStones = stones, Gem = gems });
        Run(0.1);
        Assert.Equal(["-600", "+150"], Scene.Texts());
    }

    [Fact]
    public void Item_counts_for_payments_include_bag_and_storage_boxes()
    {
        FromServer(Messages.CarriedItems, new RoleInventoryItemData { ItemData = { Stack(1, Ore, 5, isBound: true), Stack(2, Ore, 4), Stack(3, Other, 9) } });
        FromServer(Messages.StorageBox, new RoleStorageData { RoleStorageItemValues = { Stored(10, false), Stored(2, true) } });
        FromServer(Messages.CarriedEquipment, new RoleInventoryItemData { ItemData = { Gear(4, forged: 3), Gear(5, isLocked: true) } });
        var ore = ScriptObjectManager.GetInstance().GetItemTemplate(Ore)!;
        // Without bound items there are 4 in the bag and 10 in the boxes, 14 in all. The bound
        // ones are 5 + 2 = 7, and both together make 21. The nine pieces of the other item don't
        // count.
        Assert.Equal((14, 21, 7), (Bag.GetTargetItemNum(ore, false), Bag.GetTargetItemNum(ore, true), Bag.GetTargetBindingItemNum(ore)));
        // Only one of the two swords is counted. For forge level 3 the unlocked sword is spare;
        // for level 0 there is none, as the unforged one is locked.
        Assert.Equal((1, 1, 0),
            (Bag.GetTargetItemNum(sword, true), Bag.GetSpare(sword, 3).Count(), Bag.GetSpare(sword, 0).Count()));
    }

    static void FromServer<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => Receive(message, payload);

    /// <summary>
    /// The name comes with its colour tag, which is why the tests find notices by searching for
    /// "&lt;color". An unknown index has no template and throws.
    /// </summary>
    static string NameOf(int item) => ScriptObjectManager.GetInstance().GetItemTemplate(item)!.GetRarityName();

    static ItemData Stack(long id, int item, int number, bool isBound = false) =>
        new() { Id = id, ItemIndex = item, ItemType = (int)ItemType.Item, ItemParam = number, IsBinding = isBound };

    /// <summary>
    /// ItemParam is no number of pieces for equipment. With 77 a mix-up would show, as the tests
    /// expect a loss of -1 and a count of 1.
    /// </summary>
    static ItemData Gear(long id, int forged = 0, bool isLocked = false) =>
        new() { Id = id, ItemIndex = sword.index.Value, ItemParam = 77, ItemExtraValue = forged, IsLocked = isLocked };

    static RoleStorageItemValue Stored(int number, bool isBound) =>
        new() { ItemIndex = Ore, ItemType = (int)ItemType.Item, ItemNumber = number, IsBinding = isBound };

    /// <summary>
    /// The id comes first and the type second; a removal needs both to find its item.
    /// </summary>
    static Int64Array2Data Removal(long id, ItemType type) => new() { Values = { id, (int)type } };
}

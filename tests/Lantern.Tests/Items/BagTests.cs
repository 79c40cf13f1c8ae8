/*
 * Feeds item messages to a headless app and reads the cells of the inventory panel. The
 * constructor starts the game and announces a bag with 30 equipment and 12 supply slots. Each test
 * then sends a list of items, opens the panel and runs a moment so that the cells are filled. A
 * free slot is a cell whose item has the id 0.
 */
using Google.Protobuf;
using Lantern.Game.Items;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.Items;

/// <summary>Tests how the bag is displayed.</summary>
public sealed class BagTests : HeadlessApp
{
    IEnumerable<UiInventoryItem> Cells => Scene.Shown<UiInventoryItem>();

    public BagTests()
    {
        // This task never completes, so code waiting for the server's start doesn't go on, and the
        // bag holds only what the tests send.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        FromServer(Messages.Inventory, new RoleInventoryData { Id = 1, EquipmentSlot = 30, SupplySlot = 12 });
    }

    [Fact]
    public void Supplies_are_sorted_and_followed_by_the_free_slots()
    {
        (long Id, int Item, int Number, bool IsLocked)[] stacks =
        [
            (118, 2, 3, true), (103, 5, 2, true), (110, 1, 2, false), (106, 4, 3, true), (112, 3, 2, false), (113, 2, 3, false), (108, 3, 3, false),
            (100, 2, 2, false), (101, 1, 2, false),
        ];
        FromServer(Messages.CarriedSupplies, List(stacks.Select(static stack =>
            new ItemData { Id = stack.Id, ItemType = (int)ItemType.Supplies, ItemIndex = stack.Item, ItemParam = stack.Number, IsLocked = stack.IsLocked })));
        View<InventoryPanel>().Show(ItemType.Supplies);
        Run(0.1);
        // Locked stacks come first (103, 106, 118). Within each group, a higher item index wins,
        // then a larger number: 108 is ahead of 112 with 3 against 2 of item 3. The nine stacks
        // leave three of the 12 slots free.
        Assert.Equal([103, 106, 118, 108, 112, 113, 100, 110, 101, 0, 0, 0], Cells.Select(static cell => cell.Item.Id));
        Assert.Contains(Scene.Texts(), static text => text.EndsWith("9/12</size>"));
    }

    [Fact]
    public void Equipment_is_sorted_with_locked_pieces_first_and_unknown_ones_last()
    {
        string[] names = ["黑铁剑", "青铜剑", "青铜弓", "赤金盾牌", "青铜盾牌"];
        var pieces = names.Select(static name => DataTemplate.Shipped.equipmentTemplates.First(piece => piece.name == name)).ToList();
        // The ids from 1 to 5 follow the order of the names, and the list is sent in reverse so
        // that the arrival order can't pass for a sorted one. The index of 77 and 88 has no
        // template.
        FromServer(Messages.CarriedEquipment, List(pieces.Select((piece, number) => new ItemData { Id = number + 1, ItemIndex = piece.index.Value }).Reverse()
            .Append(new ItemData { Id = 77, ItemIndex = 999_999 }).Append(new ItemData { Id = 88, ItemIndex = 999_999, IsLocked = true })));
        Open<InventoryPanel>();
        Run(0.1);
        var ids = Cells.Select(static cell => cell.Item.Id).TakeWhile(static id => id > 0).ToList();
        // Being locked outweighs being unknown: 88 leads although it has no template, while the
        // unlocked 77 comes last.
        Assert.Equal((88, 1, 77), (ids[0], ids[1], ids[^1]));
        // Checks that both shields are there and that the red gold one precedes the bronze one.
        Assert.Equal([4, 5], ids.Where(static id => id is 4 or 5));
    }

    [Fact]
    public void Changing_one_item_updates_only_its_cell()
    {
        var cake = DataTemplate.Shipped.itemTemplates.First(static item => item.name == "桂花糕").index.Value;
        ItemData Cake(long id, int number) => new() { Id = id, ItemType = (int)ItemType.Supplies, ItemIndex = cake, ItemParam = number };
        // The stacks hold 90, 80 and so on down to 10, so the fourth has 60 until the update makes
        // it 61.
        FromServer(Messages.CarriedSupplies, List(Enumerable.Range(1, 9).Select(id => Cake(id, 100 - 10 * id))));
        View<InventoryPanel>().Show(ItemType.Supplies);
        Run(0.1);
        var counts = Cells.SelectMany(static cell => cell.Node.Shown<ItemSlot>()).Select(static slot => slot.Count).ToList();
        // Marks the labels, so that any label written again gives itself away. If the cells were
        // rebuilt, these labels would all keep the mark, and the test would fail too.
        counts.ForEach(static count => count.Text = "untouched");
        FromServer(Messages.ItemUpdated, Cake(4, 61));
        // Only the stones differ from the first inventory message, so no cell may be refreshed for
        // it.
        FromServer(Messages.Inventory, new RoleInventoryData { Id = 1, EquipmentSlot = 30, SupplySlot = 12, SpriteStones = 5 });
        Run(0.1);
        Assert.Equal("61", Assert.Single(counts, static count => count.Text != "untouched").Text);
    }

    static void FromServer<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => Receive(message, payload);

    static RoleInventoryItemData List(IEnumerable<ItemData> items) => new() { ItemData = { items } };
}

/*
 * Fills the inventory through the same messages the game receives, then opens the bag. OpenDialog
 * sends sizes and money, equipment, items, supplies, specials and bags, opens InventoryPanel and
 * only then calls OpenOverBag. Derived scenes override that hook, so they can rely on a full
 * inventory and an open panel. Several of them pick entries by position, so a change to the
 * amounts or the order here can change what they show.
 */
using Lantern.Gallery.Scenes.Equipment;
using Lantern.Game.Items;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Gallery.Scenes.Items;

/// <summary>A bag with many items of every type.</summary>
public class Bag : GearScene
{
    protected override void OpenDialog()
    {
        Receive(Messages.Inventory, new RoleInventoryData
        {
            Id = 1000021, SpriteStones = 820_450, Gem = 7_260, ItemSlot = 70, EquipmentSlot = 75, SupplySlot = 50, SpecialSlot = 50
        });
        // Three chosen pieces are followed by up to 38 from the templates at index 3, 10, 17 and
        // so on. The second index counts only those selected, so their ids run from 200 without
        // gaps, and the forge level repeats 0, 1, 2, 3.
        Receive(Messages.CarriedEquipment, new RoleInventoryItemData
        {
            ItemData =
            {
                Piece("赤霄剑", 101, forged: 8, highest: 8, enchanted: 8200), Piece("流沙剑", 102, randomStats: -1), Lock(Piece("玄龟盾", 103, forged: 6, highest: 7)),
                Shipped.Data.equipmentTemplates.Where(static (_, index) => index % 7 == 3).Take(38).Select(static (piece, number) =>
                    Piece(piece.name, 200 + number, forged: number % 4, highest: number % 4)),
            },
        });
        Receive(Messages.CarriedItems, ItemsOf(ItemType.Item, 30));
        Receive(Messages.CarriedSupplies, ItemsOf(ItemType.Supplies, 46));
        Receive(Messages.CarriedSpecials, ItemsOf(ItemType.Special, 4));
        Receive(Messages.Bags, new BagData { BagValue = { BagNamed("乾坤袋"), BagNamed("粗布囊") } });
        Open<InventoryPanel>();
        OpenOverBag();
    }

    protected virtual void OpenOverBag() { }

    /// <summary>
    /// Makes varied but repeatable items from the template order. The amount is 1 plus the square
    /// of the index modulo 97, so it stays within 1 to 97: index 9 gives 82, index 10 gives 4.
    /// Index 1, 6, 11 and so on are bound, 4, 15, 26 locked; 26 is the first to be both.
    /// </summary>
    static RoleInventoryItemData ItemsOf(ItemType type, int max) => new()
    {
        ItemData =
        {
            Shipped.Data.itemTemplates.Where(item => item.itemType == type).Take(max).Select(static (item, index) => new ItemData
                {
                    Id = 300 + index, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemParam = 1 + index * index % 97,
                    IsBinding = index % 5 == 1, IsLocked = index % 11 == 4
                }),
        },
    };

    static BagValue BagNamed(string name) => new() { BagId = 1, BagIndex = Shipped.Data.itemTemplates.Named(name).index.Value };

    /// <summary>
    /// Changes the given piece and returns the same one, so that it can be used inside the list
    /// above.
    /// </summary>
    static ItemData Lock(ItemData piece)
    {
        piece.IsLocked = true;
        return piece;
    }
}

public sealed class BagOfSupplies : Bag
{
    protected override void OpenOverBag() => View<InventoryPanel>().Show(ItemType.Supplies);
}

public sealed class BagOfSpecials : Bag
{
    protected override void OpenOverBag() => View<InventoryPanel>().Show(ItemType.Special);
}

/// <summary>The list of the pieces to dismantle.</summary>
public sealed class Dismantling : Bag
{
    /// <summary>
    /// Filters first and skips afterwards: the first 30 pieces that can be dismantled are passed
    /// over, and at most nine of the rest are listed. With 30 or fewer, the list stays empty.
    /// </summary>
    protected override void OpenOverBag() =>
        DeleteListDialog.GetInstance().AddItems(RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData()
            .Where(DeleteListDialog.CanDismantle).Skip(30).Take(9));
}

public sealed class Sale : Bag
{
    protected override void OpenOverBag() => SellConfirmDialog.GetInstance().Show(RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData()[0]);
}

public sealed class Warehouse : Bag
{
    protected override void OpenOverBag()
    {
        Open<WarehouseDialog>();
        Receive(Messages.Warehouse, new WarehouseData
        {
            MaxCapacity = 31, PageIndex = 1, ItemDataList = { Piece("赤霄剑", 901, forged: 3, highest: 3), Piece("青铜剑", 902) }
        });
    }
}

public sealed class OpeningBoxes : Bag
{
    /// <summary>
    /// Takes the fourth of the supplies, so it needs at least four of them in the bag.
    /// </summary>
    protected override void OpenOverBag() =>
        AutoOpenBoxDialog.GetInstance().AutoUse(RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData()[3].ItemIndex);
}

public sealed class ForgeStars : Bag
{
    protected override void OpenOverBag() => Open<ForgeStarDialog>();
}

public sealed class StorageBox : Bag
{
    protected override void OpenOverBag()
    {
        Receive(Messages.Vip, new Int32Array2Data { Values = { 1, 12 } });
        Receive(Messages.StorageBox,
            new RoleStorageData { RoleStorageItemValues = { Stored("回春丹", 1250), Stored("桂花糕", 86, isBound: true), Stored("青铜原石", 999) } });
        // Stored serves here only to find the item's index; the amount of 1 isn't sent. It names
        // the same item that the storage above holds 86 of.
        Receive(Messages.AutoPotions, new RoleAutoUseBuffPotion { AutoUseBuffValues = { new AutoUseBuffValue { ItemIndex = Stored("桂花糕", 1).ItemIndex } } });
        StorageBoxDialog.GetInstance().Show(Shipped.Data.storageBoxTemplates.Named("药箱"));
    }

    static RoleStorageItemValue Stored(string name, int number, bool isBound = false)
    {
        var item = Shipped.Data.itemTemplates.Named(name);
        return new() { ItemId = item.index.Value, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNumber = number, IsBinding = isBound };
    }
}

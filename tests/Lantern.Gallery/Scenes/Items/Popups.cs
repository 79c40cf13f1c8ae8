/*
 * Opens the details of a single item over the filled bag. The base class finds the item by name,
 * sends it as carried and shows it from the inventory; each derived scene only gives a name.
 */
using Lantern.Game.Items;
using Lantern.Rules.Data.Items;

namespace Lantern.Gallery.Scenes.Items;

/// <summary>Base class of scenes with the details of one item in the bag.</summary>
public abstract class CarriedItem(string name) : Bag
{
    protected override void OpenOverBag()
    {
        var item = Shipped.Data.itemTemplates.Named(name);
        Receive(Messages.Vip, new Proto.Int32Array2Data { Values = { 1, 12 } });
        // The message has to fit the type, because the item is read back below from the list of
        // that same type. Types without a case of their own go to CarriedItems.
        var message = item.itemType switch
        {
            ItemType.Supplies => Messages.CarriedSupplies,
            ItemType.Special => Messages.CarriedSpecials,
            _ => Messages.CarriedItems,
        };
        Receive(message, new Proto.RoleInventoryItemData
        {
            ItemData = { new Proto.ItemData { Id = 1, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemParam = 12, IsBinding = true } },
        });
        ItemUtil.GetInstance().ShowItemData(RoleInventoryManager.GetInstance().GetList(item.itemType)[0]);
    }
}

public sealed class PopupPotion() : CarriedItem("桂花糕");

public sealed class PopupBox() : CarriedItem("锦盒");

public sealed class PopupBag() : CarriedItem("粗布囊");

public sealed class PopupOre() : CarriedItem("青铜原石");

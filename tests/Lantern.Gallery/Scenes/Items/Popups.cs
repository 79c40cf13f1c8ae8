using Lantern.Game.Items;
using Lantern.Rules.Data.Items;

namespace Lantern.Gallery.Scenes.Items;

/// <summary>All about one thing in the bag.</summary>
public abstract class CarriedThing(string name) : Bag
{
    protected override void OpenMore()
    {
        var item = Shipped.World.itemTemplates.Named(name);
        Hear(Messages.Vip, new Proto.Int32Array2Data { Values = { 1, 12 } });
        Hear(item.itemType switch { ItemType.Supplies => Messages.CarriedSupplies, ItemType.Special => Messages.CarriedSpecials, _ => Messages.CarriedItems },
            new Proto.RoleInventoryItemData
        {
            ItemData = { new Proto.ItemData { Id = 1, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemParam = 12, IsBinding = true } },
        });
        ItemUtil.GetInstance().ShowItemData(RoleInventoryManager.GetInstance().GetList(item.itemType)[0]);
    }
}

public sealed class PopupPotion() : CarriedThing("桂花糕");

public sealed class PopupBox() : CarriedThing("锦盒");

public sealed class PopupBag() : CarriedThing("粗布囊");

public sealed class PopupOre() : CarriedThing("青铜原石");

/// <summary>What was in it, with eleven more to open.</summary>
public sealed class PopupOpened() : CarriedThing("木箱")
{
    protected override void OpenMore()
    {
        base.OpenMore();
        View<ItemDialog>().Hide();
        Hear(Messages.Unpacked, new Proto.UnpackedData
        {
            ItemIndex = Shipped.World.itemTemplates.Named("木箱").index.Value,
            RewardItemValues =
            {
                new[] { ("棉花", 5), ("铜钥匙", 1), ("魂石", 120) }.Select(static find => (Item: Shipped.World.itemTemplates.Named(find.Item1), find.Item2))
                    .Select(static find => new Proto.RewardItemValue
                        { ItemIndex = find.Item.index.Value, ItemType = (int)find.Item.itemType, ItemNum = find.Item2 }),
            },
        });
    }
}

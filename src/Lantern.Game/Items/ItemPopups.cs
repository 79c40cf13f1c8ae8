using Lantern.Game.Equipment;
using Proto;

namespace Lantern.Game.Items;

/// <summary>Opens what tells all about a thing, equipment or not, with what can be done with it where it lies.</summary>
public static class ItemPopups
{
    extension(ItemUtil util)
    {
        /// <summary>One that the role carries, or has carried a moment ago: it shows as it is by now.</summary>
        public void ShowItemData(EncryptionItemData item)
        {
            var now = RoleInventoryManager.GetInstance().GetList((ItemType)item.ItemType).FirstOrDefault(own => own.Id == item.Id) ?? item;
            if (item.ItemType != (int)ItemType.Equipment)
                View<ItemDialog>().Show(now);
            else if (RoleEquipmentManager.GetInstance().GetRoleEquipmentData().FirstOrDefault(own => own.Id == item.Id) is { } worn)
                View<EquipmentDialog>().Show(worn, EquipmentShowType.InEquipSlot);
            else
                View<EquipmentDialog>().Show(now, EquipmentShowType.InInventorySlot);
        }

        /// <summary>A thing as such, which nobody owns.</summary>
        public void ShowItemTemplate(ItemTemplate template, string tailTextString = "")
        {
            if (template is EquipmentTemplate piece)
                View<EquipmentDialog>().Show(piece);
            else
                View<ItemDialog>().Show(template, note: tailTextString);
        }

        /// <summary>One that lies in the warehouse.</summary>
        public void ShowWarehouseItemData(EncryptionItemData item)
        {
            if (item.ItemType == (int)ItemType.Equipment)
                View<EquipmentDialog>().Show(item, EquipmentShowType.Warehouse);
            else if (util.Find(item) is { } template)
                View<ItemDialog>().Show(template, item.ItemParam, item.IsBinding, "",
                    new ButtonInfo("取出", ItemDialog.Closing(() => WarehouseManager.Take(item))));
        }

        /// <summary>A worn bag.</summary>
        public void ShowBagItemData(BagValue bag)
        {
            if (ScriptObjectManager.GetInstance().GetItemTemplate(bag.BagIndex) is not { } template)
                return;
            View<ItemDialog>().Show(template, 1, bag.Bound == 1, "",
                new ButtonInfo("卸载", ItemDialog.Closing(() => Request(Messages.BagRemoval, bag.BagId)), BagManager.CanTakeOff(bag) ? null : "背包空间不足"));
        }

        /// <summary>Just to look at, such as one that somebody else has.</summary>
        public void ShowOthersItemData(EncryptionItemData item)
        {
            if (item.ItemType == (int)ItemType.Equipment)
                View<EquipmentDialog>().Show(item, EquipmentShowType.OthersEquipment);
            else if (util.Find(item) is { } template)
                View<ItemDialog>().Show(template, item.ItemParam, item.IsBinding);
        }
    }
}

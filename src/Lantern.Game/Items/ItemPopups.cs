using Lantern.Game.Equipment;
using Proto;

namespace Lantern.Game.Items;

/// <summary>Opens the dialog about an item or a piece of equipment. Its buttons depend on where the item is, such as in the bag or in the warehouse.</summary>
public static class ItemPopups
{
    extension(ItemUtil util)
    {
        /// <summary>
        /// Shows the current state of an item that the role carries or wears. If the role no longer has the item, the given state is shown, without actions.
        /// </summary>
        public void ShowItemData(EncryptionItemData item)
        {
            var carried = RoleInventoryManager.GetInstance().GetList((ItemType)item.ItemType).FirstOrDefault(own => own.Id == item.Id);
            if (item.ItemType != (int)ItemType.Equipment)
                View<ItemDialog>().Show(carried ?? item);
            else if (RoleEquipmentManager.GetInstance().GetRoleEquipmentData().FirstOrDefault(own => own.Id == item.Id) is { } worn)
                View<EquipmentDialog>().Show(worn, EquipmentShowType.InEquipSlot);
            else
                View<EquipmentDialog>().Show(carried ?? item, carried is null ? EquipmentShowType.OthersEquipment : EquipmentShowType.InInventorySlot);
        }

        /// <summary>Shows a kind of item instead of a particular one, with a note.</summary>
        public void ShowItemTemplate(ItemTemplate template, string tailTextString = "")
        {
            if (template is EquipmentTemplate piece)
                View<EquipmentDialog>().Show(piece, note: tailTextString);
            else
                View<ItemDialog>().Show(template, note: tailTextString);
        }

        /// <summary>Shows an item in the warehouse, with a button to take it out.</summary>
        public void ShowWarehouseItemData(EncryptionItemData item)
        {
            if (item.ItemType == (int)ItemType.Equipment)
                View<EquipmentDialog>().Show(item, EquipmentShowType.Warehouse);
            else if (util.FindTemplate(item) is { } template)
                View<ItemDialog>().Show(template, item.ItemParam, item.IsBinding, "",
                    new ButtonInfo("取出", ItemDialog.CloseThen(() => WarehouseManager.TakeOut(item))));
        }

        /// <summary>Shows a bag that the role wears, with a button to take it off.</summary>
        public void ShowBagItemData(BagValue bag)
        {
            if (ScriptObjectManager.GetInstance().GetItemTemplate(bag.BagIndex) is not { } template)
                return;
            View<ItemDialog>().Show(template, 1, bag.Bound == 1, "",
                new ButtonInfo("卸载", ItemDialog.CloseThen(() => Request(Messages.BagRemoval, bag.BagId)), BagManager.CanTakeOff(bag) ? null : "背包空间不足"));
        }

        /// <summary>Shows an item without actions, such as one of another player.</summary>
        public void ShowOthersItemData(EncryptionItemData item)
        {
            if (item.ItemType == (int)ItemType.Equipment)
                View<EquipmentDialog>().Show(item, EquipmentShowType.OthersEquipment);
            else if (util.FindTemplate(item) is { } template)
                View<ItemDialog>().Show(template, item.ItemParam, item.IsBinding);
        }
    }
}

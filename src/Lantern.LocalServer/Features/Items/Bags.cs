/*
 * Turns carried bag items into worn bags and back. Wear and TakeOff change the list of worn bags,
 * then call UpdateSlots, which derives the role's slot numbers from that list.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Worn bags, which give the role more item slots.</summary>
static class Bags
{
    const int MaxBags = 5;

    public static void Add(Routes routes)
    {
        routes.Share(Messages.Bags);
        routes.On(Messages.BagWear, Wear);
        routes.On(Messages.BagRemoval, TakeOff);
    }

    static void Wear(Session session, Int64Data id)
    {
        var worn = session.Get<BagData>().BagValue;
        var item = session.GetItem(id.Value, ItemType.Special);
        // Only an item whose template lists slots in bagState is a bag.
        if (session.Data.itemTemplates[item.ItemIndex] is not { bagState.Count: > 0 } bag)
            throw new Refusal(404);
        if (worn.Count >= MaxBags)
            throw new Refusal("背包栏已满");
        // The item is used up and lives on as a BagValue with a new id. TakeOff expects that id,
        // not the item's.
        Stack.Of(session.Bag(ItemType.Special), item).Remove(1);
        worn.Add(new BagValue
        {
            BagId = session.NewId(),
            BagIndex = item.ItemIndex,
            BagEquipmentSlot = SlotsFor(ItemType.Equipment),
            BagItemSlot = SlotsFor(ItemType.Item),
            BagSuppliersSlot = SlotsFor(ItemType.Supplies),
            BagSpecialSlot = SlotsFor(ItemType.Special),
            Bound = item.IsBinding ? 1 : 0,
        });
        UpdateSlots(session);

        // Several entries for one type add up, and a type without entries gives 0.
        int SlotsFor(ItemType type) => bag.bagState.Where(slots => slots.key == type).Sum(static slots => slots.value.Value);
    }

    /// <summary>Takes off a bag. Everything that the role carries must fit into the remaining slots, including the bag itself.</summary>
    static void TakeOff(Session session, Int64Data id)
    {
        var worn = session.Get<BagData>().BagValue;
        if (worn.FirstOrDefault(bag => bag.BagId == id.Value) is not { } bag || session.Data.itemTemplates[bag.BagIndex] is not { } item)
            throw new Refusal("道具不存在");
        // The order matters: the slots shrink and the bag returns as an item before the check, so
        // the check sees the final state. A bag with 8 slots of a type that has only 3 free would
        // leave -5, which is refused.
        worn.Remove(bag);
        UpdateSlots(session);
        session.Give(item, 1, bag.Bound == 1);
        if (Enum.GetValues<ItemType>().Any(type => session.FreeSlots(type) < 0))
            throw new Refusal("背包空间不足");
    }

    /// <summary>
    /// The numbers are summed anew from the worn bags instead of being adjusted, so they can't
    /// drift. Bags with 4 and 6 equipment slots give NewRole.Slots + 10.
    /// </summary>
    static void UpdateSlots(Session session)
    {
        var worn = session.Get<BagData>().BagValue;
        var inventory = session.Role.RoleInventoryData;
        inventory.EquipmentSlot = NewRole.Slots + worn.Sum(static bag => bag.BagEquipmentSlot);
        inventory.ItemSlot = NewRole.Slots + worn.Sum(static bag => bag.BagItemSlot);
        inventory.SupplySlot = NewRole.Slots + worn.Sum(static bag => bag.BagSuppliersSlot);
        inventory.SpecialSlot = NewRole.Slots + worn.Sum(static bag => bag.BagSpecialSlot);
    }
}

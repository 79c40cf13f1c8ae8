using Google.Protobuf.Collections;

namespace Lantern.LocalServer;

/// <summary>
/// The role's items: paying with them, giving and taking them. Changes are sent to the client automatically. Missing items or a full bag
/// throw a refusal, which undoes the request. Bound items can't be traded.
/// </summary>
sealed partial class Session
{
    public RepeatedField<ItemData> Bag(ItemType type) => type switch
    {
        ItemType.Equipment => Role.InventoryEquipmentData.ItemData,
        ItemType.Item => Role.InventoryItemData.ItemData,
        ItemType.Supplies => Role.InventorySuppliesData.ItemData,
        ItemType.Special => Role.InventorySpecialData.ItemData,
        _ => throw new Refusal(404),
    };

    /// <summary>Returns how many of the item the role can pay with, from its bag and its storage boxes.</summary>
    public int Count(ItemTemplate item, bool withBound = true, bool withBoxes = true) => Stacks(item, withBound, withBoxes).Sum(static stack => stack.Number);

    /// <summary>Returns the stacks of the item in the bag and the storage boxes, except locked equipment.</summary>
    public IEnumerable<Stack> Stacks(ItemTemplate item, bool withBound = true, bool withBoxes = true) => Bag(item.itemType)
        .Where(entry => entry.ItemIndex == item.index.Value && !(entry.IsLocked && item.itemType == ItemType.Equipment))
        .Select(entry => Stack.Of(Bag(item.itemType), entry))
        .Concat(withBoxes ? BoxStacks(item) : [])
        .Where(stack => withBound || !stack.IsBound);

    /// <summary>Returns the stacks of the item in storage boxes. The client is notified when items are removed from them.</summary>
    public IEnumerable<Stack> BoxStacks(ItemTemplate item) => Get<RoleStorageData>().RoleStorageItemValues
        .Where(entry => entry.ItemIndex == item.index.Value && entry.ItemType == (int)item.itemType)
        .Select(entry => new Stack(entry.ItemNumber, entry.IsBinding, false, taken =>
        {
            RemoveStored(entry, taken);
            Send(Messages.StorageCost, new Int32Array2Data { Values = { entry.ItemIndex, entry.ItemType, taken } });
        }));

    public void RemoveStored(RoleStorageItemValue entry, int number)
    {
        entry.ItemNumber -= number;
        if (entry.ItemNumber == 0)
            Get<RoleStorageData>().RoleStorageItemValues.Remove(entry);
    }

    public void Pay(Cost cost, int times = 1)
    {
        if (cost.Item is { } item)
            Pay(item, checked(cost.Amount * times));
        else
            Pay(cost.Money!.Value, (long)cost.Amount * times);
    }

    /// <summary>Removes items, bound ones first. Returns whether any was bound, because what is made from them must then be bound too.</summary>
    public bool Pay(ItemTemplate item, int number, bool withBound = true, bool withBoxes = true)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(number);
        if (Count(item, withBound, withBoxes) < number)
            throw new Refusal("材料不足");
        var isBound = false;
        foreach (var stack in Stacks(item, withBound, withBoxes).OrderBy(static stack => (!stack.IsBound, stack.IsLocked)).ToList())
        {
            var taken = Math.Min(number, stack.Number);
            if (taken == 0)
                break;
            stack.Remove(taken);
            number -= taken;
            isBound |= stack.IsBound;
        }
        return isBound;
    }

    /// <summary>Gives the role new items, which fill up existing stacks first. Items that represent money become money.</summary>
    public void Give(ItemTemplate item, int number = 1, bool isBound = false)
    {
        if (!TryGive(item, number, isBound))
            throw new Refusal("背包已满");
    }

    /// <summary>Puts an existing item into the bag, in a slot of its own.</summary>
    public void Give(ItemData item)
    {
        var type = (ItemType)item.ItemType;
        if (FreeSlots(type) < 1)
            throw new Refusal("背包已满");
        Bag(type).Add(item);
    }

    /// <summary>Removes an item from the bag and returns it.</summary>
    public ItemData Take(long id, ItemType type)
    {
        var item = GetItem(id, type);
        Bag(type).Remove(item);
        return item;
    }

    /// <summary>Returns an item in the bag, to read or change it.</summary>
    public ItemData GetItem(long id, ItemType type) => Bag(type).FirstOrDefault(item => item.Id == id) ?? throw new Refusal("道具不存在");

    /// <summary>Returns a piece of equipment, worn or in the bag: it may have moved between the two since the player sent the request.</summary>
    public ItemData GetPiece(long id) =>
        Role.RoleEquipmentData.EquipmentValue.FirstOrDefault(worn => worn.EquipmentData.Id == id)?.EquipmentData ?? GetItem(id, ItemType.Equipment);

    public int FreeSlots(ItemType type) => type switch
    {
        ItemType.Equipment => Role.RoleInventoryData.EquipmentSlot,
        ItemType.Item => Role.RoleInventoryData.ItemSlot,
        ItemType.Supplies => Role.RoleInventoryData.SupplySlot,
        _ => Role.RoleInventoryData.SpecialSlot,
    } - Bag(type).Count;

    /// <summary>Returns how many more of the item fit into the bag. Money always fits.</summary>
    public long SpaceFor(ItemTemplate item, bool isBound) => IsMoney(item)
        ? long.MaxValue
        : StacksWithSpace(item, isBound).Sum(stack => (long)MaxStackOf(item) - stack.ItemParam) + (long)MaxStackOf(item) * FreeSlots(item.itemType);

    /// <summary>Gives all of the items, or returns false and gives none if they don't fit.</summary>
    public bool TryGive(ItemTemplate item, int number, bool isBound)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(number);
        if (number > SpaceFor(item, isBound))
            return false;
        if (IsMoney(item))
        {
            Give((Money)item.index.Value, number);
            return true;
        }
        var maxStack = MaxStackOf(item);
        foreach (var stack in StacksWithSpace(item, isBound))
        {
            var added = Math.Min(number, maxStack - stack.ItemParam);
            stack.ItemParam += added;
            number -= added;
        }
        for (; number > 0; number -= maxStack)
            Bag(item.itemType).Add(Make(item, Math.Min(number, maxStack), isBound));
        return true;
    }

    /// <summary>Creates an item that isn't in any bag yet.</summary>
    public ItemData Make(ItemTemplate item, int number = 1, bool isBound = false) => new()
    {
        Id = NewId(),
        ItemIndex = item.index.Value,
        ItemType = (int)item.itemType,
        ItemParam = item is EquipmentTemplate piece ? piece.NewItemParam : number,
        IsBinding = isBound,
    };

    static bool IsMoney(ItemTemplate item) => item.itemType != ItemType.Equipment && Enum.IsDefined((Money)item.index.Value);

    static int MaxStackOf(ItemTemplate item) => item.itemType == ItemType.Equipment ? 1 : item.maxStack.Value;

    /// <summary>Returns the stacks of the item in the bag that aren't full.</summary>
    IEnumerable<ItemData> StacksWithSpace(ItemTemplate item, bool isBound) => item.itemType == ItemType.Equipment ? [] : Bag(item.itemType)
        .Where(stack => stack.ItemIndex == item.index.Value && stack.IsBinding == isBound && stack.ItemParam < MaxStackOf(item));
}

using Google.Protobuf.Collections;

namespace Lantern.LocalServer;

/// <summary>
/// Paying with items, giving and taking them. The client hears of it by itself. What is missing, or finds no room, is refused
/// with a text, and then nothing has happened.
/// </summary>
sealed partial class Session
{
    public RepeatedField<ItemData> Carried(ItemType type) => type switch
    {
        ItemType.Equipment => Role.InventoryEquipmentData.ItemData,
        ItemType.Item => Role.InventoryItemData.ItemData,
        ItemType.Supplies => Role.InventorySuppliesData.ItemData,
        ItemType.Special => Role.InventorySpecialData.ItemData,
        _ => throw new Refusal(404),
    };

    /// <summary>How many the role can pay with, in the bag and in its storage boxes.</summary>
    public int Count(ItemTemplate item, bool boundToo = true, bool boxesToo = true) => Stacks(item, boundToo, boxesToo).Sum(static stack => stack.Number);

    /// <summary>All that there is of it, in the bag and in storage boxes.</summary>
    public IEnumerable<Stack> Stacks(ItemTemplate item, bool boundToo = true, bool boxesToo = true) => Carried(item.itemType)
        .Where(piece => piece.ItemIndex == item.index.Value && !(piece.IsLocked && item.itemType == ItemType.Equipment))
        .Select(piece => Stack.Of(Carried(item.itemType), piece))
        .Concat(boxesToo ? Stored(item) : [])
        .Where(stack => boundToo || !stack.IsBound);

    /// <summary>What lies in storage boxes. The client is told what is used up there.</summary>
    public IEnumerable<Stack> Stored(ItemTemplate item) => Get<RoleStorageData>().RoleStorageItemValues
        .Where(entry => entry.ItemIndex == item.index.Value && entry.ItemType == (int)item.itemType)
        .Select(entry => new Stack(entry.ItemNumber, entry.IsBinding, false, taken =>
        {
            TakeStored(entry, taken);
            Send(Messages.StorageCost, new Int32Array2Data { Values = { entry.ItemIndex, entry.ItemType, taken } });
        }));

    public void TakeStored(RoleStorageItemValue entry, int number)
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

    /// <summary>Takes so many, bound ones first. Says whether a bound one was among them: then what is made of them is bound too.</summary>
    public bool Pay(ItemTemplate item, int number, bool boundToo = true, bool boxesToo = true)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(number);
        if (Count(item, boundToo, boxesToo) < number)
            throw new Refusal("材料不足");
        var isBound = false;
        foreach (var stack in Stacks(item, boundToo, boxesToo).OrderBy(static stack => (!stack.IsBound, stack.IsLocked)).ToList())
        {
            var taken = Math.Min(number, stack.Number);
            if (taken == 0)
                break;
            stack.Take(taken);
            number -= taken;
            isBound |= stack.IsBound;
        }
        return isBound;
    }

    /// <summary>Fills the stacks that are begun, then makes new ones. Items that stand for money become money.</summary>
    public void Give(ItemTemplate item, int number = 1, bool isBound = false)
    {
        if (!TryGive(item, number, isBound))
            throw new Refusal("背包已满");
    }

    /// <summary>Puts this very one into the bag, as a stack of its own.</summary>
    public void Give(ItemData piece)
    {
        var type = (ItemType)piece.ItemType;
        if (FreeSlots(type) < 1)
            throw new Refusal("背包已满");
        Carried(type).Add(piece);
    }

    /// <summary>Takes this very one out of the bag.</summary>
    public ItemData Take(long id, ItemType type)
    {
        var piece = Find(id, type);
        Carried(type).Remove(piece);
        return piece;
    }

    /// <summary>One that the role carries, to look at or to change.</summary>
    public ItemData Find(long id, ItemType type) => Carried(type).FirstOrDefault(piece => piece.Id == id) ?? throw new Refusal("道具不存在");

    /// <summary>A piece of equipment, worn or carried: it may have changed its place while the player asked.</summary>
    public ItemData FindPiece(long id) =>
        Role.RoleEquipmentData.EquipmentValue.FirstOrDefault(worn => worn.EquipmentData.Id == id)?.EquipmentData ?? Find(id, ItemType.Equipment);

    public int FreeSlots(ItemType type) => type switch
    {
        ItemType.Equipment => Role.RoleInventoryData.EquipmentSlot,
        ItemType.Item => Role.RoleInventoryData.ItemSlot,
        ItemType.Supplies => Role.RoleInventoryData.SupplySlot,
        _ => Role.RoleInventoryData.SpecialSlot,
    } - Carried(type).Count;

    /// <summary>So many more of it find room. Money always does.</summary>
    public long RoomFor(ItemTemplate item, bool isBound) => IsMoney(item)
        ? long.MaxValue
        : Begun(item, isBound).Sum(stack => (long)StackOf(item) - stack.ItemParam) + (long)StackOf(item) * FreeSlots(item.itemType);

    /// <summary>All of it or nothing.</summary>
    public bool TryGive(ItemTemplate item, int number, bool isBound)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(number);
        if (number > RoomFor(item, isBound))
            return false;
        if (IsMoney(item))
        {
            Give((Money)item.index.Value, number);
            return true;
        }
        var stackSize = StackOf(item);
        foreach (var stack in Begun(item, isBound))
        {
            var added = Math.Min(number, stackSize - stack.ItemParam);
            stack.ItemParam += added;
            number -= added;
        }
        for (; number > 0; number -= stackSize)
            Carried(item.itemType).Add(Make(item, Math.Min(number, stackSize), isBound));
        return true;
    }

    /// <summary>A new one that nobody has yet.</summary>
    public ItemData Make(ItemTemplate item, int number = 1, bool isBound = false) => new()
    {
        Id = NewId(),
        ItemIndex = item.index.Value,
        ItemType = (int)item.itemType,
        ItemParam = item is not EquipmentTemplate piece ? number : piece.IsRolled ? EquipmentTemplate.Unidentified : EquipmentTemplate.Plain,
        IsBinding = isBound,
    };

    static bool IsMoney(ItemTemplate item) => item.itemType != ItemType.Equipment && Enum.IsDefined((Money)item.index.Value);

    static int StackOf(ItemTemplate item) => item.itemType == ItemType.Equipment ? 1 : item.maxStack.Value;

    /// <summary>Stacks with room for more.</summary>
    IEnumerable<ItemData> Begun(ItemTemplate item, bool isBound) => item.itemType == ItemType.Equipment ? [] : Carried(item.itemType)
        .Where(stack => stack.ItemIndex == item.index.Value && stack.IsBinding == isBound && stack.ItemParam < StackOf(item));
}

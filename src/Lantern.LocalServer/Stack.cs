using Google.Protobuf.Collections;

namespace Lantern.LocalServer;

/// <summary>A number of equal items in one slot, with an action that removes some of them.</summary>
sealed record Stack(int Number, bool IsBound, bool IsLocked, Action<int> Remove)
{
    /// <summary>Returns the stack for an entry of a bag. A piece of equipment is a stack of one.</summary>
    public static Stack Of(RepeatedField<ItemData> bag, ItemData item)
    {
        var number = item.ItemType == (int)ItemType.Equipment ? 1 : item.ItemParam;
        return new Stack(number, item.IsBinding, item.IsLocked, taken =>
        {
            if (taken == number)
                bag.Remove(item);
            else
                item.ItemParam -= taken;
        });
    }
}

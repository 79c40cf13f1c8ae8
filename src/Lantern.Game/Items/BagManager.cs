using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>Holds the bags that the role wears. Each bag adds slots for items.</summary>
public sealed class BagManager : Singleton<BagManager>, IStartsWithGame
{
    public readonly WatchedList<BagValue> bags = RoleInGame.List<BagValue>();

    /// <summary>Returns whether everything that the role carries would still fit without this bag.</summary>
    public static bool CanTakeOff(BagValue bag)
    {
        var inventory = RoleInventoryManager.GetInstance();
        return ScriptObjectManager.GetInstance().GetItemTemplate(bag.BagIndex) is not { } template || Enum.GetValues<ItemType>().All(type =>
            inventory.GetCapacity(type) - template.bagState.Where(slots => slots.key == type)
                .Sum(static slots => slots.value.Value) >= inventory.GetList(type).Count);
    }

    protected override void Init() => ServerMsgManager.GetInstance().On(Messages.Bags, data => bags.Reset(data.BagValue));
}

using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>
/// Uses potions automatically. With the VIP service, the server uses those in <see cref="settings"/>. Potions passed to <see cref="Add"/> are used by the
/// client whenever their buff has run out.
/// </summary>
public sealed class AutoUsePotionManager : Singleton<AutoUsePotionManager>, IStartsWithGame
{
    const float SecondsBetweenPotions = 1;

    /// <summary>Potions that the server uses automatically for the role.</summary>
    public readonly WatchedList<AutoUseBuffValue> settings = RoleInGame.List<AutoUseBuffValue>();

    readonly Dictionary<int, ItemTemplate> buff2Item = [];
    readonly List<long> useItemIdQueue = [];

    public bool IsAutoEat(int itemIndex) => settings.Any(setting => setting.ItemIndex == itemIndex);

    /// <summary>
    /// Returns whether the server may have used the item automatically. The settings are only known once the bag has been opened. Until then, this is true for
    /// every potion with a buff, because the player can't have used one without opening the bag.
    /// </summary>
    public bool MayBeAutoUsed(EncryptionItemData item) => settings.IsKnown
        ? IsAutoEat(item.ItemIndex)
        : ItemUtil.GetInstance().FindTemplate(item) is { } potion && FindBuff(potion) is not null;

    /// <summary>Makes the client use this potion whenever its buff has run out. It replaces an earlier potion with the same buff.</summary>
    public void Add(ItemTemplate potion)
    {
        if (FindBuff(potion) is not { } buff)
            return;
        buff2Item[buff] = potion;
        CheckBuff();
    }

    public void Remove(ItemTemplate potion)
    {
        if (FindBuff(potion) is { } buff)
            buff2Item.Remove(buff);
    }

    /// <summary>Returns whether the client uses this potion automatically.</summary>
    public bool Check(ItemTemplate potion) => buff2Item.ContainsValue(potion);

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.AutoPotions, data => settings.Reset(data.AutoUseBuffValues));
        ServerBuffManager.GetInstance().serverCombatBuffData.AddListener(_ => CheckBuff());
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step == RoleStep.Enters)
                return;
            buff2Item.Clear();
            useItemIdQueue.Clear();
        });
    }

    /// <summary>Finds the potions whose buff is missing, and starts to use them one after the other.</summary>
    void CheckBuff()
    {
        var active = ServerBuffManager.GetInstance().serverCombatBuffData.Value;
        var wasEmpty = useItemIdQueue.Count == 0;
        foreach (var (buff, potion) in buff2Item)
            if (!active.Exists(data => data.buffTemplate?.index.Value == buff)
                && RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData()
                    .LastOrDefault(item => item.ItemIndex == potion.index.Value && !item.IsLocked) is { } item
                && !useItemIdQueue.Contains(item.Id))
                useItemIdQueue.Add(item.Id);
        if (wasEmpty && useItemIdQueue.Count > 0)
            Later(SecondsBetweenPotions, UseNext, this);
    }

    void UseNext()
    {
        if (useItemIdQueue.Count == 0)
            return;
        Request(Messages.ItemUse, useItemIdQueue[0]);
        useItemIdQueue.RemoveAt(0);
        if (useItemIdQueue.Count > 0)
            Later(SecondsBetweenPotions, UseNext, this);
    }

    static int? FindBuff(ItemTemplate potion) => potion.suppliesDetail.buffAttackDetails is [var first, ..] ? first.buffTemplate.index.Value : null;
}

using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>
/// Uses potions automatically. The server uses those in <see cref="settings"/>, as a VIP service. The client uses those passed to <see cref="Add"/>, whenever
/// their buff has run out.
/// </summary>
public sealed class AutoUsePotionManager : Singleton<AutoUsePotionManager>, IStartsWithGame
{
    const float SecondsBetweenPotions = 1;

    /// <summary>Potions that the server uses automatically for the role.</summary>
    public readonly WatchedList<AutoUseBuffValue> settings = RoleInGame.List<AutoUseBuffValue>();

    readonly Dictionary<int, ItemTemplate> potionsByBuff = [];
    readonly List<long> queuedPotionIds = [];

    public bool IsAutoEat(int itemIndex) => settings.Any(setting => setting.ItemIndex == itemIndex);

    /// <summary>
    /// Returns whether the server may have used the item automatically. The settings are only known once the bag has been opened. Until then, this is true for
    /// every potion with a buff, because the player can't have used one without opening the bag.
    /// </summary>
    public bool MayBeAutoUsed(EncryptionItemData item) => settings.IsKnown
        ? IsAutoEat(item.ItemIndex)
        : ItemUtil.GetInstance().FindTemplate(item) is { } potion && FindBuffIndex(potion) is not null;

    /// <summary>Makes the client use this potion whenever its buff has run out. It replaces an earlier potion with the same buff.</summary>
    public void Add(ItemTemplate potion)
    {
        if (FindBuffIndex(potion) is not { } buff)
            return;
        potionsByBuff[buff] = potion;
        CheckBuff();
    }

    public void Remove(ItemTemplate potion)
    {
        if (FindBuffIndex(potion) is { } buff)
            potionsByBuff.Remove(buff);
    }

    /// <summary>Returns whether the client uses this potion automatically.</summary>
    public bool Check(ItemTemplate potion) => potionsByBuff.ContainsValue(potion);

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.AutoPotions, data => settings.Reset(data.AutoUseBuffValues));
        ServerBuffManager.GetInstance().serverCombatBuffData.AddListener(_ => CheckBuff());
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step == RoleEvent.Enters)
                return;
            potionsByBuff.Clear();
            queuedPotionIds.Clear();
        });
    }

    /// <summary>Finds the potions whose buff is missing, and starts to use them one after the other.</summary>
    void CheckBuff()
    {
        var activeBuffs = ServerBuffManager.GetInstance().serverCombatBuffData.Value;
        var wasEmpty = queuedPotionIds.Count == 0;
        foreach (var (buff, potion) in potionsByBuff)
            if (!activeBuffs.Exists(data => data.buffTemplate?.index.Value == buff)
                && RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData()
                    .LastOrDefault(item => item.ItemIndex == potion.index.Value && !item.IsLocked) is { } item
                && !queuedPotionIds.Contains(item.Id))
                queuedPotionIds.Add(item.Id);
        if (wasEmpty && queuedPotionIds.Count > 0)
            Later(SecondsBetweenPotions, UseNext, this);
    }

    void UseNext()
    {
        if (queuedPotionIds.Count == 0)
            return;
        Request(Messages.ItemUse, queuedPotionIds[0]);
        queuedPotionIds.RemoveAt(0);
        if (queuedPotionIds.Count > 0)
            Later(SecondsBetweenPotions, UseNext, this);
    }

    static int? FindBuffIndex(ItemTemplate potion) => potion.suppliesDetail.buffAttackDetails is [var first, ..] ? first.buffTemplate.index.Value : null;
}

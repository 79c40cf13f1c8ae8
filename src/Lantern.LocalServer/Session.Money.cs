namespace Lantern.LocalServer;

/// <summary>Payment and income. Changes are sent to the client automatically. Paying more than the role has throws a refusal.</summary>
sealed partial class Session
{
    public long Owned(Money money) => money switch
    {
        Money.SoulStones => Role.RoleInventoryData.SpriteStones,
        Money.Souls => Role.StateData.SoulExp,
        Money.Gems => Account.Gems,
        Money.Experience => Role.StateData.Exp,
        _ => throw new ArgumentOutOfRangeException(nameof(money), money, null),
    };

    public void Pay(Money money, long amount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        if (Owned(money) < amount)
            throw new Refusal(money switch
            {
                Money.SoulStones => "魂石不足",
                Money.Souls => "魂不足",
                Money.Gems => "宝石不足",
                _ => "经验不足",
            });
        Set(money, Owned(money) - amount);
    }

    /// <summary>Adds money. Enough experience raises the level.</summary>
    public void Give(Money money, long amount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        Set(money, amount > long.MaxValue - Owned(money) ? long.MaxValue : Owned(money) + amount);
    }

    void Set(Money money, long amount)
    {
        switch (money)
        {
            case Money.SoulStones:
                Role.RoleInventoryData.SpriteStones = amount;
                break;
            case Money.Souls:
                Role.StateData.SoulExp = amount;
                break;
            case Money.Experience:
                SetExperience(Role.StateData, amount);
                break;
            default:
                SetGems(amount);
                break;
        }
    }

    static void SetExperience(RoleStateData state, long amount)
    {
        while (amount >= LevelTable.GetLevelUpExp(state.Level))
            amount -= LevelTable.GetLevelUpExp(state.Level++);
        state.Exp = amount;
    }

    /// <summary>Gems belong to the account, so all its roles get the new amount. A client that shows the role list gets a separate message.</summary>
    void SetGems(long amount)
    {
        Account.Gems = amount;
        foreach (var role in Account.Roles)
            Get<RoleData>(role).RoleInventoryData.Gem = amount;
        if (Account.RoleOn(device) == 0)
            Send(Messages.Gems, amount);
    }
}

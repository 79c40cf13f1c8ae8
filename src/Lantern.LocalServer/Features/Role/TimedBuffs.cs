namespace Lantern.LocalServer.Features;

/// <summary>Buffs that run out in real time, such as those of potions. A VIP service uses chosen potions automatically.</summary>
static class TimedBuffs
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.RoleBuffs, (session, version) => session.Get<BuffData>() is var buffs && buffs.Version == version.Value ? null : buffs);
        routes.OnChange<BuffData>((session, _, now) => session.Send(Messages.RoleBuffs, now));
        routes.Share(Messages.AutoPotions);
        routes.On(Messages.AutoPotion, TogglePotion);
        routes.EverySecond(RemoveEnded);
        routes.EverySecond(UsePotions);
    }

    /// <summary>Gives the role a buff. If the role already has it at the same level, its time is extended. At another level, it is replaced.</summary>
    public static void Give(Session session, BuffAttackDetail buff)
    {
        var buffs = session.Get<BuffData>();
        var index = buff.buffTemplate.index.Value;
        var old = buffs.BuffValues.FirstOrDefault(value => value.BuffIndex == index);
        if (old is not null)
            buffs.BuffValues.Remove(old);
        buffs.BuffValues.Add(new BuffValue
        {
            BuffIndex = index,
            BuffLevel = buff.buffLevel.Value,
            BuffDuring = buff.buffDuring.Value,
            BuffOverTime = (old?.BuffLevel == buff.buffLevel.Value ? old.BuffOverTime : session.Now / 1000) + buff.buffDuring.Value,
            BuffStack = 1,
        });
        buffs.Version = session.NewId();
    }

    static void RemoveEnded(Session session)
    {
        // Buffs that ran out during an absence still raise the income for it, so they stay until this income is paid.
        if (Absences.IsReturning(session))
            return;
        var buffs = session.Get<BuffData>();
        var ended = buffs.BuffValues.Where(buff => buff.BuffOverTime * 1000 <= session.Now).ToList();
        if (ended.Count == 0)
            return;
        ended.ForEach(buff => buffs.BuffValues.Remove(buff));
        buffs.Version = session.NewId();
    }

    /// <summary>Switches the automatic use of a potion on or off.</summary>
    static void TogglePotion(Session session, Int32Data item)
    {
        var chosen = session.Get<RoleAutoUseBuffPotion>().AutoUseBuffValues;
        if (chosen.FirstOrDefault(choice => choice.ItemIndex == item.Value) is { } old)
        {
            chosen.Remove(old);
            return;
        }
        if (session.Data.itemTemplates[item.Value] is not { suppliesDetail: { buffAttackDetails: [var buff, ..], requireCostItems.Count: 0 } potion })
            throw new Refusal(404);
        if (Vip.DaysLeft(session, VipTypes.VIPAutoPotion) == 0)
            throw new Refusal("自动使用需要月卡或饭票");
        if (session.Role.StateData.Level < potion.requireLevel.Value)
            throw new Refusal($"{DisplayLanguage.GetWord("等级需求")}{DisplayLanguage.Colon}{potion.requireLevel.Value}");
        chosen.Add(new AutoUseBuffValue { BuffIndex = buff.buffTemplate.index.Value, ItemIndex = item.Value });
    }

    /// <summary>Uses the chosen potions whose buffs aren't active, but no locked stacks.</summary>
    static void UsePotions(Session session)
    {
        var chosen = session.Get<RoleAutoUseBuffPotion>().AutoUseBuffValues;
        if (chosen.Count == 0 || Vip.DaysLeft(session, VipTypes.VIPAutoPotion) == 0)
            return;
        var active = session.Get<BuffData>().BuffValues.Select(static buff => buff.BuffIndex).ToHashSet();
        foreach (var choice in chosen)
            if (session.Data.itemTemplates[choice.ItemIndex] is { suppliesDetail.buffAttackDetails: [var buff, ..] } potion
                && !active.Contains(buff.buffTemplate.index.Value)
                && session.Stacks(potion).Where(static stack => !stack.IsLocked).OrderBy(static stack => !stack.IsBound).FirstOrDefault() is { } stack)
                Supplies.Use(session, potion, stack);
    }
}

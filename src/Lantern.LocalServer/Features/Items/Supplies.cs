namespace Lantern.LocalServer.Features;

/// <summary>Using items: opening boxes, reading books, drinking potions. An item that can't be used now isn't consumed.</summary>
static class Supplies
{
    public static void Add(Routes routes) => routes.On(Messages.ItemUse, (session, id) =>
    {
        var item = session.GetItem(id.Value, ItemType.Supplies);
        Use(session, session.Data.itemTemplates[item.ItemIndex] ?? throw new Refusal("道具不存在"), Stack.Of(session.Bag(ItemType.Supplies), item));
    });

    /// <summary>Uses up one item and the other items that its use costs, and applies its effects.</summary>
    public static void Use(Session session, ItemTemplate item, Stack stack)
    {
        var detail = item.suppliesDetail;
        if (session.Role.StateData.Level < detail.requireLevel.Value)
            throw new Refusal($"{DisplayLanguage.GetWord("等级需求")}{DisplayLanguage.Colon}{detail.requireLevel.Value}");
        if (detail.bossSummonDetails.Length > 0)
            throw new Refusal("无法操作");
        stack.Remove(1);
        foreach (var cost in detail.requireCostItems)
            session.Pay(cost.key, cost.value.Value);
        foreach (var effect in detail.specialEffects)
            SpecialEffects.Apply(session, effect);
        foreach (var skill in detail.skillUnlockDetails)
            Skills.Teach(session, skill.skillTemplate, skill.skillLevel);
        foreach (var buff in detail.buffAttackDetails)
            TimedBuffs.Give(session, buff);
        foreach (var skin in detail.jobSkins)
            Skins.Give(session, skin.key.index.Value, skin.value.Value);
        // The bag needs room for each item that the box can contain, so that a refusal doesn't depend on what is drawn.
        if (detail.dropItemValues.SelectMany(static group => group.dropInfoWeightValues)
            .Any(drop => session.SpaceFor(drop.itemTemplate, drop.isBound) < drop.baseNum + drop.extraNum))
            throw new Refusal("背包已满");
        foreach (var group in detail.dropItemValues)
            if (Drops.Happens(session.Random, group.obtainRateValue))
            {
                var (found, number, isBound) = Drops.Pick(session.Random, group.dropInfoWeightValues);
                session.GiveOrMail(found, number, isBound);
                if (Drops.IsNotable(group.dropInfoWeightValues, found))
                    Notices.AnnounceFind(session, item, found);
            }
    }
}

/*
 * Compares a role's data before and after a change and sends the client only the differences. Add
 * registers one handler, which passes each part of the role to its own method. Items, equipment
 * and skills go through Compare, which sorts entries into gone, changed and added by an id. The
 * state is split over several messages, so that level and experience changes don't need the whole
 * state.
 */
using Google.Protobuf.Collections;

namespace Lantern.LocalServer.Features;

/// <summary>Sends players every change of their role's money, items, equipment, levels and skills.</summary>
static class RoleUpdates
{
    public static void Add(Routes routes) => routes.OnChange<RoleData>((session, before, now) =>
    {
        // A role that is just being created has no earlier StateData to compare with. The other
        // parts are used below without null checks, which relies on NewRole.CreateEmpty setting
        // them together with StateData.
        if (!session.IsPlaying || before.StateData is null)
            return;
        SendItems(session, ItemType.Equipment, before.InventoryEquipmentData, now.InventoryEquipmentData);
        SendItems(session, ItemType.Item, before.InventoryItemData, now.InventoryItemData);
        SendItems(session, ItemType.Supplies, before.InventorySuppliesData, now.InventorySuppliesData);
        SendItems(session, ItemType.Special, before.InventorySpecialData, now.InventorySpecialData);
        SendEquipment(session, before.RoleEquipmentData, now.RoleEquipmentData);
        if (!now.RoleInventoryData.Equals(before.RoleInventoryData))
            session.Send(Messages.Inventory, now.RoleInventoryData);
        SendSkills(session, before.SkillData, now.SkillData);
        SendState(session, before.StateData, now.StateData);
    });

    static void SendItems(Session session, ItemType type, RoleInventoryItemData before, RoleInventoryItemData now)
    {
        var (gone, changed, added) = Compare(before.ItemData, now.ItemData, static item => item.Id);
        gone.ForEach(item => session.Send(Messages.ItemRemoval, new Int64Array2Data { Values = { item.Id, (int)type } }));
        changed.ForEach(item => session.Send(Messages.ItemUpdated, item));
        added.ForEach(item => session.Send(Messages.ItemAdded, item));
    }

    static void SendEquipment(Session session, RoleEquipmentData before, RoleEquipmentData now)
    {
        var (gone, changed, added) = Compare(before.EquipmentValue, now.EquipmentValue, static worn => worn.EquipmentData.Id);
        gone.ForEach(worn => session.Send(Messages.EquipmentTakenOff, worn.EquipmentData.Id));
        changed.ForEach(worn => session.Send(Messages.EquipmentUpdated, worn));
        added.ForEach(worn => session.Send(Messages.EquipmentAdded, worn));
    }

    static void SendSkills(Session session, RoleSkillData before, RoleSkillData now)
    {
        var (gone, changed, added) = Compare(before.RoleSkillValues, now.RoleSkillValues, static skill => skill.SkillIndex);
        // A removed skill or a changed job entry can't be told through SkillUpgrade, which carries
        // one existing skill, so the whole skill data is sent instead.
        if (gone.Count > 0 || !now.RoleJobValues.Equals(before.RoleJobValues))
            session.Send(Messages.RoleSkills, now);
        else
            changed.Concat(added).ToList().ForEach(skill => session.Send(Messages.SkillUpgrade, skill));
    }

    /// <summary>Sends the level before the experience, because the experience is counted from the start of the level.</summary>
    static void SendState(Session session, RoleStateData before, RoleStateData now)
    {
        if (now.Level != before.Level)
            session.Send(Messages.LevelUp, new IntArrayData { Int64Values = { now.Id }, Int32Values = { now.Level } });
        if (now.UnlockLevel != before.UnlockLevel)
            session.Send(Messages.SoulLevelUp, new IntArrayData { Int64Values = { now.Id }, Int32Values = { now.UnlockLevel } });
        // Comparing totals gives the right gain across a level-up. If level 1 takes 100
        // experience, going from 90 at level 1 to 20 at level 2 is a gain of 120 - 90 = 30, though
        // Exp itself fell by 70. A loss is sent as a negative gain.
        if (TotalExp(now) - TotalExp(before) is not 0 and var gain)
            session.Send(Messages.ExpGain, new Int64Array2Data { Values = { now.Id, now.Exp, gain } });
        if (now.SoulExp != before.SoulExp)
            session.Send(Messages.SoulExpGain, new Int64Array2Data { Values = { now.Id, now.SoulExp, now.SoulExp - before.SoulExp } });
        // The message carries the full state, but only a difference outside the fields that
        // OtherFields clears triggers it. A field added to the state triggers it too, unless it is
        // cleared there.
        if (!OtherFields(now).Equals(OtherFields(before)))
            session.Send(Messages.RoleState, now);
    }

    /// <summary>
    /// Adds what all completed levels took: at level 3, the amounts for levels 1 and 2. Math.Max
    /// keeps the count from going negative at level 0, where Range would throw.
    /// </summary>
    static long TotalExp(RoleStateData state) => state.Exp + Enumerable.Range(1, Math.Max(0, state.Level - 1)).Sum(LevelTable.GetLevelUpExp);

    /// <summary>Returns the state without its time stamp and the fields that other messages report.</summary>
    static RoleStateData OtherFields(RoleStateData state) =>
        new(state) { Level = 0, UnlockLevel = 0, Exp = 0, SoulExp = 0, MapIndex = 0, UpdateTime = 0, SkinIndex = 0 };

    /// <summary>
    /// Each entry of the new list takes its match out of the old ones, so whatever is left at the
    /// end is gone. From ids 1, 2, 3 to 2 (altered), 3, 4, the result is gone 1, changed 2, added
    /// 4. Ids must be unique in the old list, or ToDictionary throws.
    /// </summary>
    static (List<T> Gone, List<T> Changed, List<T> Added) Compare<T>(RepeatedField<T> before, RepeatedField<T> now, Func<T, long> id)
    {
        var old = before.ToDictionary(id);
        List<T> changed = [], added = [];
        foreach (var item in now)
            if (!old.Remove(id(item), out var known))
                added.Add(item);
            else if (!item!.Equals(known))
                changed.Add(item);
        return ([.. old.Values], changed, added);
    }
}

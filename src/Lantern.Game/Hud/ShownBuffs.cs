using Lantern.Game.Combat;
using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>Collects the buffs of the player's hero, one of each kind. Uses the same list each time, so that repeated calls allocate no memory.</summary>
sealed class ShownBuffs
{
    readonly List<CombatBuffData> buffs = [];

    public IReadOnlyList<CombatBuffData> Gather(BuffShowType showType)
    {
        buffs.Clear();
        if (showType is not (BuffShowType.Potion or BuffShowType.PotionExpand) && PlayerRoleUtil.GetInstance().GetCombat() is { } hero)
            Add(hero.GetBuffMod().GetBuffs());
        if (showType is BuffShowType.BattleBuff or BuffShowType.BattleBuffExpand)
            return buffs;
        Add(CombatLogic.GetInstance().GetOuterBuffs(CombatTag.PlayerHero));
        // The list also shows events while nothing from outside the fight counts.
        if (showType == BuffShowType.PotionExpand || CombatLogic.GetInstance().AllowsOuterBuffs())
            Add(EventManager.GetInstance().GetEventBuffs());
        return buffs;
    }

    /// <summary>Returns the remaining seconds, or 0 if the buff has no end. Buffs from outside the fight contain their end in Unix seconds.</summary>
    public static float SecondsLeft(CombatBuffData buff) =>
        Math.Max(0, buff.buffOverTime > 0 ? buff.buffOverTime - TimeUtils.GetInstance().TrickSecondTime() : buff.buffLeftDuring);

    /// <summary>Adds buffs to the list. A buff replaces an earlier one of the same kind.</summary>
    void Add(List<CombatBuffData> source)
    {
        foreach (var buff in source)
            if (IndexOf(buff.buffTemplate) is >= 0 and var knownIndex)
                buffs[knownIndex] = buff;
            else
                buffs.Add(buff);
    }

    int IndexOf(BuffTemplate? template)
    {
        for (var i = 0; i < buffs.Count; i++)
            if (buffs[i].buffTemplate == template)
                return i;
        return -1;
    }
}

using Lantern.Game.Combat;
using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>The buffs of the player's hero, one of each kind, gathered again and again without leaving garbage.</summary>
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
        if (CombatLogic.GetInstance().TakesOuterBuffs())
            Add(EventManager.GetInstance().GetEventBuffs());
        return buffs;
    }

    /// <summary>What comes from outside ends by the clock, the others when the fight says so. Nothing when it has no end.</summary>
    public static float SecondsLeft(CombatBuffData buff) =>
        Math.Max(0, buff.buffOverTime > 0 ? buff.buffOverTime - TimeUtils.GetInstance().TrickSecondTime() : buff.buffLeftDuring);

    /// <summary>Of two of one kind the later one counts.</summary>
    void Add(List<CombatBuffData> source)
    {
        foreach (var buff in source)
            if (Find(buff.buffTemplate) is >= 0 and var known)
                buffs[known] = buff;
            else
                buffs.Add(buff);
    }

    int Find(BuffTemplate? template)
    {
        for (var i = 0; i < buffs.Count; i++)
            if (buffs[i].buffTemplate == template)
                return i;
        return -1;
    }
}

namespace Lantern.Game.Combat;

/// <summary>The kind of battle. If several run at once, the one listed first counts, but PVE only if there is no other.</summary>
public enum BattleType
{
    PVE,
    PVP,
    WorldBoss,
    Dungeon,
}

public sealed partial class CombatLogic
{
    readonly List<Battle> battles = [];
    readonly List<(CombatTag Side, Func<List<CombatBuffData>> Buffs)> buffSources = [];
    readonly List<CombatBuffData> outerBuffs = [];

    /// <summary>Registers a battle with a function that returns whether it is running.</summary>
    /// <param name="weakHeals">Whether heals between heroes have only a quarter of their effect.</param>
    /// <param name="withoutOuterBuffs">Whether buffs from outside the fight don't count.</param>
    public void AddBattle(BattleType battleType, Func<bool> isRunning, bool weakHeals = false, bool withoutOuterBuffs = false) =>
        battles.Add(new(battleType, isRunning, weakHeals, withoutOuterBuffs));

    /// <summary>
    /// Adds a source of buffs that all fighters with a tag have from outside the fight, such as those from the server. Their time doesn't run down in the
    /// fight.
    /// </summary>
    public void AddOuterBuffs(CombatTag tag, Func<List<CombatBuffData>> buffs) => buffSources.Add((tag, buffs));

    /// <summary>Applies the current buffs from outside the fight. Otherwise a fighter only gets them when its own buffs change.</summary>
    public void RefreshOuterBuffs(CombatTag tag)
    {
        foreach (var fighter in CombatManager.GetInstance().GetCombatMods(tag))
            fighter.GetBuffMod().RefreshBuffChanged();
    }

    public BattleType GetCurrentBattleType()
    {
        var current = BattleType.PVE;
        foreach (var battle in battles)
            if ((current == BattleType.PVE || battle.BattleType < current) && battle.IsRunning())
                current = battle.BattleType;
        return current;
    }

    /// <summary>Returns whether buffs from outside the fight count now.</summary>
    internal bool AllowsOuterBuffs()
    {
        foreach (var battle in battles)
            if (battle.WithoutOuterBuffs && battle.IsRunning())
                return false;
        return true;
    }

    /// <summary>Returns the buffs from outside the fight that count for a tag now. The list is valid until the next call.</summary>
    internal List<CombatBuffData> GetOuterBuffs(CombatTag tag)
    {
        outerBuffs.Clear();
        if (!AllowsOuterBuffs())
            return outerBuffs;
        foreach (var source in buffSources)
            if (source.Side == tag)
                outerBuffs.AddRange(source.Buffs());
        return outerBuffs;
    }

    bool HasWeakHeals()
    {
        foreach (var battle in battles)
            if (battle.WeakHeals && battle.IsRunning())
                return true;
        return false;
    }

    readonly record struct Battle(BattleType BattleType, Func<bool> IsRunning, bool WeakHeals, bool WithoutOuterBuffs);
}

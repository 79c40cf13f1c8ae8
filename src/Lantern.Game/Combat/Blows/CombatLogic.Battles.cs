namespace Lantern.Game.Combat;

/// <summary>What kind of battle is fought. Of several that run at once the first of this order counts, and the plain one last.</summary>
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

    /// <summary>A feature says here when its battle is running; also whether heals are weak in it, and buffs from outside don't count.</summary>
    public void AddBattle(BattleType battleType, Func<bool> isRunning, bool weakHeals = false, bool withoutOuterBuffs = false) =>
        battles.Add(new(battleType, isRunning, weakHeals, withoutOuterBuffs));

    /// <summary>Buffs that a whole side has from outside the fight. Their time doesn't run in it.</summary>
    public void AddOuterBuffs(CombatTag side, Func<List<CombatBuffData>> buffs) => buffSources.Add((side, buffs));

    public BattleType GetCurrentBattleType()
    {
        var current = BattleType.PVE;
        foreach (var battle in battles)
            if ((current == BattleType.PVE || battle.BattleType < current) && battle.IsRunning())
                current = battle.BattleType;
        return current;
    }

    /// <summary>Whether buffs from outside count now.</summary>
    internal bool TakesOuterBuffs()
    {
        foreach (var battle in battles)
            if (battle.WithoutOuterBuffs && battle.IsRunning())
                return false;
        return true;
    }

    /// <summary>The buffs from outside that count for a side now; valid until the next call.</summary>
    internal List<CombatBuffData> GetOuterBuffs(CombatTag side)
    {
        outerBuffs.Clear();
        if (!TakesOuterBuffs())
            return outerBuffs;
        foreach (var source in buffSources)
            if (source.Side == side)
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

namespace Lantern.Rules.Data.Loading;

/// <summary>Computes the stats of monsters and bosses from their level and strength. Stats written in the data files replace the computed ones.</summary>
static class DefaultStats
{
    public static void Complete(MonsterTemplate monster)
    {
        Fill(monster, monster.GetDefaultState(monster.level.Value, (int)monster.rarity));
        if (monster.maxHp.Value == 0)
            monster.maxHp = monster.GetStateValue(StateType.MaxHp).Value;
    }

    /// <summary>
    /// Completes a boss with the default boss stats of <see cref="MonsterTemplate"/>. Returns its health, which can exceed the range of
    /// a stat.
    /// </summary>
    public static long Complete(FighterTemplate boss)
    {
        var template = new MonsterTemplate { hpStrength = boss.hpStrength };
        var table = template.GetDefaultBossState(boss.level.Value);
        var hp = template.GetDefaultBossHp(boss.level.Value);
        table[StateType.MaxHp] = (int)Math.Min(int.MaxValue, hp);
        Fill(boss, table);
        boss.combatModuleTemplate.immunePushPull = true;
        return hp;
    }

    static void Fill(FighterTemplate fighter, Dictionary<StateType, IntValue> table)
    {
        foreach (var stat in fighter.states)
            table[stat.key] = stat.value;
        fighter.states = [.. table.Select(stat => new KeyValue<StateType, IntValue> { key = stat.Key, value = stat.Value })];
    }
}

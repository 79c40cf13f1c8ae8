using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Damage of one hero, the total damage of all heroes, and the seconds since the hero's first damage, which are at least 1.</summary>
public sealed record DamageShare(long RoleId, CountDamageDetail Detail, long Total, long Seconds)
{
    public CombatModule Hero => Detail.currentCombatModule;

    public int Percent => Of(Detail.totalDamage, Total);

    public string NameWithPercent => $"{Detail.combatName}{Space}({Percent}%)";

    public Color Color => Hero.GetCombat().GetJobTemplate()?.spriteColor ?? Theme.Gold;

    /// <summary>Returns the shares of all heroes, in the order of their first damage.</summary>
    public static IEnumerable<DamageShare> Of(IReadOnlyDictionary<long, CountDamageDetail> table)
    {
        var (total, now) = (table.Values.Sum(static detail => detail.totalDamage), CombatManager.GetInstance().Now / 1000);
        return table.Select(row => new DamageShare(row.Key, row.Value, total, Math.Max(1, now - row.Value.damageStartTime)));
    }

    /// <summary>Returns the percentage, rounded down. Calculates with 128 bits, because a hundred times the damage may not fit into 64.</summary>
    public static int Of(long part, long whole) => (int)((Int128)part * 100 / Math.Max(1, whole));
}

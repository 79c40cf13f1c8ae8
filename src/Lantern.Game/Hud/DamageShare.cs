using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>What one hero has done in so many seconds, never less than one, beside what all have done.</summary>
public sealed record DamageShare(long RoleId, CountDamageDetail Detail, long Total, long Seconds)
{
    public CombatModule Hero => Detail.currentCombatModule;

    public int Percent => Of(Detail.totalDamage, Total);

    public string Name => $"{Detail.combatName}{Space}({Percent}%)";

    public Color Color => Hero.GetCombat().GetJobTemplate()?.spriteColor ?? Theme.Gold;

    /// <summary>In the order in which they began to strike.</summary>
    public static IEnumerable<DamageShare> Of(IReadOnlyDictionary<long, CountDamageDetail> table)
    {
        var (total, now) = (table.Values.Sum(static detail => detail.totalDamage), CombatManager.GetInstance().Now / 1000);
        return table.Select(row => new DamageShare(row.Key, row.Value, total, Math.Max(1, now - row.Value.damageStartTime)));
    }

    /// <summary>In whole per cent. Damage can grow so far that a hundred times as much is no number any more.</summary>
    public static int Of(long part, long whole) => (int)((Int128)part * 100 / Math.Max(1, whole));
}

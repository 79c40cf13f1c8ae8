using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>What one hero has done, beside what all have done.</summary>
sealed record DamageShare(CountDamageDetail Detail, long Total)
{
    public CombatModule Hero => Detail.currentCombatModule;

    public int Percent => Of(Detail.totalDamage, Total);

    public string Name => $"{Hero.GetCombatName()}({Percent}%)";

    /// <summary>Never less than one.</summary>
    public long Seconds => Math.Max(1, CombatManager.GetInstance().Now / 1000 - Detail.damageStartTime);

    public Color Color => Hero.GetCombat().GetJobTemplate()?.spriteColor ?? Theme.Gold;

    /// <summary>In the order in which they began to strike.</summary>
    public static IEnumerable<DamageShare> Of(IReadOnlyDictionary<long, CountDamageDetail> table)
    {
        var total = table.Values.Sum(static detail => detail.totalDamage);
        return table.Values.Select(detail => new DamageShare(detail, total));
    }

    /// <summary>In whole per cent. Damage can grow so far that a hundred times as much is no number any more.</summary>
    public static int Of(long part, long whole) => (int)((Int128)part * 100 / Math.Max(1, whole));
}

using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>Choice of targets. All ranges are squared. Of several equally suitable fighters with the same tag, the one that joined first is chosen.</summary>
public sealed partial class CombatManager
{
    readonly FighterPositions positions = new();
    readonly List<CombatMod> candidates = [];

    /// <summary>Returns the squared distance on the ground. Vertical distance counts more, because the field is seen at an angle.</summary>
    public static float DistanceSq(Vector2 p1, Vector2 p2)
    {
        var x = p1.X - p2.X;
        var y = (p1.Y - p2.Y) / Field.Flatness;
        return x * x + y * y;
    }

    /// <summary>Returns the fighter that <paramref name="precedenceType"/> prefers, or null if no suitable one is within the range.</summary>
    public CombatMod? GetNearCombat(PrecedenceType precedenceType, CombatMod ownCombat, CombatTag[] combatTags, float skillDistanceSq) =>
        precedenceType switch
        {
            PrecedenceType.HighestThreat => FindMostThreatening(ownCombat, combatTags, skillDistanceSq),
            PrecedenceType.Random => FindRandom(ownCombat.GetPosition(), combatTags, skillDistanceSq),
            PrecedenceType.Closet => FindClosest(ownCombat.GetPosition(), combatTags, skillDistanceSq),
            _ => FindBest(precedenceType, ownCombat.GetPosition(), combatTags, skillDistanceSq),
        };

    /// <summary>Returns the active fighter nearest to a point, or null if none is closer than the range.</summary>
    public CombatMod? GetNearestCombat(CombatTag[] targetCombatTags, Vector2 targetPosition, float pickDistanceSq)
    {
        var all = GetPositions();
        CombatMod? nearest = null;
        foreach (var tag in targetCombatTags)
            for (var i = all.Start(tag); i < all.End(tag); i++)
                if (all.Actives[i] && DistanceSq(targetPosition, all.Points[i]) is var distance && distance < pickDistanceSq)
                {
                    pickDistanceSq = distance;
                    nearest = all.Combats[i];
                }
        return nearest;
    }

    /// <summary>Adds up to <paramref name="number"/> active fighters within the range to the list, not necessarily the nearest ones.</summary>
    /// <param name="except">A fighter to leave out.</param>
    /// <param name="area">The area that looks for targets. Fighters that it has hit recently aren't added.</param>
    public void GetNearCombat(
        CombatTag[] targetCombatTags, Vector2 targetPosition, float pickDistanceSq, int number, CombatMod? except, List<CombatMod> found,
        AoeEffect? area = null)
    {
        var all = GetPositions();
        foreach (var tag in targetCombatTags)
            for (var i = all.Start(tag); i < all.End(tag); i++)
            {
                if (number <= 0)
                    return;
                if (!all.Actives[i] || all.Combats[i] == except || DistanceSq(targetPosition, all.Points[i]) >= pickDistanceSq)
                    continue;
                if (area is not null && area.WasHitRecently(all.Combats[i]))
                    continue;
                found.Add(all.Combats[i]);
                number--;
            }
    }

    internal void OnPositionChanged() => positions.IsStale = true;

    internal FighterPositions GetPositions()
    {
        if (positions.IsStale)
            positions.Fill(fightersByTag);
        return positions;
    }

    /// <summary>Returns the fighter with the highest threat in range, never <paramref name="ownCombat"/> itself. At equal threat the nearer one wins.</summary>
    CombatMod? FindMostThreatening(CombatMod ownCombat, CombatTag[] combatTags, float rangeSq)
    {
        var all = GetPositions();
        var position = ownCombat.GetPosition();
        CombatMod? chosen = null;
        var threat = int.MinValue;
        var nearestDistance = float.MaxValue;
        foreach (var tag in combatTags)
            for (var i = all.Start(tag); i < all.End(tag); i++)
            {
                if (!all.Actives[i] || all.Combats[i] == ownCombat)
                    continue;
                var value = all.Combats[i].GetThreatValue();
                if (value < threat)
                    continue;
                var distance = DistanceSq(position, all.Points[i]);
                if (distance > rangeSq || value == threat && distance >= nearestDistance)
                    continue;
                (chosen, threat, nearestDistance) = (all.Combats[i], value, distance);
            }
        return chosen;
    }

    /// <summary>
    /// Returns a random fighter in range, even a hidden one. Of several tags with fighters in range, the last in <paramref name="combatTags"/> counts.
    /// </summary>
    CombatMod? FindRandom(Vector2 position, CombatTag[] combatTags, float rangeSq)
    {
        var all = GetPositions();
        CombatMod? chosen = null;
        foreach (var tag in combatTags)
        {
            candidates.Clear();
            for (var i = all.Start(tag); i < all.End(tag); i++)
                if (DistanceSq(position, all.Points[i]) <= rangeSq)
                    candidates.Add(all.Combats[i]);
            if (candidates.Count > 0)
                chosen = candidates[Random.Range(0, candidates.Count)];
        }
        return chosen;
    }

    /// <summary>
    /// Returns the closest fighter in range, even a hidden one. Of several tags with fighters in range, the last in <paramref name="combatTags"/> counts.
    /// </summary>
    CombatMod? FindClosest(Vector2 position, CombatTag[] combatTags, float rangeSq)
    {
        var all = GetPositions();
        CombatMod? chosen = null;
        foreach (var tag in combatTags)
        {
            var nearestDistance = float.MaxValue;
            for (var i = all.Start(tag); i < all.End(tag); i++)
                if (DistanceSq(position, all.Points[i]) is var distance && distance < nearestDistance && distance <= rangeSq)
                    (chosen, nearestDistance) = (all.Combats[i], distance);
        }
        return chosen;
    }

    CombatMod? FindBest(PrecedenceType rule, Vector2 position, CombatTag[] combatTags, float rangeSq)
    {
        var all = GetPositions();
        CombatMod? chosen = null;
        var sign = PrefersLow(rule) ? -1 : 1;
        // For the highest health, mana and combo points, fighters with 0 don't count.
        var best = rule is >= PrecedenceType.HiHp and <= PrecedenceType.HiMpPercent or >= PrecedenceType.HiCp and <= PrecedenceType.HiMaxCp
            ? 0.0
            : double.NegativeInfinity;
        foreach (var tag in combatTags)
            for (var i = all.Start(tag); i < all.End(tag); i++)
                if (all.Actives[i] && GetValue(rule, all.Combats[i]) * sign is var value && value > best && DistanceSq(position, all.Points[i]) <= rangeSq)
                    (chosen, best) = (all.Combats[i], value);
        return chosen;
    }

    static bool PrefersLow(PrecedenceType rule) => rule
        is >= PrecedenceType.LowHp and <= PrecedenceType.LowMpPercent
        or PrecedenceType.LowAttack or PrecedenceType.LowMeleeAttack or PrecedenceType.LowRangeAttack or PrecedenceType.LowMagicAttack
        or PrecedenceType.LowDefence or PrecedenceType.LowCritical or PrecedenceType.LowCriticalDamage
        or PrecedenceType.LowCp or PrecedenceType.LowCpPercent;

    /// <summary>Returns the value that the rule compares. A fighter with NaN (0 of 0, or an unknown rule) is never chosen.</summary>
    static double GetValue(PrecedenceType rule, CombatMod combat)
    {
        var current = combat.GetTempCombatState();
        return rule switch
        {
            PrecedenceType.LowHp or PrecedenceType.HiHp => current.hp,
            PrecedenceType.LowMp or PrecedenceType.HiMp => current.mp,
            PrecedenceType.LowCp or PrecedenceType.HiCp => current.cp,
            PrecedenceType.LowHpPercent or PrecedenceType.HiHpPercent => (float)current.hp / combat.GetCombatState(StateType.MaxHp),
            PrecedenceType.LowMpPercent or PrecedenceType.HiMpPercent => (float)current.mp / combat.GetCombatState(StateType.MaxMp),
            PrecedenceType.LowCpPercent or PrecedenceType.HiCpPercent => (float)current.cp / combat.GetCombatState(StateType.MaxCp),
            PrecedenceType.HiMaxCp => combat.GetCombatState(StateType.MaxCp),
            PrecedenceType.HiAttack or PrecedenceType.LowAttack => combat.GetCombatState(StateType.MaxAttack),
            PrecedenceType.HiMeleeAttack or PrecedenceType.LowMeleeAttack => combat.GetCombatState(StateType.MeleeMaxAttack),
            PrecedenceType.HiRangeAttack or PrecedenceType.LowRangeAttack => combat.GetCombatState(StateType.RangeMaxAttack),
            PrecedenceType.HiMagicAttack or PrecedenceType.LowMagicAttack => combat.GetCombatState(StateType.MagicMaxAttack),
            PrecedenceType.HiDefence or PrecedenceType.LowDefence => combat.GetCombatState(StateType.Defence),
            PrecedenceType.HiCritical or PrecedenceType.LowCritical => combat.GetCombatState(StateType.Critical),
            PrecedenceType.HiCriticalDamage or PrecedenceType.LowCriticalDamage => combat.GetCombatState(StateType.CriticalDamage),
            _ => double.NaN,
        };
    }
}

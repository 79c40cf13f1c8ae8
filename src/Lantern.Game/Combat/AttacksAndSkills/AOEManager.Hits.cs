using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class AOEManager
{
    /// <summary>Seconds between two checks of which fighters are inside an area.</summary>
    const float CheckInterval = 0.05f;

    /// <summary>Maximum number of fighters that a hit reaches if it isn't aimed at a single one.</summary>
    const int MaxTargets = 9;

    /// <summary>An area of radius r reaches r / 1.7331 to the sides and r / 2.451 up and down.</summary>
    static readonly Vector2 distanceFactor = new(1.7331f, 2.451f);

    static readonly CombatTag[][] singleTags = [.. Enum.GetValues<CombatTag>().Select(side => new[] { side })];

    readonly List<Hit> foundHits = [];
    readonly List<Hit> announcedHits = [];
    readonly Stack<List<CombatMod>> targetLists = [];
    float secondsSinceCheck;
    int clearCount;

    /// <summary>One hit of an area. Target: null if it reaches the fighters near its position. DueTime: in milliseconds, only set for announced hits.</summary>
    readonly record struct Hit(AoeEffect Area, Vector2 Position, CombatMod? Target, long DueTime = 0);

    /// <summary>Finds all hits first and applies them afterwards, because a hit can create new areas or end the fight.</summary>
    void Check(float secondsPassed)
    {
        var all = fight.GetPositions();
        if (areas.Count == 0 || all.Count == 0)
            return;
        foundHits.Clear();
        foreach (var area in areas)
        {
            area.SecondsSinceTrigger += secondsPassed;
            if (area.SecondsSinceTrigger < area.Detail.triggerFrequency)
                continue;
            area.SecondsSinceTrigger -= area.Detail.triggerFrequency;
            if (area.Detail.isRandomTarget)
                AddRandomHits(area);
            else
                AddHitsInside(area, all);
        }
        // A hit can create areas, which the second loop skips, or end the fight, which clears the lists.
        var clearsBefore = clearCount;
        var areaCount = areas.Count;
        for (var i = 0; i < foundHits.Count && clearsBefore == clearCount; i++)
            ApplyOrAnnounce(foundHits[i]);
        for (var i = areaCount - 1; i >= 0 && clearsBefore == clearCount; i--)
            if ((areas[i].SecondsLeft -= secondsPassed) <= 0 || areas[i].IsUsedUp || MathF.Abs(areas[i].Position.Y) > EdgeHeight)
                Remove(i);
    }

    void AddRandomHits(AoeEffect area)
    {
        for (var i = Math.Max(1, area.Detail.targetNumber); i > 0; i--)
            foundHits.Add(new Hit(area, area.Position + fight.Random.InsideUnitCircle * area.Radius / distanceFactor, null));
    }

    void AddHitsInside(AoeEffect area, FighterPositions all)
    {
        var targetsLeft = area.Detail.targetNumber == 0 ? int.MaxValue : area.Detail.targetNumber;
        var radiusSq = area.Radius * area.Radius;
        foreach (var tag in TagsOf(area))
            for (var i = all.Start(tag); i < all.End(tag); i++)
            {
                if (!all.Actives[i] || all.Combats[i] == area.Excluded || ((all.Points[i] - area.Position) * distanceFactor).LengthSquared() > radiusSq)
                    continue;
                foundHits.Add(new Hit(area, all.Points[i], all.Combats[i]));
                area.HitCount++;
                if (--targetsLeft <= 0 || area.IsUsedUp)
                    return;
            }
    }

    /// <summary>
    /// Applies a hit at once, or announces it if the area has both a delay and a warning. With a delay, the hit reaches the fighters near its
    /// position when it lands, not only its target.
    /// </summary>
    void ApplyOrAnnounce(Hit hit)
    {
        var detail = hit.Area.Detail;
        hit.Area.PendingHits++;
        if (detail.effectDelay <= 0)
            Land(hit);
        else if (!detail.useDefaultEffect && detail.areaEffect is null)
            Land(hit with { Target = null });
        else
        {
            fight.Show?.CreateWarning(hit.Area, hit.Position, hit.Area.HitSize, detail.effectDelay);
            announcedHits.Add(hit with { Target = null, DueTime = fight.Now + (long)MathF.Round(detail.effectDelay * 1000) });
        }
    }

    void LandDueHits()
    {
        var clearsBefore = clearCount;
        for (var i = 0; i < announcedHits.Count && clearsBefore == clearCount;)
        {
            var hit = announcedHits[i];
            if (hit.DueTime > fight.Now)
            {
                i++;
                continue;
            }
            announcedHits.RemoveAt(i);
            Land(hit);
        }
    }

    void Land(Hit hit)
    {
        var area = hit.Area;
        if (area.Detail.effectAnimationEffect is { } effect)
            fight.Show?.CreateEffect(effect, area.Creator.GetPosition(), hit.Position, area.HitSize);
        var targets = targetLists.TryPop(out var list) ? list : [];
        if (hit.Target is null)
            fight.GetNearCombat(TagsOf(area), hit.Position, area.HitSize, MaxTargets, area.Excluded, targets, area);
        else if (!area.WasHitRecently(hit.Target))
            targets.Add(hit.Target);
        foreach (var info in area.Detail.triggerSkillInfos)
            Apply(area, info, targets);
        foreach (var info in area.Detail.triggerBuffInfos)
            Apply(area, info, targets);
        targets.Clear();
        targetLists.Push(targets);
        area.PendingHits--;
        Release(area);
    }

    void Apply(AoeEffect area, AoeSkillInfo info, List<CombatMod> targets)
    {
        var level = info.level == 0 ? area.Level : info.level;
        foreach (var target in targets)
        {
            if (!TriggeredEffects.Succeeds(info.effectChance))
                continue;
            if (area.Detail.effectFrequency.Value > 0)
                area.RecentlyHit.Add((target, fight.Now));
            SkillLogic.GetInstance().SkillEffect(area.Creator, area.Position, target, info.skillTemplate, level, area.AdvanceStep, info.isTrigger);
        }
        PlayOnce(area, info.effectAudioClip);
    }

    void Apply(AoeEffect area, AoeBuffInfo info, List<CombatMod> targets)
    {
        foreach (var target in targets)
            if (TriggeredEffects.Succeeds(info.effectChance))
                target.GetBuffMod().AddBuff(
                    area.Creator, info.buffTemplate, info.level == 0 ? area.Level : info.level, info.stack, info.during, area.AdvanceStep);
        PlayOnce(area, info.effectAudioClip);
    }

    void PlayOnce(AoeEffect area, string? clip)
    {
        if (fight.Show is { } show && clip is not null && !area.Creator.IsMute())
            show.PlayOnce(clip);
    }

    static CombatTag[] TagsOf(AoeEffect area) => area.Detail.targetInfluenceType switch
    {
        TargetInfluenceType.Enemy => area.Creator.GetTargetTags(),
        TargetInfluenceType.Own => singleTags[(int)area.Creator.GetTag()],
        _ => area.Creator.GetFriendlyTag(),
    };
}

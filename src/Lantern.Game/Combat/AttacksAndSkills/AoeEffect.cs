using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>An area on the battlefield. <see cref="AOEManager"/> reuses the object once the area has ended and its last hit has landed.</summary>
public sealed class AoeEffect
{
    /// <summary>Fighters on whom the area has used a skill, with the time in milliseconds. The area can't hit them again for a while.</summary>
    internal readonly List<(CombatMod Combat, long Time)> RecentlyHit = [];

    public AoeDetail Detail { get; internal set; } = null!;
    public CombatMod Creator { get; internal set; } = null!;

    /// <summary>Index of the skill that has created the area. <see cref="Level"/> and <see cref="AdvanceStep"/> also belong to that skill.</summary>
    public int SkillIndex { get; internal set; }

    internal int Level;
    internal SkillAdvancedDetail? AdvanceStep;

    /// <summary>Grows with every use of the object, so that the display can distinguish areas that use it one after another.</summary>
    public int UseCount { get; internal set; }

    public Vector2 Position { get; internal set; }

    /// <summary>Unit vector, or zero.</summary>
    public Vector2 Direction { get; internal set; }

    /// <summary>With a radius of 1, the area reaches 0.58 world units to each side and 0.41 up and down.</summary>
    public float Radius { get; internal set; }

    public float SecondsLeft { get; internal set; }

    /// <summary>
    /// Radius with which a hit is shown, in the unit of <see cref="Radius"/>. The same number is the squared range in which a hit without
    /// a single target finds its targets.
    /// </summary>
    internal float HitSize;

    /// <summary>In world units per second.</summary>
    internal float Speed;

    internal bool IsHoming;

    /// <summary>World units from the target at which a homing area stops, if <see cref="SteeringRate"/> is 0.</summary>
    internal float StopDistance;

    /// <summary>Share of the angle to its target by which a homing area rotates per second; 0 = it faces the target at once.</summary>
    internal float SteeringRate;

    internal float SecondsSinceTrigger;
    internal int HitCount;

    /// <summary>Number of hits that haven't landed yet.</summary>
    internal int PendingHits;

    /// <summary>Whether the area has been removed. Announced hits can still land afterwards.</summary>
    internal bool IsOver;

    /// <summary>Whether the area has made all its hits. An <c>effectCount</c> of 0 sets no limit, and hits at random positions aren't counted.</summary>
    internal bool IsUsedUp => Detail.effectCount > 0 && HitCount >= Detail.effectCount;

    /// <summary>The creator, if the area doesn't affect it; otherwise null.</summary>
    internal CombatMod? Excluded => Detail.targetInfluenceType == TargetInfluenceType.FriendlyNoSelf ? Creator : null;

    /// <summary>Lets the area hit those fighters again that it hasn't hit for long enough.</summary>
    internal void ForgetOldHits(long now)
    {
        for (var i = RecentlyHit.Count - 1; i >= 0; i--)
            if (now - RecentlyHit[i].Time > Detail.effectFrequency.Value)
                RecentlyHit.RemoveAt(i);
    }

    internal bool WasHitRecently(CombatMod combat)
    {
        foreach (var hit in RecentlyHit)
            if (hit.Combat == combat)
                return true;
        return false;
    }
}

using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>An area on the battlefield. The manager uses it again for another one once nothing of it is left.</summary>
public sealed class AoeEffect
{
    /// <summary>Whom its skills have hit, and when: they are spared for a while.</summary>
    internal readonly List<(CombatMod Combat, long Time)> Spared = [];

    public AoeDetail Detail { get; internal set; } = null!;
    public CombatMod Creator { get; internal set; } = null!;

    /// <summary>The skill that has made it, its level and its advance step.</summary>
    public int SkillIndex { get; internal set; }

    internal int Level;
    internal SkillAdvancedDetail? AdvancedDetail;

    /// <summary>Grows with every use, so that whoever shows it sees two areas apart.</summary>
    public int UseCount { get; internal set; }

    public Vector2 Position { get; internal set; }

    /// <summary>One unit long, or nothing.</summary>
    public Vector2 Direction { get; internal set; }

    /// <summary>It reaches 0.58 of this to the sides and 0.41 up and down.</summary>
    public float Radius { get; internal set; }

    public float SecondsLeft { get; internal set; }

    /// <summary>The size of one hit, by which also its squared range is known.</summary>
    internal float HitSize;
    internal float Speed;
    internal bool IsHoming;
    internal float FollowDistance;
    internal float AngularVelocity;
    internal float TriggerCounter;
    internal int HitCount;

    /// <summary>Hits that are announced or land just now.</summary>
    internal int Waiting;

    /// <summary>It has left the battlefield.</summary>
    internal bool IsOver;

    /// <summary>So many hits and it is used up; 0: never.</summary>
    internal bool IsUsedUp => Detail.effectCount > 0 && HitCount >= Detail.effectCount;

    /// <summary>Its creator, where it is for the others only.</summary>
    internal CombatMod? LeftOut => Detail.targetInfluenceType == TargetInfluenceType.FriendlyNoSelf ? Creator : null;

    /// <summary>Whom it has hit long enough ago it may hit again.</summary>
    internal void Forgive(long now)
    {
        for (var i = Spared.Count - 1; i >= 0; i--)
            if (now - Spared[i].Time > Detail.effectFrequency.Value)
                Spared.RemoveAt(i);
    }

    internal bool IsSpared(CombatMod combat)
    {
        foreach (var spared in Spared)
            if (spared.Combat == combat)
                return true;
        return false;
    }
}

using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// The position of a fighter, and where it wants to go. Being held in place, pushed, or pinned to another fighter takes precedence over walking.
/// </summary>
public sealed class MovementModule(CombatModule actor) : Body
{
    /// <summary>Duration of a dash or push, in seconds.</summary>
    const float PushSeconds = 0.1f;

    Vector2 wantedMove;
    Vector2 pushPerStep;
    int pushStepsLeft;
    CombatMod? pinnedTo;
    Vector2 pinOffset;
    long pinEnds;
    Vector2 heldAt;
    long holdEnds;

    /// <summary>Raised with the position to which the fighter moves, before collisions change it.</summary>
    public event Action<Vector2>? Moved;

    /// <summary>Whether the current action lets the fighter walk.</summary>
    public bool MoveAble { get; set; } = true;

    /// <summary>False once the fighter has died or been removed. It can't be sent anywhere then.</summary>
    public bool IsActive { get; internal set; }

    internal override float BodyRadius => 0.3f;

    public Vector2 GetPosition() => Position;

    /// <summary>Returns the latest move that the fighter wanted to make, as a vector.</summary>
    public Vector2 GetMoveDirection() => wantedMove;

    public bool IsMoveAble() => MoveAble && !actor.GetCombat().GetBuffMod().CheckStateCondition(StatusCondition.MoveLimit);

    /// <summary>Puts the fighter at a position directly, and ends any hold, push or pin.</summary>
    public void SetPosition(Vector2 position)
    {
        (pushStepsLeft, pinnedTo, holdEnds, wantedMove) = (0, null, 0, Vector2.Zero);
        JumpTo(position);
    }

    /// <summary>Sets the position that the fighter wants to reach in this step.</summary>
    /// <param name="ignoreLimit">Whether this is a leap. A leap is always possible, and ends any hold, push or pin.</param>
    public void MovePosition(Vector2 position, bool ignoreLimit = false)
    {
        if (ignoreLimit)
            (pushStepsLeft, pinnedTo, holdEnds) = (0, null, 0);
        else if (!IsMoveAble())
            return;
        WantedPosition = position;
        wantedMove = position - Position;
        App.Current.Notify(Moved, position);
    }

    /// <summary>Holds the fighter where it stands, or where its current push or pin ends.</summary>
    public void Hold(float seconds)
    {
        heldAt = Position;
        holdEnds = TimeAfter(seconds);
    }

    /// <summary>Moves the fighter by this vector within a tenth of a second, even if it can't walk. Used for dashes and pushes.</summary>
    public void Displace(Vector2 offset)
    {
        pushStepsLeft = Math.Max(1, (int)MathF.Round(PushSeconds / CombatManager.GetInstance().Delta));
        pushPerStep = offset / pushStepsLeft;
        (pinnedTo, holdEnds) = (null, 0);
    }

    /// <summary>Keeps the fighter at a fixed offset from another fighter, even while that one moves.</summary>
    public void Pin(CombatMod other, Vector2 offset, float seconds)
    {
        (pinnedTo, pinOffset, pinEnds) = (other, offset, TimeAfter(seconds));
        (pushStepsLeft, holdEnds) = (0, 0);
        JumpTo(other.GetPosition() + offset);
    }

    /// <summary>Applies pushes, pins and holds to the wanted position. <see cref="ColliderSystem"/> then moves all bodies at the end of the step.</summary>
    internal void FixedStep()
    {
        var now = CombatManager.GetInstance().Now;
        if (pushStepsLeft > 0)
        {
            pushStepsLeft--;
            heldAt = WantedPosition = Position + pushPerStep;
            App.Current.Notify(Moved, WantedPosition);
        }
        else if (pinnedTo is not null)
        {
            JumpTo(pinnedTo.GetPosition() + pinOffset);
            heldAt = Position;
            if (now >= pinEnds)
                pinnedTo = null;
        }
        else if (now < holdEnds && IsMoveAble())
            WantedPosition = heldAt;
        ColliderSystem.GetInstance().Add(this);
    }

    internal override void OnMovePosition(Vector2 position) => Position = WantedPosition = ColliderSystem.GetInstance().ClampToBounds(Position, position);

    static long TimeAfter(float seconds) => CombatManager.GetInstance().Now + (long)MathF.Round(seconds * 1000);

    void JumpTo(Vector2 position)
    {
        Position = WantedPosition = position;
        CombatManager.GetInstance().OnPositionChanged();
        App.Current.Notify(Moved, position);
    }
}

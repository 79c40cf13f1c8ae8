using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Where a fighter stands and wants to be. Walking is a wish: holds, pushes and pins win over it. All three are counted in steps of
/// the fight.
/// </summary>
public sealed class MovementModule(CombatModule actor) : Body
{
    /// <summary>So long does a dash or a push take.</summary>
    const float DriftTime = 0.1f;

    Vector2 direction;
    Vector2 stride;
    int stridesLeft;
    CombatMod? pinnedTo;
    Vector2 pinOffset;
    long pinEnds;
    Vector2 heldAt;
    long holdEnds;

    /// <summary>Hears where it wants to be.</summary>
    public event Action<Vector2>? Moved;

    /// <summary>What it is about lets it walk.</summary>
    public bool MoveAble { get; set; } = true;

    /// <summary>The dead neither move nor are they in anyone's way.</summary>
    public bool IsActive { get; internal set; }

    internal override float BodyRadius => 0.3f;

    public Vector2 GetPosition() => Position;

    /// <summary>Where it last wanted to go, seen from where it stood.</summary>
    public Vector2 GetMoveDirection() => direction;

    public bool IsMoveAble() => MoveAble && !actor.GetCombat().GetBuffMod().CheckStateCondition(StatusCondition.MoveLimit);

    /// <summary>Stands there at once, whatever held or pushed it.</summary>
    public void SetPosition(Vector2 position)
    {
        (stridesLeft, pinnedTo, holdEnds, direction) = (0, null, 0, Vector2.Zero);
        PlaceAt(position);
    }

    /// <summary>Wants to be there after this step. A leap, which no limit stops, also frees from what held or pushed it.</summary>
    public void MovePosition(Vector2 position, bool ignoreLimit = false)
    {
        if (ignoreLimit)
            (stridesLeft, pinnedTo, holdEnds) = (0, null, 0);
        else if (!IsMoveAble())
            return;
        Wanted = position;
        direction = position - Position;
        App.Current.Notify(Moved, position);
    }

    /// <summary>Stays where it stands for so long; where it ends up, if it is pushed just now.</summary>
    public void Hold(float seconds)
    {
        heldAt = Position;
        holdEnds = After(seconds);
    }

    /// <summary>Goes this whole way in a moment, whether it may walk or not: a dash or a push.</summary>
    public void Drift(Vector2 way)
    {
        stridesLeft = Math.Max(1, (int)MathF.Round(DriftTime / CombatManager.GetInstance().Delta));
        stride = way / stridesLeft;
        (pinnedTo, holdEnds) = (null, 0);
    }

    /// <summary>Stays so far from another fighter for so long, wherever that one goes.</summary>
    public void Pin(CombatMod to, Vector2 offset, float seconds)
    {
        (pinnedTo, pinOffset, pinEnds) = (to, offset, After(seconds));
        (stridesLeft, holdEnds) = (0, 0);
        PlaceAt(to.GetPosition() + offset);
    }

    /// <summary>Takes part in the step's common move; what moves it beside its own feet has the last word.</summary>
    internal void FixedStep()
    {
        var now = CombatManager.GetInstance().Now;
        if (stridesLeft > 0)
        {
            stridesLeft--;
            heldAt = Wanted = Position + stride;
            App.Current.Notify(Moved, Wanted);
        }
        else if (pinnedTo is not null)
        {
            PlaceAt(pinnedTo.GetPosition() + pinOffset);
            heldAt = Position;
            if (now >= pinEnds)
                pinnedTo = null;
        }
        else if (now < holdEnds && IsMoveAble())
            Wanted = heldAt;
        ColliderSystem.GetInstance().Join(this);
    }

    internal override void OnMovePosition(Vector2 position) => Position = Wanted = ColliderSystem.GetInstance().KeepInSight(Position, position);

    static long After(float seconds) => CombatManager.GetInstance().Now + (long)MathF.Round(seconds * 1000);

    void PlaceAt(Vector2 position)
    {
        Position = Wanted = position;
        CombatManager.GetInstance().OnPlaceChanged();
        App.Current.Notify(Moved, position);
    }
}

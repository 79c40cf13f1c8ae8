using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>Where a fighter stands and wants to be. Bodies are moved together at the end of each step.</summary>
public sealed class MovementModule(CombatModule actor)
{
    public Vector2 GetPosition() => throw new NotImplementedException(actor.ToString());

    /// <summary>Where the last step wanted to go, seen from where it stood.</summary>
    public Vector2 GetMoveDirection() => throw new NotImplementedException();

    /// <summary>Stands there at once.</summary>
    public void SetPosition(Vector2 position) => throw new NotImplementedException();

    /// <summary>Wants to be there after this step.</summary>
    public void MovePosition(Vector2 position, bool ignoreLimit = false) => throw new NotImplementedException();

    public bool IsMoveAble() => throw new NotImplementedException();

    /// <summary>Stays where it stands for so long. A later push ends that.</summary>
    public void Hold(float seconds) => throw new NotImplementedException();

    /// <summary>Goes this whole way within a tenth of a second, whether it may walk or not: a dash or a push.</summary>
    public void Drift(Vector2 way) => throw new NotImplementedException();

    /// <summary>Stays at this offset from another fighter for so long, wherever that one goes.</summary>
    public void Pin(CombatMod to, Vector2 offset, float seconds) => throw new NotImplementedException();
}

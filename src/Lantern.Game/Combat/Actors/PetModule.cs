using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>A pet that follows its hero. It doesn't fight and doesn't block anything.</summary>
public sealed class PetModule : Body
{
    /// <summary>Squared distances to the owner: beyond the first the pet starts to follow, within the second it stops.</summary>
    const float FollowDistanceSq = 1, StopDistanceSq = 0.5f;

    readonly Action<Vector2> onOwnerMoved;
    CombatModule? owner;
    Vector2 destination;

    /// <summary>Whether the pet has just got its owner. Until its next step, it is put beside the owner whenever the owner moves.</summary>
    bool isNew;

    internal PetModule(PetModuleTemplate template)
    {
        Template = template;
        onOwnerMoved = OnPlayerMove;
    }

    public PetModuleTemplate Template { get; }

    /// <summary>Whether the pet is on the stage. Otherwise it is available for reuse.</summary>
    public bool IsActive { get; internal set; }

    public bool IsMoving { get; private set; }
    public bool FlipX { get; private set; }

    internal override float BodyRadius => 0;

    public Vector2 GetPosition() => Position;

    /// <summary>Makes the pet follow this hero, starting at a random position beside it; null ends this.</summary>
    public void SetOwner(CombatModule? newOwner)
    {
        if (owner is not null)
            owner.GetMovementModule().Moved -= onOwnerMoved;
        owner = newOwner;
        isNew = owner is not null;
        if (owner is null)
            return;
        owner.GetMovementModule().Moved += onOwnerMoved;
        OnPlayerMove(owner.GetMovementModule().GetPosition());
    }

    /// <summary>Puts the pet at a position directly. Callers outside this class use it for pets of other players in a village, who aren't fighters.</summary>
    public void SetPosition(Vector2 position)
    {
        Position = WantedPosition = destination = position;
        IsMoving = false;
    }

    public void OnPlayerMove(Vector2 position)
    {
        // Pets don't affect the fight, so they must not use its random source.
        if (isNew)
            SetPosition(position + App.Current.Random.InsideUnitCircle);
        if (Vector2.DistanceSquared(Position, position) <= FollowDistanceSq)
            return;
        destination = position;
        IsMoving = true;
    }

    internal void FixedStep(float delta)
    {
        isNew = false;
        if (IsMoving && Vector2.DistanceSquared(Position, destination) < StopDistanceSq)
            IsMoving = false;
        if (IsMoving)
        {
            var direction = Field.Direction(destination - Position);
            WantedPosition = Position + direction * (delta * Template.moveSpeed);
            FlipX = direction.X < 0;
        }
        ColliderSystem.GetInstance().Add(this);
    }

    internal override void OnMovePosition(Vector2 position) => Position = WantedPosition = position;
}

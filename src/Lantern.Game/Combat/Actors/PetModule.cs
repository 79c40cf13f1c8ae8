using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>A small companion that walks after its hero. It doesn't fight and is in nobody's way.</summary>
public sealed class PetModule : Body
{
    /// <summary>It wakes when its owner is farther away than 1, and stops within 0.7; both squared.</summary>
    const float Far = 1, Near = 0.5f;

    readonly Action<Vector2> onOwnerMoved;
    CombatModule? owner;
    Vector2 target;

    /// <summary>It has come in this step: wherever its owner is put meanwhile, it stands beside him.</summary>
    bool isNew;

    internal PetModule(PetModuleTemplate template)
    {
        Template = template;
        onOwnerMoved = OnPlayerMove;
    }

    public PetModuleTemplate Template { get; }

    /// <summary>On the stage; the others wait for a new hero.</summary>
    public bool IsActive { get; internal set; }

    public bool IsMoving { get; private set; }
    public bool FlipX { get; private set; }

    internal override float BodyRadius => 0;

    public Vector2 GetPosition() => Position;

    /// <summary>Follows this hero from now on, from somewhere beside it.</summary>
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

    /// <summary>Stands there, for heroes that aren't fighters on this stage.</summary>
    public void SetPosition(Vector2 position)
    {
        Position = Wanted = target = position;
        IsMoving = false;
    }

    public void OnPlayerMove(Vector2 position)
    {
        // Pets decide nothing, so they leave the fight's chance alone.
        if (isNew)
            SetPosition(position + App.Current.Random.InsideUnitCircle);
        if (Vector2.DistanceSquared(Position, position) <= Far)
            return;
        target = position;
        IsMoving = true;
    }

    internal void FixedStep(float delta)
    {
        isNew = false;
        if (IsMoving && Vector2.DistanceSquared(Position, target) < Near)
            IsMoving = false;
        if (IsMoving)
        {
            var direction = Field.Direction(target - Position);
            Wanted = Position + direction * (delta * Template.moveSpeed);
            FlipX = direction.X < 0;
        }
        ColliderSystem.GetInstance().Join(this);
    }

    internal override void OnMovePosition(Vector2 position) => Position = Wanted = position;
}

using System.Numerics;

namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    readonly List<Bystander> bystanders = [];

    /// <summary>Adds a character that takes part in no fight, such as another player in a village.</summary>
    public Bystander AddBystander(CombatModuleTemplate look, string name, Vector2 position)
    {
        var bystander = new Bystander(stage.Enter(look), name, position);
        bystanders.Add(bystander);
        return bystander;
    }

    public void Leave(Bystander bystander)
    {
        if (bystanders.Remove(bystander))
            stage.Leave(bystander.Figure);
    }
}

/// <summary>A character on the stage that doesn't fight. When its <see cref="Position"/> changes, its figure walks there, unless it is too far away.</summary>
public sealed class Bystander
{
    /// <summary>Walking speed in world units per second.</summary>
    const float Speed = 1.8f;

    /// <summary>Maximum distance that a figure walks, in world units. If its new position is further away, it appears there at once.</summary>
    const float MaxWalk = 8;

    internal Bystander(Figure figure, string name, Vector2 position)
    {
        (Figure, Position) = (figure, position);
        (figure.RealPosition, figure.HidesHealth, figure.ShouldFaceLeft) = (position, true, position.X > 0);
        figure.SetName(name);
    }

    public Vector2 Position { get; set; }

    internal Figure Figure { get; }

    internal void Step(float delta)
    {
        var path = Position - Figure.RealPosition;
        var (distance, stride) = (path.Length(), Speed * delta);
        var arrivesNow = distance <= stride || distance > MaxWalk;
        Figure.RealPosition = arrivesNow ? Position : Figure.RealPosition + path / distance * stride;
        Figure.Walk(arrivesNow ? 0 : Speed);
        if (!arrivesNow)
            Figure.ShouldFaceLeft = path.X < 0;
    }
}

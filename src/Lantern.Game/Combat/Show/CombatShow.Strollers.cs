using System.Numerics;

namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    readonly List<Bystander> bystanders = [];

    /// <summary>Adds a character that takes part in no fight, such as another player in a village.</summary>
    public Bystander AddBystander(CombatModuleTemplate look, string name, Vector2 place)
    {
        var stroller = new Bystander(stage.Enter(look), name, place);
        bystanders.Add(stroller);
        return stroller;
    }

    public void Leave(Bystander stroller)
    {
        if (bystanders.Remove(stroller))
            stage.Leave(stroller.Figure);
    }
}

/// <summary>A character on the stage that doesn't fight. When its <see cref="Place"/> changes, its figure walks there.</summary>
public sealed class Bystander
{
    const float Speed = 1.8f;

    /// <summary>Longest distance that is walked, half the width of the stage. Beyond it the figure jumps.</summary>
    const float LongestWay = 8;

    internal Bystander(Figure figure, string name, Vector2 place)
    {
        (Figure, Place) = (figure, place);
        (figure.RealPlace, figure.HidesHealth, figure.IsMirrored) = (place, true, place.X > 0);
        figure.SetName(name);
    }

    public Vector2 Place { get; set; }

    internal Figure Figure { get; }

    internal void Step(float delta)
    {
        var way = Place - Figure.RealPlace;
        var (distance, stride) = (way.Length(), Speed * delta);
        var isThere = distance <= stride || distance > LongestWay;
        Figure.RealPlace = isThere ? Place : Figure.RealPlace + way / distance * stride;
        Figure.Walk(isThere ? 0 : Speed);
        if (!isThere)
            Figure.IsMirrored = way.X < 0;
    }
}

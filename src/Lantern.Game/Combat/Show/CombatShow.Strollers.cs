using System.Numerics;

namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    readonly List<Stroller> strollers = [];

    /// <summary>Somebody is about who has no part in any fight.</summary>
    public Stroller Welcome(CombatModuleTemplate look, string name, Vector2 place)
    {
        var stroller = new Stroller(stage.Enter(look), name, place);
        strollers.Add(stroller);
        return stroller;
    }

    public void Leave(Stroller stroller)
    {
        if (strollers.Remove(stroller))
            stage.Leave(stroller.Figure);
    }
}

/// <summary>Somebody who is seen and fights nobody. Told where he is, he is seen to walk there.</summary>
public sealed class Stroller
{
    const float Speed = 1.8f;

    /// <summary>Half the stage: from farther away nobody walks.</summary>
    const float LongestWay = 8;

    internal Stroller(Figure figure, string name, Vector2 place)
    {
        (Figure, Place) = (figure, place);
        (figure.Goal, figure.HidesHealth, figure.IsMirrored) = (place, true, place.X > 0);
        figure.SetName(name);
    }

    public Vector2 Place { get; set; }

    internal Figure Figure { get; }

    internal void Step(float delta)
    {
        var way = Place - Figure.Goal;
        var (distance, stride) = (way.Length(), Speed * delta);
        var isThere = distance <= stride || distance > LongestWay;
        Figure.Goal = isThere ? Place : Figure.Goal + way / distance * stride;
        Figure.Walk(isThere ? 0 : Speed);
        if (!isThere)
            Figure.IsMirrored = way.X < 0;
    }
}

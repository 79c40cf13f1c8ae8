using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>A member of the party on the world map. It walks along the road when it moves to a neighbouring place.</summary>
sealed class UiRoleHero : Component
{
    const float Size = 124, SecondsPerUnit = 0.75f;

    /// <summary>How far the feet are above the middle of the place's lamp, in units of the world map. The hero stands on the lamp.</summary>
    const float Lift = 0.28f;

    HeroFigure figure = null!;
    MapNodeTemplate? place;
    Tween? walk;

    /// <summary>The offset from the place, in units of the world map. It can change while the hero walks, because other heroes may arrive.</summary>
    Vector2 offset;

    /// <param name="counter">0 for the first hero at a place. The next ones get 2, 3 and so on, and stand beside the first.</param>
    public void SetData(EncryptionRoleStateData role, MapNodeTemplate mapNodeTemplate, int counter)
    {
        figure.SetData(role.jobId, role.skinIndex);
        var (oldPlace, oldOffset) = (place, offset);
        (place, offset) = (mapNodeTemplate, OffsetOf(counter));
        if (oldPlace is not null && oldPlace != place && (oldPlace.rodeNode.parent == place || place.rodeNode.parent == oldPlace))
            Walk(new Road(oldPlace, place), oldOffset);
        else if (oldPlace != place || walk is not { IsRunning: true })
        {
            // A hero that takes a ride in the middle of the road must stop walking.
            walk?.Stop();
            SetPosition(place.mapNodePosition + offset);
        }
    }

    /// <summary>Returns the offset of a hero: alternately to the right and left, further out each time.</summary>
    static Vector2 OffsetOf(int counter) => counter < 2 ? Vector2.Zero : new((counter % 2 == 0 ? 1 : -1) * counter * 0.25f, (counter >> 1 & 1) * 0.25f);

    void Walk(Road road, Vector2 oldOffset)
    {
        var (from, steps) = (road.PointAt(0), road.Length * 3);
        figure.Node.Scale = new Vector2(road.PointAt(1).X < from.X ? -1 : 1, 1);
        walk = this.Tween(road.Length * SecondsPerUnit, progress =>
            SetPosition(road.PointAt(progress) + Vector2.Lerp(oldOffset, offset, progress)
                + new Vector2(0, 0.06f * MathF.Abs(MathF.Sin(progress * steps * MathF.PI)))),
            Ease.Linear, nameof(Walk));
    }

    void SetPosition(Vector2 point) => Node.Rect!.Position = (point + new Vector2(0, Lift)) * Terrain.Scale;

    protected override Node Build()
    {
        figure = Node.Create<HeroFigure>().Stretch();
        var root = Layer(figure).Size(Size, Size);
        root.Pivot = new Vector2(0.5f, 0);
        return root;
    }
}

using System.Numerics;

namespace Lantern.Game.Combat.Show;

/// <summary>
/// Fighters may stand closer together than their figures are wide. So each steps aside a little, until all can be seen; the fight
/// itself knows nothing of that.
/// </summary>
sealed class Crowd
{
    /// <summary>So much room wants a man to the sides, and in depth.</summary>
    static readonly Vector2 room = new(2.15f, 1.55f);

    const float FarthestAside = 2.4f, Haste = 14, Return = 1;

    /// <summary>Puts those that stand nearer behind the others in the list, so that they are drawn over them.</summary>
    public void Spread(List<Figure> figures, float delta)
    {
        SortByDepth(figures);
        var step = Math.Min(1, Haste * delta);
        var (broadest, farthestBack) = (0f, 0f);
        foreach (var figure in figures)
            (broadest, farthestBack) = (Math.Max(broadest, figure.Breadth), Math.Max(farthestBack, figure.StepBack));
        for (var i = 0; i < figures.Count; i++)
        {
            // All that follow stand nearer still.
            var nearest = figures[i].Depth - room.Y * broadest - farthestBack;
            for (var j = i + 1; j < figures.Count && figures[j].Depth > nearest; j++)
                Part(figures[i], figures[j], step);
        }
        foreach (var figure in figures)
        {
            var aside = figure.Aside * (1 - Math.Min(1, Return * delta));
            var length = aside.Length();
            figure.Aside = length > FarthestAside ? aside * (FarthestAside / length) : aside;
        }
    }

    /// <summary>They are nearly in order from the frame before.</summary>
    static void SortByDepth(List<Figure> figures)
    {
        for (var i = 1; i < figures.Count; i++)
        {
            var figure = figures[i];
            var place = i;
            for (; place > 0 && figures[place - 1].Depth < figure.Depth; place--)
                figures[place] = figures[place - 1];
            figures[place] = figure;
        }
    }

    static void Part(Figure one, Figure other, float step)
    {
        var size = (one.Breadth + other.Breadth) / 2;
        var way = (other.Place - one.Place) / (room * size);
        var distance = way.LengthSquared();
        if (distance >= 1 || !one.IsAlive || !other.IsAlive)
            return;
        // Those at one place part by their goals, else by their order.
        way = distance > 0.0001f ? way / MathF.Sqrt(distance) : new Vector2(0.8f, 0.6f);
        // To the sides first: side by side they hide less of each other.
        var push = way * room * new Vector2(1, 0.6f) * ((1 - MathF.Sqrt(distance)) * size * 0.5f * step);
        var share = one.Breadth / (one.Breadth + other.Breadth);
        one.Aside -= push * (2 - 2 * share);
        other.Aside += push * (2 * share);
    }
}

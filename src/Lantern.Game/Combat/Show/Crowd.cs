using System.Numerics;

namespace Lantern.Game.Combat.Show;

/// <summary>
/// Fighters may stand closer together than their figures are wide. So each steps aside a little, until all can be seen; the fight
/// itself knows nothing of that.
/// </summary>
sealed class Crowd
{
    /// <summary>So much room wants a man to the sides, and in depth each as a share of the height of who stands before it.</summary>
    const float Width = 2.15f, Depth = 0.9f;

    /// <summary>With more figures than this the plain ones shrink, down to their least size in a swarm of so many.</summary>
    const float Room = 8, Swarm = 18, LeastSize = 0.75f;

    /// <summary>Great ones may go farther aside than a man, but bosses stay where they fight.</summary>
    const float FarthestAside = 3.2f, FarthestOfTheGreat = 3.8f, BossBreadth = 2.4f;

    /// <summary>Where the picture ends, to either side from the nearest seat, upwards and for feet.</summary>
    const float Edge = 8.4f, Ceiling = 8.5f, Floor = -3.9f;

    /// <summary>A boss stands lower, nearer to who looks, so that the panel above doesn't hide it.</summary>
    const float BossCeiling = 5.9f, NearestBoss = -1.2f;

    const float Haste = 14, Return = 0.3f, Sideways = 0.8f, Forward = 0.8f, Nearer = 0.15f, Shrinking = 2;

    /// <summary>Puts those that stand nearer behind the others in the list, so that they are drawn over them.</summary>
    public void Spread(List<Figure> figures, float delta)
    {
        SortByDepth(figures);
        Shrink(figures, Math.Min(1, Shrinking * delta));
        var step = Math.Min(1, Haste * delta);
        var (tallest, farthestBack) = (0f, 0f);
        foreach (var figure in figures)
            (tallest, farthestBack) = (Math.Max(tallest, figure.Height), Math.Max(farthestBack, figure.StepBack));
        for (var i = 0; i < figures.Count; i++)
        {
            // All that follow stand nearer still.
            var nearest = figures[i].Depth - Depth * tallest - farthestBack;
            for (var j = i + 1; j < figures.Count && figures[j].Depth > nearest; j++)
                Part(figures[i], figures[j], step);
        }
        foreach (var figure in figures)
            figure.Aside = KeepInSight(figure, figure.Aside * (1 - Math.Min(1, Return * delta)));
    }

    /// <summary>So many find room beside each other only when each needs less of it. Those of the party, and the great, stay as they are.</summary>
    static void Shrink(List<Figure> figures, float step)
    {
        var size = float.Lerp(1, LeastSize, Math.Clamp((figures.Count - Room) / (Swarm - Room), 0, 1));
        foreach (var figure in figures)
            if (figure is { IsFighter: true, IsInFront: false, IsGreat: false })
                figure.Scale = float.Lerp(figure.Scale, size, step);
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

    static void Part(Figure behind, Figure before, float step)
    {
        var size = (behind.Breadth + before.Breadth) / 2;
        var room = new Vector2(Width * size, Depth * before.Height);
        var way = (before.Place - behind.Place) / room;
        var distance = way.Length();
        if (distance >= 1 || !behind.IsAlive || !before.IsAlive)
            return;
        // To the sides first: side by side they hide less of each other. Those at the very same place part, too.
        var push = new Vector2(way.X + (way.X < 0 ? -Sideways : Sideways), way.Y * Forward - Nearer) * room * ((1 - distance) * 0.5f * step);
        var share = behind.Breadth / (behind.Breadth + before.Breadth);
        behind.Aside -= push * (2 - 2 * share);
        before.Aside += push * (2 * share);
    }

    /// <summary>The great fill the stage, and stay on it when they are driven to its edge.</summary>
    static Vector2 KeepInSight(Figure figure, Vector2 aside)
    {
        var farthest = figure.Breadth > BossBreadth ? FarthestAside : Math.Clamp(FarthestAside * figure.Breadth, FarthestAside, FarthestOfTheGreat);
        if (aside.LengthSquared() > farthest * farthest)
            aside = Vector2.Normalize(aside) * farthest;
        var (left, right) = figure.Footing;
        var place = figure.Goal + aside;
        // Who is broader than the stage stands in its middle.
        var (first, last) = (Math.Min(-Edge - left, 0), Math.Max(Edge - right, 0));
        var highest = figure.IsGreat ? Math.Max(NearestBoss, BossCeiling - figure.Height) : Math.Max(0, Ceiling - figure.Height);
        return new Vector2(Math.Clamp(place.X, first, last), Math.Clamp(place.Y, Floor, highest)) - figure.Goal;
    }
}

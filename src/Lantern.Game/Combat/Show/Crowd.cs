using System.Numerics;

namespace Lantern.Game.Combat.Show;

/// <summary>
/// Moves figures apart when fighters stand closer together than their figures are wide, so that they hide less of each other. This has no effect on the
/// fight.
/// </summary>
sealed class Crowd
{
    /// <summary>
    /// Distance that two figures keep: to the side in world units, for figures as wide as a man; in depth as a share of the height of the figure in
    /// front.
    /// </summary>
    const float SideSpacing = 2.15f, DepthSpacing = 0.9f;

    /// <summary>How much larger that distance is around the heroes of the party, so that each of them stands out.</summary>
    const float HeroSpacingFactor = 1.15f;

    /// <summary>Above <see cref="FewFigures"/> figures, most fighters shrink; from <see cref="ManyFigures"/> on, by the factor <see cref="MinSize"/>.</summary>
    const float FewFigures = 8, ManyFigures = 18, MinSize = 0.75f;

    /// <summary>
    /// Maximum distance from the real position, in world units. It is larger for wide figures, but not for those that are more than
    /// <see cref="MaxBroadWidth"/> times as wide as a man, such as large bosses.
    /// </summary>
    const float MaxOffset = 3.2f, MaxBroadOffset = 3.8f, MaxBroadWidth = 2.4f;

    /// <summary>Limits of the picture in world units: to each side, for the heads, and for the feet.</summary>
    const float Edge = 8.4f, Ceiling = 8.5f, Floor = -3.9f;

    /// <summary>
    /// Bosses are moved down until their heads are below the panel at the top, but their feet no lower than the second value. Both are in world units.
    /// </summary>
    const float BossCeiling = 5.9f, LoweredBossFloor = -1.2f;

    /// <summary>Speeds at which figures separate, return to their real positions and shrink, as shares per second.</summary>
    const float SeparatingSpeed = 14, ReturnSpeed = 0.3f, ShrinkingSpeed = 2;

    /// <summary>Maximum speed at which a figure makes room for others that have just appeared, in world units per second. Otherwise it would jump.</summary>
    const float MaxSidestepSpeed = 12;

    /// <summary>
    /// Values for the push in <see cref="Separate"/>: an extra push sideways, a factor for the push in depth, and an extra push towards the viewer for
    /// the figure in front.
    /// </summary>
    const float SidePush = 0.8f, DepthFactor = 0.8f, ForwardPush = 0.15f;

    /// <summary>Moves the figures apart, and sorts the list from back to front.</summary>
    public void Spread(List<Figure> figures, float delta)
    {
        SortByDepth(figures);
        Shrink(figures, Math.Min(1, ShrinkingSpeed * delta));
        var step = Math.Min(1, SeparatingSpeed * delta);
        var (tallest, largestExtraDepth) = (0f, 0f);
        foreach (var figure in figures)
        {
            (tallest, largestExtraDepth) = (Math.Max(tallest, figure.Height), Math.Max(largestExtraDepth, figure.ExtraDepth));
            figure.PreviousOffset = figure.Offset;
        }
        for (var i = 0; i < figures.Count; i++)
        {
            // The list is sorted. Figures with a lower depth than this are too far in front to overlap figure i.
            var minDepth = figures[i].Depth - DepthSpacing * HeroSpacingFactor * tallest - largestExtraDepth;
            for (var j = i + 1; j < figures.Count && figures[j].Depth > minDepth; j++)
                Separate(figures[i], figures[j], step);
        }
        // Obstacles and NPCs stay in their places. Only fighters make room.
        foreach (var figure in figures)
        {
            figure.Offset *= 1 - Math.Min(1, ReturnSpeed * delta);
            if (!figure.IsAppearing)
                LimitMovement(figure, MaxSidestepSpeed * delta);
            figure.Offset = figure.IsFighter ? KeepInView(figure, figure.Offset) : Vector2.Zero;
        }
    }

    static void LimitMovement(Figure figure, float maxDistance)
    {
        var movement = figure.Offset - figure.PreviousOffset;
        var distance = movement.Length();
        if (distance > maxDistance)
            figure.Offset = figure.PreviousOffset + movement * (maxDistance / distance);
    }

    /// <summary>Makes the figures of fighters smaller when there are many figures. The party's heroes and bosses keep their size.</summary>
    static void Shrink(List<Figure> figures, float step)
    {
        var size = float.Lerp(1, MinSize, Math.Clamp((figures.Count - FewFigures) / (ManyFigures - FewFigures), 0, 1));
        foreach (var figure in figures)
            if (figure is { IsFighter: true, IsInFront: false, IsBoss: false })
                figure.CrowdScale = float.Lerp(figure.CrowdScale, size, step);
    }

    /// <summary>Sorts by insertion, because the figures are nearly in order from the previous frame.</summary>
    static void SortByDepth(List<Figure> figures)
    {
        for (var i = 1; i < figures.Count; i++)
        {
            var figure = figures[i];
            var index = i;
            for (; index > 0 && figures[index - 1].Depth < figure.Depth; index--)
                figures[index] = figures[index - 1];
            figures[index] = figure;
        }
    }

    /// <summary>Pushes two figures apart if they are too close together. <paramref name="step"/> is the share of the way for this frame.</summary>
    static void Separate(Figure back, Figure front, float step)
    {
        var averageWidth = (back.RelativeWidth + front.RelativeWidth) / 2;
        var spacing = new Vector2(SideSpacing * averageWidth, DepthSpacing * front.Height) * (back.IsInFront || front.IsInFront ? HeroSpacingFactor : 1);
        var gap = (front.Position - back.Position) / spacing;
        var distance = gap.Length();
        if (distance >= 1 || !back.IsAlive || !front.IsAlive)
            return;
        // Mostly sideways, because figures side by side hide less of each other. The extra pushes also separate figures at the same position.
        var push = new Vector2(gap.X + (gap.X < 0 ? -SidePush : SidePush), gap.Y * DepthFactor - ForwardPush) * spacing
            * ((1 - distance) * 0.5f * step * Math.Min(back.PushFactor, front.PushFactor));
        var backWidthShare = back.RelativeWidth / (back.RelativeWidth + front.RelativeWidth);
        back.Offset -= push * (2 - 2 * backWidthShare);
        front.Offset += push * (2 * backWidthShare);
    }

    /// <summary>Limits how far a figure is moved aside, and keeps it inside the picture.</summary>
    static Vector2 KeepInView(Figure figure, Vector2 offset)
    {
        var maxOffset = figure.RelativeWidth > MaxBroadWidth ? MaxOffset : Math.Clamp(MaxOffset * figure.RelativeWidth, MaxOffset, MaxBroadOffset);
        if (offset.LengthSquared() > maxOffset * maxOffset)
            offset = Vector2.Normalize(offset) * maxOffset;
        var (left, right) = figure.Footing;
        var position = figure.RealPosition + offset;
        // A figure wider than the stage stands in its middle.
        var (minX, maxX) = (Math.Min(-Edge - left, 0), Math.Max(Edge - right, 0));
        var maxY = figure.IsBoss ? Math.Max(LoweredBossFloor, BossCeiling - figure.Height) : Math.Max(0, Ceiling - figure.Height);
        // Heroes don't push a boss towards the viewer, so that they stay in front of it.
        var minY = figure.IsBoss ? Math.Clamp(figure.RealPosition.Y, Floor, maxY) : Floor;
        return new Vector2(Math.Clamp(position.X, minX, maxX), Math.Clamp(position.Y, minY, maxY)) - figure.RealPosition;
    }
}

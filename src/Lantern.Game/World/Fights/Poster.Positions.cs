using System.Numerics;

namespace Lantern.Game.World;

public sealed partial class Poster
{
    /// <summary>The positions of a party in its part of the picture: from left to right and towards the back, as shares from 0 to 1.</summary>
    static readonly (float Across, float Back)[] partyPositions = [(0.9f, 0.7f), (0.62f, 0), (0.42f, 0.95f), (0.14f, 0.25f)];

    /// <summary>How high the feet of the front row are, and about how much higher those of the back row are, as shares of the picture.</summary>
    (float Floor, float Depth) FeetHeights => isRow ? (0.06f, 0.2f) : (0.13f, 0.26f);

    /// <summary>Returns where the figures' feet are, as shares of the picture, and the scale of each figure, which is below 1 in a crowd.</summary>
    List<(Vector2 At, float Share)> PositionsOf(List<PosterFigure> group, bool isLeft)
    {
        var (start, width) = SideOf(isLeft);
        var hasBoss = !isLeft && group.Count is > 1 and <= 4 && group[^1].Height > 1.25f * group.SkipLast(1).Max(static foe => foe.Height);
        return [.. group.Select((_, i) =>
        {
            var (across, up, scale) = group.Count == 1 ? (isLeft ? 0.6f : 0.44f, 0.04f, 1)
                : hasBoss ? BesideBoss(i, group.Count)
                : isLeft && group.Count <= partyPositions.Length ? (partyPositions[i].Across, partyPositions[i].Back * FeetHeights.Depth, 1)
                : InCrowd(i, group.Count);
            return (new Vector2(start + width * across, FeetHeights.Floor + up), scale);
        })];
    }

    /// <summary>
    /// Returns the part of the picture that belongs to one side, as shares of the width. In a list row without heroes the opponents get more space.
    /// </summary>
    (float Start, float Width) SideOf(bool isLeft)
    {
        var start = isRow ? RowTextShare : 0;
        if (isLeft)
            return (start, 0.44f * (1 - start));
        start = isRow && !figures.Exists(static figure => figure.IsLeft) ? start + 0.06f : start + 0.5f * (1 - start);
        return (start, 1 - start);
    }

    /// <summary>
    /// Returns the position of a figure in a group with a boss, which is the last figure. The other figures stand in front of the boss
    /// in a list row, and partly behind it in a larger picture.
    /// </summary>
    (float Across, float Up, float Share) BesideBoss(int i, int count) =>
        i == count - 1 ? (0.72f, 0.04f, 1)
        : isRow ? (0.5f * (i + 0.4f) / (count - 1), 0.02f, 1)
        : (0.2f + 0.08f * (i % 2), FeetHeights.Depth * i / Math.Max(1, count - 2), 0.85f);

    /// <summary>Returns the position of a figure in a group that stands in two or three lines, one behind the other.</summary>
    (float Across, float Up, float Share) InCrowd(int i, int count)
    {
        var lines = count < 4 ? 2 : 3;
        var line = i % lines;
        var figuresInLine = (count - line + lines - 1) / lines;
        return (0.06f + 0.78f * (i / lines + 0.25f + 0.5f * (line % 2)) / figuresInLine, 1.2f * FeetHeights.Depth * line / (lines - 1), count > 5 ? 0.8f : 1);
    }
}

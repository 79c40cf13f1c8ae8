using System.Numerics;
using Lantern.Game.Look.Scenery;

namespace Lantern.Game.World;

/// <summary>
/// The picture of a fight: its stage with the heroes on the left and their opponents on the right. Used in lists and on the pages
/// before a fight. It fills the available space. Poster.Figures.cs shows a figure, Poster.Positions.cs calculates its position.
/// </summary>
public sealed partial class Poster : LayoutGroup
{
    /// <summary>
    /// Scale of the scenery, in canvas units per world unit of the stage: for very low pictures, and for those at least as high as
    /// <see cref="HighPicture"/>.
    /// </summary>
    const float LowScale = 46, HighScale = 80, HighPicture = 900;

    /// <summary>The height at which the hills begin: as a share of the picture's height, and in world units on the stage.</summary>
    const float HorizonShare = 0.5f, HorizonHeight = 3.6f;

    /// <summary>Exponent for the heights of the figures. Large ones are drawn a little smaller than on the stage.</summary>
    const float HeightExponent = 0.8f;

    /// <summary>The share of a list row's width, on the left, that is kept free for its texts.</summary>
    const float RowTextShare = 0.4f;

    readonly List<Figure> figures = [];
    MapModuleTemplate? stage;
    Rect? scenery;
    Rect ground = null!;
    bool isRow;

    /// <summary>Adapts the poster to a list row: its figures stand still and leave space for the texts on the left.</summary>
    public Poster InRow()
    {
        isRow = true;
        return this;
    }

    public Poster Show(MapModuleTemplate newStage)
    {
        if (stage == newStage)
            return this;
        stage = newStage;
        scenery?.Node.Destroy();
        scenery = Battleground.CreateBlock(newStage, !isRow);
        (scenery.AnchorMin, scenery.AnchorMax, scenery.SizeDelta) = (new(0.5f, 0), new(0.5f, 0), scenery.Size);
        scenery.Node.SetParent(ground);
        Node.Rect!.Invalidate();
        return this;
    }

    /// <summary>Shows the heroes.</summary>
    public Poster Left(params IEnumerable<PosterFigure> heroes) => ShowGroup(heroes, isLeft: true);

    /// <summary>Shows the opponents. The last one should be the largest.</summary>
    public Poster Right(params IEnumerable<PosterFigure> foes) => ShowGroup(foes, isLeft: false);

    public override Vector2 Measure(float maxWidth) => new(maxWidth, 0);

    protected override void Arrange(Rect rect)
    {
        var size = rect.Size;
        ground.SetBounds(Vector2.Zero, size);
        if (size.Y <= 0)
            return;
        if (scenery is not null)
        {
            var scale = float.Lerp(LowScale, HighScale, Math.Min(1, size.Y / HighPicture));
            scenery.Node.Scale = new Vector2(scale);
            scenery.Position = new Vector2(0, HorizonShare * size.Y - HorizonHeight * scale);
        }
        var tallest = figures.Count == 0 ? 1 : figures.Max(static figure => figure.Data.Height);
        var isLow = size.Y < 0.28f * size.X;
        // Shares of the picture's height: the maximum for the tallest figure, and the height of a human.
        var (maxHeight, humanHeight) = !isRow ? (0.62f, IsDuel ? 0.34f : 0.23f) : isLow ? (0.88f, 1) : (0.78f, IsDuel ? 0.55f : 0.38f);
        humanHeight = Math.Min(humanHeight, maxHeight / MathF.Pow(tallest, HeightExponent));
        // If a page has only a few rows, they are so high that their width limits the size of the figures.
        var height = isRow ? Math.Min(size.Y, 0.68f * size.X) : size.Y;
        var isAlone = !isRow && figures.Count == 1 && !figures[0].IsLeft;
        foreach (var figure in figures)
            figure.Arrange(size, isAlone ? 0.5f : figure.FeetPosition.X, height * humanHeight * MathF.Pow(figure.Data.Height, HeightExponent) * figure.Scale);
    }

    /// <summary>Whether one hero faces at most one opponent. Both can then be larger.</summary>
    bool IsDuel => figures.Count(static figure => figure.IsLeft) == 1 && figures.Count < 3;

    Poster ShowGroup(IEnumerable<PosterFigure> group, bool isLeft)
    {
        var all = group.ToList();
        var positions = PositionsOf(all, isLeft);
        if (TryKeepFigures(all, positions, isLeft))
            return this;
        for (var i = figures.Count - 1; i >= 0; i--)
            if (figures[i].IsLeft == isLeft)
            {
                figures[i].Node.Destroy();
                figures[i].TextNode.Destroy();
                figures.RemoveAt(i);
            }
        for (var i = 0; i < all.Count; i++)
            figures.Add(new Figure(all[i], isLeft, positions[i].At, positions[i].Share, !isRow));
        // Figures in front cover those behind.
        figures.Sort(static (one, other) => other.FeetPosition.Y.CompareTo(one.FeetPosition.Y));
        foreach (var figure in figures)
        {
            figure.Node.SetParent(Node);
            figure.Node.MoveToFront();
        }
        // The texts about a figure are never covered by another figure.
        foreach (var figure in figures)
        {
            figure.TextNode.SetParent(Node);
            figure.TextNode.MoveToFront();
        }
        Node.Rect!.Invalidate();
        return this;
    }

    /// <summary>
    /// Returns whether the same figures are shown already. They are then kept, so that their animation continues; only their tap
    /// actions are replaced.
    /// </summary>
    bool TryKeepFigures(List<PosterFigure> group, List<(Vector2 At, float Share)> positions, bool isLeft)
    {
        var shown = figures.FindAll(figure => figure.IsLeft == isLeft);
        if (shown.Count != group.Count)
            return false;
        var matching = group.Select((data, i) => shown.Find(figure => figure.LooksLike(data, positions[i].At, positions[i].Share))).ToList();
        if (matching.Contains(null))
            return false;
        for (var i = 0; i < group.Count; i++)
            matching[i]!.Data = group[i];
        return true;
    }

    protected override Node Build()
    {
        ground = Layer();
        return Layer(ground).Clipped().Named(nameof(Poster));
    }
}

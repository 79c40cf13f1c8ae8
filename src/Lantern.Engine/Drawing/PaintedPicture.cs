using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Remembers the last painted picture, so that only the differences of the next one are painted. It compares the vertices, so that nothing is painted
/// for changes without a visible effect.
/// </summary>
public sealed class PaintedPicture(DrawList list)
{
    /// <summary>Number of pictures without a change after which a graphic counts as still.</summary>
    const int StillAge = 20;

    readonly ChangedParts changes = new();
    readonly List<DrawBatch> batches = [];
    List<PaintedGraphic> graphics = [];
    List<PaintedGraphic> previousGraphics = [];
    Vertex[] previousVertices = [];
    (int Width, int Height) size;
    int atlasGeneration;

    /// <summary>Whether the previous picture had a visible difference. Otherwise the caller hasn't painted anything.</summary>
    bool wasPainted;

    /// <summary>Number of consecutive graphics, from the rearmost on, that are the same as when a picture was last painted.</summary>
    public int UnchangedGraphicCount { get; private set; }

    /// <summary>Number of consecutive graphics, from the rearmost on, that have been the same for at least <see cref="StillAge"/> pictures.</summary>
    public int StillGraphicCount { get; private set; }

    /// <summary>Compares the draw list with the previous picture. Returns the rectangles in which they differ; these may overlap.</summary>
    public ReadOnlyList<PixelRect> Update(int width, int height)
    {
        (graphics, previousGraphics) = (previousGraphics, graphics);
        graphics.Clear();
        changes.Clear(width, height);
        if (size != (width, height) || atlasGeneration != list.Atlas.Generation)
        {
            size = (width, height);
            atlasGeneration = list.Atlas.Generation;
            previousGraphics.Clear();
            changes.AddAll();
        }
        Compare();
        CollectChanges();
        var unchangedBefore = UnchangedGraphicCount;
        CountStill();
        if (!wasPainted)
            UnchangedGraphicCount = Math.Min(UnchangedGraphicCount, unchangedBefore);
        SaveVertices();
        var parts = changes.Join();
        wasPainted = parts.Count > 0;
        return parts;
    }

    /// <summary>
    /// Returns the batches that show the graphics from <paramref name="first"/> (inclusive) to <paramref name="end"/> (exclusive) in a part of
    /// the picture. Graphics are counted from the back.
    /// </summary>
    public ReadOnlyList<DrawBatch> BatchesIn(PixelRect part, int first, int end)
    {
        batches.Clear();
        foreach (ref var graphic in CollectionsMarshal.AsSpan(graphics)[first..end])
            if (!graphic.Bounds.Intersect(part).IsEmpty)
                DrawList.AddBatches(batches, graphic.Item, graphic.FirstQuad);
        return new(batches);
    }

    /// <summary>Returns the batches that show the graphics from <paramref name="first"/> on in a part of the picture.</summary>
    public ReadOnlyList<DrawBatch> BatchesIn(PixelRect part, int first) => BatchesIn(part, first, graphics.Count);

    /// <summary>Returns the index of the foremost graphic that hides everything behind it in this part; -1 if there is none.</summary>
    public int FindCover(PixelRect part)
    {
        for (var i = graphics.Count - 1; i >= 0; i--)
            if (CollectionsMarshal.AsSpan(graphics)[i].Cover.Contains(part))
                return i;
        return -1;
    }

    void Compare()
    {
        var previous = CollectionsMarshal.AsSpan(previousGraphics);
        var firstQuad = 0;
        foreach (ref var item in list.Items)
        {
            if (item.QuadCount == 0)
                continue;
            var graphic = new PaintedGraphic(item, firstQuad);
            var drawn = item.Graphic.Drawn;
            if (drawn.PaintedIndex < previous.Length && previous[drawn.PaintedIndex].Item.Graphic == item.Graphic)
                graphic.PreviousIndex = drawn.PaintedIndex;
            var corners = list.Vertices.AsSpan(firstQuad * 4, item.QuadCount * 4);
            if (graphic.PreviousIndex >= 0 && IsUnchanged(graphic, corners, previous[graphic.PreviousIndex]))
                graphic.ReuseBounds(previous[graphic.PreviousIndex]);
            else
                graphic.Measure(corners, list.Atlas);
            drawn.PaintedIndex = graphics.Count;
            graphics.Add(graphic);
            firstQuad += item.QuadCount;
        }
    }

    bool IsUnchanged(in PaintedGraphic graphic, ReadOnlySpan<Vertex> corners, in PaintedGraphic previous) =>
        graphic.IsDrawnLike(previous)
        && MemoryMarshal.AsBytes(corners).SequenceEqual(MemoryMarshal.AsBytes(previousVertices.AsSpan(previous.FirstQuad * 4, corners.Length)));

    /// <summary>
    /// Adds the changes from front to back. A removed graphic is added at its former position in this order, because only graphics in front of it
    /// can cover it.
    /// </summary>
    void CollectChanges()
    {
        var previous = CollectionsMarshal.AsSpan(previousGraphics);
        var remaining = previous.Length;
        var current = CollectionsMarshal.AsSpan(graphics);
        for (var i = current.Length - 1; i >= 0; i--)
        {
            ref var graphic = ref current[i];
            var index = graphic.PreviousIndex;
            if (index >= 0 && index < remaining)
            {
                while (--remaining > index)
                    changes.Add(previous[remaining].Bounds);
                if (graphic.Age == 0)
                    AddDifferences(graphic, previous[index]);
            }
            else
            {
                // The graphic is new, or has moved in the drawing order.
                graphic.Age = 0;
                changes.Add(graphic.Bounds);
            }
            changes.Cover(graphic.Cover);
        }
        while (--remaining >= 0)
            changes.Add(previous[remaining].Bounds);
    }

    /// <summary>Adds only the quads that differ, because one graphic can contain many things that move independently.</summary>
    void AddDifferences(in PaintedGraphic graphic, in PaintedGraphic previous)
    {
        var currentCorners = list.Vertices.AsSpan(graphic.FirstQuad * 4, graphic.Item.QuadCount * 4);
        var previousCorners = previousVertices.AsSpan(previous.FirstQuad * 4, previous.Item.QuadCount * 4);
        var isDrawnAlike = graphic.IsDrawnLike(previous);
        for (var quad = 0; quad < Math.Max(currentCorners.Length, previousCorners.Length); quad += 4)
        {
            if (isDrawnAlike && MemoryMarshal.AsBytes(currentCorners.Slice(quad, 4)).SequenceEqual(MemoryMarshal.AsBytes(previousCorners.Slice(quad, 4))))
                continue;
            if (quad < currentCorners.Length)
                changes.Add(graphic.PixelsOf(currentCorners.Slice(quad, 4)));
            if (quad < previousCorners.Length)
                changes.Add(previous.PixelsOf(previousCorners.Slice(quad, 4)));
        }
    }

    void CountStill()
    {
        UnchangedGraphicCount = StillGraphicCount = 0;
        foreach (ref var graphic in CollectionsMarshal.AsSpan(graphics))
        {
            if (graphic.Age == 0 || graphic.PreviousIndex != UnchangedGraphicCount)
                return;
            if (graphic.Age >= StillAge && StillGraphicCount == UnchangedGraphicCount)
                StillGraphicCount++;
            UnchangedGraphicCount++;
        }
    }

    void SaveVertices()
    {
        if (previousVertices.Length < list.Vertices.Length)
            previousVertices = new Vertex[list.Vertices.Length];
        list.Vertices.AsSpan(0, list.QuadCount * 4).CopyTo(previousVertices);
    }
}

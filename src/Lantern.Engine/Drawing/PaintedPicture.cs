using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Remembers the picture that was painted last, so that of the next one only what differs is painted. Whoever changes a graphic
/// need not say so here, and a change that alters nothing costs nothing.
/// </summary>
public sealed class PaintedPicture(DrawList list)
{
    /// <summary>Pictures without a change that make a graphic scenery.</summary>
    const int StillAge = 20;

    readonly ChangedParts changes = new();
    readonly List<DrawBatch> batches = [];
    List<PaintedGraphic> graphics = [];
    List<PaintedGraphic> before = [];
    Vertex[] verticesBefore = [];
    (int Width, int Height) size;
    int atlasGeneration;

    /// <summary>So many graphics, counted from the back, are the same ones as in the picture before, unchanged.</summary>
    public int UnchangedCount { get; private set; }

    /// <summary>So many, counted from the back, have been unchanged for a while.</summary>
    public int StillCount { get; private set; }

    /// <summary>Takes over what the list shows now. Tells the parts of the picture that differ from the one before; they may overlap.</summary>
    public ReadOnlyList<PixelRect> Update(int width, int height)
    {
        (graphics, before) = (before, graphics);
        graphics.Clear();
        changes.Clear(width, height);
        if (size != (width, height) || atlasGeneration != list.Atlas.Generation)
        {
            size = (width, height);
            atlasGeneration = list.Atlas.Generation;
            before.Clear();
            changes.AddAll();
        }
        Compare();
        FindChanges();
        CountStill();
        Remember();
        return changes.Join();
    }

    /// <summary>What has to be painted so that a part shows these graphics, counted from the back.</summary>
    public ReadOnlyList<DrawBatch> BatchesIn(PixelRect part, int first, int end)
    {
        batches.Clear();
        foreach (ref var graphic in CollectionsMarshal.AsSpan(graphics)[first..end])
            if (!graphic.Bounds.Cut(part).IsEmpty)
                DrawList.AddBatches(batches, graphic.Item, graphic.FirstQuad);
        return new(batches);
    }

    /// <summary>The same with all graphics from the first on.</summary>
    public ReadOnlyList<DrawBatch> BatchesIn(PixelRect part, int first) => BatchesIn(part, first, graphics.Count);

    /// <summary>The foremost graphic that hides all behind it in this part; -1 when none does.</summary>
    public int FindCover(PixelRect part)
    {
        for (var i = graphics.Count - 1; i >= 0; i--)
            if (CollectionsMarshal.AsSpan(graphics)[i].Cover.Holds(part))
                return i;
        return -1;
    }

    void Compare()
    {
        var known = CollectionsMarshal.AsSpan(before);
        var firstQuad = 0;
        foreach (ref var item in list.Items)
        {
            if (item.QuadCount == 0)
                continue;
            var graphic = new PaintedGraphic(item, firstQuad);
            var drawn = item.Graphic.Drawn;
            if (drawn.PaintedPlace < known.Length && known[drawn.PaintedPlace].Item.Graphic == item.Graphic)
                graphic.PlaceBefore = drawn.PaintedPlace;
            var corners = list.Vertices.AsSpan(firstQuad * 4, item.QuadCount * 4);
            if (graphic.PlaceBefore >= 0 && LooksLike(graphic, corners, known[graphic.PlaceBefore]))
                graphic.Keep(known[graphic.PlaceBefore]);
            else
                graphic.Measure(corners, list.Atlas);
            drawn.PaintedPlace = graphics.Count;
            graphics.Add(graphic);
            firstQuad += item.QuadCount;
        }
    }

    bool LooksLike(in PaintedGraphic graphic, ReadOnlySpan<Vertex> corners, in PaintedGraphic known) =>
        graphic.IsPlacedLike(known)
        && MemoryMarshal.AsBytes(corners).SequenceEqual(MemoryMarshal.AsBytes(verticesBefore.AsSpan(known.FirstQuad * 4, corners.Length)));

    /// <summary>From the front to the back. What is gone is met between those that were its neighbours, because only what lay before it hid it.</summary>
    void FindChanges()
    {
        var known = CollectionsMarshal.AsSpan(before);
        var left = known.Length;
        var now = CollectionsMarshal.AsSpan(graphics);
        for (var i = now.Length - 1; i >= 0; i--)
        {
            ref var graphic = ref now[i];
            var place = graphic.PlaceBefore;
            if (place >= 0 && place < left)
            {
                while (--left > place)
                    changes.Add(known[left].Bounds);
                if (graphic.Age == 0)
                    AddDifferences(graphic, known[place]);
            }
            else
            {
                // It is new, or went to another place in the order.
                graphic.Age = 0;
                changes.Add(graphic.Bounds);
            }
            changes.Cover(graphic.Cover);
        }
        while (--left >= 0)
            changes.Add(known[left].Bounds);
    }

    /// <summary>Much that moves on its own can be one graphic: only those quads count that differ.</summary>
    void AddDifferences(in PaintedGraphic graphic, in PaintedGraphic known)
    {
        var now = list.Vertices.AsSpan(graphic.FirstQuad * 4, graphic.Item.QuadCount * 4);
        var then = verticesBefore.AsSpan(known.FirstQuad * 4, known.Item.QuadCount * 4);
        var isPlacedAlike = graphic.IsPlacedLike(known);
        for (var quad = 0; quad < Math.Max(now.Length, then.Length); quad += 4)
        {
            if (isPlacedAlike && MemoryMarshal.AsBytes(now.Slice(quad, 4)).SequenceEqual(MemoryMarshal.AsBytes(then.Slice(quad, 4))))
                continue;
            if (quad < now.Length)
                changes.Add(graphic.PlaceOf(now.Slice(quad, 4)));
            if (quad < then.Length)
                changes.Add(known.PlaceOf(then.Slice(quad, 4)));
        }
    }

    void CountStill()
    {
        UnchangedCount = StillCount = 0;
        foreach (ref var graphic in CollectionsMarshal.AsSpan(graphics))
        {
            if (graphic.Age == 0 || graphic.PlaceBefore != UnchangedCount)
                return;
            if (graphic.Age >= StillAge && StillCount == UnchangedCount)
                StillCount++;
            UnchangedCount++;
        }
    }

    void Remember()
    {
        if (verticesBefore.Length < list.Vertices.Length)
            verticesBefore = new Vertex[list.Vertices.Length];
        list.Vertices.AsSpan(0, list.QuadCount * 4).CopyTo(verticesBefore);
    }
}

/*
 * Turns the filled meshes into the flat vertex array and the batch list that get drawn.
 * RefreshMeshes calls Write directly for a graphic that moved or was refilled while its range of
 * quads still holds. When the scene, a quad count or a page changes, Arrange lays out all ranges
 * anew, copying or writing each graphic's vertices and building the batches. Both paths rely on
 * the FirstQuad and MoveCount kept in each graphic's DrawnMesh, so a range must be assigned before
 * Write runs.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>Writes the vertices of all meshes into one array, and groups the quads into as few batches as possible.</summary>
public sealed partial class DrawList
{
    Vertex[] vertices = [];
    Vertex[] previousVertices = [];
    int arrangementNumber;

    /// <summary>Gives every graphic its range of quads. If only the range has changed, the vertices are copied instead of being calculated again.</summary>
    void Arrange()
    {
        isArranged = true;
        arrangementNumber++;
        // Counts even if every graphic is merely copied, because the vertices then lie at other
        // indices.
        VertexVersion++;
        (vertices, previousVertices) = (previousVertices, vertices);
        QuadCount = 0;
        foreach (ref var item in CollectionsMarshal.AsSpan(walk.Items))
            QuadCount += item.QuadCount;
        // The old contents can be dropped, since each range in use is filled below; copies read
        // from previousVertices.
        if (vertices.Length < QuadCount * 4)
            vertices = new Vertex[Math.Max(QuadCount * 4, Math.Max(4096, vertices.Length * 2))];
        batches.Clear();
        var firstQuad = 0;
        foreach (ref var item in CollectionsMarshal.AsSpan(walk.Items))
        {
            if (item.QuadCount == 0)
                continue;
            var drawn = item.Graphic.Drawn;
            // Must be read before FirstQuad is overwritten. A graphic that showed nothing in the
            // last arrangement has an older number, so its FirstQuad doesn't refer to
            // previousVertices and it is written afresh.
            var previousFirstQuad = drawn.ArrangementNumber == arrangementNumber - 1 && IsUnchangedSinceWrite(item) ? drawn.FirstQuad : -1;
            drawn.ArrangementNumber = arrangementNumber;
            drawn.FirstQuad = firstQuad;
            if (previousFirstQuad < 0)
                Write(item);
            else
                previousVertices.AsSpan(previousFirstQuad * 4, item.QuadCount * 4).CopyTo(vertices.AsSpan(firstQuad * 4));
            AddBatches(batches, item, firstQuad);
            firstQuad += item.QuadCount;
        }
    }

    /// <summary>
    /// With a common page the whole item is one run. Otherwise each run of equal pages is added
    /// separately: pages 0, 0, 2 from quad 10 give two quads at 10 on page 0 and one at 12 on page
    /// 2.
    /// </summary>
    internal static void AddBatches(List<DrawBatch> batches, in DrawItem item, int firstQuad)
    {
        var drawn = item.Graphic.Drawn;
        if (drawn.Page >= 0)
        {
            AddBatch(batches, drawn.Page, item.Area, firstQuad, item.QuadCount);
            return;
        }
        var pages = drawn.Mesh.Pages;
        for (var first = 0; first < pages.Length;)
        {
            var end = first + 1;
            while (end < pages.Length && pages[end] == pages[first])
                end++;
            AddBatch(batches, pages[first], item.Area, firstQuad + first, end - first);
            first = end;
        }
    }

    static void AddBatch(List<DrawBatch> batches, int page, DrawArea area, int firstQuad, int quadCount)
    {
        // DrawBatch is a struct, so Extend must act on the element in the list through the span;
        // the list's indexer would return a copy.
        var all = CollectionsMarshal.AsSpan(batches);
        if (all.Length > 0 && all[^1].Accepts(page, area, firstQuad))
            all[^1].Extend(quadCount);
        else
            batches.Add(new DrawBatch(page, area, firstQuad, quadCount));
    }

    /// <summary>
    /// Fill sets MoveCount to -1, so a refilled mesh counts as changed even if its node stood
    /// still.
    /// </summary>
    bool IsUnchangedSinceWrite(in DrawItem item) => !mustWriteAll && item.Graphic.Drawn.MoveCount == item.Graphic.Node.MoveCount;

    void Write(in DrawItem item)
    {
        VertexVersion++;
        var graphic = item.Graphic;
        var drawn = graphic.Drawn;
        var space = item.Area.Space;
        var matrix = graphic.IgnoresTransform ? Matrix3x2.Identity : graphic.Node.World;
        if (!space.IsWorld)
            matrix *= space.ToVertices;
        drawn.MoveCount = graphic.Node.MoveCount;
        drawn.SpacePixelsPerUnit = space.PixelsPerUnit;
        var source = drawn.Mesh.Vertices;
        var target = vertices.AsSpan(drawn.FirstQuad * 4, source.Length);
        if (matrix.IsIdentity)
            source.CopyTo(target);
        else
            Move(source, target, matrix);
        if (graphic.IsSharp && IsUprightAndUnscaled(matrix, space))
            SnapToPixels(target, space.PixelsPerVertexUnit);
        var tint = graphic.Node.WorldTint;
        if (space.IsWorld && graphic.IsLit)
            tint *= light;
        if (tint != Color.White)
            Tint(target, tint);
    }

    static void Move(ReadOnlySpan<Vertex> source, Span<Vertex> target, Matrix3x2 matrix)
    {
        for (var i = 0; i < source.Length && i < target.Length; i++)
        {
            ref readonly var from = ref source[i];
            ref var to = ref target[i];
            var (x, y) = (from.Position.X, from.Position.Y);
            to.Position.X = x * matrix.M11 + y * matrix.M21 + matrix.M31;
            to.Position.Y = x * matrix.M12 + y * matrix.M22 + matrix.M32;
            to.Color = from.Color;
            to.Uv = from.Uv;
        }
    }

    /// <summary>Returns whether the graphic is neither rotated nor scaled. It may be mirrored.</summary>
    static bool IsUprightAndUnscaled(in Matrix3x2 matrix, DrawSpace space)
    {
        // On a canvas the matrix already includes the pixels per unit, so an unscaled node has
        // that factor on its diagonal, with M22 negated because y is flipped.
        var unit = space.IsWorld ? 1 : space.PixelsPerUnit;
        return matrix is { M12: 0, M21: 0 } && MathF.Abs(MathF.Abs(matrix.M11) - unit) < 0.0001f && MathF.Abs(MathF.Abs(matrix.M22) - unit) < 0.0001f;
    }

    /// <summary>Moves corners to whole pixels. With 0.51, corners half-way between two pixels are all rounded the same way, despite rounding errors.</summary>
    static void SnapToPixels(Span<Vertex> corners, float pixelsPerVertexUnit)
    {
        foreach (ref var corner in corners)
        {
            // Rounds in pixels, then converts back. At 100 pixels per unit, 1.234 becomes 123.4,
            // then 123, and is stored as 1.23.
            corner.Position.X = MathF.Floor(corner.Position.X * pixelsPerVertexUnit + 0.51f) / pixelsPerVertexUnit;
            corner.Position.Y = MathF.Floor(corner.Position.Y * pixelsPerVertexUnit + 0.51f) / pixelsPerVertexUnit;
        }
    }

    static void Tint(Span<Vertex> corners, Color tint)
    {
        // Colours are premultiplied, so the tint's alpha must scale red, green and blue too.
        // Factors are fixed-point numbers in which 256 means 1: a white tint with alpha 0.5 gives
        // 128 for all four, and a channel of 200 becomes 100.
        var alpha = Factor(tint.A);
        var red = Factor(tint.R * tint.A);
        var green = Factor(tint.G * tint.A);
        var blue = Factor(tint.B * tint.A);
        foreach (ref var corner in corners)
        {
            var color = corner.Color;
            corner.Color = Scaled(color & 255, red) | Scaled(color >> 8 & 255, green) << 8 | Scaled(color >> 16 & 255, blue) << 16
                | Scaled(color >> 24, alpha) << 24;
        }

        static uint Factor(float tintChannel) => (uint)(Math.Max(tintChannel, 0) * 256 + 0.5f);
        // A light intensity above 1 can give factors over 256. The limit keeps a channel from
        // spilling into the next one's bits: 200 with factor 512 would be 400, and becomes 255.
        static uint Scaled(uint channel, uint factor) => Math.Min(channel * factor + 128 >> 8, 255);
    }
}

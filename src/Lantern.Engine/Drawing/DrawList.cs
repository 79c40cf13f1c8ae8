using System.Numerics;
using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>
/// The whole picture as quads in drawing order, kept from frame to frame: only what was redrawn is filled anew, and only what
/// moved is put in place again. Knows no graphics card.
/// </summary>
public sealed class DrawList(Atlas atlas)
{
    readonly SceneWalk walk = new();
    readonly List<DrawBatch> batches = [];
    Vertex[] vertices = [];
    App? shown;
    int sceneOrder;
    Color light;
    bool isArranged;
    bool mustPlaceAll;

    public ReadOnlyList<DrawBatch> Batches => new(batches);
    public int QuadCount { get; private set; }

    /// <summary>Four for each quad; the array is longer than what is in use.</summary>
    public Vertex[] Vertices => vertices;

    /// <summary>Brings the picture up to date; true when any vertex has changed.</summary>
    public bool Update(App app)
    {
        FollowScene(app);
        var generation = atlas.Generation;
        RefreshMeshes(app);
        // The atlas started over half-way, so what was filled before points to pictures that are gone.
        if (atlas.Generation != generation)
            RefreshMeshes(app);
        return isArranged ? PlaceMoved() : Arrange();
    }

    void FollowScene(App app)
    {
        if (shown != app || sceneOrder != app.SceneOrder)
        {
            shown = app;
            sceneOrder = app.SceneOrder;
            walk.Run(app);
            isArranged = false;
        }
        foreach (var space in walk.Spaces)
            mustPlaceAll |= space.Refresh(app.Screen);
        foreach (var area in walk.Areas)
            area.Refresh(app.Screen);
        var newLight = GlobalLight.Of(app);
        mustPlaceAll |= light != newLight;
        light = newLight;
    }

    void RefreshMeshes(App app)
    {
        foreach (ref var item in CollectionsMarshal.AsSpan(walk.Items))
        {
            var count = 0;
            if (IsVisible(item))
            {
                if (IsStale(item))
                    Fill(app, ref item);
                count = item.Graphic.Drawn.Mesh.QuadCount;
            }
            if (count == item.QuadCount)
                continue;
            item.QuadCount = count;
            isArranged = false;
        }
    }

    static bool IsVisible(in DrawItem item)
    {
        if (!item.Graphic.Enabled || item.Graphic.Color.A <= 0)
            return false;
        if (!item.Area.IsFramed || item.Graphic.Node.Rect is null)
            return true;
        // A glow or a long word may reach out of its rectangle.
        const int Overhang = 64;
        return !DrawArea.BoundsOf(item.Graphic.Node, item.Area.Space).Grown(Overhang).Cut(item.Area.Pixels).IsEmpty;
    }

    bool IsStale(in DrawItem item)
    {
        var drawn = item.Graphic.Drawn;
        return drawn.IsStale
            || drawn.Atlas != atlas
            || drawn.AtlasGeneration != atlas.Generation
            || drawn.SizeCount != (item.Graphic.Node.Rect?.SizeCount ?? 0)
            || HasMoved(item) && drawn.Mesh.PixelsPerUnit != PixelsPerUnit(item);
    }

    static bool HasMoved(in DrawItem item)
    {
        var drawn = item.Graphic.Drawn;
        return drawn.MoveCount != item.Graphic.Node.MoveCount || drawn.SpacePixelsPerUnit != item.Area.Space.PixelsPerUnit;
    }

    static float PixelsPerUnit(in DrawItem item)
    {
        if (item.Graphic.StandsAlone)
            return item.Area.Space.PixelsPerUnit;
        var matrix = item.Graphic.Node.World;
        var scale = MathF.Sqrt(Math.Max(matrix.M11 * matrix.M11 + matrix.M12 * matrix.M12, matrix.M21 * matrix.M21 + matrix.M22 * matrix.M22));
        return item.Area.Space.PixelsPerUnit * PaintedScale(scale);
    }

    /// <summary>In steps, so that something that grows or shrinks is not painted anew for every frame on its way.</summary>
    static float PaintedScale(float scale) => scale switch
    {
        < 0.25f => 0.25f,
        < 0.5f => 0.5f,
        <= 1.25f => 1,
        _ => MathF.Ceiling(scale),
    };

    void Fill(App app, ref DrawItem item)
    {
        var graphic = item.Graphic;
        var drawn = graphic.Drawn;
        drawn.IsStale = false;
        drawn.SizeCount = graphic.Node.Rect?.SizeCount ?? 0;
        drawn.MoveCount = -1;
        drawn.Mesh.Clear();
        drawn.Mesh.PixelsPerUnit = PixelsPerUnit(item);
        // The atlas may start over while this very mesh is filled: then its first pictures are gone, too.
        drawn.Atlas = atlas;
        drawn.AtlasGeneration = atlas.Generation;
        try
        {
            graphic.Fill(drawn.Mesh, atlas);
        }
        catch (Exception error)
        {
            app.Report(error);
        }
        var page = CommonPage(drawn.Mesh.Pages);
        if (page < 0 || page != item.Page)
            isArranged = false;
        item.Page = page;
    }

    static int CommonPage(ReadOnlySpan<int> pages) =>
        pages.IsEmpty ? 0 : pages.ContainsAnyExcept(pages[0]) ? -1 : pages[0];

    /// <summary>Gives every graphic its place among the quads.</summary>
    bool Arrange()
    {
        isArranged = true;
        mustPlaceAll = false;
        QuadCount = 0;
        foreach (ref var item in CollectionsMarshal.AsSpan(walk.Items))
        {
            item.FirstQuad = QuadCount;
            QuadCount += item.QuadCount;
        }
        if (vertices.Length < QuadCount * 4)
            vertices = new Vertex[Math.Max(QuadCount * 4, Math.Max(4096, vertices.Length * 2))];
        batches.Clear();
        foreach (ref var item in CollectionsMarshal.AsSpan(walk.Items))
        {
            if (item.QuadCount == 0)
                continue;
            Place(item);
            AddBatches(item);
        }
        return true;
    }

    void AddBatches(in DrawItem item)
    {
        var pages = item.Graphic.Drawn.Mesh.Pages;
        for (var first = 0; first < pages.Length;)
        {
            var end = first + 1;
            while (end < pages.Length && pages[end] == pages[first])
                end++;
            if (batches.Count > 0 && batches[^1].TryExtend(pages[first], item.Area, end - first, out var extended))
                batches[^1] = extended;
            else
                batches.Add(new DrawBatch(pages[first], item.Area, item.FirstQuad + first, end - first));
            first = end;
        }
    }

    bool PlaceMoved()
    {
        var hasChanged = false;
        foreach (ref var item in CollectionsMarshal.AsSpan(walk.Items))
        {
            if (item.QuadCount == 0 || !mustPlaceAll && item.Graphic.Drawn.MoveCount == item.Graphic.Node.MoveCount)
                continue;
            Place(item);
            hasChanged = true;
        }
        mustPlaceAll = false;
        return hasChanged;
    }

    void Place(in DrawItem item)
    {
        var graphic = item.Graphic;
        var space = item.Area.Space;
        var matrix = graphic.StandsAlone ? space.ToVertices : graphic.Node.World * space.ToVertices;
        graphic.Drawn.MoveCount = graphic.Node.MoveCount;
        graphic.Drawn.SpacePixelsPerUnit = space.PixelsPerUnit;
        var source = graphic.Drawn.Mesh.Vertices;
        var target = vertices.AsSpan(item.FirstQuad * 4, source.Length);
        for (var i = 0; i < source.Length; i++)
        {
            ref readonly var vertex = ref source[i];
            var place = Vector2.Transform(new Vector2(vertex.Position.X, vertex.Position.Y), matrix);
            target[i] = vertex with { Position = new Vector3(place, 0) };
        }
        if (graphic.IsSharp && IsUpright(matrix, space))
            Align(target, space.Grid);
        var tint = graphic.Node.WorldTint;
        if (space.IsWorld && graphic.IsLit)
            tint *= light;
        if (tint != Color.White)
            Tint(target, tint);
    }

    static bool IsUpright(Matrix3x2 matrix, DrawSpace space)
    {
        var unit = space.IsWorld ? 1 : space.PixelsPerUnit;
        return matrix is { M12: 0, M21: 0 } && MathF.Abs(MathF.Abs(matrix.M11) - unit) < 0.0001f && MathF.Abs(MathF.Abs(matrix.M22) - unit) < 0.0001f;
    }

    /// <summary>Corners that lie half-way between two pixels all go the same way, whatever the last digits say.</summary>
    static void Align(Span<Vertex> corners, float grid)
    {
        foreach (ref var corner in corners)
        {
            corner.Position.X = MathF.Floor(corner.Position.X * grid + 0.51f) / grid;
            corner.Position.Y = MathF.Floor(corner.Position.Y * grid + 0.51f) / grid;
        }
    }

    static void Tint(Span<Vertex> corners, Color tint)
    {
        var alpha = Factor(tint.A);
        var red = Factor(tint.R * tint.A);
        var green = Factor(tint.G * tint.A);
        var blue = Factor(tint.B * tint.A);
        foreach (ref var corner in corners)
        {
            var color = corner.Color;
            corner.Color = Scaled(color & 255, red) | Scaled(color >> 8 & 255, green) << 8 | Scaled(color >> 16 & 255, blue) << 16 | Scaled(color >> 24, alpha) << 24;
        }

        static uint Factor(float share) => (uint)(Math.Max(share, 0) * 256 + 0.5f);
        static uint Scaled(uint channel, uint factor) => Math.Min(channel * factor + 128 >> 8, 255);
    }
}

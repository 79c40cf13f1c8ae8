using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>
/// The whole picture as quads in drawing order, independent of the graphics card. It is kept between frames: only graphics that have changed are
/// filled again, and only the vertices of those that have changed or moved are written again.
/// </summary>
public sealed partial class DrawList(Atlas atlas)
{
    readonly SceneWalk walk = new();
    readonly List<DrawBatch> batches = [];
    App? shownApp;
    int sceneVersion;
    Color light;
    bool isArranged;
    bool mustWriteAll;

    public ReadOnlyList<DrawBatch> Batches => new(batches);
    public int QuadCount { get; private set; }

    /// <summary>Four vertices per quad. The array may be longer than the part in use.</summary>
    public Vertex[] Vertices => vertices;

    /// <summary>Increases with every change of the vertices.</summary>
    public int VertexVersion { get; private set; }

    /// <summary>Increases when the vertices, a camera or the clipping change.</summary>
    public int Version { get; private set; }

    /// <summary>All graphics in drawing order, including those that show nothing now.</summary>
    internal Span<DrawItem> Items => CollectionsMarshal.AsSpan(walk.Items);

    internal Atlas Atlas => atlas;

    public void Update(App app)
    {
        var vertexVersionBefore = VertexVersion;
        RefreshScene(app);
        atlas.BeginPicture();
        var generation = atlas.Generation;
        RefreshMeshes(app);
        // The atlas has moved its regions in the meantime. Meshes that were filled earlier still refer to the old positions, so fill them again.
        if (atlas.Generation != generation)
            RefreshMeshes(app);
        foreach (var fault in atlas.EndPicture())
            app.Report(fault);
        if (!isArranged)
            Arrange();
        mustWriteAll = false;
        if (VertexVersion != vertexVersionBefore)
            Version++;
    }

    void RefreshScene(App app)
    {
        if (shownApp != app || sceneVersion != app.SceneVersion)
        {
            shownApp = app;
            sceneVersion = app.SceneVersion;
            walk.Run(app);
            isArranged = false;
        }
        var hasMoved = false;
        foreach (var space in walk.Spaces)
        {
            var change = space.Refresh(app.Screen);
            mustWriteAll |= change.IsStale;
            hasMoved |= change.HasMoved;
        }
        foreach (var area in walk.Areas)
            hasMoved |= area.Refresh(app.Screen);
        if (hasMoved)
            Version++;
        var newLight = GlobalLight.Of(app);
        mustWriteAll |= light != newLight;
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
                    Fill(app, item);
                count = item.Graphic.Drawn.Mesh.QuadCount;
            }
            if (count != item.QuadCount)
            {
                item.QuadCount = count;
                isArranged = false;
            }
            // Before Arrange has run, the graphic has no range of vertices to which it could be written.
            if (isArranged && count > 0 && !IsUnchangedSinceWrite(item))
                Write(item);
        }
    }

    static bool IsVisible(in DrawItem item)
    {
        if (!item.Graphic.Enabled || item.Graphic.Color.A <= 0)
            return false;
        if (!item.Area.IsClipped || item.Graphic.Node.Rect is null || item.Graphic.OverflowsRect)
            return true;
        // Margin in pixels, because a glow or a long word may extend beyond its rectangle.
        const int Overhang = 64;
        return !DrawArea.BoundsOf(item.Graphic.Node, item.Area.Space).Grown(Overhang).Intersect(item.Area.Pixels).IsEmpty;
    }

    bool IsStale(in DrawItem item)
    {
        var drawn = item.Graphic.Drawn;
        return drawn.IsStale
            || drawn.Atlas != atlas
            || drawn.AtlasGeneration != atlas.Generation
            || drawn.SizeVersion != (item.Graphic.Node.Rect?.SizeVersion ?? 0)
            || HasMoved(item) && drawn.Mesh.PixelsPerUnit != PixelsPerUnit(item);
    }

    static bool HasMoved(in DrawItem item)
    {
        var drawn = item.Graphic.Drawn;
        return drawn.MoveCount != item.Graphic.Node.MoveCount || drawn.SpacePixelsPerUnit != item.Area.Space.PixelsPerUnit;
    }

    static float PixelsPerUnit(in DrawItem item)
    {
        if (item.Graphic.IgnoresTransform)
            return item.Area.Space.PixelsPerUnit;
        var matrix = item.Graphic.Node.World;
        var scale = MathF.Sqrt(Math.Max(matrix.M11 * matrix.M11 + matrix.M12 * matrix.M12, matrix.M21 * matrix.M21 + matrix.M22 * matrix.M22));
        return item.Area.Space.PixelsPerUnit * RoundedScale(scale);
    }

    /// <summary>Rounds the scale to a few values, so that the mesh of a graphic that grows or shrinks isn't filled again in every frame.</summary>
    static float RoundedScale(float scale) => scale switch
    {
        < 0.25f => 0.25f,
        < 0.5f => 0.5f,
        <= 1.25f => 1,
        _ => MathF.Ceiling(scale),
    };

    void Fill(App app, in DrawItem item)
    {
        var graphic = item.Graphic;
        var drawn = graphic.Drawn;
        drawn.IsStale = false;
        drawn.SizeVersion = graphic.Node.Rect?.SizeVersion ?? 0;
        drawn.MoveCount = -1;
        drawn.Mesh.Clear();
        drawn.Mesh.PixelsPerUnit = PixelsPerUnit(item);
        // Keep the generation from before the fill. If the atlas moves its regions during it, the mesh has to be filled again.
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
        if (page < 0 || page != drawn.Page)
            isArranged = false;
        drawn.Page = page;
    }

    static int CommonPage(ReadOnlySpan<int> pages) =>
        pages.IsEmpty ? 0 : pages.ContainsAnyExcept(pages[0]) ? -1 : pages[0];
}

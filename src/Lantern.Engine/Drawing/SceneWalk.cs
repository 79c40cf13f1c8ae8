/*
 * Flattens the node tree into a list of draw items, each tied to the area it is drawn in. Run
 * first gathers the world's graphics and the canvases, then sorts the world once, because every
 * camera that shows it goes through the same sorted keys. The main camera's items come first,
 * followed by each canvas in the order found, with the world inserted again wherever a shown
 * WorldView sits. Spaces and areas are pooled, so the next Run assigns them anew and results of an
 * earlier one must not be kept.
 */
using System.Runtime.InteropServices;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Collects the graphics of a scene in drawing order: the world first, then every canvas.</summary>
sealed class SceneWalk
{
    readonly List<(Graphic Graphic, int Layer)> world = [];

    /// <summary>The drawing order of a graphic in the upper 32 bits, its index in <see cref="world"/> in the lower 32.</summary>
    readonly List<long> worldSortKeys = [];

    readonly List<Canvas> canvases = [];
    readonly Pool<DrawSpace> spaces = new();
    readonly Pool<DrawArea> areas = new();

    public List<DrawItem> Items { get; } = [];
    public ReadOnlySpan<DrawSpace> Spaces => spaces.InUse;

    /// <summary>All areas, outer ones before those inside them.</summary>
    public ReadOnlySpan<DrawArea> Areas => areas.InUse;

    public void Run(App app)
    {
        Items.Clear();
        spaces.Clear();
        areas.Clear();
        world.Clear();
        canvases.Clear();
        WalkWorld(app.Scene, 0);
        SortWorld();
        if (Camera.Main is { } camera)
            AddWorld(camera, null, null);
        foreach (var canvas in canvases)
            WalkCanvas(canvas.Node, AddArea(AddSpace(canvas, null), null, null));
    }

    void WalkWorld(Node node, int layer)
    {
        // A node without a layer of its own takes that of its nearest ancestor with one, or 0 from
        // Run.
        layer = node.WorldLayer?.Number ?? layer;
        foreach (var component in node.Components)
        {
            if (component is Canvas canvas)
            {
                canvases.Add(canvas);
                // Ends the whole subtree, since WalkCanvas starts again from this node. A canvas
                // nested further down is thus not collected, and its graphics belong to the outer
                // one.
                return;
            }
            if (component is Graphic graphic)
                world.Add((graphic, layer));
        }
        foreach (var child in node.Children)
            if (child.Active)
                WalkWorld(child, layer);
    }

    void SortWorld()
    {
        worldSortKeys.Clear();
        var isSorted = true;
        for (var i = 0; i < world.Count; i++)
        {
            // Order 2 at index 5 gives 0x2_00000005. The index makes keys unique, so graphics of
            // equal order stay in tree order although the span's sort isn't stable.
            var sortKey = (long)world[i].Graphic.Order << 32 | (uint)i;
            isSorted &= i == 0 || worldSortKeys[i - 1] < sortKey;
            worldSortKeys.Add(sortKey);
        }
        if (!isSorted)
            CollectionsMarshal.AsSpan(worldSortKeys).Sort();
    }

    void WalkCanvas(Node node, DrawArea area)
    {
        // Clipping applies to the children only; graphics on the clipping node itself keep the
        // outer area.
        var childArea = area;
        foreach (var component in node.Components)
        {
            if (component is Graphic graphic)
                Items.Add(new DrawItem(graphic, area));
            else if (component is WorldView { Camera: { IsShown: true } camera })
                AddWorld(camera, area, node);
            else if (component is ClipToRect)
                childArea = AddArea(area.Space, area, node);
        }
        foreach (var child in node.Children)
            if (child.Active)
                WalkCanvas(child, childArea);
    }

    void AddWorld(Camera camera, DrawArea? outer, Node? clip)
    {
        var area = AddArea(AddSpace(null, camera), outer, clip);
        foreach (var sortKey in worldSortKeys)
        {
            // The cast keeps the lower 32 bits, which are the index, so the world must not change
            // after SortWorld.
            var (graphic, layer) = world[(int)sortKey];
            if (layer == camera.Layer)
                Items.Add(new DrawItem(graphic, area));
        }
    }

    DrawSpace AddSpace(Canvas? canvas, Camera? camera)
    {
        var space = spaces.Next();
        space.Assign(canvas, camera);
        return space;
    }

    DrawArea AddArea(DrawSpace space, DrawArea? outer, Node? clip)
    {
        var area = areas.Next();
        area.Assign(space, outer, clip);
        return area;
    }

    /// <summary>A pool of objects that are used again for every walk.</summary>
    sealed class Pool<T> where T : new()
    {
        readonly List<T> all = [];
        int count;

        public ReadOnlySpan<T> InUse => CollectionsMarshal.AsSpan(all)[..count];

        public T Next()
        {
            if (count == all.Count)
                all.Add(new T());
            // The object may still hold values from an earlier walk, so callers assign it at once.
            return all[count++];
        }

        public void Clear() => count = 0;
    }
}

using Lantern.Engine.Layout;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Puts the graphics of a scene in the order in which they are drawn: the world first, then every canvas.</summary>
sealed class SceneWalk
{
    readonly List<WorldItem> world = [];
    readonly List<Canvas> canvases = [];

    public List<DrawItem> Items { get; } = [];
    public List<DrawSpace> Spaces { get; } = [];

    /// <summary>Outer areas stand before those inside them.</summary>
    public List<DrawArea> Areas { get; } = [];

    public void Run(App app)
    {
        Items.Clear();
        Spaces.Clear();
        Areas.Clear();
        world.Clear();
        canvases.Clear();
        WalkWorld(app.Scene, 0);
        world.Sort(WorldItem.InOrder);
        if (Camera.Main is { } camera)
            AddWorld(camera, null, null);
        foreach (var canvas in canvases)
            WalkCanvas(canvas.Node, AddArea(AddSpace(canvas, null), null, null));
    }

    void WalkWorld(Node node, int layer)
    {
        foreach (var component in node.Components)
            if (component is WorldLayer own)
                layer = own.Number;
        foreach (var component in node.Components)
        {
            if (component is Canvas canvas)
            {
                canvases.Add(canvas);
                return;
            }
            if (component is Graphic graphic)
                world.Add(new WorldItem(graphic, layer, world.Count));
        }
        foreach (var child in node.Children)
            if (child.Active)
                WalkWorld(child, layer);
    }

    void WalkCanvas(Node node, DrawArea area)
    {
        var inner = area;
        foreach (var component in node.Components)
        {
            if (component is Graphic graphic)
                Items.Add(new DrawItem(graphic, area));
            else if (component is WorldView { Camera: { IsShown: true } camera })
                AddWorld(camera, area, node);
            else if (component is Clip)
                inner = AddArea(area.Space, area, node);
        }
        foreach (var child in node.Children)
            if (child.Active)
                WalkCanvas(child, inner);
    }

    void AddWorld(Camera camera, DrawArea? outer, Node? frame)
    {
        var area = AddArea(AddSpace(null, camera), outer, frame);
        foreach (var item in world)
            if (item.Layer == camera.Layer)
                Items.Add(new DrawItem(item.Graphic, area));
    }

    DrawSpace AddSpace(Canvas? canvas, Camera? camera)
    {
        var space = new DrawSpace(canvas, camera);
        Spaces.Add(space);
        return space;
    }

    DrawArea AddArea(DrawSpace space, DrawArea? outer, Node? frame)
    {
        var area = new DrawArea(space, outer, frame);
        Areas.Add(area);
        return area;
    }

    readonly record struct WorldItem(Graphic Graphic, int Layer, int Place)
    {
        public static readonly Comparison<WorldItem> InOrder = static (a, b) =>
            a.Graphic.Order != b.Graphic.Order ? a.Graphic.Order.CompareTo(b.Graphic.Order) : a.Place.CompareTo(b.Place);
    }
}

/*
 * Builds the node tree of the world map and keeps its bosses, lamp lights and drawings in step
 * with the land shown. Build fills the fields that the rest of the class relies on. When the land
 * changes, ShowLand first resizes the drawings, then has LightLamps replace the lights, and then
 * updates the bosses. Marks, heroes, bosses and lights sit in layers of zero size, so that their
 * positions are simply map points times Terrain.Scale, measured from the map's origin.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Look.Scenery;
using Proto;

namespace Lantern.Game.World;

public sealed partial class WorldMapPanel
{
    const float LampReach = 190, RingSize = 112;

    static readonly PanelStyle ring = new()
    {
        Border = Color.FromHex("#FFE3AC"), BorderWidth = 5, Radius = RingSize / 2, Glow = Theme.Gold.WithAlpha(0.5f), GlowSize = 22
    };

    /// <summary>
    /// Filled by Drawing during Build, so that FitDrawings can resize all of them when the land
    /// changes.
    /// </summary>
    readonly List<Rect> drawings = [];
    MapSurface surface = null!;
    Land land = null!;
    RoadLines roads = null!;
    LandScenery scenery = null!;
    UiMoveLine moveLine = null!;
    Rect lampLayer = null!;
    Rect markLayer = null!;
    Rect heroLayer = null!;
    Rect bossLayer = null!;
    Node chosenMark = null!;
    Label txOtherLand = null!;

    /// <summary>Updates the bosses on the map. Bosses that are already shown keep walking.</summary>
    void ShowBosses()
    {
        // Bosses without spawn positions are left out, because a flag picks one of these points as
        // soon as it gets its data.
        var shown = MapBosses.GetInstance().all.Where(boss => boss.Template.spawnPositions.Length > 0 && boss.Template.mapType == mapType).ToList();
        // FindAll returns a new list, so bossFlags can be changed inside the loop.
        foreach (var flag in bossFlags.FindAll(flag => !shown.Exists(flag.IsOf)))
        {
            flag.Node.Destroy();
            bossFlags.Remove(flag);
        }
        foreach (var boss in shown.Where(boss => !bossFlags.Exists(flag => flag.IsOf(boss))))
        {
            var flag = bossLayer.Node.Add<UiWorldBossMapFlag>();
            flag.SetData(boss);
            bossFlags.Add(flag);
        }
        // New flags don't have the current scale and name visibility yet.
        AdaptToZoom();
    }

    void ShowLamps(List<MapNodeTemplate> places)
    {
        // Iterates over a copy, so that destroying a lamp can't disturb the loop.
        foreach (var lamp in lampLayer.Node.Children.ToArray())
            lamp.Destroy();
        foreach (var place in places)
        {
            var lamp = Landscape.Light(LampReach, Theme.Amber, 0.34f);
            lamp.SetParent(lampLayer);
            lamp.Rect!.Position = place.mapNodePosition * Terrain.Scale;
        }
    }

    /// <summary>
    /// The alpha stays between 0.64 and 1, as the two waves add at most 0.18 to 0.82 or take it
    /// away. The number shifts both waves, so that the lamps don't flicker in unison.
    /// </summary>
    static Pose Flicker(int number, float time) =>
        Pose.Rest with { Tint = Color.White.WithAlpha(0.82f + 0.12f * MathF.Sin(time * 2.3f + number * 1.9f) + 0.06f * MathF.Sin(time * 7.1f + number)) };

    static Pose Pulse(int number, float time) => Pose.Rest with { Scale = new Vector2(1 + 0.04f * MathF.Sin(time * 3)) };

    protected override Node Build()
    {
        var map = Layer(
            Drawing(out land),
            Drawing(out roads),
            Drawing(out scenery),
            lampLayer = Layer().Size(0, 0),
            Drawing(out moveLine),
            chosenMark = Layer(Layer().Size(RingSize, RingSize).Pin(0.5f, 0.5f).Background(ring)).Size(0, 0),
            // From back to front: bosses, heroes, then the marks of places and dungeons.
            bossLayer = Layer().Size(0, 0),
            heroLayer = Layer().Size(0, 0),
            markLayer = Layer().Size(0, 0)).Size(0, 0);
        lampLayer.Node.Attach(new ChildAnimation { PoseAt = Flicker });
        chosenMark.Attach(new ChildAnimation { PoseAt = Pulse });
        surface = new MapSurface { Content = map };
        var viewport = Layer(map).Stretch();
        viewport.Node.AddComponent<ClipToRect>();
        // The surface belongs to the viewport, which fills the panel, while the map that it moves
        // has no size of its own.
        viewport.Node.Attach(surface);
        txOtherLand = Text("", 28).Bold().OneLine();
        return Layer(
            Landscape.Gradient((1, Color.FromHex("#0B0F1E")), (0.75f, Color.FromHex("#17243C")), (0.45f, Color.FromHex("#101A2E")), (0, Theme.Night)),
            viewport,
            Column(Row(
                IconButton("wireframe-globe", ToggleZoom),
                Button(Row(Icon("sailboat", 40), txOtherLand).Spacing(Theme.SmallGap).Padding(new Insets(Theme.Margin, 0)).Height(72), SwitchMap),
                Spacer(),
                OwnBoxesButton(),
                IconButton("cross", Hide).ClosesView()).Padding(new Insets(Theme.SmallGap, 0)).Background(Theme.Glass)).Stretch(Theme.Margin))
            .Stretch().Named(nameof(WorldMapPanel));
    }

    /// <summary>Creates the button for the player's own treasure boxes, which can be claimed from anywhere.</summary>
    static Button OwnBoxesButton()
    {
        var boxes = MapBoxManager.GetInstance().allBoxes;
        var button = IconButton(Icon("locked-chest", 38), Open<MapTreasureDialog>);
        button.Node.Add(Badge(Text("", 22).Shows(boxes, static all => $"{Count(all)}")));
        // Without boxes to claim, or before any box data has arrived, the count is 0 and the
        // button is hidden.
        return button.ShownWhile(boxes, static all => Count(all) > 0);

        static int Count(MapBoxInfo? all) => all?.MapCompleteBoxInfos.Sum(static place => place.Number) ?? 0;
    }

    /// <summary>Makes the drawings as large as the land. Their origin is that of the map.</summary>
    void FitDrawings(Terrain newTerrain)
    {
        var size = newTerrain.Max - newTerrain.Min;
        // The pivot is the share of the land that lies before the origin. With Min -10 and Max 30
        // on an axis, the size is 40 and the pivot 10 / 40 = 0.25, which puts the drawing's pivot
        // on the map's origin.
        foreach (var drawing in drawings)
            (drawing.Pivot, drawing.SizeDelta) = (-newTerrain.Min / size, size * Terrain.Scale);
    }

    /// <summary>
    /// Returns the node for use in the layer list, where its place decides what it covers, and
    /// hands out the component for the field. The size stays zero until FitDrawings runs.
    /// </summary>
    Node Drawing<T>(out T graphic) where T : Component, new()
    {
        var rect = Layer().Size(0, 0);
        drawings.Add(rect);
        graphic = rect.Node.AddComponent<T>();
        return rect;
    }
}

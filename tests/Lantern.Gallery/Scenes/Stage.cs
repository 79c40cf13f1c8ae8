/*
 * Builds a small night scene straight in the world, not on the canvas: a camera, a dim blue global
 * light, a fading line, three figures and a hit number. AddActor and AddHit both make their texts
 * with AddText and then set place and order themselves. Orders are chosen in bands, with figures
 * by height, names at 10000 and hits at 20000.
 */
using System.Numerics;
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Text;
using Lantern.Game.Look;

namespace Lantern.Gallery.Scenes;

/// <summary>The world behind the canvas by night: silhouettes in drawing order, lights, lines and names.</summary>
public sealed class Stage : GalleryScene
{
    public override void Build(Node canvas)
    {
        var scene = canvas.App.Scene;
        scene.Add<Camera>();
        var night = scene.Add<GlobalLight>();
        night.Color = Color.FromHex("#8FA0D8");
        night.Intensity = 0.7f;

        var road = scene.Add<LineView>();
        road.StartWidth = 0.3f;
        road.EndWidth = 0.05f;
        road.StartColor = Theme.Gold;
        // The same gold with no opacity, so the line fades out as it narrows, without changing its
        // hue.
        road.EndColor = Theme.Gold.WithAlpha(0);
        road.SetPoints(new(-7, 6), new(-3, 8), new(0, 6), new(4, 8.5f), new(7, 6));

        AddActor(scene, "青松", "spartan", Theme.Azure, new Vector2(-4, 2));
        AddActor(scene, "山林小鬼", "dragon-head", Theme.Cinnabar, new Vector2(3, -1), isMirrored: true);
        AddActor(scene, "墨言", "aura", Theme.Violet, new Vector2(-2.6f, 0));
        AddHit(scene, "1,284", new Vector2(3.4f, 1.6f));
    }

    static void AddActor(Node scene, string name, string icon, Color color, Vector2 place, bool isMirrored = false)
    {
        var actor = new Node(name) { LocalPosition = new Vector3(place, 0) };
        scene.Add(actor);
        var body = actor.AddComponent<SpriteView>();
        body.Sprite = Icons.Get(icon);
        body.Color = color;
        body.FlipX = isMirrored;
        // Figures further down get a higher order and cover those behind them: Y 2 gives -200, Y 0
        // gives 0 and Y -1 gives 100.
        body.Order = (int)(-place.Y * 100);
        var lamp = actor.AddComponent<LightView>();
        lamp.Color = Theme.Amber;
        lamp.Intensity = 0.35f;
        lamp.Radius = 3.5f;
        // One above its own body, so the lamp keeps its place next to the figure whatever the
        // figure's height.
        lamp.Order = body.Order + 1;
        var title = AddText(actor, name, 0.5f, Theme.Paper);
        title.Node.LocalPosition = new Vector3(0, 2.9f, 0);
        // Far above the order of any body here, so that no figure covers a name.
        title.Order = 10000;
    }

    static void AddHit(Node scene, string number, Vector2 place)
    {
        var hit = AddText(scene, number, 1.1f, Color.FromHex("#FFD76A"));
        hit.Node.LocalPosition = new Vector3(place, 0);
        hit.IsBold = true;
        hit.Outline = new Outline(Color.FromHex("#3A1608"), 0.07f);
        hit.Order = 20000;
    }

    /// <summary>
    /// Returns the label so that callers can go on to set its order and outline, and its position
    /// through its node.
    /// </summary>
    static Label AddText(Node parent, string text, float size, Color color)
    {
        var node = new Node(text);
        parent.Add(node);
        var label = node.AddComponent<Label>();
        label.Text = text;
        label.FontSize = size;
        label.Color = color;
        label.Align = Align.Center;
        return label;
    }
}

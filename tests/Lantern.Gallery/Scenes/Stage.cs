using System.Numerics;
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using SkiaSharp;

namespace Lantern.Gallery.Scenes;

/// <summary>The world behind the canvas: silhouettes in drawing order under a coloured light.</summary>
public sealed class Stage : GalleryScene
{
    public override void Build(Node canvas)
    {
        var scene = canvas.App.Scene;
        var camera = new Node("Camera");
        camera.AddComponent<Camera>();
        scene.Add(camera);
        var disc = new Sprite("disc", 200, 200, static painter =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            painter.DrawCircle(100, 100, 98, paint);
        });
        for (var i = 0; i < 7; i++)
        {
            var node = new Node("Disc " + i) { LocalPosition = new Vector3(i * 1.5f - 4.5f, i % 2, 0) };
            var view = node.AddComponent<SpriteView>();
            view.Sprite = disc;
            view.Color = Color.FromHsv(i / 7f, 0.6f, 0.9f);
            view.Order = -i;
            scene.Add(node);
        }
        var bar = Node.WithRect("Bar");
        bar.Rect!.SizeDelta = new Vector2(400, 60);
        bar.Rect.Position = new Vector2(0, -600);
        bar.AddComponent<Plate>();
        canvas.Add(bar);
    }

    sealed class Plate : Graphic
    {
        protected override void Fill(Mesh mesh, Atlas atlas) =>
            mesh.Add(Node.Rect!.Min, Node.Rect.Max, atlas.Solid, Color.FromHex("#E7C27D"), Color.FromHex("#D9533F"));
    }
}

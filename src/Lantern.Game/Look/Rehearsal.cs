using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Game.Look.Scenery;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Game.Look;

/// <summary>
/// Builds and draws a view that nobody sees, on a thread of its own: most of what the first frame needs is compiled while
/// the window opens.
/// </summary>
public static class Rehearsal
{
    public static void Start() => Task.Run(static () =>
    {
        using var app = new App(new AppOptions { OnError = static _ => { } });
        app.Renderer = new Unseen();
        TextIcons.Register();
        var hero = Layer().Size(64, 64).Node.AddComponent<Puppet>();
        hero.Picture = Icons.Get("guardian");
        app.Scene.Add<Canvas>().Node.Add(Landscape.Of(Theme.Amber, Theme.Night)).Add(hero).Add(Window("灯影", Text("0"), Row(Button("取消"), PrimaryButton("确定"))));
        app.Frame();
    });

    sealed class Unseen : IRenderer, IAtlasPages
    {
        public void Draw(App app) => new DrawList(new PagedAtlas(this)).Update(app);

        public void Upload(int page, int x, int y, int width, int height, byte[] pixels) { }
    }
}

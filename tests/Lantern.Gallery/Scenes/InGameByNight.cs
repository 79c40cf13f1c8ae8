using Lantern.Engine.Drawing;

namespace Lantern.Gallery.Scenes;

/// <summary>The same in the light of a place where it is never day.</summary>
public sealed class InGameByNight : InGame
{
    protected override string Place => "灵林";

    public override void Build(Node canvas)
    {
        var light = canvas.App.Scene.Add<GlobalLight>();
        light.Color = Shipped.World.mapModuleTemplates.Named(Place).lightColor;
        light.Intensity = 0.8f;
        base.Build(canvas);
    }
}

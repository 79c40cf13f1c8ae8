namespace Lantern.Gallery.Scenes;

/// <summary>The curtain when it is closed.</summary>
public sealed class Curtain : GalleryScene
{
    public override float PictureSeconds => 0.3f;

    public override void Build(Node canvas) => UiSwitchScene.GetInstance().StartAnimation(null);
}

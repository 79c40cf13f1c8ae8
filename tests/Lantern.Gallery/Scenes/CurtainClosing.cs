/*
 * Starts the curtain's animation and sets the picture at 0.08 seconds, mid-movement.
 */
namespace Lantern.Gallery.Scenes;

public sealed class CurtainClosing : GalleryScene
{
    public override float PictureSeconds => 0.08f;

    public override void Build(Node canvas) => UiSwitchScene.GetInstance().StartAnimation(null);
}

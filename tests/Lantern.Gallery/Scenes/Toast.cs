/*
 * Puts the request text on top of the waiting overlay by showing the waiting dialog first and the
 * text dialog second.
 */
namespace Lantern.Gallery.Scenes;

/// <summary>A toast over the waiting overlay.</summary>
public sealed class Toast : GalleryScene
{
    public override float PictureSeconds => 0.6f;

    public override void Build(Node canvas)
    {
        WaitingDialog.GetInstance().Show();
        RequestTextDialog.GetInstance().Show("加载角色中...");
    }
}

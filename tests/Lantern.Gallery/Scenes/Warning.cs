namespace Lantern.Gallery.Scenes;

/// <summary>A warning with a long text. Its OK button is still locked.</summary>
public sealed class Warning : GalleryScene
{
    public override float PictureSeconds => 0.7f;

    public override void Build(Node canvas) => WaringConfirmDialog.GetInstance().Create()
        .SetTitle("警告")
        .SetContent("失败后,强化等级保留,装备副属性失效,无法交易,无法强化")
        .AddOkButton(() => { }, 30_000).Show();
}

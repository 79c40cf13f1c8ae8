using Lantern.Engine.Scene;
using Lantern.Game.Foundation.Dialogs;

namespace Lantern.Gallery.Scenes;

/// <summary>With a long text, and OK still locked.</summary>
public sealed class Warning : GalleryScene
{
    public override float Seconds => 0.7f;

    public override void Build(Node canvas) => WaringConfirmDialog.GetInstance().Create()
        .SetTitle("警告")
        .SetContent("删除账号后,所有角色、装备、宝石和购买记录都会永久消失,无法恢复。您确定要删除账号吗?")
        .AddOkButton(() => { }, 30_000).Show();
}

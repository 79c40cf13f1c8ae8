using Lantern.Engine.Scene;
using Lantern.Game.Foundation.Dialogs;

namespace Lantern.Gallery.Scenes;

public sealed class Question : GalleryScene
{
    public override float Seconds => 0.4f;

    public override void Build(Node canvas) => ConfirmDialog.GetInstance().Create()
        .SetTitle("提示").SetContent("即将购买 [<color=#BB33FF>赤霄剑</color> x1]\n<color=#849BE4>宝石:1,260</color>")
        .AddOkButton(() => { }).AddCancelButton(null).Show();
}

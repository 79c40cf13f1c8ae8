/*
 * Asks the player to confirm a purchase, with a text that mixes translated words, a name in its
 * rarity colour and a price in a fixed colour.
 */
namespace Lantern.Gallery.Scenes;

public sealed class Question : GalleryScene
{
    public override float PictureSeconds => 0.4f;

    public override void Build(Node canvas)
    {
        var sword = Shipped.Data.equipmentTemplates.Named("赤霄剑");
        Ask(() => $"{Word("即将购买")} [{ItemUtil.GetInstance().GetRarityColorString(sword, sword.GetName())} x1]\n<color=#849BE4>{Word("宝石")}: 1,260</color>");
    }
}

/*
 * Opens the cost dialog with three items whose amounts run from 3 to 4820, so short and long
 * numbers appear together.
 */
using Lantern.Game.Items;

namespace Lantern.Gallery.Scenes;

public sealed class Costs : GalleryScene
{
    public override float PictureSeconds => 0.4f;

    public override void Build(Node canvas) => CostDialog.GetInstance().Show(
    [
        new CostInfo(Shipped.Data.itemTemplates.Named("附魔石"), 12),
        new CostInfo(Shipped.Data.itemTemplates.Named("龙鳞"), 3),
        new CostInfo(Shipped.Data.itemTemplates.Named("修复石"), 4820),
    ], null);
}

using Lantern.Engine.Scene;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;
using Lantern.Game.Foundation.Dialogs;

namespace Lantern.Gallery.Scenes;

public sealed class Costs : GalleryScene
{
    public override float Seconds => 0.4f;

    public override void Build(Node canvas) => CostDialog.GetInstance().Show(
    [
        new CostInfo(new ItemTemplate { name = "玄铁", sprite = "gold-bar", rarity = Rarity.Rare }, 12),
        new CostInfo(new ItemTemplate { name = "龙鳞", sprite = "dragon-head", rarity = Rarity.Legend }, 3),
        new CostInfo(new ItemTemplate { name = "魂石", sprite = "emerald", rarity = Rarity.Normal }, 4820),
    ], null);
}

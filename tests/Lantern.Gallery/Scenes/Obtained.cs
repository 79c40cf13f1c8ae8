/*
 * Creates six notices at once in the shared ObtainDialog and pictures them after half a second.
 * Five are plain amounts told apart by their type; the last has no type and carries a sword's name
 * in the colour of its rarity.
 */
using Lantern.Rules.Data.Enums;

namespace Lantern.Gallery.Scenes;

/// <summary>The notices of several rewards, one after another.</summary>
public sealed class Obtained : GalleryScene
{
    public override float PictureSeconds => 0.5f;

    public override void Build(Node canvas)
    {
        var dialog = ObtainDialog.GetInstance();
        dialog.Create("+12,480", null, ObtainType.Exp);
        dialog.Create("+320", null, ObtainType.SpriteStone);
        dialog.Create("+5", null, ObtainType.Gem);
        dialog.Create("+40", null, ObtainType.GuildExp);
        dialog.Create("+96", null, ObtainType.SoulExp);
        var sword = Shipped.Data.equipmentTemplates.Named("赤霄剑");
        dialog.Create(ItemUtil.GetInstance().GetRarityColorString(sword, $"{sword.GetName()} x1"), null, ObtainType.None);
    }
}

using Lantern.Game.Items;

namespace Lantern.Gallery.Scenes;

/// <summary>More rows than fit, some with a mark.</summary>
public sealed class Chooser : GalleryScene
{
    public override float Seconds => 0.4f;

    public override void Build(Node canvas)
    {
        var sword = Shipped.World.equipmentTemplates.Named("赤霄剑");
        var dialog = TextChooseDialog.GetInstance();
        dialog.AddItems(Enumerable.Range(1, 24).Select(number => $"{ItemUtil.GetInstance().GetRarityColorString(sword, $"Lv.{number} {sword.GetName()}")} ({number * 7 % 30})")).Show();
        var green = Color.FromHsv(140 / 360f, 0.8f, 0.7f);
        dialog.Node.GetComponentInChildren<UiTextChooseItem>()!.SetLabel(green.WithAlpha(0.5f), green, "-10%");
    }
}

using Lantern.Game.Foundation.Widgets;

namespace Lantern.Gallery.Scenes;

/// <summary>Glowing outlines, from narrow to wide, and the debug log above them.</summary>
public sealed class Glow : GalleryScene
{
    public override void Build(Node canvas)
    {
        (string Icon, Core.Color Color, float Range)[] items =
            [("broadsword", Theme.Azure, 5), ("gem-pendant", Theme.Violet, 12), ("dragon-head", Theme.Amber, 24)];
        canvas.Add(Row([.. items.Select(item => Layer(
            GlowOf(item.Icon, item.Color, item.Range), Icon(item.Icon, 200, Theme.Paper).Stretch()).Size(200, 200).Node)]).Spacing(80).Pin(0.5f, 0.5f));
        RuntimeLog.GetInstance().isOpen = true;
        RuntimeLog.GetInstance().Print("product 4 of 12 loaded");
        RuntimeLog.GetInstance().Print("review flow: not available");
    }

    static Node GlowOf(string icon, Core.Color color, float range)
    {
        var glow = Layer().Stretch().Node.AddComponent<ImageOutlineGlow>();
        glow.Sprite = Icons.Get(icon);
        // A wide glow needs more copies to look soft, and each of them has to be fainter.
        glow.glowColor = color.WithAlpha(0.4f / (1 + range / 6));
        glow.glowRange = range;
        glow.glowQuality = 8 + (int)(range / 2);
        return glow;
    }
}

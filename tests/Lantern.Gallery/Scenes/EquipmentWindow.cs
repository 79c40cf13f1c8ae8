using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Game.Look;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Gallery.Scenes;

/// <summary>A window with a bit of everything: the measure for all others.</summary>
public sealed class EquipmentWindow : GalleryScene
{
    public override void Build(Node canvas)
    {
        var slot = ItemSlot(184);
        canvas.Add(Window("装备详情",
            Row(slot,
                Column(
                    Text("赤霄剑 +9", 44, Theme.Violet).Bold(),
                    Muted("主手 · 史诗 · 需要等级 24"),
                    Text("★★★★★★★★★", 34, Theme.Gold),
                    Text("战力 4,820", 32, Theme.Gold).Bold()).Spacing(2).GrowX()).Spacing(28),
            Divider(),
            Column(Stat("攻击力", "326", "+58"), Stat("攻击速度", "1.20"), Stat("暴击", "8%", "+2%"), Stat("生命偷取", "3%"))
                .Padding(new Insets(12, 0)).Spacing(12),
            Card(
                Text("附魔 · 焚风 Lv.3", 32, Theme.Amber).Bold(),
                Text("攻击时有 12% 几率点燃目标,每秒造成 86 点火焰伤害,持续 4 秒。")),
            Column(
                Text("套装 · 赤帝 (2/4)", 30, Theme.Jade).Bold(),
                Text("2 件: 攻击力 +6%"),
                Muted("4 件: 暴击伤害 +20%")).Padding(new Insets(12, 0)).Spacing(4),
            Row(PrimaryButton("锻造"), Button("修理"), Button("附魔"), Button("更多"))));
        slot.Sprite = Icons.Get("broadsword");
        slot.Color = Theme.Violet;
        slot.Glows = true;
    }

    static Node Stat(string name, string value, string change = "") =>
        Labeled(name, Text(value, 32).Bold().Right(), Text(change, 28, Theme.Jade).Right().Width(110));
}

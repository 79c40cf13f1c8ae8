using Lantern.Engine.Scene;
using Lantern.Engine.Text;
using Lantern.Engine.Widgets;
using Lantern.Game.Look;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Gallery.Scenes;

/// <summary>Everything that can be touched, in each of its states.</summary>
public sealed class Controls : GalleryScene
{
    public override void Build(Node canvas)
    {
        Button off, mainOff;
        Toggle ticked, tickedOff, tab;
        TextField written;
        Slider volume, full, empty;
        var slots = new[] { ItemSlot(), ItemSlot(), ItemSlot(), ItemSlot(), ItemSlot() };
        canvas.Add(Column(
            Title("按钮与开关"),
            Row(Button("普通"), off = Button("不可用"), PrimaryButton("主要"), mainOff = PrimaryButton("不可用")),
            Row(Button("Réinitialiser les attributs"), PrimaryButton("Подтвердить улучшение"), Button("OK")),
            Row(Button("小"), Text("旁边的文字可以很长,长到必须换行才能放得下,也不会碰到边框。").GrowX(), IconButton("plus"), IconButton("minus")),
            Tabs(tab = Tab("全部"), Tab("聊天"), Tab("Система сообщений"), Tab("队伍")),
            Row(ticked = Toggle("自动战斗"), Toggle("显示伤害"), tickedOff = Toggle("不可用")).Spacing(40),
            Row(TextField("说点什么…").GrowX(), written = TextField().GrowX(), PrimaryButton("发送")),
            volume = Slider(),
            full = Bar(Theme.Jade, 24), empty = Bar(Theme.Cinnabar, 24),
            Row([.. slots.Select(slot => slot.Node)]),
            Scroll(Column([.. Enumerable.Range(1, 12).Select(i => Card(Heading($"第 {i} 行"), Muted("列表中的一行")).Node)]))
            ).Padding(24).On(Theme.Panel).Stretch(20));
        off.Interactable = mainOff.Interactable = tickedOff.Interactable = false;
        tab.IsOn = ticked.IsOn = tickedOff.IsOn = true;
        written.Text = "已经写好的文字";
        volume.Value = 0.4f;
        full.Value = 1;
        empty.Value = 0.03f;
        for (var i = 0; i < 4; i++)
        {
            slots[i].Sprite = Icons.Get("broadsword");
            slots[i].Color = new[] { Theme.MutedPaper, Theme.Jade, Theme.Azure, Theme.Violet }[i];
            slots[i].Count.Text = i == 1 ? "128" : "";
            slots[i].Glows = i == 3;
        }
    }
}

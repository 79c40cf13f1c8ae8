/*
 * Builds a single canvas from literal labels and the first twelve monsters of the shipped data.
 * The whole layout is one nested expression, and controls that need a state are assigned to locals
 * inside it. States such as disabled, ticked, filled and glowing are set after the tree exists.
 */
namespace Lantern.Gallery.Scenes;

/// <summary>The controls in their different states.</summary>
public sealed class Controls : GalleryScene
{
    public override bool FollowsLanguage => false;

    public override void Build(Node canvas)
    {
        // Assigned within the layout expression below, so that controls deep in the tree can be
        // reached again once it has been built.
        Button disabled, mainDisabled;
        Toggle ticked, tickedDisabled, tab;
        TextField written;
        Slider volume, full, empty;
        var slots = new[] { ItemSlot(), ItemSlot(), ItemSlot(), ItemSlot(), ItemSlot() };
        canvas.Add(Column(
            Title("设置"),
            Row(Button("学习"), disabled = Button("挑战"), PrimaryButton("购买"), mainDisabled = PrimaryButton("领取")),
            Row(Button("批量拆解"), PrimaryButton("开始挑战"), Button("确定")),
            Row(Button("强化"), Text("失败后,强化等级保留,装备副属性失效,无法交易,无法强化").GrowX(), IconButton("plus"), IconButton("minus")),
            Tabs(tab = Tab("全部"), Tab("聊天"), Tab("系统"), Tab("队伍")),
            Row(ticked = Toggle("自动使用"), Toggle("连续使用"), tickedDisabled = Toggle("快速收纳")).Spacing(40),
            Row(TextField("请输入...").GrowX(), written = TextField().GrowX(), PrimaryButton("发送")),
            volume = Slider(),
            full = Bar(Theme.Jade, 24), empty = Bar(Theme.Cinnabar, 24),
            Row([.. slots.Select(slot => slot.Node)]),
            Scroll(Column([.. Shipped.Data.monsterTemplates.Take(12)
                .Select(monster => Card(Heading().WithText(monster.GetName()), Muted().WithText(monster.GetGlobalDesc())).Node)]))
            ).Padding(24).Background(Theme.Panel).Stretch(20));
        disabled.Interactable = mainDisabled.Interactable = tickedDisabled.Interactable = false;
        tab.IsOn = ticked.IsOn = tickedDisabled.IsOn = true;
        written.Text = "今晚八点公会副本";
        volume.Value = 0.4f;
        full.Value = 1;
        empty.Value = 0.03f;
        // Stops at four although there are five slots, so the last one stays as created and shows
        // an empty slot. Slot 1 alone gets a count, slot 3 alone glows, and each of the four has
        // its own colour.
        for (var i = 0; i < 4; i++)
        {
            slots[i].Sprite = Icons.Get("broadsword");
            slots[i].Color = new[] { Theme.MutedPaper, Theme.Jade, Theme.Azure, Theme.Violet }[i];
            slots[i].Count.Text = i == 1 ? "128" : "";
            slots[i].Glows = i == 3;
        }
    }
}

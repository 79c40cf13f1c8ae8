/*
 * Composes the fixed screen that surrounds the stage, with sample values instead of a running
 * game. Build stacks two columns in a layer: hero, purse and buffs in the upper one; party,
 * damage, menu and chat in the lower one, which leaves the stage's share of the height free. The
 * small methods each return one block, and Part gives party and damage the same frame. Names,
 * icons and colors of jobs, buffs and the sword come from shipped templates, while the amounts are
 * written by hand and have to agree with each other.
 */
using Lantern.Game.Items;

namespace Lantern.Gallery.Scenes;

/// <summary>What stands around the stage: the hero above it; party, menu and chat below.</summary>
static class InGameScreen
{
    /// <summary>
    /// Count is the number on the entry's badge, and 0 means no badge. The order here is the order
    /// in the grid.
    /// </summary>
    static readonly (string Icon, string Name, int Count)[] menu =
    [
        ("knapsack", "背包", 0), ("spell-book", "技能", 1), ("aura", "状态", 0), ("card-joker", "图鉴", 0), ("gem-pendant", "神器", 0),
        ("anvil-impact", "制造", 0), ("scales", "交易", 1), ("envelope", "邮件", 3), ("laurel-crown", "排行", 0), ("crossed-swords", "竞技", 0),
        ("dice-six-faces-six", "抽取", 0), ("calendar", "签到", 12), ("three-friends", "社交", 0), ("dragon-head", "讨伐", 0),
    ];

    public static Node Build()
    {
        var below = Column(
            Row(Party().GrowX(), Damage().GrowX()).Aligned(Align.Start, Align.Stretch),
            Grid(7, 136, [.. menu.Select(Entry)]),
            Chat().GrowY()).Padding(20).Stretch();
        // Ends the lower column where the stage begins. With a share of 0.4, for example, its
        // upper edge would lie at 0.6 of the height.
        below.Node.Rect!.AnchorMax = new(1, 1 - UiRoot.StageShare);
        return Layer(
            Column(Row(Hero().GrowX(), Purse().Width(360)), Row(Buffs().GrowX(), Text("", 28).Bold().Say($"{Word("本波")} 00:42"))).Padding(20).Stretch(),
            below).Stretch();
    }

    static StackLayout Hero()
    {
        var portrait = ItemSlot(96);
        portrait.Sprite = Icons.Get("spartan");
        portrait.Color = Theme.Gold;
        var experience = Bar(Theme.Gold, 16);
        // Has to match the text below: 12,480 / 20,100 is about 0.62.
        experience.Value = 0.62f;
        return Row(portrait, Column(
            Row(Text("", 34).Bold().Say("青松"), Muted("", 24).Say($"Lv.25 {Shipped.World.jobTemplates.Named("守护者").GetName()}").GrowX()),
            experience,
            Row(Muted("", 20).Say($"{Word("经验")} 12,480 / 20,100").GrowX(), Text("", 20, Theme.Violet).Say($"{Word("魂")} 3,205"))).Spacing(6).GrowX())
            .Padding(new Insets(12, 8)).On(Theme.Panel).Height(120);
    }

    static StackLayout Purse() => Column(
        Row(Amount(TextIcons.SoulStone, Text("128,450"), Theme.Jade).GrowX(), Amount(TextIcons.Gem, Text("1,260"), Theme.Gem).GrowX()).Spacing(8),
        Row(Small("世界地图"), Small("设置")).Spacing(8)).Spacing(8);

    static Button Small(string name)
    {
        var button = Button(name).Height(56);
        // The label exists only once the button is built, so its size is changed afterwards. The
        // smaller letters suit the height of 56.
        button.Node.GetComponentInChildren<Label>()!.FontSize = 26;
        return button;
    }

    static StackLayout Buffs() => Row([.. new[] { "回春", "焚心", "铁壁", "疾风" }.Select(Buff)]).Spacing(8);

    static Node Buff(string name)
    {
        // An unknown buff name fails at this lookup, so the names in Buffs must exist in the
        // shipped data.
        var buff = Shipped.World.buffTemplates.Named(name);
        var slot = ItemSlot(56);
        slot.Sprite = Icons.Get(buff.sprite);
        slot.Color = buff.spriteColor;
        return slot;
    }

    static Node Entry((string Icon, string Name, int Count) entry)
    {
        var tile = Tile(entry.Icon, entry.Name);
        if (entry.Count > 0)
            tile.Node.Add(Badge(Text($"{entry.Count}", 22)));
        return tile;
    }

    /// <summary>
    /// The health values equal those of the same three heroes on the stage in InGame.Build: 0.8,
    /// 0.95 and 0.6. Change them together, or the picture contradicts itself.
    /// </summary>
    static StackLayout Party() => Part(
        Heading("队伍"), Fighter("spartan", "青松", 0.8f, 0.5f), Fighter("bowman", "小满", 0.95f, 0.7f), Fighter("robe", "墨言", 0.6f, 0.9f));

    static Node Fighter(string icon, string name, float health, float mana)
    {
        var bars = (Health: Bar(Theme.Jade), Mana: Bar(Theme.Azure, 8));
        bars.Health.Value = health;
        bars.Mana.Value = mana;
        // The fixed width of the name makes the bars of all rows begin at the same place, whatever
        // the name's length.
        return Row(Icon(icon, 40), Text("", 26).Say(name).Width(76), Column(bars.Health, bars.Mana).Spacing(6).GrowX()).Height(40);
    }

    static StackLayout Damage() => Part(
        Row(Heading("伤害统计").GrowX(), Muted("", 24).Say($"{Word("秒伤")} 2,318")),
        Share("墨言", Theme.Violet, 0.48f), Share("小满", Theme.Jade, 0.31f), Share("青松", Theme.Azure, 0.21f));

    static Node Share(string name, Color color, float share)
    {
        var meter = Meter(Text().Say(name), Text($"{share:P0}"), color);
        // Bars are scaled to the largest share, while the text keeps the true one. So 0.48 fills
        // the meter, 0.31 gives about 0.65 and 0.21 about 0.44. A new highest share needs a new
        // divisor.
        meter.Value = share / 0.48f;
        return meter;
    }

    static StackLayout Chat()
    {
        // Assigned inside the expression below, to keep hold of the first tab while the row is
        // composed; it is switched on only when the whole chat exists.
        Toggle all;
        var sword = Shipped.World.equipmentTemplates.Named("赤霄剑");
        var chat = Column(
            Tabs(all = Tab("全部"), Tab("聊天"), Tab("系统"), Tab("队伍"), Tab("公会")),
            Line("系统", Theme.Amber, $"小满 {Word("附魔了")} {ItemUtil.GetInstance().GetRarityColorString(sword, $"[{sword.GetName()}]")}"),
            Line("世界", Theme.Azure, "长庚: 有人一起打北境吗"),
            Line("队伍", Theme.Jade, "墨言: 注意躲开地上的火圈"),
            Line("公会", Theme.Violet, "阿九: 今晚八点公会副本"),
            Spacer(),
            Row(TextField("请输入...").GrowX(), PrimaryButton("发送").Height(72))).Spacing(12).Padding(Theme.Gap).On(Theme.Panel);
        all.IsOn = true;
        return chat;
    }

    /// <summary>
    /// Only the channel goes through Word and gets the color. The text is shown as given, so
    /// callers translate the parts that need it.
    /// </summary>
    static Node Line(string channel, Color color, string text) =>
        Text("", 26).Say($"<color=#{color.ToHex()}>[{Word(channel)}]</color>  {text}");

    static StackLayout Part(params Node[] rows) => Column(rows).Spacing(10).Padding(new Insets(20, 14)).On(Theme.Panel);

}

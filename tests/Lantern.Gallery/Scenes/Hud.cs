/*
 * Fills the lower part of the canvas with a party panel beside a damage meter, a grid of menu
 * tiles and a chat that takes the remaining height. All content is fixed sample data. Build
 * combines the blocks, and small helpers create the repeated parts: Entry for a tile, Fighter for
 * a party member and Damage for a row of the meter.
 */
using Lantern.Engine;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Widgets;
using Lantern.Game.Look;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Gallery.Scenes;

/// <summary>The blocks below the stage: bars, tiles with badges, tabs.</summary>
public sealed class Hud : GalleryScene
{
    /// <summary>
    /// The top inset of 980 keeps the blocks clear of the area above them, where the stage belongs.
    /// </summary>
    public override void Build(Node canvas) => canvas.Add(Column(
        Row(Party().GrowX(), Meter().GrowX()).Aligned(Align.Start, Align.Stretch),
        Grid(7, 136, [.. Menu.Select(Entry)]),
        Chat().GrowY()).Padding(20).Stretch(new Insets(0, 980, 0, 0)));

    /// <summary>
    /// Count is the number on the badge, and 0 means no badge. The values include 12 so that a
    /// badge with two digits is shown too.
    /// </summary>
    static readonly (string Icon, string Name, int Count)[] Menu =
    [
        ("knapsack", "背包", 0), ("spell-book", "技能", 1), ("aura", "状态", 0), ("card-joker", "图鉴", 0), ("gem-pendant", "神器", 0),
        ("anvil-impact", "制造", 0), ("scales", "交易", 1), ("envelope", "邮件", 3), ("laurel-crown", "排行", 0), ("crossed-swords", "竞技", 0),
        ("dice-six-faces-six", "抽取", 0), ("calendar", "签到", 12), ("three-friends", "社交", 0), ("dragon-head", "讨伐", 0),
    ];

    static Node Entry((string Icon, string Name, int Count) entry)
    {
        var tile = Tile(entry.Icon, entry.Name);
        if (entry.Count > 0)
            tile.Node.Add(Badge(Text($"{entry.Count}", 22)));
        return tile;
    }

    static StackLayout Party() => Column(
        Heading("队伍"), Fighter("spartan", "青松", 0.8f, 0.5f), Fighter("bowman", "小满", 0.95f, 0.7f), Fighter("robe", "墨言", 0.6f, 0.9f))
        .Spacing(12).Padding(new Insets(20, 14)).On(Theme.Panel);

    /// <summary>
    /// Health and mana are fractions from 0 to 1, as the bars expect them.
    /// </summary>
    static Node Fighter(string icon, string name, float health, float mana)
    {
        var bars = (Health: Bar(Theme.Jade), Mana: Bar(Theme.Azure, 8));
        bars.Health.Value = health;
        bars.Mana.Value = mana;
        return Row(Icon(icon, 38), Text(name, 26).Width(76), Column(bars.Health, bars.Mana).Spacing(6).GrowX());
    }

    static StackLayout Meter() => Column(
        Row(Heading("伤害统计").GrowX(), Muted("每秒 2,318", 24)),
        Damage("墨言", Theme.Violet, 0.48f), Damage("小满", Theme.Jade, 0.31f), Damage("青松", Theme.Azure, 0.21f))
        .Spacing(12).Padding(new Insets(20, 14)).On(Theme.Panel);

    /// <summary>
    /// The bar shows twice the share, so that the longest one nearly fills its row: 0.48 becomes
    /// 0.96, while the label still reads 48%. A share above 0.5 would pass the bar's full value of
    /// 1. The three shares add up to 1.
    /// </summary>
    static Node Damage(string name, Color color, float share)
    {
        var bar = Bar(color.WithAlpha(0.4f), 38);
        bar.Value = share * 2;
        // Name and percentage are children of the bar's node and stretch across it, so they share
        // one row with the bar. The faded colour keeps them readable.
        bar.Node.Add(Text(name, 24).Stretch(new Insets(14, 0)));
        bar.Node.Add(Text($"{share:P0}", 24).Bold().Right().Stretch(new Insets(14, 0)));
        return bar;
    }

    static StackLayout Chat()
    {
        // Captured inside the layout expression, so that the first tab can be selected once all
        // tabs have been created.
        Toggle all;
        var chat = Column(
            Tabs(all = Tab("全部"), Tab("聊天"), Tab("系统"), Tab("队伍"), Tab("公会")),
            Text("<color=#E8963C>[系统]</color>  恭喜 小满 将 <color=#B078E0>[赤霄剑]</color> 锻造至 +9", 26),
            Text("<color=#5AA7D6>[世界]</color>  长庚: 有人一起打北境吗", 26),
            Text("<color=#59C134>[队伍]</color>  墨言: 注意躲开地上的火圈", 26)).Padding(16).On(Theme.Panel);
        all.IsOn = true;
        return chat;
    }
}

/*
 * Shows in one column how labels treat valid, unclosed, unknown and out-of-range tags,
 * right-to-left scripts, alignment and lines that are too long. Build registers the inline
 * pictures first and then adds the texts; Shining, Rainbow and Shortened make the labels that need
 * more than a tag.
 */
namespace Lantern.Gallery.Scenes;

/// <summary>Rich-text tags, broken tags, and the styles of labels.</summary>
public sealed class RichTexts : GalleryScene
{
    public override void Build(Node canvas)
    {
        // The ids 20 and 23 must match the sprite tags in the texts below. The tag with
        // 99999999999 has no picture, and its number is too large for an int.
        TextSprites.Current.Set(20, Icons.Get("gem-pendant"), Theme.Jade);
        TextSprites.Current.Set(23, Icons.Get("gem-pendant"), Theme.Gem);
        // Two ways to print tags literally are compared: Tags.Escape protects just the player's
        // name within a text, while Verbatim applies to the whole label.
        canvas.Add(Column(
            Title("标签与样式"),
            Text("<color=#f33>红</color> <color=#849BE4>蓝</color> <color=#59C13480>半透明</color> <#E7C27D>未关闭的金色，一直到末尾"),
            Text("<b>粗体 Bold</b> <i>斜体 Italic</i> <s>删除线 9,999</s> <size=44>大 44</size> <size=20>小 20</size> <b><i><color=#B078E0>都有</color></i></b>"),
            Text("要价 <sprite=20>128,450 和 <sprite = 23>1,260，<size=44><sprite=20>44</size>，没有的图片<sprite=99999999999>不显示"),
            Text("坏标签</color></b></size>：<size=99999>不变</size> <color=zzz>不变</color> <unknown>不变</unknown> 1 < 2 > 0 <3"),
            Text("玩家名：" + Tags.Escape("<b>小<size=90>满</b>") + " 进入了游戏\n纯文本："),
            Text("<b>小满</b>").Verbatim(),
            Divider(),
            Row(Shining("1,284", 72, "FFE08A", "FFB648", "3A1710"), Shining("312", 56, "FFFFFF", "E8E8F0", "15171F"),
                Shining("+96", 52, "A6F58A", "6FDC4B", "10231A")),
            Rainbow("红星玩家的名字 Red Star"),
            Divider(),
            Text("שָׁלוֹם עֲלֵיכֶם, בִּירוּשָׁלַיִם", 56), Text("السَّلَامُ عَلَيْكُمْ مُحَمَّدٌ كِتَابٍ", 56),
            Text("左对齐"), Text("居中").Centered(), Text("右对齐").Right(),
            Text("这一行太长了，所以缩小到能放下为止，而不是被切掉或者换到下一行去。").OneLine(18),
            Shortened("这一行太长了，放不下的部分用省略号代替，而不是被切掉或者换到下一行去，后面还有很多字。"),
            Text("Donaudampfschifffahrtselektrizitätenhauptbetriebswerkbauunterbeamtengesellschaft passt nicht auf eine Zeile."))
            .Padding(24).Background(Theme.Panel).Stretch(20));
    }

    static Node Shining(string text, float size, string top, string bottom, string edge)
    {
        var label = Text(text, size, Color.White).Bold().GrowX();
        label.Gradient = new Gradient(Color.FromHex(top), Color.FromHex(bottom));
        // The outline grows with the text: size 72 gets a width of 6.
        label.Outline = new Outline(Color.FromHex(edge), size / 12);
        return label;
    }

    static Node Rainbow(string text)
    {
        var label = Text(text, 40, Color.White).Bold();
        label.Gradient = new Gradient(Theme.Cinnabar, Theme.Gold, Theme.Violet, Theme.Azure);
        return label;
    }

    static Node Shortened(string text)
    {
        // Wrapping is turned off, so that the long text runs past the edge and the ellipsis has
        // something to replace.
        var label = Text(text).Verbatim();
        label.Wraps = false;
        label.HasEllipsis = true;
        return label;
    }
}

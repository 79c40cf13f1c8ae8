using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look;

/// <summary>What a view says about its blocks where it lists them; each returns the block itself.</summary>
public static class Fluent
{
    // ---- Size and place

    public static T Width<T>(this T block, float width) where T : Component => Change(block, rect => rect.Width = width);

    public static T Height<T>(this T block, float height) where T : Component => Change(block, rect => rect.Height = height);

    public static T Size<T>(this T block, float width, float height) where T : Component => Change(block, rect =>
    {
        rect.Width = width;
        rect.Height = height;
        rect.SizeDelta = new Vector2(width, height);
    });

    /// <summary>Takes a share of the spare width of its row.</summary>
    public static T GrowX<T>(this T block, float weight = 1) where T : Component => Change(block, rect => rect.Grow = rect.Grow with { X = weight });

    /// <summary>Takes a share of the spare height of its column, and gives way when there is too little.</summary>
    public static T GrowY<T>(this T block, float weight = 1) where T : Component => Change(block, rect => rect.Grow = rect.Grow with { Y = weight });

    /// <summary>Fills its parent up to these margins, whatever row or column that is.</summary>
    public static T Stretch<T>(this T block, Insets margins = default) where T : Component => Change(block, rect =>
    {
        rect.IgnoresLayout = true;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.SizeDelta = new Vector2(-margins.Horizontal, -margins.Vertical);
        rect.Position = (new Vector2(margins.Left, margins.Bottom) - new Vector2(margins.Right, margins.Top)) / 2;
    });

    /// <summary>
    /// Hangs on a point of its parent, (0, 0) its lower left and (1, 1) its upper right corner, with the same point of its
    /// own, moved by so much; as large as its content unless it has a size.
    /// </summary>
    public static T Pin<T>(this T block, float x, float y, float moveX = 0, float moveY = 0) where T : Component => Change(block, rect =>
    {
        rect.IgnoresLayout = true;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(x, y);
        rect.Position = new Vector2(moveX, moveY);
        rect.FitWidth = rect.FitHeight = true;
    });

    public static T Padding<T>(this T group, Insets padding) where T : LayoutGroup
    {
        group.Padding = padding;
        return group;
    }

    public static StackLayout Spacing(this StackLayout stack, float spacing)
    {
        stack.Spacing = spacing;
        return stack;
    }

    /// <summary>Along the line and across it.</summary>
    public static StackLayout Aligned(this StackLayout stack, Align along, Align across)
    {
        stack.Justify = along;
        stack.Align = across;
        return stack;
    }

    // ---- Look

    /// <summary>Gives the block a ground. Its content keeps the padding that the block already has.</summary>
    public static T On<T>(this T block, PanelStyle ground) where T : Component
    {
        var panel = block.GetComponent<Panel>() ?? block.Node.AddComponent<Panel>();
        panel.Style = ground;
        return block;
    }

    /// <summary>Lies on the way to something that a new player is led to, so far along it.</summary>
    public static T Guides<T>(this T block, int goal, int place = 0) where T : Component => block.Guides(() => goal, place);

    /// <summary>As above, but it depends on what it shows: 0 while it leads nowhere.</summary>
    public static T Guides<T>(this T block, Func<int> goal, int place = 0) where T : Component
    {
        (block.GetComponent<GuideMark>() ?? block.Node.AddComponent<GuideMark>()).Add(goal, place);
        return block;
    }

    public static T Named<T>(this T block, string name) where T : Component
    {
        block.Node.Name = name;
        return block;
    }

    /// <summary>Nothing of it shows outside its bounds.</summary>
    public static T Clipped<T>(this T block) where T : Component
    {
        block.Node.AddComponent<Clip>();
        return block;
    }

    public static T Hidden<T>(this T block) where T : Component
    {
        block.Node.Active = false;
        return block;
    }

    /// <summary>The text says what a manager holds, as long as the label is there, and "…" until that is known. It translates by itself.</summary>
    public static Label Shows<T>(this Label label, Watched<T> watched, Func<T, Phrase> words)
    {
        watched.Bind(label, value => label.Text = watched.IsKnown ? Word(words(value)) : "…");
        return label;
    }

    /// <summary>The text says how long it is until that moment, as long as the label is there; in minutes and seconds unless told otherwise.</summary>
    public static Label CountsDown(this Label label, Func<Deadline> end, Func<long, string>? words = null)
    {
        label.Node.Attach(new Countdown(label, end, words ?? TimeUtils.GetInstance().GetCountdownTimeStringMinSec));
        return label;
    }

    /// <summary>For what a view writes by hand: until the manager knows it, a lantern sways in place of the block's content.</summary>
    public static T Awaits<T, TValue>(this T block, Watched<TValue> watched) where T : Component
    {
        var cover = Blocks.Layer(Blocks.SwayingLantern(88).Pin(0.5f, 0.5f)).On(new PanelStyle()).Stretch();
        block.Node.Add(cover);
        watched.BindAlways(cover, _ =>
        {
            cover.Node.Active = !watched.IsKnown;
            foreach (var part in block.Node.Children)
                if (part != cover.Node)
                    part.Pose = Pose.Rest with { Tint = watched.IsKnown ? Color.White : Color.Clear };
        });
        return block;
    }

    /// <summary>Comes and goes with what a manager holds.</summary>
    public static T ShownWhile<T, TValue>(this T block, Watched<TValue> watched, Func<TValue, bool> isSo) where T : Component
    {
        watched.BindAlways(block, value => block.Node.Active = isSo(value));
        return block;
    }

    public static Label Bold(this Label label)
    {
        label.IsBold = true;
        return label;
    }

    /// <summary>Can be read over any picture.</summary>
    public static Label Outlined(this Label label, float width = 4)
    {
        label.Outline = new Outline(Theme.Night, width);
        return label;
    }

    public static Label Centered(this Label label)
    {
        label.Align = Align.Center;
        return label;
    }

    public static Label Right(this Label label)
    {
        label.Align = Align.End;
        return label;
    }

    /// <summary>One line that shrinks, rather than be cut, down to this size.</summary>
    public static Label OneLine(this Label label, float minSize = 18)
    {
        label.Wraps = false;
        label.MinFontSize = minSize;
        return label;
    }

    /// <summary>For what players typed: tags show as plain characters.</summary>
    public static Label Plain(this Label label)
    {
        label.IsRich = false;
        return label;
    }

    static T Change<T>(T block, Action<Rect> change) where T : Component
    {
        change(block.Node.Rect!);
        return block;
    }
}

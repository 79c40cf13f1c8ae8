using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look;

/// <summary>Sets properties of a block within a layout. Each method returns the block itself.</summary>
public static class Fluent
{
    // ---- Size and position

    public static T Width<T>(this T block, float width) where T : Component => Change(block, rect => rect.Width = width);

    public static T Height<T>(this T block, float height) where T : Component => Change(block, rect => rect.Height = height);

    public static T Size<T>(this T block, float width, float height) where T : Component => Change(block, rect =>
    {
        rect.Width = width;
        rect.Height = height;
        rect.SizeDelta = new Vector2(width, height);
    });

    /// <summary>Gives the block a share of the spare width of its row.</summary>
    public static T GrowX<T>(this T block, float weight = 1) where T : Component => Change(block, rect => rect.Grow = rect.Grow with { X = weight });

    /// <summary>Gives the block a share of the spare height of its column. If there is too little height, the block becomes smaller.</summary>
    public static T GrowY<T>(this T block, float weight = 1) where T : Component => Change(block, rect => rect.Grow = rect.Grow with { Y = weight });

    /// <summary>Makes the block fill its parent up to these margins, regardless of the parent's layout.</summary>
    public static T Stretch<T>(this T block, Insets margins = default) where T : Component => Change(block, rect =>
    {
        rect.IgnoresLayout = true;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.SizeDelta = new Vector2(-margins.Horizontal, -margins.Vertical);
        rect.Position = (new Vector2(margins.Left, margins.Bottom) - new Vector2(margins.Right, margins.Top)) / 2;
    });

    /// <summary>
    /// Aligns a point of the block with the same point of its parent, plus an offset. (0, 0) is the lower left corner and (1, 1) the upper right one.
    /// The block is as large as its content, unless it has a size.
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

    /// <summary>Sets the alignment in the direction of the stack and across it.</summary>
    public static StackLayout Aligned(this StackLayout stack, Align along, Align across)
    {
        stack.Justify = along;
        stack.Align = across;
        return stack;
    }

    // ---- Look

    /// <summary>Sets the background of the block.</summary>
    public static T Background<T>(this T block, PanelStyle background) where T : Component
    {
        var panel = block.GetComponent<Panel>() ?? block.Node.AddComponent<Panel>();
        panel.Style = background;
        return block;
    }

    /// <summary>
    /// Marks the block as a step towards a goal of the guide for new players. Steps with a higher <paramref name="step"/> are closer to the goal.
    /// </summary>
    public static T Guides<T>(this T block, int goal, int step = 0) where T : Component => block.Guides(() => goal, step);

    /// <summary>Marks the block as a step towards a goal that can change; 0 means none.</summary>
    public static T Guides<T>(this T block, Func<int> goal, int step = 0) where T : Component
    {
        (block.GetComponent<GuideMark>() ?? block.Node.AddComponent<GuideMark>()).Add(goal, step);
        return block;
    }

    public static T Named<T>(this T block, string name) where T : Component
    {
        block.Node.Name = name;
        return block;
    }

    /// <summary>Hides everything that lies outside the bounds of the block.</summary>
    public static T Clipped<T>(this T block) where T : Component
    {
        block.Node.AddComponent<ClipToRect>();
        return block;
    }

    public static T Hidden<T>(this T block) where T : Component
    {
        block.Node.Active = false;
        return block;
    }

    /// <summary>Shows a value of a manager as text, and updates it when the value or the language changes. Shows "…" until the value is known.</summary>
    public static Label Shows<T>(this Label label, Watched<T> watched, Func<T, Phrase> format)
    {
        watched.Bind(label, value => label.Text = watched.IsKnown ? Word(format(value)) : "…");
        return label;
    }

    /// <summary>Shows the time until a deadline, by default in minutes and seconds.</summary>
    public static Label CountsDown(this Label label, Func<Deadline> end, Func<long, string>? format = null)
    {
        label.Node.Attach(new Countdown(label, end, format ?? TimeUtils.GetInstance().GetCountdownTimeStringMinSec));
        return label;
    }

    /// <summary>Shows a swaying lantern instead of the block's content until the value is known. For blocks that the view fills itself.</summary>
    public static T Awaits<T, TValue>(this T block, Watched<TValue> watched) where T : Component
    {
        var cover = Blocks.Layer(Blocks.SwayingLantern(88).Pin(0.5f, 0.5f)).Background(new PanelStyle()).Stretch();
        block.Node.Add(cover);
        watched.BindAlways(cover, _ =>
        {
            cover.Node.Active = !watched.IsKnown;
            foreach (var part in block.Node.Children)
                if (part != cover.Node)
                    part.Pose = !watched.IsKnown ? Pose.Rest with { Tint = Color.Clear } : part.GetComponent<PressEffect>()?.Target ?? Pose.Rest;
        });
        return block;
    }

    /// <summary>Shows the block only while a value of a manager meets a condition.</summary>
    public static T ShownWhile<T, TValue>(this T block, Watched<TValue> watched, Func<TValue, bool> condition) where T : Component
    {
        watched.BindAlways(block, value => block.Node.Active = condition(value));
        return block;
    }

    public static Label Bold(this Label label)
    {
        label.IsBold = true;
        return label;
    }

    /// <summary>Gives the text an outline, so that it can be read over any picture.</summary>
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

    /// <summary>Keeps the text on one line. If it is too long, it shrinks down to the font size <paramref name="minSize"/>.</summary>
    public static Label OneLine(this Label label, float minSize = 18)
    {
        label.Wraps = false;
        label.MinFontSize = minSize;
        return label;
    }

    /// <summary>Shows tags as plain characters, for texts that players wrote.</summary>
    public static Label Verbatim(this Label label)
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

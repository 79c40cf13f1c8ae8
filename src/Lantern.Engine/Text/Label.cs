using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Text;

/// <summary>
/// A text, with tags unless <see cref="IsRich"/> is switched off. On the canvas it stands in its rectangle, in the world it
/// is aligned around its object's origin and font sizes are in units of the world.
/// </summary>
public sealed partial class Label : Graphic, IMeasured
{
    readonly TextLayout layout = new();
    string text = "";
    bool isRich = true;
    bool hasSprites;
    bool hasEllipsis;
    bool isBold;
    bool wraps = true;
    float fontSize = 28;
    float minFontSize;
    Align align = Align.Start;
    Align verticalAlign = Align.Center;
    Gradient? gradient;
    Outline? outline;
    bool isRead;
    Routine? animation;

    public string Text
    {
        get => text;
        set
        {
            if (text != value)
                Change(ref text, value ?? "");
        }
    }

    /// <summary>Off for what players typed: tags show as plain characters.</summary>
    public bool IsRich { get => isRich; set => Change(ref isRich, value); }

    /// <summary>Also a text without tags shows the pictures of its sprite tags.</summary>
    public bool HasSprites { get => hasSprites; set => Change(ref hasSprites, value); }

    public float FontSize { get => fontSize; set => Change(ref fontSize, value); }
    public bool IsBold { get => isBold; set => Change(ref isBold, value); }

    /// <summary>Lines too long for the rectangle go on below. Off, all stands on one line, whatever the text says.</summary>
    public bool Wraps { get => wraps; set => Change(ref wraps, value); }

    /// <summary>A text too large for its rectangle shrinks down to this size; 0 never shrinks.</summary>
    public float MinFontSize { get => minFontSize; set => Change(ref minFontSize, value); }

    /// <summary>What doesn't fit even so gives way to "…".</summary>
    public bool HasEllipsis { get => hasEllipsis; set => Change(ref hasEllipsis, value); }

    public Align Align { get => align; set => Set(ref align, value); }
    public Align VerticalAlign { get => verticalAlign; set => Set(ref verticalAlign, value); }
    public Gradient? Gradient { get => gradient; set => Set(ref gradient, value); }
    public Outline? Outline { get => outline; set => Set(ref outline, value); }

    /// <summary>Whether part of the text is lost in the room that it has, however far it may shrink.</summary>
    public bool IsCut => text.Length > 0 && Node.Rect is { } rect && IsCutIn(rect.Size);

    /// <summary>What is left of the font size where the text had to shrink to fit into the room that it has, as a share.</summary>
    public float Shrinkage => text.Length > 0 && Node.Rect is { } rect ? FitInto(rect.Size) : 1;

    /// <summary>For who has changed the way in which all texts are written.</summary>
    public void WriteAgain()
    {
        isRead = false;
        Redraw();
        Node?.Rect?.Invalidate();
    }

    /// <summary>The size of the whole text when its lines may be at most so wide.</summary>
    public Vector2 Measure(float maxWidth)
    {
        var size = Break(maxWidth);
        return hasEllipsis || minFontSize > 0 ? size with { X = Math.Min(size.X, maxWidth) } : size;
    }

    protected internal override Node Build() => Node.WithRect(nameof(Label));

    protected override void OnEnable() => Animate();

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        WriteAgain();
    }

    Vector2 Break(float maxWidth)
    {
        Read();
        layout.Break(wraps ? maxWidth : float.PositiveInfinity);
        return layout.Size;
    }

    void Read()
    {
        if (isRead)
            return;
        isRead = true;
        layout.Read(wraps ? text : text.Replace('\n', ' '), new TextStyle(fontSize, IsBold: isBold), isRich, hasSprites, TextSprites.Of(App), App.LetterShapes);
        Animate();
    }

    void Animate()
    {
        if (layout.HasAnimation && IsShown && animation is not { IsRunning: true })
            animation = StartRoutine(ShowAnimation());
    }

    IEnumerator<Wait> ShowAnimation()
    {
        while (layout.HasAnimation)
        {
            yield return Wait.Seconds(0.1f);
            Redraw();
        }
    }
}

using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Text;

/// <summary>
/// Shows a text, which can contain tags unless <see cref="IsRich"/> is off. On the canvas it is aligned in its rectangle. In the world it is
/// aligned at its node's origin, and font sizes are in units of the world.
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
    bool isParsed;
    Routine? animation;

    public string Text
    {
        get => text;
        set
        {
            if (text != value)
                SetAndRefresh(ref text, value ?? "");
        }
    }

    /// <summary>Whether tags take effect. Switch it off for texts typed by players, so that tags show as plain characters.</summary>
    public bool IsRich { get => isRich; set => SetAndRefresh(ref isRich, value); }

    /// <summary>Whether sprite tags show their pictures even if <see cref="IsRich"/> is off.</summary>
    public bool HasSprites { get => hasSprites; set => SetAndRefresh(ref hasSprites, value); }

    public float FontSize { get => fontSize; set => SetAndRefresh(ref fontSize, value); }
    public bool IsBold { get => isBold; set => SetAndRefresh(ref isBold, value); }

    /// <summary>Whether lines too long for the rectangle are wrapped. If not, the text is on one line, even if it contains line breaks.</summary>
    public bool Wraps { get => wraps; set => SetAndRefresh(ref wraps, value); }

    /// <summary>Smallest font size to which a text too large for its rectangle shrinks; 0 = it never shrinks.</summary>
    public float MinFontSize { get => minFontSize; set => SetAndRefresh(ref minFontSize, value); }

    /// <summary>Whether a text that is too long, even at the smallest font size, is cut and ends with "…".</summary>
    public bool HasEllipsis { get => hasEllipsis; set => SetAndRefresh(ref hasEllipsis, value); }

    /// <summary>Horizontal alignment. A centred text is broken into lines of about the same length.</summary>
    public Align Align { get => align; set => SetAndRefresh(ref align, value); }

    public Align VerticalAlign { get => verticalAlign; set => Set(ref verticalAlign, value); }
    public Gradient? Gradient { get => gradient; set => Set(ref gradient, value); }
    public Outline? Outline { get => outline; set => Set(ref outline, value); }

    /// <summary>Whether part of the text doesn't fit into the rectangle, even after shrinking.</summary>
    public bool IsCut => text.Length > 0 && Node.Rect is { } rect && IsCutIn(rect.Size);

    /// <summary>Factor by which the font shrinks to fit the text into its rectangle; 1 = not at all.</summary>
    public float FontScale => text.Length > 0 && Node.Rect is { } rect ? FitInto(rect.Size) : 1;

    /// <summary>Lays out and draws the text again, for example because another language uses other letter shapes.</summary>
    public void RefreshText()
    {
        isParsed = false;
        Redraw();
        Node?.Rect?.Invalidate();
    }

    /// <summary>Returns the size of the whole text if its lines may be at most this wide.</summary>
    public Vector2 Measure(float maxWidth)
    {
        var size = BreakLines(maxWidth);
        return hasEllipsis || minFontSize > 0 ? size with { X = Math.Min(size.X, maxWidth) } : size;
    }

    protected internal override Node Build() => Node.WithRect(nameof(Label));

    protected override void OnEnable() => Animate();

    void SetAndRefresh<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        RefreshText();
    }

    Vector2 BreakLines(float maxWidth)
    {
        Parse();
        layout.BreakLines(wraps ? maxWidth : float.PositiveInfinity);
        return layout.Size;
    }

    void Parse()
    {
        if (isParsed)
            return;
        isParsed = true;
        // A text that is cut keeps full lines, so that more of it can be read.
        layout.HasEvenLines = align == Align.Center && !hasEllipsis;
        // In a text field, words must stay where they are while the player types. Only its text overflows.
        layout.HasShortLastLines = hasEllipsis || OverflowsRect;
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

using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Timing;
using Lantern.Engine.Widgets;

namespace Lantern.Engine.Text;

/// <summary>
/// A text that the player writes, on one line or several. While it has the focus it takes the keyboard; a press elsewhere,
/// Enter or Escape ends the edit. How it answers them is in TextField.Editing.cs.
/// </summary>
public sealed partial class TextField : Control, IMeasured, IFrameStep
{
    readonly TextEditor editor = new();
    Action<string>? changed;
    Insets padding = new(24, 8);
    Rect frame = null!;
    Rect content = null!;
    TextFieldMarks marks = null!;

    /// <summary>The text as it is shown, for its colour and size.</summary>
    public Label Label { get; private set; } = null!;

    /// <summary>Shown while the field is empty.</summary>
    public Label Placeholder { get; private set; } = null!;

    /// <summary>Setting another text tells the listeners.</summary>
    public string Text
    {
        get => editor.Text;
        set
        {
            if (editor.Text == value)
                return;
            SetTextWithoutNotify(value);
            App.Notify(changed, editor.Text);
        }
    }

    /// <summary>Long texts go on below; Enter still submits, with Shift it begins a new line.</summary>
    public bool IsMultiline
    {
        get => editor.TakesLines;
        set
        {
            editor.TakesLines = value;
            Label.Wraps = Placeholder.Wraps = value;
            Label.VerticalAlign = Placeholder.VerticalAlign = value ? Align.Start : Align.Center;
        }
    }

    /// <summary>The most characters that can be typed, each picture as one; 0 for any number.</summary>
    public int CharacterLimit { get => editor.Limit; set => editor.Limit = value; }

    public bool TakesOnlyDigits { get => editor.TakesOnlyDigits; set => editor.TakesOnlyDigits = value; }

    /// <summary>Letters that can't stay are gone before they are counted.</summary>
    public Func<string, string>? Tidies { get => editor.Tidies; set => editor.Tidies = value; }

    /// <summary>Sprite tags show as their pictures and are edited like one character.</summary>
    public bool HasSprites
    {
        get => editor.HasSprites;
        set => Label.HasSprites = editor.HasSprites = value;
    }

    public Align Align
    {
        get => Label.Align;
        set => Label.Align = Placeholder.Align = value;
    }

    /// <summary>Between the edges of the field and its text.</summary>
    public Insets Padding
    {
        get => padding;
        set
        {
            padding = value;
            frame.SizeDelta = new Vector2(-padding.Horizontal, -padding.Vertical);
            frame.Position = new Vector2(padding.Left - padding.Right, padding.Bottom - padding.Top) / 2;
            Node.Rect!.Invalidate();
        }
    }

    public override bool TakesFocus => true;

    /// <summary>The player pressed Enter. The edit has ended by then, so that a listener can begin the next one.</summary>
    public event Action<string>? Submitted;

    /// <summary>The keyboard has gone elsewhere, whatever the reason.</summary>
    public event Action<string>? EditEnded;

    /// <summary>For every change by the player or by <see cref="Text"/>.</summary>
    public void AddListener(Action<string> listener) => changed += listener;

    public void SetTextWithoutNotify(string text)
    {
        editor.Set(text);
        ShowText();
    }

    /// <summary>Takes the keyboard, with the caret behind the last character, or with all selected, so that the next one replaces it.</summary>
    public void Focus(bool selectsAll = false)
    {
        if (!Interactable || !IsShown)
            return;
        if (selectsAll)
            editor.SelectAll();
        else
            editor.MoveTo(editor.Text.Length, false);
        App.Pointer.SetFocus(this);
        ShowText();
    }

    /// <summary>At the caret, as if the player had typed it.</summary>
    public void Type(string text) => Edit(static (editor, typed) => editor.Insert(typed), text);

    /// <summary>As high as one line, as wide as its placeholder.</summary>
    public Vector2 Measure(float maxWidth) =>
        Placeholder.Measure(maxWidth - padding.Horizontal) with { Y = Label.FontSize * TextLayout.LineHeight }
        + new Vector2(padding.Horizontal, padding.Vertical);

    protected internal override Node Build()
    {
        var node = Node.WithRect(nameof(TextField));
        frame = AddStretched("Frame", node);
        frame.Node.AddComponent<Clip>();
        content = AddStretched("Content", frame);
        marks = content.Node.AddComponent<TextFieldMarks>();
        Placeholder = AddStretched("Placeholder", content).Node.AddComponent<Label>();
        // The caret stands beside it, not on its first character.
        Placeholder.Node.Rect!.SizeDelta = new Vector2(-4 * TextFieldMarks.CaretWidth, 0);
        Label = AddStretched("Text", content).Node.AddComponent<Label>();
        Label.IsRich = false;
        Label.HasEllipsis = Placeholder.HasEllipsis = true;
        Label.Wraps = Placeholder.Wraps = false;
        marks.Field = this;
        // A long text is scrolled past the edge with all that belongs to it.
        Label.ReachesOut = marks.ReachesOut = true;
        return node;
    }

    protected override void Wake() => Padding = padding;

    static Rect AddStretched(string name, Node parent)
    {
        var node = Node.WithRect(name);
        node.Rect!.AnchorMin = Vector2.Zero;
        node.Rect.AnchorMax = Vector2.One;
        parent.Add(node);
        return node.Rect;
    }
}

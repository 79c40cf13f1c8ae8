using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Timing;
using Lantern.Engine.Widgets;

namespace Lantern.Engine.Text;

/// <summary>
/// A field in which the player writes a text on one or several lines. While it has the focus, it gets the keyboard input. A press elsewhere,
/// Enter or Escape ends the edit. Input is handled in TextField.Editing.cs.
/// </summary>
public sealed partial class TextField : Control, IMeasured, IFrameStep
{
    readonly TextEditor editor = new();
    Action<string>? changed;
    Insets padding = new(24, 8);
    Rect viewport = null!;
    Rect content = null!;
    TextFieldMarks marks = null!;

    /// <summary>Shows the text. Use it to set colour and font size.</summary>
    public Label Label { get; private set; } = null!;

    /// <summary>Shown while the field is empty.</summary>
    public Label Placeholder { get; private set; } = null!;

    /// <summary>The text that the field contains. Setting a different text notifies the listeners.</summary>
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

    /// <summary>Whether the text can have several lines. Enter still submits it; Shift+Enter begins a new line.</summary>
    public bool IsMultiline
    {
        get => editor.IsMultiline;
        set
        {
            editor.IsMultiline = value;
            Label.Wraps = Placeholder.Wraps = value;
            Label.VerticalAlign = Placeholder.VerticalAlign = value ? Align.Start : Align.Center;
        }
    }

    /// <summary>Maximum number of characters that can be typed, with each picture counted as one; 0 = no limit.</summary>
    public int CharacterLimit { get => editor.MaxLength; set => editor.MaxLength = value; }

    public bool AcceptsOnlyDigits { get => editor.AcceptsOnlyDigits; set => editor.AcceptsOnlyDigits = value; }

    /// <summary>Cleans typed text before its length is checked.</summary>
    public Func<string, string>? TypingFilter { get => editor.TypingFilter; set => editor.TypingFilter = value; }

    /// <summary>Whether sprite tags show their pictures and are each edited like one character.</summary>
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

    /// <summary>Distance between the edges of the field and its text.</summary>
    public Insets Padding
    {
        get => padding;
        set
        {
            padding = value;
            viewport.SizeDelta = new Vector2(-padding.Horizontal, -padding.Vertical);
            viewport.Position = new Vector2(padding.Left - padding.Right, padding.Bottom - padding.Top) / 2;
            Node.Rect!.Invalidate();
        }
    }

    public override bool AcceptsFocus => true;

    /// <summary>Raised when the player presses Enter, after the edit has ended, so that a listener can begin another edit.</summary>
    public event Action<string>? Submitted;

    /// <summary>Raised when the field loses the focus, for whatever reason.</summary>
    public event Action<string>? EditEnded;

    /// <summary>Adds a listener for every change, by the player or through <see cref="Text"/>.</summary>
    public void AddListener(Action<string> listener) => changed += listener;

    public void SetTextWithoutNotify(string text)
    {
        editor.Set(text);
        ShowText();
    }

    /// <summary>Gives the field the focus. The caret is behind the last character, or everything is selected, so that typing replaces it.</summary>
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

    /// <summary>Inserts text at the caret, as if the player had typed it.</summary>
    public void Type(string text) => Edit(static (editor, typed) => editor.Insert(typed), text);

    /// <summary>Returns the height of one line and the width of the placeholder, with the padding.</summary>
    public Vector2 Measure(float maxWidth) =>
        Placeholder.Measure(maxWidth - padding.Horizontal) with { Y = Label.FontSize * TextLayout.LineHeight }
        + new Vector2(padding.Horizontal, padding.Vertical);

    protected internal override Node Build()
    {
        var node = Node.WithRect(nameof(TextField));
        viewport = AddStretched("Frame", node);
        viewport.Node.AddComponent<ClipToRect>();
        content = AddStretched("Content", viewport);
        marks = content.Node.AddComponent<TextFieldMarks>();
        Placeholder = AddStretched("Placeholder", content).Node.AddComponent<Label>();
        // Leave room for the caret, so that it isn't on the first character.
        Placeholder.Node.Rect!.SizeDelta = new Vector2(-4 * TextFieldMarks.CaretWidth, 0);
        Label = AddStretched("Text", content).Node.AddComponent<Label>();
        Label.IsRich = false;
        Label.HasEllipsis = Placeholder.HasEllipsis = true;
        Label.Wraps = Placeholder.Wraps = false;
        marks.Field = this;
        // A long text is scrolled beyond the edge, together with its marks.
        Label.OverflowsRect = marks.OverflowsRect = true;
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

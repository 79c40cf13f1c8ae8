using System.Numerics;
using Lantern.Engine.Input;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Text;

public sealed partial class TextField
{
    const double DoubleTapSeconds = 0.3;

    string composition = "";
    double pressedAt = double.NegativeInfinity;

    /// <summary>Range of the shown text that an input method is still composing.</summary>
    internal (int Start, int End) ComposedRange => (editor.SelectionStart, editor.SelectionStart + composition.Length);

    /// <summary>Selected range of the shown text; empty while an input method is composing.</summary>
    internal (int Start, int End) SelectedRange => composition == "" ? (editor.SelectionStart, editor.SelectionEnd) : default;

    internal int ShownCaret => composition == "" ? editor.Caret : ComposedRange.End;

    public void FrameStep()
    {
        if (!HasFocus)
            return;
        if (!Interactable)
        {
            App.Pointer.SetFocus(null);
            return;
        }
        if (App.Input.Typed != "")
            Type(App.Input.Typed);
        if (composition != App.Input.Composition)
        {
            composition = App.Input.Composition;
            ShowText();
        }
        else if (composition == "")
            foreach (var (key, withShift) in App.Input.Keys)
                if (HasFocus)
                    Press(key, withShift);
        if (!HasFocus)
            return;
        ScrollToCaret();
        marks.Blink();
    }

    protected internal override bool ContainsText => editor.Text != "" || composition != "";

    protected internal override void OnFocus()
    {
        Label.HasEllipsis = false;
        // In a number field, the first tap counts as a double tap. It selects the number, so that typing replaces it.
        if (AcceptsOnlyDigits)
            pressedAt = App.Clock.RealSeconds;
        ShowText();
    }

    protected internal override void OnBlur()
    {
        KeepComposition();
        Label.HasEllipsis = true;
        App.Input.Caret = null;
        editor.MoveTo(editor.Caret, false);
        content.Position = Vector2.Zero;
        ShowText();
        App.Notify(EditEnded, editor.Text);
    }

    protected internal override void OnPointerDown(Vector2 point)
    {
        if (!HasFocus)
            return;
        KeepComposition();
        var now = App.Clock.RealSeconds;
        if (now - pressedAt >= DoubleTapSeconds)
            MoveTo(point, selects: false);
        // A double tap selects a word, or everything if there is no word, such as behind the last full stop. A third tap selects everything.
        else if (AcceptsOnlyDigits || editor.HasSelection || !editor.SelectWord())
            editor.SelectAll();
        pressedAt = now;
        marks.ShowCaret();
    }

    protected internal override bool HandlesDrag(Vector2 movement) => HasFocus;

    protected internal override void OnDrag(Vector2 point, Vector2 movement) => MoveTo(point, selects: true);

    /// <summary>Adds the text that an input method was still composing, so that it isn't lost.</summary>
    void KeepComposition()
    {
        if (composition == "")
            return;
        var unfinished = composition;
        composition = "";
        App.Input.Compose("");
        App.Input.IsCompositionOver = true;
        Type(unfinished);
    }

    void MoveTo(Vector2 point, bool selects)
    {
        if (Matrix3x2.Invert(Label.Node.World, out var inverse))
            editor.MoveTo(Label.IndexAt(Vector2.Transform(point, inverse)), selects);
        marks.ShowCaret();
    }

    void Press(Key key, bool withShift)
    {
        switch (key)
        {
            case Key.Enter when IsMultiline && withShift:
                Type("\n");
                break;
            case Key.Enter:
                App.Pointer.SetFocus(null);
                App.Notify(Submitted, editor.Text);
                break;
            case Key.Escape:
                App.Pointer.SetFocus(null);
                break;
            case Key.Backspace:
                Edit(static (editor, direction) => editor.Delete(direction), -1);
                break;
            case Key.Delete:
                Edit(static (editor, direction) => editor.Delete(direction), 1);
                break;
            case Key.Paste:
                Type(App.Device.Clipboard);
                break;
            case Key.Copy or Key.Cut when editor.HasSelection:
                App.Device.Clipboard = editor.SelectedText;
                if (key == Key.Cut)
                    Edit(static (editor, direction) => editor.Delete(direction), -1);
                break;
            case Key.SelectAll:
                editor.SelectAll();
                break;
            default:
                MoveCaret(key, withShift);
                break;
        }
        marks.ShowCaret();
    }

    void MoveCaret(Key key, bool selects)
    {
        var line = Label.LineOf(editor.Caret);
        switch (key)
        {
            case Key.Left or Key.Right:
                editor.Move(key == Key.Left != Label.IsLeftwards(editor.Caret) ? -1 : 1, selects);
                break;
            case Key.Home:
                editor.MoveTo(Label.LineStart(line), selects);
                break;
            case Key.End:
                editor.MoveTo(Label.LineEnd(line), selects);
                break;
            case Key.Up or Key.Down:
                var (lower, height) = Label.CaretAt(editor.Caret);
                var middle = lower + new Vector2(0, height / 2);
                editor.MoveTo(Label.IndexAt(middle + new Vector2(0, key == Key.Up ? height : -height)), selects);
                break;
        }
    }

    void Edit<T>(Action<TextEditor, T> change, T value)
    {
        var before = editor.Text;
        change(editor, value);
        ShowText();
        if (editor.Text != before)
            App.Notify(changed, editor.Text);
    }

    void ShowText()
    {
        Label.Text = composition == ""
            ? editor.Text
            : string.Concat(editor.Text.AsSpan(0, editor.SelectionStart), composition, editor.Text.AsSpan(editor.SelectionEnd));
        Placeholder.Node.Active = Label.Text == "";
        marks.ShowCaret();
    }

    /// <summary>Scrolls a text that is too long until the caret is visible, and reports the caret's position for the input method.</summary>
    void ScrollToCaret()
    {
        // The field has just been shown and isn't laid out yet.
        if (viewport.Size.Y <= 0)
            return;
        var (lower, height) = Label.CaretAt(ShownCaret);
        var (min, max) = Label.TextBounds;
        var halfSize = viewport.Size / 2;
        var scroll = content.Position;
        content.Position = new Vector2(
            Scroll(scroll.X, halfSize.X, min.X, max.X + TextFieldMarks.CaretWidth, lower.X, lower.X + TextFieldMarks.CaretWidth),
            Scroll(scroll.Y, halfSize.Y, min.Y, max.Y, lower.Y, lower.Y + height));
        if (Node.GetComponentInParent<Canvas>() is not { } canvas)
            return;
        var corner = canvas.ToScreen(Vector2.Transform(lower + new Vector2(0, height), Label.Node.World));
        App.Input.Caret = new Caret(corner, height * canvas.PixelsPerUnit);
    }

    /// <summary>Returns the scroll position along one axis: 0 if the text fits, otherwise one that shows the caret and leaves no gap at the ends.</summary>
    static float Scroll(float scroll, float halfLength, float textMin, float textMax, float caretMin, float caretMax)
    {
        if (textMax - textMin <= halfLength * 2)
            return 0;
        scroll = Math.Clamp(scroll, halfLength - textMax, -halfLength - textMin);
        return Math.Clamp(scroll, -halfLength - caretMin, Math.Max(-halfLength - caretMin, halfLength - caretMax));
    }
}

/*
 * Lays out text fields in a column, and in derived scenes selects or composes text in one of them.
 * Both call the base Build first, focus FilledField and move its cursor with key presses, as a
 * player would.
 */
using Lantern.Engine.Input;
using Lantern.Engine.Timing;

namespace Lantern.Gallery.Scenes;

/// <summary>Text fields that are empty, filled, centred or of several lines.</summary>
public class TextFields : GalleryScene
{
    /// <summary>
    /// Stays null until Build has run, so derived scenes must call base.Build before they use it.
    /// </summary>
    protected TextField FilledField { get; private set; } = null!;

    public override void Build(Node canvas)
    {
        FilledField = Field("请输入...", "今晚八点公会副本");
        var notice = Field("公告", "今晚八点公会副本,迟到的罚酒三杯。 The quick brown fox jumps over the lazy dog.\n带好回春丹\n阿九");
        notice.IsMultiline = true;
        notice.Padding = new Insets(24, 16);
        var count = Field("", "128");
        count.Align = Align.Center;
        canvas.Add(Column(
            Title("邮件"),
            Field("请输入..."),
            FilledField,
            Field("请输入...", "一段很长的文字，长到一行放不下，所以只能看到开头的部分，其余的要移动光标才能看到。"),
            Row(count.Width(200), Text("数量").GrowX()),
            notice.Height(200)).Padding(24).Background(Theme.Panel).Stretch(new Insets(20, 20, 20, 900)));
    }

    static TextField Field(string placeholder, string text = "")
    {
        var field = TextField(placeholder);
        field.Text = text;
        return field;
    }
}

/// <summary>A text field with a selected part.</summary>
public sealed class TextFieldSelection : TextFields
{
    public override void Build(Node canvas)
    {
        base.Build(canvas);
        FilledField.Focus();
        // Four steps back from the end of the eight characters, with shift held, select the second
        // half, 公会副本.
        for (var i = 0; i < 4; i++)
            canvas.App.Input.PressKey(Key.Left, withShift: true);
    }
}

/// <summary>A text field in which an input method is composing a word, in the middle of the text.</summary>
public sealed class TextFieldComposition : TextFields
{
    public override void Build(Node canvas)
    {
        base.Build(canvas);
        FilledField.Focus();
        // Without shift the cursor only moves, and ends up between the fourth and fifth character.
        for (var i = 0; i < 4; i++)
            canvas.App.Input.PressKey(Key.Left);
        FilledField.StartRoutine(Compose());
    }

    IEnumerator<Wait> Compose()
    {
        // Waits for the end of the frame, so that composing begins only after Build has finished
        // and the field has its focus and cursor.
        yield return Wait.EndOfFrame;
        FilledField.App.Input.Compose("gong hui");
    }
}

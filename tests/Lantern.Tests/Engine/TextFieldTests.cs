/*
 * Drives a text field through simulated keys, typing, composition and pointer input, then checks
 * its text, events, focus, caret and clipboard. The constructor places a 400 by 80 field on a
 * canvas and records its events in one list; xUnit creates a new instance per test, so none of
 * this carries over. Calls on App.Input take effect when a frame is stepped, which Type, Press and
 * Tap do themselves. Tests that call App.Input directly must step the app before they assert.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Input;

namespace Lantern.Tests.Engine;

public sealed class TextFieldTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly TextField field;
    readonly List<string> events = [];

    public TextFieldTests()
    {
        field = game.Scene.Add<Canvas>().Node.Add<TextField>();
        field.Node.Rect!.SizeDelta = new Vector2(400, 80);
        field.AddListener(text => events.Add("changed " + text));
        field.Submitted += text => events.Add("submitted " + text);
        field.EditEnded += text => events.Add("ended " + text);
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    void Type(string text)
    {
        game.App.Input.Type(text);
        game.Frame();
    }

    void Press(Key key, bool withShift = false)
    {
        game.App.Input.PressKey(key, withShift);
        game.Frame();
    }

    /// <summary>
    /// Takes an offset from the field's centre, which lies at pixel (540, 960), with y pointing up;
    /// screen y points down, hence 960 - y. Tap(0, 300) therefore presses at y = 660, well outside
    /// the field. Press and release get a frame each.
    /// </summary>
    void Tap(float x, float y)
    {
        game.App.Input.MovePointer(new Vector2(540 + x, 960 - y));
        game.App.Input.Press();
        game.Frame();
        game.App.Input.Release();
        game.Frame();
    }

    [Fact]
    public void Edit_reports_each_change_then_its_end_then_the_submission()
    {
        // The field has no focus yet, so this text must leave no event. The same goes for the text
        // typed after Enter, which ends the edit.
        Type("lost");
        Tap(0, 0);
        Type("青");
        Type("松");
        Press(Key.Enter);
        Type("lost");
        Assert.Equal(["changed 青", "changed 青松", "ended 青松", "submitted 青松"], events);

        events.Clear();
        // The silent setter adds no event, while assigning Text reports "changed 4" even without
        // focus. Leaving by a tap elsewhere ends the edit but doesn't submit it.
        field.SetTextWithoutNotify("3");
        field.Text = "4";
        Tap(0, 0);
        Tap(0, 300);
        Assert.Equal(["changed 4", "ended 4"], events);
        Assert.Null(game.App.Input.Caret);

        // A press on the world behind the interface only ends the edit. If the field is empty, the world gets the press too.
        foreach (var text in (string[])["4", ""])
        {
            field.Text = text;
            field.Focus();
            // The pointer still rests where Tap(0, 300) left it, so this press misses the field.
            game.App.Input.Press();
            game.Frame();
            Assert.Equal((text != "", false), (game.App.Pointer.IsHeldByInterface, field.HasFocus));
            game.App.Input.Release();
            game.Frame();
        }

        field.Text = "4";
        field.Focus();
        Type("5");
        // Disabling the field in the middle of an edit takes its focus, so the "6" is dropped.
        field.Interactable = false;
        Type("6");
        Assert.Equal("45", field.Text);
        Assert.False(field.HasFocus);
    }

    [Fact]
    public void Typing_keys_and_taps_in_a_long_frame_are_handled_in_order()
    {
        field.Text = "ab";
        field.Focus();
        // All of this is queued before a single step. Backspace turns "ab" into "a", "c" makes it
        // "ac", and only then does the press in the screen corner take the focus. Handling the
        // pointer first would lose the typing.
        game.App.Input.PressKey(Key.Backspace);
        game.App.Input.Type("c");
        game.App.Input.MovePointer(Vector2.Zero);
        game.App.Input.Press();
        game.App.Input.Release();
        game.Run(0.1);
        Assert.Equal(("ac", false), (field.Text, field.HasFocus));

        // The player holds a button, types and then releases it.
        var sent = "";
        var send = Node.WithRect("Send").AddComponent<Button>();
        send.Node.SetParent(field.Node.Parent);
        send.Node.Rect!.Position = new Vector2(0, 300);
        send.AddListener(() => sent = field.Text);
        game.Frame();
        game.App.Input.MovePointer(new Vector2(540, 960 - 300));
        game.App.Input.Press();
        game.Frame();
        // Focus is set while the button is still held. The "d" must reach the field before the
        // release clicks the button, or the listener would read "ac".
        field.Focus();
        game.App.Input.Type("d");
        game.App.Input.Release();
        game.Run(0.1);
        Assert.Equal("acd", sent);
    }

    [Fact]
    public void Combined_characters_and_sprites_are_edited_as_one_character()
    {
        // Family is three emoji bound by zero-width joiners and Accented is an "e" with a
        // combining accent, so each spans several chars but counts as one step for the caret.
        const string Family = "👨‍👩‍👧", Accented = "e\u0301";
        field.HasSprites = true;
        field.Text = "a" + Family + Accented + "<sprite=3>";
        field.Focus();
        // One Backspace removes the whole sprite tag. Left then passes the accented letter, and
        // Shift+Left selects the family, which "b" replaces. Delete finally takes the letter
        // together with its accent.
        Press(Key.Backspace);
        Assert.Equal("a" + Family + Accented, field.Text);
        Press(Key.Left);
        Press(Key.Left, withShift: true);
        Press(Key.Copy);
        Assert.Equal(Family, game.App.Device.Clipboard);
        Type("b");
        Press(Key.Delete);
        Assert.Equal("ab", field.Text);
    }

    [Fact]
    public void Typed_and_pasted_text_follows_the_limits_of_the_field()
    {
        field.CharacterLimit = 4;
        field.Focus();
        // The line break and the tab become one space each. With "b" that makes 3 chars; the emoji
        // needs two more and would exceed 4, so the paste is cut there, and the "c" behind it goes
        // too.
        game.App.Device.Clipboard = "\r\n\tb😀c";
        Press(Key.Paste);
        Assert.Equal("  b", field.Text);
        Press(Key.SelectAll);
        field.AcceptsOnlyDigits = true;
        // The full-width digit becomes a plain 1 and other characters are removed before the limit
        // applies: 123456 is left and cut to 1234.
        Type("-１2.x3456");
        Assert.Equal("1234", field.Text);

        // A tap on a number selects it, so that typing replaces it.
        Tap(0, 300);
        Tap(0, 0);
        Type("7");
        // Only the tap that begins the edit selects the number, so the second digit is appended.
        Type("8");
        Assert.Equal("78", field.Text);
        field.AcceptsOnlyDigits = false;
        // The filter runs on each typed piece before the limit: "a " gives "a" and "b cd" gives
        // "bcd", exactly 4 chars.
        field.TypingFilter = static typed => typed.Replace(" ", "", StringComparison.Ordinal);
        Press(Key.SelectAll);
        Type("a ");
        Type("b cd");
        Assert.Equal("abcd", field.Text);
    }

    [Fact]
    public void Input_method_composes_text_at_the_caret_and_receives_the_keys()
    {
        field.Text = "你吗";
        field.Focus();
        Press(Key.Left);
        var before = game.App.Input.Caret!.Value.UpperLeft.X;
        // Composed text shows in the label at the caret but stays out of Text until it is
        // committed. Backspace meanwhile belongs to the input method and must not delete 你.
        game.App.Input.Compose("hao");
        game.Frame();
        Press(Key.Backspace);
        Assert.Equal("你hao吗", field.Label.Text);
        Assert.Equal("你吗", field.Text);
        Assert.True(game.App.Input.Caret!.Value.UpperLeft.X > before);
        Type("好");
        Assert.Equal("你好吗", field.Text);
        Assert.Equal("你好吗", field.Label.Text);
        game.App.Input.Compose("ya");
        game.Frame();
        // A tap during composition first commits "ya" at the old caret and then moves the caret to
        // the start of the text. That is why "ma", committed by the loss of focus, ends up in
        // front.
        Tap(-176, 0);
        Assert.Equal("你好ya吗", field.Text);
        game.App.Input.Compose("ma");
        game.Frame();
        game.App.Pointer.SetFocus(null);
        Assert.Equal("ma你好ya吗", field.Text);
    }

    [Fact]
    public void Pointer_selects_across_lines_and_long_text_scrolls_to_the_caret()
    {
        field.IsMultiline = true;
        field.Node.Rect!.SizeDelta = new Vector2(400, 96);
        field.Text = "一二三四五\n六七八九十\n甲乙丙丁";
        game.Frame();
        // The drag begins at the left of the first line, 30 above the centre, and ends 20 below it
        // on the second line, behind its second character. The cut comes while the pointer is
        // still held.
        game.App.Input.MovePointer(new Vector2(540 - 170, 960 - 30));
        game.App.Input.Press();
        game.Frame();
        game.App.Input.MovePointer(new Vector2(540 - 176 + 56, 960 + 20));
        game.Frame();
        Press(Key.Cut);
        Assert.Equal("一二三四五\n六七", game.App.Device.Clipboard);
        game.App.Input.Release();

        field.Text = "一\n二\n三\n四\n五";
        field.Focus();
        game.Frame();
        var caret = game.App.Input.Caret!.Value;
        // The field is 96 high, so it covers 48 on either side of 960. UpperLeft is the caret's
        // top, so its height is taken off the lower bound to keep all of it inside.
        Assert.InRange(caret.UpperLeft.Y, 960 - 48, 960 + 48 - caret.Height);
        // Focus put the caret at the end of the fifth line; Up and Home bring it to the start of
        // the fourth.
        Press(Key.Up);
        Press(Key.Home);
        Type("x");
        Assert.Equal("一\n二\n三\nx四\n五", field.Text);

        // A double tap selects a word, a third tap the whole text.
        field.IsMultiline = false;
        field.Text = "一二 三四,五六";
        // The pause keeps the coming taps from being counted together with earlier pointer input.
        game.Run(0.5);
        Tap(-84, 0);
        Tap(-84, 0);
        Press(Key.Copy);
        Assert.Equal("三四", game.App.Device.Clipboard);
        Tap(-84, 0);
        Press(Key.Copy);
        Assert.Equal(field.Text, game.App.Device.Clipboard);

        // Where there is no word, the double tap already selects the whole text.
        field.Text = "五六!";
        game.Run(0.5);
        Tap(150, 0);
        Tap(150, 0);
        Press(Key.Copy);
        Assert.Equal(field.Text, game.App.Device.Clipboard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void End_of_a_very_long_text_is_drawn_with_the_caret(bool isMultiline)
    {
        const int Length = 300;
        var list = new DrawList(new Atlas());
        field.IsMultiline = isMultiline;
        field.Focus();
        Type(new string('灯', Length));
        list.Update(game.App);
        // 301 quads are one per character and one for the caret, so text cut off at the end would
        // show up in the count.
        Assert.Equal(Length + 1, list.QuadCount);
    }

    [Fact]
    public void Caret_moves_in_visual_order_in_right_to_left_text()
    {
        Tap(0, 0);
        Type("שלום");
        // In right-to-left text the end lies on the left, so Home moves the caret to a larger x.
        // Left then steps forward past the first letter, and the typed one becomes the second.
        var end = game.App.Input.Caret!.Value.UpperLeft.X;
        Press(Key.Home);
        Assert.True(game.App.Input.Caret!.Value.UpperLeft.X > end + 20);
        Press(Key.Left);
        Type("ב");
        Assert.Equal("שבלום", field.Text);
        game.Run(1);
        // A tap to the left of the text puts the caret at its logical end, so the letter is
        // appended. The second of waiting before it keeps it a single tap.
        Tap(-190, 0);
        Type("ם");
        Assert.Equal("שבלוםם", field.Text);
        Press(Key.SelectAll);
        Press(Key.Copy);
        Assert.Equal("שבלוםם", game.Device.Clipboard);
    }
}

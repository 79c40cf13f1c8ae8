using System.Numerics;

namespace Lantern.Engine.Input;

/// <summary>
/// The player's pointer and keyboard input of the current frame. A window or a test feeds it events, and views read it. A frame gets at most one
/// press and release at one position, then text, then keys. Later events wait for the next frame, so that long frames lose or reorder no input.
/// </summary>
public sealed class InputState
{
    readonly Queue<InputEvent> pendingEvents = [];
    readonly List<(Key Key, bool WithShift)> keys = [];

    enum Kind
    {
        Move,
        Press,
        Release,
        Cancel,
        Scroll,
        Type,
        Compose,
        Key,
    }

    /// <summary>Position in screen pixels from the upper left, y down.</summary>
    public Vector2 Pointer { get; private set; }

    public bool IsPointerHeld { get; private set; }
    public bool WasPressed { get; private set; }
    public bool WasReleased { get; private set; }

    /// <summary>Movement of the wheel in notches; positive is away from the player.</summary>
    public float Wheel { get; private set; }

    /// <summary>Text entered in this frame, by keyboard or through an input method (the system's tool for typing Chinese and similar scripts).</summary>
    public string Typed { get; private set; } = "";

    /// <summary>Text that an input method is still composing. It is shown at the caret but isn't part of the field's text yet.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>Set by a text field that has added the unfinished composition to its text. The window then resets the input method.</summary>
    public bool IsCompositionOver { get; set; }

    public ReadOnlyList<(Key Key, bool WithShift)> Keys => new(keys);

    /// <summary>
    /// The caret of the text field that is being edited; null if there is none. Text input is only on while there is a caret, and an input method
    /// shows the characters that it suggests next to the caret.
    /// </summary>
    public Caret? Caret { get; set; }

    public void MovePointer(Vector2 position) => pendingEvents.Enqueue(new(Kind.Move) { Position = position });

    public void Press() => pendingEvents.Enqueue(new(Kind.Press));

    public void Release() => pendingEvents.Enqueue(new(Kind.Release));

    /// <summary>Ends the press without a release, so that it neither clicks nor goes on.</summary>
    public void CancelPress() => pendingEvents.Enqueue(new(Kind.Cancel));

    public void Scroll(float notches) => pendingEvents.Enqueue(new(Kind.Scroll) { Position = new(0, notches) });

    public void Type(string text) => pendingEvents.Enqueue(new(Kind.Type) { Text = text });

    public void Compose(string text) => pendingEvents.Enqueue(new(Kind.Compose) { Text = text });

    public void PressKey(Key key, bool withShift = false) => pendingEvents.Enqueue(new(Kind.Key) { Key = key, WithShift = withShift });

    internal void BeginFrame()
    {
        while (pendingEvents.TryPeek(out var next) && !IsForNextFrame(next))
            Apply(pendingEvents.Dequeue());
    }

    internal void EndFrame()
    {
        WasPressed = false;
        WasReleased = false;
        Wheel = 0;
        Typed = "";
        keys.Clear();
    }

    bool IsForNextFrame(in InputEvent next) => next.Kind switch
    {
        Kind.Press => WasPressed || WasReleased || Typed != "" || keys.Count > 0,
        Kind.Release => Typed != "" || keys.Count > 0,
        Kind.Move => (WasPressed || WasReleased) && next.Position != Pointer,
        Kind.Type or Kind.Compose => keys.Count > 0,
        _ => false,
    };

    void Apply(in InputEvent next)
    {
        switch (next.Kind)
        {
            case Kind.Move:
                Pointer = next.Position;
                break;
            case Kind.Press:
                IsPointerHeld = WasPressed = true;
                break;
            case Kind.Release:
                WasReleased |= IsPointerHeld;
                IsPointerHeld = false;
                break;
            case Kind.Cancel:
                IsPointerHeld = false;
                break;
            case Kind.Scroll:
                Wheel += next.Position.Y;
                break;
            case Kind.Type:
                Typed += next.Text;
                Composition = "";
                break;
            case Kind.Compose:
                Composition = next.Text;
                break;
            case Kind.Key:
                keys.Add((next.Key, next.WithShift));
                break;
        }
    }

    readonly record struct InputEvent(Kind Kind)
    {
        public Vector2 Position { get; init; }
        public string Text { get; init; } = "";
        public Key Key { get; init; }
        public bool WithShift { get; init; }
    }
}

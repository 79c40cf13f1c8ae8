using System.Numerics;

namespace Lantern.Engine.Input;

/// <summary>
/// What the player's pointer and keyboard did since the last frame. A window feeds it, a test too; views read it. A press
/// and a release at the same place may fall into one frame, then text, then keys; whatever follows waits for the next one, so that in a
/// long frame nothing is lost, lands elsewhere or changes places.
/// </summary>
public sealed class InputState
{
    readonly Queue<Happening> waiting = [];
    readonly List<(Key Key, bool WithShift)> keys = [];

    enum Kind
    {
        Move,
        Press,
        Release,
        Scroll,
        Type,
        Compose,
        Key,
    }

    /// <summary>Screen pixels from the upper left, y down.</summary>
    public Vector2 Pointer { get; private set; }

    public bool IsHeld { get; private set; }
    public bool WasPressed { get; private set; }
    public bool WasReleased { get; private set; }

    /// <summary>Notches of the wheel, away from the player counted up.</summary>
    public float Wheel { get; private set; }

    /// <summary>Finished text, from the keyboard or an input method.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>Text that an input method is still putting together, shown at the caret but not part of the field yet.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>Somebody has taken the composed text as it was: the input method begins anew.</summary>
    public bool IsCompositionOver { get; set; }

    public ReadOnlyList<(Key Key, bool WithShift)> Keys => new(keys);

    /// <summary>
    /// Set by the text field that is being edited, in screen pixels: text is only taken in while there is a caret, and an input
    /// method opens its candidates beside it.
    /// </summary>
    public Caret? Caret { get; set; }

    public void MovePointer(Vector2 position) => waiting.Enqueue(new(Kind.Move) { Place = position });

    public void Press() => waiting.Enqueue(new(Kind.Press));

    public void Release() => waiting.Enqueue(new(Kind.Release));

    public void Scroll(float notches) => waiting.Enqueue(new(Kind.Scroll) { Place = new(0, notches) });

    public void Type(string text) => waiting.Enqueue(new(Kind.Type) { Text = text });

    public void Compose(string text) => waiting.Enqueue(new(Kind.Compose) { Text = text });

    public void PressKey(Key key, bool withShift = false) => waiting.Enqueue(new(Kind.Key) { Key = key, WithShift = withShift });

    internal void BeginFrame()
    {
        while (waiting.TryPeek(out var next) && !IsForNextFrame(next))
            Take(waiting.Dequeue());
    }

    internal void EndFrame()
    {
        WasPressed = false;
        WasReleased = false;
        Wheel = 0;
        Typed = "";
        keys.Clear();
    }

    bool IsForNextFrame(in Happening next) => next.Kind switch
    {
        Kind.Press => WasPressed || WasReleased || Typed != "" || keys.Count > 0,
        Kind.Move => (WasPressed || WasReleased) && next.Place != Pointer,
        Kind.Type or Kind.Compose => keys.Count > 0,
        _ => false,
    };

    void Take(in Happening next)
    {
        switch (next.Kind)
        {
            case Kind.Move:
                Pointer = next.Place;
                break;
            case Kind.Press:
                IsHeld = WasPressed = true;
                break;
            case Kind.Release:
                WasReleased |= IsHeld;
                IsHeld = false;
                break;
            case Kind.Scroll:
                Wheel += next.Place.Y;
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

    readonly record struct Happening(Kind Kind)
    {
        public Vector2 Place { get; init; }
        public string Text { get; init; } = "";
        public Key Key { get; init; }
        public bool WithShift { get; init; }
    }
}

using System.Numerics;

namespace Lantern.Engine.Input;

/// <summary>
/// What the player's pointer and keyboard did since the last frame. A window feeds it, a test too; views read it. A press
/// and a release may fall into one frame, in that order.
/// </summary>
public sealed class InputState
{
    readonly List<(Key Key, bool WithShift)> keys = [];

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

    public void MovePointer(Vector2 position) => Pointer = position;

    public void Press()
    {
        IsHeld = true;
        WasPressed = true;
    }

    public void Release()
    {
        if (!IsHeld)
            return;
        IsHeld = false;
        WasReleased = true;
    }

    public void Scroll(float notches) => Wheel += notches;

    public void Type(string text)
    {
        Typed += text;
        Composition = "";
    }

    public void Compose(string text) => Composition = text;

    public void PressKey(Key key, bool withShift = false) => keys.Add((key, withShift));

    internal void EndFrame()
    {
        WasPressed = false;
        WasReleased = false;
        Wheel = 0;
        Typed = "";
        keys.Clear();
    }
}

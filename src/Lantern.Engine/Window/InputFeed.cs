using System.Numerics;
using System.Runtime.InteropServices;
using Lantern.Engine.Device;
using Lantern.Engine.Input;

namespace Lantern.Engine.Window;

/// <summary>
/// Passes the player's input to the program event by event, so that a tap shorter than a frame isn't lost. Text input is only on while a text field
/// is edited.
/// </summary>
sealed unsafe class InputFeed : IDisposable
{
    /// <summary>SDL flags of the modifier keys, each for the left and the right key.</summary>
    const int Shift = 0x3, Control = 0xC0, Alt = 0x300, Command = 0xC00;

    /// <summary>Code of the first letter that isn't Latin: the Greek alphabet begins here.</summary>
    const int FirstOtherLetter = 0x370;

    readonly GCHandle self;
    Caret? caret;
    bool hasWindowChanged;

    public InputFeed()
    {
        self = GCHandle.Alloc(this);
        Sdl.AddWatcher(&Watch, GCHandle.ToIntPtr(self));
        Sdl.StopTextInput();
    }

    /// <summary>The input of the program that the window shows.</summary>
    public InputState? Target { get; set; }

    /// <summary>
    /// Returns whether the window has changed since the last call (it was uncovered, moved or resized), so that it may have lost its content.
    /// </summary>
    public bool TakeWindowChange()
    {
        var hasChanged = hasWindowChanged;
        hasWindowChanged = false;
        return hasChanged;
    }

    /// <summary>Turns text input on or off to match the program's caret.</summary>
    public void RefreshTextInput()
    {
        if (Target is { IsCompositionOver: true })
            StopTextInput();
        if (caret == Target?.Caret)
            return;
        caret = Target?.Caret;
        if (caret is { } current)
            Sdl.StartTextInput(current);
        else
            StopTextInput();
    }

    void StopTextInput()
    {
        caret = null;
        Sdl.StopTextInput();
        if (Target is not { } input)
            return;
        input.Compose("");
        input.IsCompositionOver = false;
    }

    public void Dispose()
    {
        Sdl.RemoveWatcher(&Watch, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly]
    static int Watch(nint state, SdlEvent* sdlEvent)
    {
        if (GCHandle.FromIntPtr(state).Target is not InputFeed feed)
            return 0;
        feed.hasWindowChanged |= sdlEvent->Type == SdlEvent.WindowChange;
        if (feed.Target is { } input)
            Forward(input, sdlEvent);
        return 0;
    }

    static void Forward(InputState input, SdlEvent* sdlEvent)
    {
        switch (sdlEvent->Type)
        {
            // The release won't arrive here any more.
            case SdlEvent.WindowChange when sdlEvent->Change is SdlEvent.Hidden or SdlEvent.Minimized:
                input.CancelPress();
                break;
            case SdlEvent.MouseMotion:
                input.MovePointer(new Vector2(sdlEvent->X, sdlEvent->Y));
                break;
            case SdlEvent.MouseDown when sdlEvent->Button == 1:
                input.MovePointer(new Vector2(sdlEvent->X, sdlEvent->Y));
                input.Press();
                break;
            case SdlEvent.MouseUp when sdlEvent->Button == 1:
                input.MovePointer(new Vector2(sdlEvent->X, sdlEvent->Y));
                input.Release();
                break;
            case SdlEvent.MouseWheel:
                input.Scroll(sdlEvent->WheelY);
                break;
            case SdlEvent.TextInput when !IsCommand(Sdl.HeldModifiers()):
                input.Type(Marshal.PtrToStringUTF8((nint)sdlEvent->Text)!);
                break;
            case SdlEvent.TextEditing:
                input.Compose(Marshal.PtrToStringUTF8((nint)sdlEvent->Text)!);
                break;
            case SdlEvent.LongTextEditing:
                input.Compose(Marshal.PtrToStringUTF8(sdlEvent->LongText) ?? "");
                Sdl.Free(sdlEvent->LongText);
                break;
            // However long they are held, Escape closes one view and Enter submits one text.
            case SdlEvent.KeyDown when FindKey(sdlEvent->KeyCode, sdlEvent->Scancode, sdlEvent->KeyModifiers) is { } key
                && (sdlEvent->KeyRepeat == 0 || key is not (Key.Escape or Key.Enter)):
                input.PressKey(key, (sdlEvent->KeyModifiers & Shift) != 0);
                break;
        }
    }

    /// <summary>Returns whether a letter key is a shortcut with these modifiers. With Alt it isn't, because that types a character on many keyboards.</summary>
    static bool IsCommand(int modifiers) => (modifiers & (OperatingSystem.IsMacOS() ? Command : Control)) != 0 && (modifiers & Alt) == 0;

    static Key? FindKey(int code, int scancode, int modifiers)
    {
        // The code of a key that types no character is its scancode plus this bit.
        const int Named = 1 << 30;
        const int ScancodeOfA = 4, ScancodeOfZ = 29;
        var isCommand = IsCommand(modifiers);
        // With other alphabets, such as the Russian one, shortcuts are on the keys where the Latin letters would be.
        if (code is >= FirstOtherLetter and < Named && scancode is >= ScancodeOfA and <= ScancodeOfZ)
            code = 'a' + scancode - ScancodeOfA;
        return code switch
        {
            '\r' or Named + 88 => Key.Enter,
            27 => Key.Escape,
            '\b' => Key.Backspace,
            '\t' => Key.Tab,
            127 => Key.Delete,
            Named + 74 => Key.Home,
            Named + 77 => Key.End,
            Named + 79 => Key.Right,
            Named + 80 => Key.Left,
            Named + 81 => Key.Down,
            Named + 82 => Key.Up,
            'a' when isCommand => Key.SelectAll,
            'c' when isCommand => Key.Copy,
            'x' when isCommand => Key.Cut,
            'v' when isCommand => Key.Paste,
            _ => null,
        };
    }
}

using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;

namespace Lantern.Engine.Device;

/// <summary>SDL functions for the window and its input.</summary>
static unsafe partial class Sdl
{
    /// <summary>Returns the area of each screen that taskbars and panels leave free. Screens for which it is unknown are left out.</summary>
    public static List<Rectangle> UsableScreenAreas()
    {
        var screens = new List<Rectangle>();
        for (var display = 0; display < SDL_GetNumVideoDisplays(); display++)
        {
            SdlRect usableArea;
            if (SDL_GetDisplayUsableBounds(display, &usableArea) == 0)
                screens.Add(new(usableArea.X, usableArea.Y, usableArea.Width, usableArea.Height));
        }
        return screens;
    }

    /// <summary>Sets an SDL option. It applies to windows created afterwards.</summary>
    public static void SetHint(string name, string value) => Try(0, () => SDL_SetHint(name, value));

    /// <summary>Returns whether there is a real screen. Without one, SDL may choose a driver that only draws into memory.</summary>
    public static bool HasScreen() => Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver()) is not ("offscreen" or "dummy");

    /// <summary>Shows an error in a message box of the system, for when there is no window. Returns when the player has closed it.</summary>
    public static void ShowMessageBox(string title, string text)
    {
        const uint Error = 0x10;
        Try(0, () => SDL_ShowSimpleMessageBox(Error, title, text, 0));
    }

    /// <summary>Returns whether the window is neither hidden nor minimised. Other windows may still cover it.</summary>
    public static bool IsOnScreen(nint window)
    {
        const uint Hidden = 0x8, Minimised = 0x40;
        return (SDL_GetWindowFlags(window) & (Hidden | Minimised)) == 0;
    }

    /// <summary>Returns the width of the window's left border and the height of its title bar; 0 if they are unknown.</summary>
    public static Point FrameOffset(nint window)
    {
        int top, left, bottom, right;
        return SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right) == 0 ? new(left, top) : Point.Zero;
    }

    /// <summary>Turns text input on, and shows the characters suggested by the input method next to the caret.</summary>
    public static void StartTextInput(Input.Caret caret)
    {
        var bounds = new SdlRect((int)caret.UpperLeft.X, (int)caret.UpperLeft.Y, 2, (int)caret.Height);
        SDL_SetTextInputRect(&bounds);
        if (SDL_IsTextInputActive() == 0)
            SDL_StartTextInput();
    }

    public static void StopTextInput() => SDL_StopTextInput();

    /// <summary>Returns the modifier keys that are held down now, as SDL flags.</summary>
    public static int HeldModifiers() => SDL_GetModState();

    /// <summary>Adds a function that SDL calls for every event, in order, while the window's loop collects the events.</summary>
    public static void AddWatcher(delegate* unmanaged<nint, SdlEvent*, int> watcher, nint state) => SDL_AddEventWatch(watcher, state);

    public static void RemoveWatcher(delegate* unmanaged<nint, SdlEvent*, int> watcher, nint state) => SDL_DelEventWatch(watcher, state);

    public static void Free(nint memory) => SDL_free(memory);

    [LibraryImport(Library)]
    private static partial int SDL_GetNumVideoDisplays();

    [LibraryImport(Library)]
    private static partial int SDL_GetDisplayUsableBounds(int display, SdlRect* bounds);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_SetHint(string name, string value);

    [LibraryImport(Library)]
    private static partial nint SDL_GetCurrentVideoDriver();

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_ShowSimpleMessageBox(uint flags, string title, string message, nint window);

    [LibraryImport(Library)]
    private static partial uint SDL_GetWindowFlags(nint window);

    [LibraryImport(Library)]
    private static partial int SDL_GetWindowBordersSize(nint window, int* top, int* left, int* bottom, int* right);

    [LibraryImport(Library)]
    private static partial int SDL_GetModState();

    [LibraryImport(Library)]
    private static partial void SDL_SetTextInputRect(SdlRect* bounds);

    [LibraryImport(Library)]
    private static partial int SDL_IsTextInputActive();

    [LibraryImport(Library)]
    private static partial void SDL_StartTextInput();

    [LibraryImport(Library)]
    private static partial void SDL_StopTextInput();

    [LibraryImport(Library)]
    private static partial void SDL_AddEventWatch(delegate* unmanaged<nint, SdlEvent*, int> watcher, nint state);

    [LibraryImport(Library)]
    private static partial void SDL_DelEventWatch(delegate* unmanaged<nint, SdlEvent*, int> watcher, nint state);

    readonly record struct SdlRect(int X, int Y, int Width, int Height);
}

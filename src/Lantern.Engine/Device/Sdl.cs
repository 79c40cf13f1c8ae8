using System.Reflection;
using System.Runtime.InteropServices;

namespace Lantern.Engine.Device;

/// <summary>SDL functions that MonoGame doesn't expose.</summary>
static unsafe partial class Sdl
{
    const string Library = "SDL2";
    const uint VideoSubsystem = 0x20;

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Resolve);

    /// <summary>Returns the text of the system clipboard, or null if there is no window and so no clipboard.</summary>
    public static string? ClipboardText() => Try<string?>(null, static () =>
    {
        if (SDL_WasInit(VideoSubsystem) == 0)
            return null;
        var text = SDL_GetClipboardText();
        var result = Marshal.PtrToStringUTF8(text);
        SDL_free(text);
        return result;
    });

    public static void SetClipboardText(string text) => Try(0, () => SDL_WasInit(VideoSubsystem) == 0 ? 0 : SDL_SetClipboardText(text));

    public static bool OpenUrl(string address) => Try(false, () => SDL_OpenURL(address) == 0);

    public static string PreferredLanguage() => Try("", static () =>
    {
        var locales = SDL_GetPreferredLocales();
        if (locales == null)
            return "";
        // An array of language and country pairs, the preferred one first.
        var language = Marshal.PtrToStringUTF8(locales[0]) ?? "";
        var country = Marshal.PtrToStringUTF8(locales[1]);
        SDL_free((nint)locales);
        return string.IsNullOrEmpty(country) ? language : $"{language}-{country}";
    });

    /// <summary>Returns the result of the call, or <paramref name="otherwise"/> if SDL or the function is missing.</summary>
    static T Try<T>(T otherwise, Func<T> call)
    {
        try
        {
            return call();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            return otherwise;
        }
    }

    /// <summary>Loads the SDL library that MonoGame ships. Its file name depends on the system.</summary>
    static nint Resolve(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library)
            return 0;
        var file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        return NativeLibrary.TryLoad(file, assembly, path, out var handle) ? handle : 0;
    }

    [LibraryImport(Library)]
    private static partial uint SDL_WasInit(uint flags);

    [LibraryImport(Library)]
    private static partial nint SDL_GetClipboardText();

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_SetClipboardText(string text);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_OpenURL(string address);

    [LibraryImport(Library)]
    private static partial nint* SDL_GetPreferredLocales();

    [LibraryImport(Library)]
    private static partial void SDL_free(nint memory);
}

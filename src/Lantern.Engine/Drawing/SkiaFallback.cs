using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Loader;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Lets the game draw on Linux systems without fontconfig, where the normal SkiaSharp library doesn't load. They get a build of the library that
/// doesn't need fontconfig. It opens all fonts of the system at the start, which only takes long if there are many.
/// </summary>
static class SkiaFallback
{
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Whatever draws first, in a window or in a test, loads the library.")]
    internal static void RegisterFallback()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var system = RuntimeInformation.ProcessArchitecture == Architecture.Arm64 ? "linux-arm64" : "linux-x64";
        var file = Path.Combine(AppContext.BaseDirectory, "plain", system, "libSkiaSharp.so");
        AssemblyLoadContext.Default.ResolvingUnmanagedDll += (_, name) =>
            name == "libSkiaSharp" && NativeLibrary.TryLoad(file, out var library) ? library : 0;
    }
}

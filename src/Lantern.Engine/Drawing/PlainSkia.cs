using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Loader;

namespace Lantern.Engine.Drawing;

/// <summary>
/// On Linux the library that draws asks fontconfig for the system's fonts, and doesn't load without it. The game brings its own fonts, so
/// then another build of it does, which opens all that the system has by itself: that takes long only where there are many.
/// </summary>
static class PlainSkia
{
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Whatever draws first, in a window or in a test, loads the library.")]
    internal static void StandBy()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var system = RuntimeInformation.ProcessArchitecture == Architecture.Arm64 ? "linux-arm64" : "linux-x64";
        var file = Path.Combine(AppContext.BaseDirectory, "plain", system, "libSkiaSharp.so");
        AssemblyLoadContext.Default.ResolvingUnmanagedDll += (_, name) =>
            name == "libSkiaSharp" && NativeLibrary.TryLoad(file, out var library) ? library : 0;
    }
}

using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lantern.Gallery;

/// <summary>A virtual display, for Linux machines without a screen.</summary>
public sealed partial class VirtualScreen : IDisposable
{
    const string DisplayVariable = "DISPLAY";

    readonly Process xvfb;

    VirtualScreen(Process xvfb)
    {
        this.xvfb = xvfb;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Dispose();
    }

    /// <summary>Starts a virtual display, which this process and its children then use. Returns null if there is a screen.</summary>
    public static VirtualScreen? StartIfNeeded()
    {
        if (!OperatingSystem.IsLinux() || IsSet(DisplayVariable) || IsSet("WAYLAND_DISPLAY"))
            return null;
        var screen = new VirtualScreen(StartXvfb());
        // Xvfb picks a free display number, and prints it when it is ready.
        var number = screen.xvfb.StandardOutput.ReadLine();
        if (string.IsNullOrWhiteSpace(number))
            throw new InvalidOperationException("Xvfb has ended without offering a screen.");
        Environment.SetEnvironmentVariable(DisplayVariable, ":" + number);
        // Native code such as the window library doesn't see environment variables that .NET has set.
        _ = setenv(DisplayVariable, ":" + number, 1);
        return screen;
    }

    public void Dispose()
    {
        try
        {
            xvfb.Kill();
            xvfb.WaitForExit(1000);
        }
        catch (InvalidOperationException)
        {
            // Xvfb has already ended.
        }
    }

    static bool IsSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));

    static Process StartXvfb()
    {
        try
        {
            return Process.Start(new ProcessStartInfo("Xvfb",
                "-displayfd 1 -screen 0 1700x2000x24 -nolisten tcp") { RedirectStandardOutput = true, RedirectStandardError = true })!;
        }
        catch (Win32Exception error)
        {
            throw new InvalidOperationException("This machine has no screen, and Xvfb, which would stand in for one, isn't installed: apt-get install xvfb",
                error);
        }
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int setenv(string name, string value, int overwrite);
}

using System.Runtime.InteropServices;

namespace Lantern.Engine.Sound;

/// <summary>Lets the sound go on when its device disappears, such as headphones that are unplugged, and another one is there or appears later.</summary>
static unsafe partial class SoundDevice
{
    const string Library = "openal";
    const int StopSourcesOnDisconnect = 0x19AB, Connected = 0x313;

    static readonly TimeSpan checkInterval = TimeSpan.FromSeconds(2);

    static Timer? check;
    static nint device;
    static volatile bool isReopening;

    /// <summary>Whether the device is missing. Sounds that start meanwhile would all be heard at once as soon as another device replaces it.</summary>
    public static bool IsLost
    {
        get
        {
            // While the device is being reopened, it would answer only afterwards.
            if (isReopening)
                return true;
            var isConnected = 1;
            if (device != 0)
                alcGetIntegerv(device, Connected, 1, &isConnected);
            return isConnected == 0;
        }
    }

    /// <summary>Begins to watch the device. Must be called after it was opened.</summary>
    public static void Watch()
    {
        try
        {
            alDisable(StopSourcesOnDisconnect);
            device = alcGetContextsDevice(alcGetCurrentContext());
            check ??= new Timer(static _ => ReopenIfLost(), null, checkInterval, checkInterval);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // The sound then only lasts as long as its device.
        }
    }

    static void ReopenIfLost()
    {
        if (isReopening || !IsLost || alcGetProcAddress(device, "alcReopenDeviceSOFT") is not (not 0 and var reopen))
            return;
        isReopening = true;
        ((delegate* unmanaged<nint, nint, nint, byte>)reopen)(device, 0, 0);
        isReopening = false;
    }

    [LibraryImport(Library)]
    private static partial void alDisable(int capability);

    [LibraryImport(Library)]
    private static partial nint alcGetCurrentContext();

    [LibraryImport(Library)]
    private static partial nint alcGetContextsDevice(nint context);

    [LibraryImport(Library)]
    private static partial void alcGetIntegerv(nint device, int parameter, int size, int* values);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint alcGetProcAddress(nint device, string name);
}

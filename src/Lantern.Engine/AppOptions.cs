using Lantern.Engine.Device;
using Lantern.Engine.Sound;

namespace Lantern.Engine;

/// <summary>What a program is given from outside. The defaults suit a player's machine; tests replace what they drive by hand.</summary>
public sealed class AppOptions
{
    /// <summary>Every clock of the program reads from here: frames, waits and the date.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    public int Seed { get; init; } = Environment.TickCount;

    public IDevice Device { get; init; } = new DesktopDevice();

    public IAudioOutput? Audio { get; init; }

    /// <summary>Where the preferences are kept; nothing keeps them in memory only.</summary>
    public string? PreferencesFile { get; init; }

    public string Version { get; init; } = "";

    /// <summary>Notes for whoever looks into a fault, from any thread. They never hold what belongs to the player alone.</summary>
    public Action<string> OnLog { get; init; } = Console.Error.WriteLine;

    public Action<Exception> OnError { get; init; } = error => Console.Error.WriteLine(error);
}

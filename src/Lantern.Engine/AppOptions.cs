using Lantern.Engine.Device;
using Lantern.Engine.Sound;

namespace Lantern.Engine;

/// <summary>The settings and services that a program is created with. By default, a program has no sound and stores no preferences.</summary>
public sealed class AppOptions
{
    /// <summary>The time source for frames, waits and the date.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Seed of <see cref="App.Random"/>.</summary>
    public int Seed { get; init; } = Environment.TickCount;

    public IDevice Device { get; init; } = new DesktopDevice();

    public IAudioOutput? Audio { get; init; }

    /// <summary>Path of the preferences file; null keeps the preferences in memory only.</summary>
    public string? PreferencesFile { get; init; }

    public string Version { get; init; } = "";

    /// <summary>Receives the lines of the diagnostic log, from any thread. They must not contain a player's private data.</summary>
    public Action<string> OnLog { get; init; } = Console.Error.WriteLine;

    public Action<Exception> OnError { get; init; } = error => Console.Error.WriteLine(error);
}

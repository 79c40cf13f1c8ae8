using Lantern.Engine.Device;

namespace Lantern.Tests;

/// <summary>A device that does what the test says.</summary>
public sealed class ManualDevice : IDevice
{
    public Platform Platform { get; set; }
    public string Language { get; set; } = "en";
    public NetworkReach Network { get; set; } = NetworkReach.Local;
    public string Clipboard { get; set; } = "";

    /// <summary>The addresses that the browser was asked to open.</summary>
    public List<string> OpenedLinks { get; } = [];

    /// <summary>The answer to the next pings: set it to a task that never ends for a host that doesn't answer.</summary>
    public Task<int> PingAnswer { get; set; } = Task.FromResult(12);

    public bool OpenLink(string address)
    {
        if (!WebLink.TryParse(address, out _))
            return false;
        OpenedLinks.Add(address);
        return true;
    }

    public Task<int> Ping(string address, TimeSpan timeout) => PingAnswer;
}

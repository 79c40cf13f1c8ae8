using Lantern.Engine.Device;

namespace Lantern.Tests;

/// <summary>A device whose properties and answers are set by the test.</summary>
public sealed class ManualDevice : IDevice
{
    public Platform Platform { get; set; }
    public string Language { get; set; } = "en";
    public NetworkReach Network { get; set; } = NetworkReach.Local;
    public string Clipboard { get; set; } = "";

    /// <summary>Addresses that were opened in the browser.</summary>
    public List<string> OpenedLinks { get; } = [];

    /// <summary>Result of the next pings. For a host that doesn't answer, set a task that never completes.</summary>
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

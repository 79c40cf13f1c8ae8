namespace Lantern.Engine.Device;

/// <summary>The services that the program needs from the machine on which it runs.</summary>
public interface IDevice
{
    Platform Platform { get; }

    /// <summary>The player's preferred language as the system names it, such as "zh-TW" or "en"; empty if unknown.</summary>
    string Language { get; }

    NetworkReach Network { get; }

    string Clipboard { get; set; }

    /// <summary>Opens a web address in the player's browser. Returns false if that fails or the address is neither http nor https.</summary>
    bool OpenLink(string address);

    /// <summary>Pings a host. Returns the milliseconds until its answer, or -1 if there is none in time.</summary>
    Task<int> Ping(string address, TimeSpan timeout);
}

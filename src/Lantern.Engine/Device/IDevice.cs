namespace Lantern.Engine.Device;

/// <summary>What the program asks of the machine it runs on.</summary>
public interface IDevice
{
    Platform Platform { get; }

    /// <summary>The player's first language as the system names it, such as "zh-TW" or "en"; empty when unknown.</summary>
    string Language { get; }

    NetworkReach Network { get; }

    string Clipboard { get; set; }

    /// <summary>Opens a web address in the player's browser; false for anything but http and https.</summary>
    bool OpenLink(string address);

    /// <summary>Milliseconds until the host answered an echo request; -1 when it did not in time.</summary>
    Task<int> Ping(string address, TimeSpan timeout);
}

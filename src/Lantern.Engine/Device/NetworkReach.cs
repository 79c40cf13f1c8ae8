namespace Lantern.Engine.Device;

/// <summary>The kind of network to which the device is connected.</summary>
public enum NetworkReach
{
    None,
    /// <summary>A mobile network only.</summary>
    Carrier,
    /// <summary>Wi-Fi or a cable, or a server on the same machine.</summary>
    Local,
}

namespace Lantern.Engine.Device;

/// <summary>The kind of network to which the device is connected.</summary>
public enum NetworkReach
{
    None,
    Carrier,
    Local,
}

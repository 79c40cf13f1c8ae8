namespace Lantern.Engine.Device;

/// <summary>The way out that the device has, if any.</summary>
public enum NetworkReach
{
    None,
    Carrier,
    Local,
}

namespace Lantern.Engine.Device;

/// <summary>The kind of device. The server uses the same numbers.</summary>
public enum Platform
{
    Other = 0,
    Android = 1,
    Ios = 2,
    Windows = 3,
}

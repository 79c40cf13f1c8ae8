namespace Lantern.Engine.Device;

/// <summary>The kind of device; the server knows them by these numbers.</summary>
public enum Platform
{
    Other = 0,
    Android = 1,
    Ios = 2,
    Windows = 3,
}

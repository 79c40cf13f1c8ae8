namespace Lantern.Game.Platform;

/// <summary>The services that accounts come from, by the numbers that the server and the preferences know them by.</summary>
public enum LoginPlatform
{
    None = -1,
    TapTap = 1,
    Google = 2,
    Apple = 3,
    QooApp = 4,
}

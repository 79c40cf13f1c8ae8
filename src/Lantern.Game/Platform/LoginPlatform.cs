namespace Lantern.Game.Platform;

/// <summary>The sign-in services. The server and the preferences use the same numbers.</summary>
public enum LoginPlatform
{
    None = -1,
    TapTap = 1,
    Google = 2,
    Apple = 3,
    QooApp = 4,
}

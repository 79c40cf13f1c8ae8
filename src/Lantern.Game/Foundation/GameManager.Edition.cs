namespace Lantern.Game.Foundation;

/// <summary>Settings that differ between editions and servers. The program sets them before the game starts.</summary>
public sealed partial class GameManager
{
    public int versionCode = 1;

    /// <summary>Whether this is the overseas edition.</summary>
    public bool haiwai;

    /// <summary>Whether this is the edition for the QooApp store.</summary>
    public bool qooApp;

    /// <summary>Name of the Android preferences file in which QooApp keeps the sign-in.</summary>
    public string sharedPreferencesName = "";

    public string host = "127.0.0.1";

    /// <summary>IP address to use if <see cref="host"/> can't be resolved; empty for none.</summary>
    public string fallbackAddress = "127.0.0.1";

    public int tcp_port = 10090;
    public int http_port = 10089;

    /// <summary>Completes when connections may be opened. A server on this machine may still be starting before that.</summary>
    public Task serverStart = Task.CompletedTask;

    /// <summary>UDP port.</summary>
    public int port = 10086;

    public string GetHost() => host;

    /// <summary>Returns host and port, without a scheme.</summary>
    public string GetHttpHost() => $"{host}:{http_port}";
}

namespace Lantern.Game.Foundation;

/// <summary>What differs between editions and places; the program sets it before the game starts.</summary>
public sealed partial class GameManager
{
    public int versionCode = 1;

    /// <summary>The overseas edition.</summary>
    public bool haiwai;

    public bool qooApp;

    /// <summary>Where QooApp keeps a sign-in on an Android phone.</summary>
    public string sharedPreferencesName = "";

    public string host = "127.0.0.1";

    /// <summary>Where the server is when its name leads to no address; empty for who goes to that server and no other.</summary>
    public string fallbackAddress = "127.0.0.1";

    public int tcp_port = 10090;
    public int http_port = 10089;

    /// <summary>Every connection waits for it: a server on this machine may still be starting.</summary>
    public Task serverStart = Task.CompletedTask;

    /// <summary>For UDP.</summary>
    public int port = 10086;

    public string GetHost() => host;

    /// <summary>Host and port, without a scheme.</summary>
    public string GetHttpHost() => $"{host}:{http_port}";
}

using System.Reflection;
using Lantern.Engine;
using Lantern.Engine.Device;
using Lantern.Engine.Sound;
using Lantern.Engine.Window;
using Lantern.Game.Data;
using Lantern.Game.Foundation;
using Lantern.Game.Foundation.Screens;
using Lantern.Game.Look;
using Lantern.Game.Net.Account;

namespace Lantern;

/// <summary>The game as it runs on a player's machine.</summary>
public static class Client
{
    /// <summary>Runs the game in its window until it ends.</summary>
    /// <param name="folder">Keeps what must last: preferences, and the world of this machine's own server.</param>
    /// <param name="host">The server to play on; without one the machine's own is started.</param>
    /// <param name="opened">Told when the game stands, before its first frame.</param>
    public static void Run(string folder, string? host, Action<App>? opened = null)
    {
        // The first view is prepared, the world read and the server started while the window opens.
        Rehearsal.Start();
        _ = Task.Run(static () => DataTemplate.Shipped);
        using var server = string.IsNullOrEmpty(host) ? HomeServer.Open(Path.Combine(folder, "world")) : null;
        using var window = new GameWindow("灯影");
        window.Run(Open(folder, host, server, opened));
    }

    static IEnumerable<App> Open(string folder, string? host, HomeServer? server, Action<App>? opened)
    {
        using var app = new App(new AppOptions
        {
            Audio = new SoundCard(),
            Device = new DesktopDevice { IsServerHere = server is not null },
            PreferencesFile = Path.Combine(folder, "preferences"),
            Version = Assembly.GetExecutingAssembly().GetName().Version!.ToString(3),
        });
        if (server is null)
            GameManager.GetInstance().host = host!;
        else
            GameManager.GetInstance().serverStart = server.Start;
        GameStart.StartGame();
        PanelManager.GetInstance().Get<MainPenal>().Show();
        opened?.Invoke(app);
        yield return app;
    }
}

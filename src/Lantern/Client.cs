using System.Reflection;
using System.Security.Cryptography;
using Lantern.Engine;
using Lantern.Engine.Device;
using Lantern.Engine.Sound;
using Lantern.Engine.Timing;
using Lantern.Engine.Window;
using Lantern.Game.Account;
using Lantern.Game.Foundation;
using Lantern.Game.Foundation.Dialogs;
using Lantern.Game.Foundation.Screens;
using Lantern.Game.Foundation.Words;
using Lantern.Game.Hud;
using Lantern.Game.Look;
using Lantern.Game.Market;
using Lantern.Game.Net;
using Lantern.Game.Platform;
using Lantern.LocalServer;
using Lantern.Rules.Data.Words;

namespace Lantern;

/// <summary>Starts the game on a computer.</summary>
public static class Client
{
    const string WindowTitle = "灯影"; // Not translated.

    /// <summary>Opens the game in its window.</summary>
    /// <param name="folder">Folder for the preferences and the data of the local server.</param>
    /// <param name="host">Host name of the server to play on. Without one, the local server is started.</param>
    public static GameWindow Open(string folder, string? host)
    {
        // The translations are needed soon, so they are read in the background.
        _ = Task.Run(static () => LangTemplate.Shipped);
        var window = new GameWindow(WindowTitle, Start(folder, host), boundsFile: Path.Combine(folder, "window"));
        window.FrameShown += PreloadViewsOnce;
        return window;

        // Opens some views in an invisible copy of the game, so that they open faster later. Starts when the player no longer waits for the server.
        void PreloadViewsOnce(App? app)
        {
            if (app is null || GameManager.GetInstance().serverStart is not { IsCompleted: true } serverStart)
                return;
            window.FrameShown -= PreloadViewsOnce;
            // Throws if the start has failed, which ends the program.
            serverStart.GetAwaiter().GetResult();
            var (width, height, language) = (app.Screen.Width, app.Screen.Height, LanguageManager.GetInstance().GetCurrentLanguageType());
            window.PaintAhead(renderer =>
            {
                using var copy = new App { Renderer = renderer };
                copy.Screen.Resize(width, height);
                ViewPreloader.Run(copy, language);
            });
        }
    }

    /// <summary>Shows a text in the player's language in a message box, when the game has no window.</summary>
    public static void ShowMessage(string folder, Phrase text)
    {
        using var app = new App(new AppOptions { PreferencesFile = PreferencesIn(folder) });
        string message;
        try
        {
            LanguageManager.GetInstance();
            MainPenal.ChooseLanguage();
            message = text.ToString();
        }
        catch (Exception error)
        {
            // The translations are missing, too. That is then the reason to show.
            message = error.GetBaseException().Message;
        }
        GameWindow.ShowMessageBox(WindowTitle, message);
    }

    static string PreferencesIn(string folder) => Path.Combine(folder, "preferences");

    static IEnumerable<App> Start(string folder, string? host)
    {
        var isServerHere = string.IsNullOrEmpty(host);
        using var app = new App(new AppOptions
        {
            Audio = new SoundCard(),
            Device = new DesktopDevice { IsServerHere = isServerHere },
            PreferencesFile = PreferencesIn(folder),
            Version = Assembly.GetExecutingAssembly().GetName().Version!.ToString(3),
        });
        GameStart.StartScreenManagers();
        // The settings contain the volume, so they are loaded before the title screen plays its music.
        GameSettings.GetInstance();
        var game = GameManager.GetInstance();
        if (!isServerHere)
            (game.host, game.fallbackAddress) = (host!, "");
        var serverStart = new TaskCompletionSource();
        game.serverStart = serverStart.Task;
        var key = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
        if (isServerHere)
            TapTapUtil.GetInstance().Service = new LocalTapTap(key);
        using var server = isServerHere ? new EmbeddedServer(Path.Combine(folder, "world"), key, ShowStorageFault) : null;
        PanelManager.GetInstance().Get<MainPenal>().Show();
        app.Routines.Start(StartAfterTitleScreen(game, server, serverStart));
        yield return app;

        // If the last one is still on the screen, only its text is replaced.
        void ShowStorageFault(WorldFault fault) => app.MainThread.Post(() => Blocks.AskOnce(() => fault.Text, null));
    }

    /// <summary>Creates the remaining managers and starts the local server if it is used. Waits for the title screen, so that it appears sooner.</summary>
    static IEnumerator<Wait> StartAfterTitleScreen(GameManager game, EmbeddedServer? server, TaskCompletionSource serverStart)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.Frame;
        try
        {
            GameStart.StartManagers();
            // A computer has no app store. The local server comes with a replacement in which nothing is charged.
            if (server is not null)
                PayUtilsV5.GetInstance().Service = new LocalStore();
            if (server is null)
                serverStart.SetResult();
            else
                StartServer(game, server, serverStart);
        }
        catch (Exception error)
        {
            // The routine would only report the error, and the game would go on waiting. See PreloadViewsOnce.
            serverStart.SetException(error);
        }
    }

    /// <summary>Starts the local server. If that fails, shows the player the reason.</summary>
    static void StartServer(GameManager game, EmbeddedServer server, TaskCompletionSource serverStart)
    {
        var app = App.Current;
        game.serverStart = serverStart.Task;
        server.Start(game).ContinueWith(start =>
        {
            if (server.Fault is { } fault)
                app.MainThread.Post(() => ShowFault(fault, () => StartServer(game, server, new())));
            // Comes last, so that ShowFault runs before the game tries to connect.
            serverStart.SetFromTask(start);
        });
    }

    static void ShowFault(Exception fault, Action tryAgain)
    {
        // Otherwise the game would also blame the network.
        TcpUtil.GetInstance().SocketQuit();
        if (fault is WorldFault { IsInUse: true } worldInUse)
            Blocks.View<ConfirmDialog>().Create().SetTitle("提示").SetContent(worldInUse.Text).AddOkButton(App.Current.Quit).ShowBlocking();
        else
            Blocks.Ask((fault as WorldFault)?.Text ?? "无法连接服务器,请检查网络设置", tryAgain, App.Current.Quit);
    }
}

using System.Reflection;
using Lantern;
using Lantern.Engine;
using Lantern.Engine.Device;
using Lantern.Engine.Sound;
using Lantern.Engine.Window;
using Lantern.Game.Data;
using Lantern.Game.Foundation;
using Lantern.Game.Foundation.Screens;
using Lantern.Game.Net.Account;

var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Lantern");
var host = Environment.GetEnvironmentVariable("LANTERN_SERVER");

// The world is read, and the server started, while the window opens.
_ = Task.Run(() => DataTemplate.Shipped);
using var server = string.IsNullOrEmpty(host) ? HomeServer.Open(Path.Combine(folder, "world")) : null;
using var window = new GameWindow("灯影");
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
window.Run(app);

using System.Reflection;
using Lantern.Engine;
using Lantern.Engine.Sound;
using Lantern.Engine.Window;
using Lantern.Game.Data;
using Lantern.Game.Foundation;

// The world is read while the window opens.
_ = Task.Run(() => DataTemplate.Shipped);
using var window = new GameWindow("灯影");
using var app = new App(new AppOptions
{
    Audio = new SoundCard(),
    PreferencesFile = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Lantern", "preferences"),
    Version = Assembly.GetExecutingAssembly().GetName().Version!.ToString(3),
});
GameStart.StartGame();
window.Run(app);

using System.Diagnostics;
using System.Globalization;
using Lantern.Engine.Scene;
using Lantern.Engine.Timing;
using Lantern.Engine.Window;

namespace Lantern.Bench;

/// <summary>How long a player waits for the first picture, each start in a process of its own.</summary>
sealed class FirstFrame : Figure
{
    public const string ChildArgument = "--first-frame";

    const int Starts = 7;

    public override string Meaning => "time to the game's first frame to that of an empty window of the same library";
    public override double Limit => 1.5;

    public override double Measure()
    {
        var (game, empty) = (new List<double>(), new List<double>());
        for (var start = 0; start < Starts; start++)
        {
            empty.Add(Start("empty"));
            game.Add(Start("game"));
        }
        return Median(game) / Median(empty);
    }

    public static int RunChild(string what)
    {
        if (what == "empty")
        {
            using var window = new EmptyWindow();
            window.Run();
            return 0;
        }
        var folder = Directory.CreateTempSubdirectory("lantern-");
        Client.Run(folder.FullName, host: null, static app => app.Scene.AddComponent<Watch>());
        folder.Delete(recursive: true);
        return 0;
    }

    static double Start(string what)
    {
        using var child = Process.Start(new ProcessStartInfo("dotnet", [typeof(FirstFrame).Assembly.Location, ChildArgument, what]) { RedirectStandardOutput = true })!;
        var answer = child.StandardOutput.ReadToEnd();
        child.WaitForExit();
        return double.Parse(answer, CultureInfo.InvariantCulture);
    }

    static void Report()
    {
        using var process = Process.GetCurrentProcess();
        Console.WriteLine((DateTime.Now - process.StartTime).TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
    }

    sealed class Watch : Component, IFrameStep
    {
        public void FrameStep() => StartRoutine(AfterFrame());

        IEnumerator<Wait> AfterFrame()
        {
            Enabled = false;
            yield return Wait.EndOfFrame;
            Report();
            App.Quit();
        }
    }

    sealed class EmptyWindow : Microsoft.Xna.Framework.Game
    {
        public EmptyWindow() => _ = new Microsoft.Xna.Framework.GraphicsDeviceManager(this) { PreferredBackBufferWidth = WindowSize.Width, PreferredBackBufferHeight = WindowSize.Height };

        protected override void Draw(Microsoft.Xna.Framework.GameTime gameTime)
        {
            GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
            Report();
            Exit();
        }
    }
}

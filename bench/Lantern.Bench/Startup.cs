using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Lantern.Engine.Window;
using Microsoft.Xna.Framework;

namespace Lantern.Bench;

/// <summary>Starts the game as players get it, and an empty window of the same library, in processes of their own.</summary>
static class Startup
{
    /// <summary>The first argument of such a process; then follow the moment at which it tells its age and ends, and a folder to use.</summary>
    public const string ChildArgument = "--start-until";

    const int Starts = 15;

    static readonly Lazy<string> published = new(static () => Publish());

    public enum Moment
    {
        EmptyWindow,
        FirstFrame,
        TitleScreen,
    }

    /// <summary>How much later than an empty window the game gets there. Turn by turn, so that whatever else the machine does weighs on both.</summary>
    public static double Compare(Moment moment) => Figure.Median(Enumerable.Range(0, Starts).Select(_ =>
    {
        var empty = Start(Moment.EmptyWindow);
        return Start(moment) / empty;
    }));

    public static void Run(Moment moment, string folder)
    {
        if (moment == Moment.EmptyWindow)
        {
            using var empty = new EmptyWindow();
            empty.Run();
            return;
        }
        using var window = Client.Open(folder, host: null);
        window.FrameShown += app =>
        {
            if (moment == Moment.FirstFrame || app is not null)
                TellAge();
        };
        window.Run();
    }

    static double Start(Moment moment)
    {
        var folder = Directory.CreateTempSubdirectory("lantern-");
        using var child = Process.Start(new ProcessStartInfo("dotnet", [published.Value, ChildArgument, moment.ToString(), folder.FullName])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        child.BeginErrorReadLine();
        var answer = child.StandardOutput.ReadToEnd();
        child.WaitForExit();
        folder.Delete(recursive: true);
        return double.Parse(answer, CultureInfo.InvariantCulture);
    }

    /// <summary>Compiled beforehand, like the program itself: else compiling would be most of what is measured.</summary>
    static string Publish([CallerFilePath] string source = "")
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "published");
        using var publishing = Process.Start("dotnet",
            ["publish", Path.GetDirectoryName(source)!, "-r", RuntimeInformation.RuntimeIdentifier, "--self-contained", "false", "-o", folder,
                "-v", "quiet", "-p:NuGetAudit=false"]);
        publishing.WaitForExit();
        return publishing.ExitCode == 0
            ? Path.Combine(folder, Path.GetFileName(typeof(Startup).Assembly.Location))
            : throw new InvalidOperationException("The program could not be published.");
    }

    /// <summary>Nothing that still goes on beside it is waited for.</summary>
    static void TellAge()
    {
        using var process = Process.GetCurrentProcess();
        Console.Write((DateTime.Now - process.StartTime).TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
        process.Kill();
    }

    sealed class EmptyWindow : Microsoft.Xna.Framework.Game
    {
        public EmptyWindow() => _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = WindowPlace.Width, PreferredBackBufferHeight = WindowPlace.Height
        };

        protected override void Draw(GameTime gameTime) => GraphicsDevice.Clear(Color.Black);

        protected override void EndDraw()
        {
            base.EndDraw();
            TellAge();
        }
    }
}

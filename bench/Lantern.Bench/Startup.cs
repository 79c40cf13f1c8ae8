using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Lantern.Engine.Window;
using Microsoft.Xna.Framework;

namespace Lantern.Bench;

/// <summary>Starts the published game, and an empty window of the same graphics library, in separate processes.</summary>
static class Startup
{
    /// <summary>First argument of a started process, followed by the milestone at which it prints its age and exits, and a folder for its data.</summary>
    public const string ChildArgument = "--start-until";

    const int StartCount = 15;

    static readonly Lazy<string> publishedPath = new(static () => Publish());

    public enum Milestone
    {
        EmptyWindow,
        FirstFrame,
        TitleScreen,
    }

    /// <summary>
    /// Returns the time until the milestone, relative to that of an empty window. Both are started alternately, so that other load affects both.
    /// </summary>
    public static double Compare(Milestone milestone) => Benchmark.Median(Enumerable.Range(0, StartCount).Select(_ =>
    {
        var empty = Start(Milestone.EmptyWindow);
        return Start(milestone) / empty;
    }));

    public static void RunUntil(Milestone milestone, string folder)
    {
        if (milestone == Milestone.EmptyWindow)
        {
            using var empty = new EmptyWindow();
            empty.Run();
            return;
        }
        using var window = Client.Open(folder, host: null);
        window.FrameShown += app =>
        {
            // The app is null in the frames before the title screen.
            if (milestone == Milestone.FirstFrame || app is not null)
                PrintAgeAndExit();
        };
        window.Run();
    }

    static double Start(Milestone milestone)
    {
        var folder = Directory.CreateTempSubdirectory("lantern-");
        using var child = Process.Start(new ProcessStartInfo("dotnet", [publishedPath.Value, ChildArgument, milestone.ToString(), folder.FullName])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        child.BeginErrorReadLine();
        var output = child.StandardOutput.ReadToEnd();
        child.WaitForExit();
        folder.Delete(recursive: true);
        return double.Parse(output, CultureInfo.InvariantCulture);
    }

    /// <summary>Publishes this program precompiled, as players get the game. Otherwise JIT compilation would take most of the time.</summary>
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

    /// <summary>Prints the age of the process in milliseconds and ends it at once, without waiting for other threads.</summary>
    static void PrintAgeAndExit()
    {
        using var process = Process.GetCurrentProcess();
        Console.Write((DateTime.Now - process.StartTime).TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
        process.Kill();
    }

    sealed class EmptyWindow : Microsoft.Xna.Framework.Game
    {
        public EmptyWindow() => _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = WindowBounds.Width, PreferredBackBufferHeight = WindowBounds.Height
        };

        protected override void Draw(GameTime gameTime) => GraphicsDevice.Clear(Color.Black);

        protected override void EndDraw()
        {
            base.EndDraw();
            PrintAgeAndExit();
        }
    }
}

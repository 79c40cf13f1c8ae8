using System.Diagnostics;
using Lantern.Gallery;
using SkiaSharp;

namespace Lantern.Tests.Screens;

public class GalleryTests
{
    /// <summary>Longer than any run on a busy machine, so that only a window that hangs exceeds it.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromMinutes(30);

    /// <summary>Leaves the screenshots in artifacts/screens for inspection.</summary>
    [Fact]
    public async Task Every_screen_opens_in_a_real_window_and_shows_something()
    {
        var folder = Path.Combine(FindRepository(), "artifacts", "screens");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        // A process can only have one window, so the wide window runs in a separate process.
        var broadOutput = Task.Run(() => RunGallery(folder, "broad"));
        var output = RunGallery(folder) + await broadOutput;

        var pictures = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.png") : [];
        foreach (var scene in typeof(GalleryScene).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(GalleryScene)) && !type.IsAbstract))
            Assert.True(pictures.Any(file => Path.GetFileName(file) == scene.Name + ".png"), $"No picture of {scene.Name}.\n{output}");
        Assert.Contains(pictures, static file => file.Contains(".Broad."));
        Assert.All(pictures, file => Assert.False(IsBlank(file), $"{file} is blank.\n{output}"));
    }

    static string RunGallery(string folder, params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Lantern.Gallery.dll"), .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["LANTERN_SCREENS"] = folder },
        };
        using var gallery = Process.Start(start)!;
        var output = gallery.StandardOutput.ReadToEndAsync();
        var errors = gallery.StandardError.ReadToEndAsync();
        if (!gallery.WaitForExit(timeout))
        {
            gallery.Kill(entireProcessTree: true);
            Assert.Fail($"The gallery was not done after {timeout}.\n{output.Result}{errors.Result}");
        }
        Assert.True(gallery.ExitCode == 0, output.Result + errors.Result);
        return output.Result;
    }

    static string FindRepository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Lantern.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The tests don't run inside the repository.");
        return folder.FullName;
    }

    /// <summary>Returns whether a picture has fewer than four colours, as an empty window does.</summary>
    static bool IsBlank(string file)
    {
        using var picture = SKBitmap.Decode(file);
        return picture.Pixels.Distinct().Take(4).Count() < 4;
    }
}

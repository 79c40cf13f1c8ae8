using System.Globalization;
using Microsoft.Xna.Framework;

namespace Lantern.Engine.Window;

/// <summary>
/// Position and size of the window when it opens: those that it had last if they still fit on a screen, otherwise centred and shrunk to fit the first
/// screen. They have a file of their own, because the window opens before the program's preferences are read.
/// </summary>
/// <param name="Corner">Upper left corner; null centres the window.</param>
public readonly record struct WindowBounds(Point Size, Point? Corner = null)
{
    /// <summary>The size for which the game is designed, in pixels.</summary>
    public const int Width = 1080, Height = 1920;

    /// <summary>Space for the title bar and the borders in pixels, enough for a display scale of 200%.</summary>
    static readonly Point frameSize = new(16, 64);

    public static WindowBounds Choose(Rectangle? last, Point desiredSize, IReadOnlyList<Rectangle> screens) =>
        last is { } bounds && screens.Any(screen => screen.Contains(bounds)) ? new(bounds.Size, bounds.Location) : new(Fit(last?.Size ?? desiredSize, screens));

    /// <summary>Reads the stored position and size; null if the file is missing or invalid.</summary>
    public static Rectangle? Read(string file)
    {
        try
        {
            var numbers = File.ReadAllText(file).Split(' ')
                .Select(static word => int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : 0).ToArray();
            return numbers is [var x, var y, > 0 and var width, > 0 and var height] ? new(x, y, width, height) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Stores position and size for the next start. A failure is ignored, because little is lost.</summary>
    public static void Write(string file, Rectangle bounds)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, string.Create(CultureInfo.InvariantCulture, $"{bounds.X} {bounds.Y} {bounds.Width} {bounds.Height}"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
        }
    }

    /// <summary>Shrinks a size to fit the first screen, in the same proportions.</summary>
    static Point Fit(Point size, IReadOnlyList<Rectangle> screens)
    {
        if (screens.Count == 0)
            return size;
        var room = screens[0].Size - frameSize;
        var scale = Math.Min(room.X / (float)size.X, room.Y / (float)size.Y);
        return scale >= 1 ? size : new(Math.Max(1, (int)(size.X * scale)), Math.Max(1, (int)(size.Y * scale)));
    }
}

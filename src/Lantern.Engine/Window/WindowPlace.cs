using System.Globalization;
using Microsoft.Xna.Framework;

namespace Lantern.Engine.Window;

/// <summary>
/// Where the window opens, and how large: as the player left it, on a screen that still has room for it; else in the middle, as large as
/// the first screen allows. Kept in a file of its own, since the window opens before the program's preferences are read.
/// </summary>
/// <param name="Corner">Nothing for the middle of the screen.</param>
public readonly record struct WindowPlace(Point Size, Point? Corner = null)
{
    /// <summary>As the game is drawn.</summary>
    public const int Width = 1080, Height = 1920;

    /// <summary>Room for the title bar and the window's frame, also where a screen shows everything twice as large.</summary>
    static readonly Point frame = new(16, 64);

    public static WindowPlace Find(Rectangle? last, Point wish, IReadOnlyList<Rectangle> screens) =>
        last is { } place && screens.Any(screen => screen.Contains(place)) ? new(place.Size, place.Location) : new(Fit(last?.Size ?? wish, screens));

    /// <summary>Nothing from a file that isn't there or makes no sense.</summary>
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

    /// <summary>It's no great loss if that can't be kept.</summary>
    public static void Write(string file, Rectangle place)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, string.Create(CultureInfo.InvariantCulture, $"{place.X} {place.Y} {place.Width} {place.Height}"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
        }
    }

    /// <summary>In the same proportions.</summary>
    static Point Fit(Point size, IReadOnlyList<Rectangle> screens)
    {
        if (screens.Count == 0)
            return size;
        var room = screens[0].Size - frame;
        var scale = Math.Min(room.X / (float)size.X, room.Y / (float)size.Y);
        return scale >= 1 ? size : new(Math.Max(1, (int)(size.X * scale)), Math.Max(1, (int)(size.Y * scale)));
    }
}

using Lantern.Engine.Window;
using Microsoft.Xna.Framework;

namespace Lantern.Tests.Engine;

public sealed class WindowBoundsTests
{
    static readonly Rectangle[] screens = [new(0, 30, 1920, 1050), new(1920, 0, 1280, 1024)];

    public static TheoryData<Rectangle?, Point, Point?> Cases => new()
    {
        // First start: as large as fits on the screen together with the frame.
        { null, new(554, 985), null },
        // Restored as it was, on either screen, even if it fills one.
        { new(100, 80, 1600, 900), new(1600, 900), new(100, 80) },
        { new(1920, 0, 1280, 1024), new(1280, 1024), new(1920, 0) },
        // Only the size is kept if the screen is gone or the window lay across two.
        { new(3300, 200, 800, 600), new(800, 600), null },
        { new(1700, 200, 800, 600), new(800, 600), null },
        // Scaled down if it is larger than every current screen.
        { new(0, 0, 3808, 1972), new(1904, 986), null },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Window_opens_at_its_last_position_if_that_still_fits(Rectangle? last, Point size, Point? corner) =>
        Assert.Equal(new WindowBounds(size, corner), WindowBounds.Choose(last, new(WindowBounds.Width, WindowBounds.Height), screens));

    [Fact]
    public void Window_bounds_are_saved_and_a_damaged_file_is_ignored()
    {
        var folder = Directory.CreateTempSubdirectory();
        var file = Path.Combine(folder.FullName, "new", "window");
        Assert.Null(WindowBounds.Read(file));
        WindowBounds.Write(file, new(-5, 20, 1600, 900));
        Assert.Equal(new(-5, 20, 1600, 900), WindowBounds.Read(file));
        foreach (var damaged in new[] { "", "10 10 0 0", "10 10 800", "a b c d" })
        {
            File.WriteAllText(file, damaged);
            Assert.Null(WindowBounds.Read(file));
        }
        folder.Delete(recursive: true);
    }
}

using Lantern.Engine.Window;
using Microsoft.Xna.Framework;

namespace Lantern.Tests.Engine;

public sealed class WindowPlaceTests
{
    static readonly Rectangle[] screens = [new(0, 30, 1920, 1050), new(1920, 0, 1280, 1024)];

    public static TheoryData<Rectangle?, Point, Point?> Places => new()
    {
        // The first time, as large as it fits with its frame.
        { null, new(554, 985), null },
        // As it was, on either screen, also when it fills one.
        { new(100, 80, 1600, 900), new(1600, 900), new(100, 80) },
        { new(1920, 0, 1280, 1024), new(1280, 1024), new(1920, 0) },
        // Its screen is gone, or it lay across two.
        { new(3300, 200, 800, 600), new(800, 600), null },
        { new(1700, 200, 800, 600), new(800, 600), null },
        // It was larger than any screen is now.
        { new(0, 0, 3808, 1972), new(1904, 986), null },
    };

    [Theory]
    [MemberData(nameof(Places))]
    public void It_opens_where_the_player_left_it_if_there_is_still_room(Rectangle? last, Point size, Point? corner) =>
        Assert.Equal(new WindowPlace(size, corner), WindowPlace.Find(last, new(WindowPlace.Width, WindowPlace.Height), screens));

    [Fact]
    public void It_is_kept_in_a_file_and_a_damaged_one_counts_as_none()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory().FullName, "new", "window");
        Assert.Null(WindowPlace.Read(file));
        WindowPlace.Write(file, new(-5, 20, 1600, 900));
        Assert.Equal(new(-5, 20, 1600, 900), WindowPlace.Read(file));
        foreach (var damaged in new[] { "", "10 10 0 0", "10 10 800", "a b c d" })
        {
            File.WriteAllText(file, damaged);
            Assert.Null(WindowPlace.Read(file));
        }
    }
}

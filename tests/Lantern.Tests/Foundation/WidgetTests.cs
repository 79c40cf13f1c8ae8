/*
 * Tests single widgets and the fitting of the interface to the screen, each in a headless app.
 * Widgets are placed on a canvas, then frames are run and pointer input is fed in, and the tests
 * read back the quads drawn or the callbacks counted. The screen tests resize the app and read the
 * canvas and the main camera.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Foundation.Aliases;
using Lantern.Game.Foundation.Widgets;

namespace Lantern.Tests.Foundation;

public class WidgetTests : IDisposable
{
    readonly HeadlessApp game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(8, 5, 64)]
    [InlineData(1, 5, 9)]
    [InlineData(50, 5, 32 * 33)]
    [InlineData(8, -2, 0)]
    public void Glow_is_drawn_as_rings_of_copies(int quality, float range, int copies)
    {
        var glow = Blocks.Layer().Size(64, 64).Node.AddComponent<ImageOutlineGlow>();
        game.Scene.Add<Canvas>().Node.Add(glow);
        glow.Sprite = Icons.Get("broadsword");
        glow.glowQuality = quality;
        glow.glowRange = range;
        var list = new DrawList(new Atlas());
        game.Frame();
        list.Update(game.App);
        Assert.Equal(copies, list.QuadCount);
    }

    [Fact]
    public void Held_button_repeats_until_the_pointer_leaves_it()
    {
        var node = Node.WithRect("button");
        node.Rect!.SizeDelta = new Vector2(200, 100);
        var button = node.AddComponent<MyButton>();
        game.Scene.Add<Canvas>().Node.Add(node);
        var clicks = new List<int>();
        var repeats = 0;
        button.SetData(7);
        button.AddClickListener(clicks.Add);
        button.AddLongTouchListener(() => repeats++);
        game.Frame();

        // This is the middle of a 1080 by 1920 screen, where the button lies.
        game.App.Input.MovePointer(new Vector2(540, 960));
        game.App.Input.Press();
        game.Frame();
        // The click is reported on pressing, before any release, and carries the number given to
        // SetData.
        Assert.Equal([7], clicks);
        game.Run(0.7);
        Assert.Equal(0, repeats);
        game.Run(0.3);
        // Repeats begin between 0.7 s and 1 s of holding. The range leaves room for the exact
        // frame on which they start.
        Assert.InRange(repeats, 3, 5);
        game.App.Input.MovePointer(Vector2.Zero);
        // One frame lets the button notice that the pointer has left, before the count is taken
        // for comparison.
        game.Run(0.02);
        var before = repeats;
        game.Run(1);
        Assert.Equal(before, repeats);
        game.App.Input.Release();
        game.Frame();
        button.Interactable = false;
        game.App.Input.MovePointer(new Vector2(540, 960));
        game.App.Input.Press();
        game.Run(1);
        // A button that isn't interactable ignores both the press and the long hold, so both
        // counts are unchanged.
        Assert.Equal((1, before), (clicks.Count, repeats));
    }

    /// <summary>
    /// Thousands are rounded, so 999,999 becomes 1,000K rather than 999K or 1M. Negative numbers
    /// are grouped but not shortened.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1000, "1K")]
    [InlineData(999_999, "1,000K")]
    [InlineData(12_345_678, "12M")]
    [InlineData(-5000, "-5,000")]
    public void Large_numbers_have_a_short_form(long value, string expected) => Assert.Equal(expected, UiUtils.OptNumber(value));

    [Theory]
    [InlineData(1080, 1920, 1080, 16)]
    [InlineData(1080, 2400, 1080, 20)]
    [InlineData(1600, 2560, 1224.2, 14.4)]
    [InlineData(1536, 2048, 1440.2, 16)]
    [InlineData(1920, 960, 3200.4, 16)]
    [InlineData(0, 0, 1080, 16)]
    public void Interface_and_camera_fit_the_screen(int width, int height, float canvasWidth, float cameraHalfHeight)
    {
        // Both are fetched before the resize, so that they exist when the size changes.
        ScreenFitModule.GetInstance();
        ScreenFit.GetInstance();
        game.App.Screen.Resize(width, height);
        Assert.Equal(canvasWidth, UiRoot.GetInstance().Canvas.WidthInUnits, 0.1f);
        Assert.Equal(cameraHalfHeight, Camera.Main!.OrthographicSize, 0.01f);
        ScreenFit.GetInstance().RefreshOrthographicSize(20);
        // The case of 1080 by 2400 already has a half height of 20, so the 20 passed in must be
        // scaled by the screen's shape too for this to hold.
        Assert.True(Camera.Main.OrthographicSize > cameraHalfHeight);
    }
}

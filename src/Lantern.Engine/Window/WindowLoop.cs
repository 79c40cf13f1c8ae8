using Lantern.Engine.Device;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Lantern.Engine.Window;

/// <summary>Opens the window, feeds the program that it shows and calls its frames.</summary>
sealed class WindowLoop : Game
{
    readonly GraphicsDeviceManager graphics;
    readonly InputFeed input;
    SceneRenderer? renderer;
    IEnumerator<App>? apps;
    int frameRate;

    public WindowLoop(string title)
    {
        var size = WindowSize.Fit(Sdl.UsableScreen());
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = size.Width,
            PreferredBackBufferHeight = size.Height,
            PreferredDepthStencilFormat = DepthFormat.None,
            // The frame rate is kept by the loop: waiting for the screen would stall a program whose window is covered.
            SynchronizeWithVerticalRetrace = false,
        };
        Window.Title = title;
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
        input = new InputFeed();
    }

    public void Run(IEnumerable<App> programs)
    {
        using (apps = programs.GetEnumerator())
            Run();
    }

    public Task SavePicture(string path)
    {
        var (width, height) = (GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        var pixels = new byte[width * height * 4];
        GraphicsDevice.GetBackBufferData(pixels);
        return Task.Run(() => WritePicture(path, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels));
    }

    protected override void LoadContent() => renderer = new SceneRenderer(GraphicsDevice);

    protected override void BeginRun()
    {
        if (!apps!.MoveNext())
            Exit();
    }

    protected override void Draw(GameTime gameTime)
    {
        var app = apps!.Current;
        app.Renderer = renderer;
        FollowFrameRate(app.Screen.FrameRate);
        app.Screen.Resize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        input.Target = app.Input;
        app.Frame();
        input.FollowCaret();
        if (app.IsQuitting && !apps.MoveNext())
            Exit();
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        apps?.Current?.Quit();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            input.Dispose();
        base.Dispose(disposing);
    }

    void FollowFrameRate(int wanted)
    {
        if (frameRate == wanted)
            return;
        frameRate = wanted;
        TargetElapsedTime = TimeSpan.FromSeconds(1.0 / Math.Clamp(frameRate, 1, 1000));
    }

    static void WritePicture(string path, SKImageInfo info, byte[] pixels)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var image = SKImage.FromPixelCopy(info, pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}

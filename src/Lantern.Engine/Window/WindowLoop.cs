using System.Diagnostics;
using Lantern.Engine.Device;
using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Lantern.Engine.Window;

/// <summary>Opens the window, passes the player's input to the current program and runs its frames.</summary>
sealed class WindowLoop : Game
{
    readonly string title;
    readonly WindowBounds bounds;
    readonly string? boundsFile;
    readonly Programs programs;
    readonly Atlas atlas;
    readonly DrawList drawList;
    readonly InputFeed input;
    SceneRenderer? renderer;
    bool isDrawnInSoftware;
    long nextFrameTimestamp;
    volatile bool isClosing;

    public WindowLoop(string title, Point desiredSize, string? boundsFile, Programs programs, Atlas atlas, DrawList drawList)
    {
        this.title = title;
        this.boundsFile = boundsFile;
        this.programs = programs;
        this.atlas = atlas;
        this.drawList = drawList;
        bounds = WindowBounds.Choose(boundsFile is null ? null : WindowBounds.Read(boundsFile), desiredSize, Sdl.UsableScreenAreas());
        programs.SetWindowSize(bounds.Size.X, bounds.Size.Y);
        var graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = bounds.Size.X,
            PreferredBackBufferHeight = bounds.Size.Y,
            PreferredDepthStencilFormat = DepthFormat.None,
            // The loop keeps the frame rate itself: waiting for the screen would stall a program whose window is covered.
            SynchronizeWithVerticalRetrace = false,
        };
        // Otherwise the window would be cleared whenever a picture is painted elsewhere.
        graphics.PreparingDeviceSettings += static (_, settings) =>
            settings.GraphicsDeviceInformation.PresentationParameters.RenderTargetUsage = RenderTargetUsage.PreserveContents;
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
        // With a fixed time step, MonoGame would keep a processor busy until the next frame and draw that with older input.
        IsFixedTimeStep = false;
        input = new InputFeed();
    }

    public event Action<App?>? FrameShown;

    /// <summary>Closes the window instead of drawing the next frame. Can be called from any thread.</summary>
    public void Close() => isClosing = true;

    public int CountDifferingPixels() => renderer!.CountDifferingPixels();

    public Task SavePicture(string path)
    {
        var (width, height, pixels) = renderer!.Read();
        return Task.Run(() => WritePicture(path, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels));
    }

    protected override void Initialize()
    {
        base.Initialize();
        // On Windows, characters get lost if the title is set before the window exists.
        Window.Title = title;
        if (bounds.Corner is { } corner)
            Window.Position = corner;
    }

    protected override void Draw(GameTime gameTime)
    {
        if (isClosing)
            Exit();
        else if (renderer is null)
            GraphicsDevice.Clear(SceneRenderer.Background);
        else if (!programs.Advance())
            Exit();
        else if (programs.Current is { } app)
            Draw(app);
        else
            WaitForProgram(renderer);
    }

    protected override void EndDraw()
    {
        if (renderer is null || renderer.TakeHasDrawn())
            base.EndDraw();
        FrameShown?.Invoke(programs.Current);
        // Everything needed for a picture is created after the first frame, so that the window appears sooner.
        if (renderer is null)
            CreateRenderer();
        if (programs.Current is { } app)
            WaitForNextFrame(app.Screen.FrameRate);
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        if (boundsFile is not null && Sdl.IsOnScreen(Window.Handle))
            WindowBounds.Write(boundsFile, BoundsForNextStart());
        programs.Current?.Quit();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            input.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Returns the bounds with which the window opens where it is now. On Linux, a position that is set before the window appears is that of its frame.
    /// </summary>
    Rectangle BoundsForNextStart()
    {
        var bounds = Window.ClientBounds;
        if (OperatingSystem.IsLinux())
            bounds.Location -= Sdl.FrameOffset(Window.Handle);
        return bounds;
    }

    void CreateRenderer()
    {
        renderer = new SceneRenderer(GraphicsDevice, atlas, drawList);
        isDrawnInSoftware = SoftwareDrawing.IsDoneBy(GraphicsDevice.Adapter.Description);
    }

    void WaitForProgram(SceneRenderer renderer)
    {
        // If the program is already created, skip the plain background, so that its picture appears sooner.
        if (renderer.WarmUp() && !programs.IsReady)
            renderer.DrawBackground();
        // Leave the processor to the program that is being created.
        else if (!programs.IsReady)
            Thread.Sleep(1);
    }

    void Draw(App app)
    {
        if (input.TakeWindowChange())
            renderer!.Invalidate();
        // A window that is minimised or hidden needs no pictures.
        app.Renderer = Sdl.IsOnScreen(Window.Handle) ? renderer : null;
        app.Screen.Resize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        input.Target = app.Input;
        app.Frame();
        input.RefreshTextInput();
    }

    void WaitForNextFrame(int frameRate)
    {
        if (isDrawnInSoftware)
            frameRate = Math.Min(frameRate, SoftwareDrawing.MaxFrameRate);
        var now = Stopwatch.GetTimestamp();
        nextFrameTimestamp = Math.Max(nextFrameTimestamp + Stopwatch.Frequency / Math.Clamp(frameRate, 1, 1000), now);
        Thread.Sleep((int)((nextFrameTimestamp - now) * 1000 / Stopwatch.Frequency));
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

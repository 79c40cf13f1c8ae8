using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using XnaColor = Microsoft.Xna.Framework.Color;

namespace Lantern.Engine.Window;

/// <summary>
/// Shows the draw list in the window. The picture is kept, and only those parts of it are painted that have changed. They begin
/// with a copy of the scenery: of whatever lies furthest back and hasn't changed for a while.
/// </summary>
sealed class SceneRenderer : IRenderer
{
    public static readonly XnaColor Ground = new(0x12, 0x14, 0x1D);

    readonly GraphicsDevice device;
    readonly Atlas atlas;
    readonly DrawList list;
    readonly PaintedPicture painted;
    readonly QuadPainter painter;
    readonly SpriteBatch copies;
    readonly WindowCopy window;
    PictureTarget? picture;
    PictureTarget? scenery;
    int sceneryCount;
    int paintedVersion;
    bool hasShown;
    bool hasBegun;

    public SceneRenderer(GraphicsDevice device, Atlas atlas, DrawList list)
    {
        this.device = device;
        this.atlas = atlas;
        this.list = list;
        Pages = new TexturePages(device, atlas.FirstPageSize);
        painted = new PaintedPicture(list);
        painter = new QuadPainter(device, list, Pages);
        copies = new SpriteBatch(device);
        window = new WindowCopy(device);
    }

    public TexturePages Pages { get; }

    /// <summary>Paints nothing when the picture is that of the last frame.</summary>
    public void Draw(App app)
    {
        list.Update(app);
        atlas.Upload(Pages);
        if (hasBegun)
            DrawChanges();
        else
            DrawFirst();
    }

    /// <summary>The window may have lost its picture: the next frame is shown in any case.</summary>
    public void Forget() => window.Forget();

    /// <summary>What was drawn last. Four bytes a pixel, R G B A, row by row.</summary>
    public (int Width, int Height, byte[] Pixels) Read() => (Kept.All.Width, Kept.All.Height, Kept.Read());

    /// <summary>Paints the last picture once more as a whole, and counts the pixels that differ from it.</summary>
    public int CountFaults()
    {
        using var whole = new PictureTarget(copies, Kept.All.Width, Kept.All.Height);
        // Where nothing that can be seen has changed, the latest quads aren't there yet.
        painter.Upload();
        painter.Paint(list.Batches, whole.All);
        device.SetRenderTarget(null);
        var (expected, shown) = (whole.Read(), Kept.Read());
        var faults = 0;
        for (var i = 0; i < shown.Length; i += 4)
            if (!shown.AsSpan(i, 4).SequenceEqual(expected.AsSpan(i, 4)))
                faults++;
        return faults;
    }

    /// <summary>Makes the graphics card ready for its first picture. False when it is already.</summary>
    public bool WarmUp()
    {
        if (painter.IsReady)
            return false;
        painter.WarmUp();
        return true;
    }

    /// <summary>Shows the bare ground.</summary>
    public void DrawGround()
    {
        device.Clear(Ground);
        hasShown = true;
    }

    /// <summary>Whether anything was shown since this was last asked: only then has the window something new.</summary>
    public bool TakeNews()
    {
        var hasNews = hasShown;
        hasShown = false;
        return hasNews;
    }

    /// <summary>After the first picture there is none yet.</summary>
    PictureTarget Kept
    {
        get
        {
            if (picture is null)
                DrawChanges();
            return picture!;
        }
    }

    /// <summary>Nobody waits until all is made that keeps pictures: this one is painted into the window itself.</summary>
    void DrawFirst()
    {
        hasBegun = hasShown = true;
        device.Clear(Ground);
        painter.Upload();
        painter.Paint(list.Batches, new PixelRect(0, 0, device.PresentationParameters.BackBufferWidth, device.PresentationParameters.BackBufferHeight));
    }

    void DrawChanges()
    {
        FitWindow();
        if (paintedVersion == list.Version && !window.IsLost)
            return;
        paintedVersion = list.Version;
        var parts = painted.Update(picture!.All.Width, picture.All.Height);
        if (parts.Count > 0)
            Paint(parts);
        if (parts.Count == 0 && !window.IsLost)
            return;
        window.Show(picture, parts);
        hasShown = true;
    }

    void FitWindow()
    {
        var (width, height) = (device.PresentationParameters.BackBufferWidth, device.PresentationParameters.BackBufferHeight);
        if (picture?.All == new PixelRect(0, 0, width, height))
            return;
        picture?.Dispose();
        scenery?.Dispose();
        picture = new PictureTarget(copies, width, height);
        scenery = new PictureTarget(copies, width, height);
        sceneryCount = 0;
        window.Forget();
    }

    void Paint(ReadOnlyList<PixelRect> parts)
    {
        painter.Upload();
        RefreshScenery();
        picture!.Begin();
        foreach (var part in parts)
        {
            var first = painted.FindCover(part);
            if (first < sceneryCount)
            {
                scenery!.Copy(part);
                first = sceneryCount;
            }
            painter.Paint(painted.BatchesIn(part, first), part);
        }
    }

    void RefreshScenery()
    {
        if (sceneryCount > painted.UnchangedCount)
        {
            sceneryCount = 0;
            scenery!.Clear();
        }
        if (sceneryCount >= painted.StillCount)
            return;
        scenery!.Begin();
        painter.Paint(painted.BatchesIn(scenery.All, sceneryCount, painted.StillCount), scenery.All);
        sceneryCount = painted.StillCount;
    }
}

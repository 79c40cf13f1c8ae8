using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using XnaColor = Microsoft.Xna.Framework.Color;

namespace Lantern.Engine.Window;

/// <summary>
/// Shows the draw list in the window. The picture is kept, and only its changed parts are painted. Graphics at the back that haven't changed for a
/// while (the scenery) are also kept in a picture of their own. Changed parts are first copied from there, so that only the graphics in front of the
/// scenery are painted.
/// </summary>
sealed class SceneRenderer : IRenderer
{
    public static readonly XnaColor Background = new(0x12, 0x14, 0x1D);

    readonly GraphicsDevice device;
    readonly Atlas atlas;
    readonly DrawList list;
    readonly PaintedPicture paintedPicture;
    readonly QuadPainter painter;
    readonly SpriteBatch copier;
    readonly WindowCopier window;
    PictureTarget? picture;
    PictureTarget? scenery;
    int sceneryGraphicCount;
    int paintedVersion;
    bool hasDrawn;
    bool hasDrawnFirstFrame;

    public SceneRenderer(GraphicsDevice device, Atlas atlas, DrawList list)
    {
        this.device = device;
        this.atlas = atlas;
        this.list = list;
        Pages = new TexturePages(device, atlas.FirstPageSize);
        paintedPicture = new PaintedPicture(list);
        painter = new QuadPainter(device, list, Pages);
        copier = new SpriteBatch(device);
        window = new WindowCopier(device);
    }

    public TexturePages Pages { get; }

    /// <summary>Updates the picture. Paints nothing if it is the same as in the last frame.</summary>
    public void Draw(App app)
    {
        list.Update(app);
        atlas.Upload(Pages);
        if (hasDrawnFirstFrame)
            DrawChanges();
        else
            DrawFirst();
    }

    /// <summary>Shows the next frame even if nothing has changed, because the window may have lost its content.</summary>
    public void Invalidate() => window.Invalidate();

    /// <summary>Returns the last picture: its size, and its pixels row by row, four bytes each (R, G, B, A).</summary>
    public (int Width, int Height, byte[] Pixels) Read() => (KeptPicture.Bounds.Width, KeptPicture.Bounds.Height, KeptPicture.Read());

    /// <summary>Paints the last picture again as a whole and counts the pixels that differ.</summary>
    public int CountDifferingPixels()
    {
        using var whole = new PictureTarget(copier, KeptPicture.Bounds.Width, KeptPicture.Bounds.Height);
        // If nothing visible has changed, the latest quads haven't been uploaded yet.
        painter.Upload();
        painter.Paint(list.Batches, whole.Bounds);
        device.SetRenderTarget(null);
        var (expected, shown) = (whole.Read(), KeptPicture.Read());
        var count = 0;
        for (var i = 0; i < shown.Length; i += 4)
            if (!shown.AsSpan(i, 4).SequenceEqual(expected.AsSpan(i, 4)))
                count++;
        return count;
    }

    /// <summary>Prepares the graphics card for its first picture. Returns false if that was done before.</summary>
    public bool WarmUp()
    {
        if (painter.IsReady)
            return false;
        painter.WarmUp();
        return true;
    }

    public void DrawBackground()
    {
        device.Clear(Background);
        hasDrawn = true;
    }

    /// <summary>Returns whether anything was drawn since the last call. Otherwise the window needn't be updated.</summary>
    public bool TakeHasDrawn()
    {
        var hadDrawn = hasDrawn;
        hasDrawn = false;
        return hadDrawn;
    }

    /// <summary>The picture that is kept between frames. The first frame has none, so it is painted here if needed.</summary>
    PictureTarget KeptPicture
    {
        get
        {
            if (picture is null)
                DrawChanges();
            return picture!;
        }
    }

    /// <summary>Paints the first frame directly into the window, which is faster than creating the kept pictures first.</summary>
    void DrawFirst()
    {
        hasDrawnFirstFrame = hasDrawn = true;
        device.Clear(Background);
        painter.Upload();
        painter.Paint(list.Batches, new PixelRect(0, 0, device.PresentationParameters.BackBufferWidth, device.PresentationParameters.BackBufferHeight));
    }

    void DrawChanges()
    {
        FitWindow();
        if (paintedVersion == list.Version && !window.IsLost)
            return;
        paintedVersion = list.Version;
        var parts = paintedPicture.Update(picture!.Bounds.Width, picture.Bounds.Height);
        if (parts.Count > 0)
            Paint(parts);
        if (parts.Count == 0 && !window.IsLost)
            return;
        window.Show(picture, parts);
        hasDrawn = true;
    }

    void FitWindow()
    {
        var (width, height) = (device.PresentationParameters.BackBufferWidth, device.PresentationParameters.BackBufferHeight);
        if (picture?.Bounds == new PixelRect(0, 0, width, height))
            return;
        picture?.Dispose();
        scenery?.Dispose();
        picture = new PictureTarget(copier, width, height);
        scenery = new PictureTarget(copier, width, height);
        sceneryGraphicCount = 0;
        window.Invalidate();
    }

    void Paint(ReadOnlyList<PixelRect> parts)
    {
        painter.Upload();
        RefreshScenery();
        picture!.Begin();
        foreach (var part in parts)
        {
            var first = paintedPicture.FindCover(part);
            if (first < sceneryGraphicCount)
            {
                scenery!.Copy(part);
                first = sceneryGraphicCount;
            }
            painter.Paint(paintedPicture.BatchesIn(part, first), part);
        }
    }

    void RefreshScenery()
    {
        if (sceneryGraphicCount > paintedPicture.UnchangedGraphicCount)
        {
            sceneryGraphicCount = 0;
            scenery!.Clear();
        }
        if (sceneryGraphicCount >= paintedPicture.StillGraphicCount)
            return;
        scenery!.Begin();
        painter.Paint(paintedPicture.BatchesIn(scenery.Bounds, sceneryGraphicCount, paintedPicture.StillGraphicCount), scenery.Bounds);
        sceneryGraphicCount = paintedPicture.StillGraphicCount;
    }
}

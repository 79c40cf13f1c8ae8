using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using XnaColor = Microsoft.Xna.Framework.Color;
using XnaRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Lantern.Engine.Window;

/// <summary>A picture as large as the window that is kept on the graphics card.</summary>
sealed class PictureTarget : IDisposable
{
    readonly RenderTarget2D texture;
    readonly SpriteBatch copies;

    /// <param name="copies">Any; it carries the pixels when this picture is copied.</param>
    public PictureTarget(SpriteBatch copies, int width, int height)
    {
        this.copies = copies;
        texture = new RenderTarget2D(copies.GraphicsDevice, width, height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        Clear();
    }

    public PixelRect All => new(0, 0, texture.Width, texture.Height);

    /// <summary>What is painted from now on is painted here.</summary>
    public void Begin() => copies.GraphicsDevice.SetRenderTarget(texture);

    /// <summary>Begins with the bare ground.</summary>
    public void Clear()
    {
        Begin();
        copies.GraphicsDevice.Clear(SceneRenderer.Ground);
    }

    /// <summary>Puts these parts in the same place of whatever is being painted.</summary>
    public void Copy(ReadOnlyList<PixelRect> parts)
    {
        copies.Begin(SpriteSortMode.Deferred, BlendState.Opaque, SamplerState.PointClamp, DepthStencilState.None, RasterizerState.CullNone);
        foreach (var part in parts)
            Add(part);
        copies.End();
    }

    public void Copy(PixelRect part)
    {
        copies.Begin(SpriteSortMode.Deferred, BlendState.Opaque, SamplerState.PointClamp, DepthStencilState.None, RasterizerState.CullNone);
        Add(part);
        copies.End();
    }

    /// <summary>Four bytes a pixel, R G B A, row by row.</summary>
    public byte[] Read()
    {
        var pixels = new byte[All.Area * 4];
        texture.GetData(pixels);
        return pixels;
    }

    public void Dispose() => texture.Dispose();

    void Add(PixelRect part)
    {
        var place = new XnaRectangle(part.Left, part.Top, part.Width, part.Height);
        copies.Draw(texture, place, place, XnaColor.White);
    }
}

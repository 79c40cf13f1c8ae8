using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using XnaColor = Microsoft.Xna.Framework.Color;
using XnaRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Lantern.Engine.Window;

/// <summary>A picture of the size of the window that is kept on the graphics card.</summary>
sealed class PictureTarget : IDisposable
{
    readonly RenderTarget2D texture;
    readonly SpriteBatch copier;

    /// <param name="copier">Used to copy parts of this picture. Several pictures can share it.</param>
    public PictureTarget(SpriteBatch copier, int width, int height)
    {
        this.copier = copier;
        texture = new RenderTarget2D(copier.GraphicsDevice, width, height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        Clear();
    }

    public PixelRect Bounds => new(0, 0, texture.Width, texture.Height);

    /// <summary>Makes this picture the target of all further painting.</summary>
    public void Begin() => copier.GraphicsDevice.SetRenderTarget(texture);

    /// <summary>Makes this picture the target and fills it with the background colour.</summary>
    public void Clear()
    {
        Begin();
        copier.GraphicsDevice.Clear(SceneRenderer.Background);
    }

    /// <summary>Copies these parts to the same position in the current target.</summary>
    public void Copy(ReadOnlyList<PixelRect> parts)
    {
        copier.Begin(SpriteSortMode.Deferred, BlendState.Opaque, SamplerState.PointClamp, DepthStencilState.None, RasterizerState.CullNone);
        foreach (var part in parts)
            Add(part);
        copier.End();
    }

    public void Copy(PixelRect part)
    {
        copier.Begin(SpriteSortMode.Deferred, BlendState.Opaque, SamplerState.PointClamp, DepthStencilState.None, RasterizerState.CullNone);
        Add(part);
        copier.End();
    }

    /// <summary>Returns the pixels row by row, four bytes each (R, G, B, A).</summary>
    public byte[] Read()
    {
        var pixels = new byte[Bounds.Area * 4];
        texture.GetData(pixels);
        return pixels;
    }

    public void Dispose() => texture.Dispose();

    void Add(PixelRect part)
    {
        var bounds = new XnaRectangle(part.Left, part.Top, part.Width, part.Height);
        copier.Draw(texture, bounds, bounds, XnaColor.White);
    }
}

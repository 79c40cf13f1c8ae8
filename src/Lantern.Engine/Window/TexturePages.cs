using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Lantern.Engine.Window;

/// <summary>The atlas pages as textures on the graphics card.</summary>
sealed class TexturePages(GraphicsDevice device, int firstPageSize) : IAtlasPages
{
    readonly List<Texture2D> textures = [];

    /// <summary>The texture of a page. The first page is created on demand, so that it can be used before anything is uploaded.</summary>
    public Texture2D this[int page] => page < textures.Count ? textures[page] : GetOrCreate(page, firstPageSize);

    public void Upload(int page, int size, int firstRow, int rowCount, byte[] pixels) =>
        GetOrCreate(page, size).SetData(0, new Rectangle(0, firstRow, size, rowCount), pixels, firstRow * size * 4, rowCount * size * 4);

    Texture2D GetOrCreate(int page, int size)
    {
        if (page == textures.Count)
            textures.Add(new Texture2D(device, size, size));
        else if (textures[page].Width != size)
        {
            textures[page].Dispose();
            textures[page] = new Texture2D(device, size, size);
        }
        return textures[page];
    }
}

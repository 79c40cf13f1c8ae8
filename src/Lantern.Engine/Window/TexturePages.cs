using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Lantern.Engine.Window;

/// <summary>The atlas pages as textures.</summary>
sealed class TexturePages(GraphicsDevice device, int size) : IAtlasPages
{
    readonly List<Texture2D> textures = [];

    public int Size => size;

    public Texture2D this[int page]
    {
        get
        {
            while (textures.Count <= page)
                textures.Add(new Texture2D(device, size, size));
            return textures[page];
        }
    }

    public void Upload(int page, int firstRow, int rowCount, byte[] pixels) =>
        this[page].SetData(0, new Rectangle(0, firstRow, size, rowCount), pixels, firstRow * size * 4, rowCount * size * 4);
}

namespace Lantern.Engine.Drawing;

/// <summary>Stores the pages of an atlas, for example on the graphics card.</summary>
public interface IAtlasPages
{
    /// <summary>Replaces rows of a page. The page is created if it doesn't exist yet, and again if its size has changed.</summary>
    /// <param name="pixels">Pixels of the whole page, row by row: four bytes each (R, G, B, A), premultiplied.</param>
    void Upload(int page, int size, int firstRow, int rowCount, byte[] pixels);
}

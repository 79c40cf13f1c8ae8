namespace Lantern.Engine.Drawing;

/// <summary>Where the pages of an atlas are kept: on the graphics card, or nowhere when nobody looks.</summary>
public interface IAtlasPages
{
    /// <summary>Replaces some rows of a page, which is made when it doesn't exist yet, and anew when it has grown.</summary>
    /// <param name="pixels">Those of the whole page. Four bytes each, R G B A, premultiplied, row by row.</param>
    void Upload(int page, int size, int firstRow, int rowCount, byte[] pixels);
}

namespace Lantern.Engine.Drawing;

/// <summary>Where the pages of an atlas are kept: on the graphics card, or nowhere when nobody looks.</summary>
public interface IAtlasPages
{
    /// <summary>Replaces part of a page, which is made when it doesn't exist yet. Four bytes a pixel, R G B A, premultiplied, row by row.</summary>
    void Upload(int page, int x, int y, int width, int height, byte[] pixels);
}

namespace Lantern.Engine.Text;

/// <summary>Regional forms of Chinese characters. The values are also the indices of their fonts in <see cref="Fonts"/>.</summary>
public enum LetterShapes
{
    Mainland,
    Korea,
    Japan,
    Taiwan,
}

namespace Lantern.Engine.Text;

/// <summary>Regional forms of Chinese characters. The values are indices of fonts.</summary>
public enum LetterShapes
{
    Mainland,
    Korea,
    Japan,
    Taiwan,
}

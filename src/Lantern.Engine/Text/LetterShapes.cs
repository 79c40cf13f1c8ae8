namespace Lantern.Engine.Text;

/// <summary>The countries whose forms of Chinese characters a text can have; many look different in each. The values are indices of fonts.</summary>
public enum LetterShapes
{
    Mainland,
    Korea,
    Japan,
    Taiwan,
}

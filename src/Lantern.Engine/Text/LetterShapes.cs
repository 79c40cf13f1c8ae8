namespace Lantern.Engine.Text;

/// <summary>Whose Chinese characters a text is written with: many are drawn otherwise from one country to the next. In the order of the fonts.</summary>
public enum LetterShapes
{
    Mainland,
    Korea,
    Japan,
    Taiwan,
}

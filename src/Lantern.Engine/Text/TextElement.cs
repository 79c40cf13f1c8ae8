namespace Lantern.Engine.Text;

/// <summary>A character or picture of a text, and its position once the text is broken into lines.</summary>
struct TextElement
{
    /// <summary>Code of the character; <see cref="LineBreaks.PictureRune"/> for a picture.</summary>
    public int Rune;

    /// <summary>Index in the source text.</summary>
    public int Index;

    public int StyleIndex;
    public Glyph Glyph;
    public TextSpriteTag Sprite;
    public float Width;

    /// <summary>Distance by which the character is drawn lower than usual, for a font size of 1.</summary>
    public float Drop;

    /// <summary>Distance from the left end of the line.</summary>
    public float X;

    /// <summary>Whether the text runs from right to left here.</summary>
    public bool IsLeftwards;
}

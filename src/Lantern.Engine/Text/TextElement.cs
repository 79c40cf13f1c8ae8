namespace Lantern.Engine.Text;

/// <summary>One character or picture of a text, and its place once the text is broken into lines.</summary>
struct TextElement
{
    /// <summary>The character; for a picture <see cref="LineBreaks.Picture"/>.</summary>
    public int Rune;

    /// <summary>Where it begins in the source text.</summary>
    public int Index;

    public int Style;
    public Glyph Glyph;
    public TextSpriteTag Sprite;
    public float Width;

    /// <summary>How far it is drawn below its place, for a font size of 1.</summary>
    public float Drop;

    /// <summary>From the line's left end.</summary>
    public float X;

    /// <summary>What follows it stands on its left.</summary>
    public bool IsLeftwards;
}

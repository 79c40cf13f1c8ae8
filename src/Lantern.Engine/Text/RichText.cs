/*
 * Turns a string into a list of characters and pictures, plus the list of styles that they refer
 * to by index. Read goes through the text once: TryReadTag either yields a picture or changes the
 * open colours, sizes and counters, from which AddStyle derives the style for what follows. This
 * state lives in fields and is reset at the start of each Read, so one instance can read texts in
 * turn but not at the same time. ReadPlain uses none of it and gives each element style 0.
 */
using System.Globalization;
using System.Text;

namespace Lantern.Engine.Text;

/// <summary>
/// Reads texts with tags: color (also short as &lt;#RRGGBB&gt;), size, b, i, s and sprite. They apply up to their closing tag or the end of the
/// text. A tag that is unknown, closes nothing or has an invalid value has no effect and isn't shown. An invalid short colour and any other "&lt;" are
/// plain characters.
/// </summary>
public sealed class RichText
{
    const float MaxSize = 400;

    readonly List<Color?> colors = [];
    /// <summary>
    /// The last entry applies. A null entry comes from an invalid size with no valid one around it,
    /// and AddStyle then takes the normal size.
    /// </summary>
    readonly List<float?> sizes = [];
    int openBoldTags;
    int openItalicTags;
    int openStrikeTags;

    /// <summary>
    /// The lists are appended to, not cleared. The styles must already have an entry, because text
    /// before the first tag uses the last one and AddStyle compares with it.
    /// </summary>
    internal void Read(string text, TextStyle normal, List<TextElement> elements, List<TextStyle> styles)
    {
        colors.Clear();
        sizes.Clear();
        openBoldTags = openItalicTags = openStrikeTags = 0;
        for (var i = 0; i < text.Length;)
        {
            if (text[i] == '<' && TryReadTag(text.AsSpan(i), out var length, out var sprite))
            {
                if (sprite is { } picture)
                    AddSprite(picture, i, styles.Count - 1, elements);
                else
                    AddStyle(normal, styles);
                i += length;
                continue;
            }
            // If TryReadTag refused a "<", it is read here like any other character.
            i += ReadCharacter(text, i, styles.Count - 1, elements);
        }
    }

    /// <summary>Reads a text in which tags are plain characters. With <paramref name="withSprites"/>, sprite tags still show their pictures.</summary>
    internal static void ReadPlain(string text, bool withSprites, List<TextElement> elements)
    {
        for (var i = 0; i < text.Length;)
        {
            if (withSprites && Tags.LeadingSpriteLength(text.AsSpan(i)) is var length and > 0)
            {
                AddSprite(ReadSprite(text.AsSpan(i, length)), i, 0, elements);
                i += length;
                continue;
            }
            i += ReadCharacter(text, i, 0, elements);
        }
    }

    static void AddSprite(TextSpriteTag sprite, int index, int style, List<TextElement> elements) =>
        elements.Add(new TextElement { Rune = LineBreaks.PictureRune, Index = index, Sprite = sprite, StyleIndex = style });

    static int ReadCharacter(string text, int index, int style, List<TextElement> elements)
    {
        // Half of a surrogate pair on its own becomes U+FFFD with length 1, so the loops of the
        // callers still advance.
        Rune.DecodeFromUtf16(text.AsSpan(index), out var rune, out var length);
        elements.Add(new TextElement { Rune = rune.Value, Index = index, StyleIndex = style });
        return length;
    }

    void AddStyle(TextStyle normal, List<TextStyle> styles)
    {
        // Tags only add to the normal style: a closing b tag can't make normally bold text thin.
        var style = new TextStyle(
            sizes.Count > 0 && sizes[^1] is { } size ? size : normal.Size,
            colors.Count > 0 ? colors[^1] : normal.Color,
            normal.IsBold || openBoldTags > 0, normal.IsItalic || openItalicTags > 0, normal.IsStruckThrough || openStrikeTags > 0);
        // Only the last style is compared, since earlier elements keep their indices. With one
        // initial style, "a<b>b</b>c" gives the indices 0, 1 and 2.
        if (styles[^1] != style)
            styles.Add(style);
    }

    bool TryReadTag(ReadOnlySpan<char> text, out int length, out TextSpriteTag? sprite)
    {
        sprite = null;
        length = Tags.LeadingTagLength(text);
        if (length == 0)
            return false;
        if (Tags.LeadingSpriteLength(text) > 0)
        {
            sprite = ReadSprite(text[..length]);
            return true;
        }
        var tag = text[1..(length - 1)];
        if (tag[0] == '#')
            return TryPushColor(tag);
        var closes = tag[0] == '/';
        var name = tag[(closes ? 1 : 0)..];
        // The name ends at the first character outside a to z: "size=20" gives "size" and "20". A
        // capital B leaves an empty name, which Apply ignores.
        var nameLength = name.IndexOfAnyExceptInRange('a', 'z');
        var value = nameLength < 0 ? default : name[nameLength..].TrimStart();
        Apply(nameLength < 0 ? name : name[..nameLength], value.TrimStart('=').Trim(), closes);
        return true;
    }

    bool TryPushColor(ReadOnlySpan<char> value)
    {
        if (!Color.TryParse(value, out var color))
            return false;
        colors.Add(color);
        return true;
    }

    void Apply(ReadOnlySpan<char> name, ReadOnlySpan<char> value, bool closes)
    {
        switch (name)
        {
            case "color" when closes:
                Pop(colors);
                break;
            case "color":
                // An invalid colour repeats the one around it, so that its closing tag removes
                // this entry and not the outer colour.
                if (!TryPushColor(value.Trim('"')))
                    colors.Add(colors.Count > 0 ? colors[^1] : null);
                break;
            case "size" when closes:
                Pop(sizes);
                break;
            case "size":
                PushSize(value);
                break;
            case "b":
                Count(ref openBoldTags, closes);
                break;
            case "i":
                Count(ref openItalicTags, closes);
                break;
            case "s":
                Count(ref openStrikeTags, closes);
                break;
        }
    }

    void PushSize(ReadOnlySpan<char> value)
    {
        // NaN also fails the range check. As with colours, an invalid size still adds an entry for
        // its closing tag.
        var isSize = float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var size) && size is > 0 and <= MaxSize;
        sizes.Add(isSize ? size : sizes.Count > 0 ? sizes[^1] : null);
    }

    /// <summary>Reads the value after the "=": "N" or "N anim='first,last,pictures per second'". Invalid numbers become -1, for which there is no picture.</summary>
    static TextSpriteTag ReadSprite(ReadOnlySpan<char> tag)
    {
        var value = tag[(tag.IndexOf('=') + 1)..^1].Trim();
        var end = value.IndexOf(' ');
        var number = ReadNumber(end < 0 ? value : value[..end]);
        var quote = value.IndexOf('\'');
        if (quote < 0)
            return new TextSpriteTag(number);
        // Split puts any rest into the last range. The fourth range makes "0,5,12,1" count as 4
        // parts, so it is rejected.
        Span<Range> parts = stackalloc Range[4];
        var animation = value[(quote + 1)..].TrimEnd('\'');
        if (animation.Split(parts, ',') != 3)
            return new TextSpriteTag(number);
        // The number before the animation is dropped here: "3 anim='0,5,12'" gives 0, 5 and 12.
        return new TextSpriteTag(ReadNumber(animation[parts[0]]), ReadNumber(animation[parts[1]]), ReadNumber(animation[parts[2]]));
    }

    static int ReadNumber(ReadOnlySpan<char> text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : -1;

    static void Pop<T>(List<T> values)
    {
        if (values.Count > 0)
            values.RemoveAt(values.Count - 1);
    }

    /// <summary>
    /// Stopping at 0 keeps a stray closing tag from cancelling a later opening one.
    /// </summary>
    static void Count(ref int depth, bool closes) => depth = Math.Max(0, depth + (closes ? -1 : 1));
}

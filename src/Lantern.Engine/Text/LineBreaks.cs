using System.Buffers;
using System.Text;

namespace Lantern.Engine.Text;

/// <summary>
/// Determines where a line may end. Chinese and Japanese can break between any two characters, but closing punctuation stays with the character
/// before it and opening punctuation with the one after it. Other scripts break at spaces and hyphens.
/// </summary>
static class LineBreaks
{
    /// <summary>Stands for a picture where the code of a character is expected.</summary>
    public const int PictureRune = -1;

    static readonly SearchValues<char> closing = SearchValues.Create(
        "!%),.:;?]}¢°·»’”†‡•‥…‰′″›℃、。〃々〉》」』】〕〗〙〛〜〞〟ぁぃぅぇぉっゃゅょゎゕゖ゛゜ゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），．：；？］｝～｡｣､･ｰ—");

    static readonly SearchValues<char> opening = SearchValues.Create("([{«‘“‹〈《「『【〔〖〘〚〝（［｛｢$£¥￥＄#＃@");

    static readonly SearchValues<char> phraseEnds = SearchValues.Create("!?,:;…、。」』】）！？，：；");

    static readonly SearchValues<char> particles = SearchValues.Create("はがをにでともへのや");

    /// <summary>
    /// Returns whether a line may break between two characters. <paramref name="earlier"/> is the character before these two. It is needed to keep a
    /// number and its unit together, as in "4 秒" and "4 s".
    /// </summary>
    public static bool IsAllowed(int earlier, int before, int after)
    {
        if (IsSpace(after))
            return false;
        // 0x200B is the zero-width space, which only marks a possible break. Dashes and separating dots stay with the word before them.
        if (IsSpace(before) || before == 0x200B)
            return after is not ('—' or '·') && !(IsDigit(earlier) && (IsIdeographic(after) || Rune.IsValid(after) && Rune.IsLower((Rune)after)));
        if (Contains(closing, after) || Contains(opening, before) || IsJoining(after) || IsJoining(before))
            return false;
        if (IsIdeographic(before) || IsIdeographic(after))
            return !IsDigit(before);
        // A hyphen before a digit belongs to a number or a range.
        return before == '-' && after > '9';
    }

    /// <summary>
    /// Returns whether a Japanese line can break here and still be easy to read: after punctuation or a space, and after particles and endings
    /// that come before a new word. A single hiragana between two Chinese characters belongs to their word, as in 買い物.
    /// </summary>
    public static bool BeginsPhrase(int earlier, int before, int after)
    {
        if (IsSpace(before) || Contains(phraseEnds, before))
            return true;
        if (!IsHiragana(before) || IsHiragana(after) || before is 'お' or 'ご')
            return before == 'を';
        return IsHiragana(earlier) || Contains(particles, before);
    }

    public static bool IsHiragana(int rune) => rune is >= 0x3041 and <= 0x309F;

    public static bool IsSpace(int rune) => rune is ' ' or '\t' or 0x3000;

    /// <summary>Returns whether this is a tab or a space of unusual width, which the fonts lack.</summary>
    public static bool IsBlank(int rune) => rune is '\t' or >= 0x2000 and <= 0x200A or 0x202F or 0x205F;

    /// <summary>Returns whether the character shows nothing and takes up no space.</summary>
    public static bool IsInvisible(int rune) =>
        rune is < ' ' and >= 0 and not '\t' or 0xAD or >= 0x7F and < 0xA0 or >= 0x200B and <= 0x200F or >= 0x2028 and <= 0x202E
            or >= 0x2060 and <= 0x206F or >= 0xFE00 and <= 0xFE0F or 0xFEFF;

    /// <summary>Returns whether this is a combining accent, which is drawn over or under the letter before it.</summary>
    public static bool IsAccent(int rune) => rune is >= 0x300 and <= 0x36F;

    /// <summary>Returns whether this is a Chinese or Japanese character, a full-width one, an emoji or a picture.</summary>
    public static bool IsIdeographic(int rune) => rune is PictureRune
        or >= 0x2E80 and < 0x3130 or >= 0x3190 and < 0xA000
        or >= 0xF900 and < 0xFB00 or >= 0xFE30 and < 0xFE50 or >= 0xFF00 and < 0xFFA0 or >= 0x1F000;

    static bool IsDigit(int rune) => rune is >= '0' and <= '9';

    static bool Contains(SearchValues<char> characters, int rune) => rune is >= 0 and <= char.MaxValue && characters.Contains((char)rune);

    /// <summary>Returns whether no line may break beside this character: a no-break space, a joiner or a combining mark.</summary>
    static bool IsJoining(int rune) =>
        IsAccent(rune) || rune is 0xA0 or 0x202F or 0x2060 or 0x200D or >= 0x3099 and <= 0x309A or >= 0xFE00 and <= 0xFE0F;
}

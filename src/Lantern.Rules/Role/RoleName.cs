using System.Globalization;
using System.Text;

namespace Lantern.Rules.Role;

/// <summary>How a hero may be called. The client tidies what is typed, the server refuses what isn't tidy.</summary>
public static class RoleName
{
    public const int Shortest = 2, Longest = 8;

    /// <summary>Of another name, in gems.</summary>
    public const int RenamingPrice = 6000;

    /// <summary>Letters and signs that show nothing, though they count as visible ones.</summary>
    static readonly Rune[] blanks = [new(0x115F), new(0x1160), new(0x2800), new(0x3164), new(0xFFA0), Rune.ReplacementChar];

    /// <summary>Without blanks and all that can't be seen: no two names may look the same.</summary>
    public static string Tidy(string text) => string.Concat(text.EnumerateRunes().Where(IsVisible));

    static bool IsVisible(Rune letter) => !blanks.Contains(letter) && Rune.GetUnicodeCategory(letter) is not (
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator
        or UnicodeCategory.ParagraphSeparator or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
        or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned);
}

using System.Globalization;
using System.Text;

namespace Lantern.Rules.Role;

/// <summary>Rules for the names of heroes. The client removes invalid characters; the server rejects names that contain any.</summary>
public static class RoleName
{
    public const int MinLength = 2, MaxLength = 8;

    /// <summary>Price of a new name in gems.</summary>
    public const int RenamingPrice = 6000;

    /// <summary>Characters that are invisible, although Unicode lists them as letters or symbols.</summary>
    static readonly Rune[] blanks = [new(0x115F), new(0x1160), new(0x2800), new(0x3164), new(0xFFA0), Rune.ReplacementChar];

    /// <summary>Removes spaces and invisible characters, so that names can't differ in these alone.</summary>
    public static string Tidy(string text) => string.Concat(text.EnumerateRunes().Where(IsVisible));

    static bool IsVisible(Rune character) => !blanks.Contains(character) && Rune.GetUnicodeCategory(character) is not (
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator
        or UnicodeCategory.ParagraphSeparator or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
        or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned);
}

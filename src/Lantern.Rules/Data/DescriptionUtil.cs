using System.Globalization;
using System.Text.RegularExpressions;

namespace Lantern.Rules.Data;

/// <summary>
/// Descriptions written once for all levels: a text, "~", then one line a number: its name, ":", and its values level by level.
/// </summary>
public sealed partial class DescriptionUtil : Rules<DescriptionUtil>
{
    /// <summary>The text with the numbers of that level in place of their names in braces.</summary>
    public string GetDesc(string? description, int level)
    {
        if (string.IsNullOrEmpty(description))
            return "";
        var parts = description.Split('~');
        if (parts.Length != 2)
            return ClearEnd(description);
        var text = parts[0].TrimEnd('\n');
        foreach (var line in parts[1].Split('\n'))
        {
            var pieces = line.Split(':');
            if (pieces.Length < 2)
                continue;
            var values = pieces[1].Split(',');
            text = text.Replace($"{{{pieces[0]}}}", values[Math.Min(values.Length, Math.Max(level, 1)) - 1]);
        }
        return ClearEnd(text);
    }

    /// <summary>A notice with the Chinese names of equipment in place of their numbers: "[eq:12]". One that begins with a bracket stays as it is.</summary>
    public string TransferNotice(string originNoticeString) => originNoticeString is ['[' or ']', ..]
        ? originNoticeString
        : Bracket().Replace(originNoticeString, bracket =>
            int.TryParse(bracket.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out var index)
                ? ScriptObjectManager.GetInstance().GetEquipmentTemplate(index)?.name ?? bracket.Value
                : bracket.Value);

    /// <summary>Takes line breaks off the end. A text that ends in none is left alone, white space in front included.</summary>
    public string ClearEnd(string text) => text.EndsWith('\n') || text.EndsWith('\r') ? text.Trim() : text;

    [GeneratedRegex(@"\[(?:eq:([0-9]+)|[^\]]*)\]")]
    private static partial Regex Bracket();
}

using System.Globalization;
using System.Text.RegularExpressions;

namespace Lantern.Rules.Data;

/// <summary>
/// Fills numbers into descriptions that are written once for all levels. After the text and a "~", one line for each placeholder lists its
/// values by level: "Deals {damage} damage~damage:10,20,30".
/// </summary>
public sealed partial class DescriptionUtil : Rules<DescriptionUtil>
{
    /// <summary>Returns the text with each placeholder in braces replaced by its value at the given level.</summary>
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
            var segments = line.Split(':');
            if (segments.Length < 2)
                continue;
            var values = segments[1].Split(',');
            text = text.Replace($"{{{segments[0]}}}", values[Math.Min(values.Length, Math.Max(level, 1)) - 1]);
        }
        return ClearEnd(text);
    }

    /// <summary>
    /// Replaces equipment indexes such as "[eq:12]" by Chinese equipment names. A notice that begins with a bracket is returned unchanged.
    /// </summary>
    public string TransferNotice(string originNoticeString) => originNoticeString is ['[' or ']', ..]
        ? originNoticeString
        : Bracket().Replace(originNoticeString, bracket =>
            int.TryParse(bracket.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out var index)
                ? ScriptObjectManager.GetInstance().GetEquipmentTemplate(index)?.name ?? bracket.Value
                : bracket.Value);

    /// <summary>Trims a text that ends with a line break. Other texts are returned unchanged, including white space at their start.</summary>
    public string ClearEnd(string text) => text.EndsWith('\n') || text.EndsWith('\r') ? text.Trim() : text;

    [GeneratedRegex(@"\[(?:eq:([0-9]+)|[^\]]*)\]")]
    private static partial Regex Bracket();
}

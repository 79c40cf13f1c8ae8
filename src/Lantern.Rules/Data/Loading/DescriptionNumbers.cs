using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Lantern.Rules.Data.Loading;

/// <summary>
/// Computes the numbers in a skill's description from the skill itself, so that text and behaviour always agree. "{damage.scale}" is the field
/// "scale" of the skill's first "damage", "{damage2.scale}" that of the second, and "{stat.Defence}" the stat of that name.
/// </summary>
static partial class DescriptionNumbers
{
    /// <summary>Returns a line for each placeholder with its values by level, such as "damage.scale:100,110,120,130".</summary>
    public static string Of(SkillTemplate skill)
    {
        var lines = Placeholder().Matches(skill.description).Select(match => match.Groups[1].Value).Distinct()
            .Select(path => $"{path}:{string.Join(',', ValuesByLevel(GetField(skill, path), skill.maxLevel.Value))}");
        return string.Join('\n', lines);
    }

    static IEnumerable<string> ValuesByLevel(object value, int maxLevel) => Enumerable.Range(1, maxLevel).Select(level => value switch
    {
        GrowIntValue grow => Show(Math.Abs(grow.GetValue(level, SkillTemplate.TopLevel))),
        GrowFloatValue grow => Show(Math.Abs(grow.GetValue(level, SkillTemplate.TopLevel))),
        _ => Show(value),
    });

    static string Show(object value) => string.Create(CultureInfo.InvariantCulture, $"{value:0.##}");

    static object GetField(object record, string path)
    {
        foreach (var step in path.Split('.'))
            record = FindMember(record, step) ?? throw new FormatException($"the text asks for '{path}', but there is no '{step}'");
        return record;
    }

    static object? FindMember(object record, string step)
    {
        if (record is IList pairs)
            return FindPair(pairs, step);
        var word = step.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
        var value = RecordPlan.Of(record.GetType()).Find(word)?.Get(record);
        return value is IList elements && elements.Count > 0 && !IsPairList(elements)
            ? elements[word.Length == step.Length ? 0 : int.Parse(step.AsSpan(word.Length)) - 1]
            : value;
    }

    static object? FindPair(IList pairs, string key)
    {
        foreach (var pair in pairs)
            if (RecordPlan.Of(pair.GetType()) is var plan && plan.Find("key")!.Get(pair)!.ToString() == key)
                return plan.Find("value")!.Get(pair);
        return null;
    }

    static bool IsPairList(IList list) => list[0]!.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(KeyValue<,>);

    [GeneratedRegex(@"\{([^}]+)\}")]
    private static partial Regex Placeholder();
}

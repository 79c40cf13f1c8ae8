using System.Collections.Concurrent;
using System.Reflection;

namespace Lantern.Rules.Data.Loading;

/// <summary>The fields of a record type, in the order in which the data files contain them.</summary>
sealed class RecordPlan
{
    static readonly ConcurrentDictionary<Type, RecordPlan> plans = [];

    readonly Dictionary<string, FieldPlan> byKeyword = [];

    RecordPlan(Type type)
    {
        Collect(type, []);
        foreach (var field in Fields)
            if (!byKeyword.TryAdd(field.Keyword, field))
                throw new InvalidOperationException($"{type.Name} has two fields that are written '{field.Keyword}'.");
    }

    public List<FieldPlan> Fields { get; } = [];

    /// <summary>Whether commas belong to the text of the record instead of ending it. They do if one of its first two fields is a list.</summary>
    public bool KeepsCommas => Fields.Take(2).Any(plan => plan.ElementType is not null);

    public static RecordPlan Of(Type type) => plans.GetOrAdd(type, static type => new RecordPlan(type));

    public static Type? ElementTypeOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>
    /// Returns the field for the next value that is written without a keyword, or null after the last field. Skips bool fields, which always
    /// need their keyword.
    /// </summary>
    public FieldPlan? Next(ref int index)
    {
        while (index < Fields.Count)
            if (Fields[index++] is var field && field.Type != typeof(bool))
                return field;
        return null;
    }

    public FieldPlan? Find(string keyword) => byKeyword.GetValueOrDefault(keyword);

    /// <summary>Collects inherited fields first, but those of a flat base class last.</summary>
    void Collect(Type type, FieldInfo[] path)
    {
        var baseType = type.BaseType is { } known && known != typeof(object) && known != typeof(DataAsset) && known != typeof(ValueType) ? known : null;
        var isBaseFlat = baseType?.IsDefined(typeof(FlatAttribute)) == true;
        if (baseType is not null && !isBaseFlat)
            Collect(baseType, path);
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            if (field.GetCustomAttribute<FlatAttribute>() is null)
                Fields.Add(new FieldPlan(field, path));
            else
                Collect(field.FieldType, [.. path, field]);
        if (isBaseFlat)
            Collect(baseType!, path);
    }
}

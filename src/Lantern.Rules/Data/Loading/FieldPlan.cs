using System.Reflection;

namespace Lantern.Rules.Data.Loading;

/// <summary>
/// Describes how a field is written in the data files: its keyword, and the path of <see cref="FlatAttribute"/> fields from the entry to the
/// record that declares the field.
/// </summary>
sealed class FieldPlan(FieldInfo info, FieldInfo[] path)
{
    static readonly NullabilityInfoContext nullability = new();

    public string Keyword { get; } = info.GetCustomAttribute<ShortAttribute>()?.Keyword ?? info.Name;
    public Type Type => info.FieldType;

    /// <summary>Keyword of the field that stores the length of a range such as "1-3", or null.</summary>
    public string? RangeLengthKeyword { get; } = info.GetCustomAttribute<UpToAttribute>()?.Keyword;

    /// <summary>Element type of a list or an array, otherwise null.</summary>
    public Type? ElementType { get; } = RecordPlan.ElementTypeOf(info.FieldType);

    public bool IsRequired { get; } = IsReferenceThatMustBeSet(info);

    public object? Get(object record) => OwnerIn(record, create: false) is { } owner ? info.GetValue(owner) : null;

    public void Set(object record, object? value) => info.SetValue(OwnerIn(record, create: true), value);

    public bool IsMissing(object record) =>
        IsRequired && OwnerIn(record, create: false) is { } owner && info.GetValue(owner) is null;

    /// <summary>Returns the record that declares the field. If a record on the path to it is null, creates that record or returns null.</summary>
    object? OwnerIn(object record, bool create)
    {
        foreach (var step in path)
        {
            var next = step.GetValue(record);
            if (next is null && !create)
                return null;
            if (next is null)
                step.SetValue(record, next = Activator.CreateInstance(step.FieldType)!);
            record = next;
        }
        return record;
    }

    static bool IsReferenceThatMustBeSet(FieldInfo info)
    {
        if (info.FieldType.IsValueType)
            return false;
        lock (nullability)
            return nullability.Create(info).ReadState == NullabilityState.NotNull;
    }
}

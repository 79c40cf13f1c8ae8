using Lantern.Rules.Data;

namespace Lantern.Gallery;

/// <summary>The shipped world, by the names that stand in its files: what scenes show is what players meet.</summary>
static class Shipped
{
    public static DataTemplate World => DataTemplate.Shipped;

    public static T Named<T>(this TemplateList<T> entries, string name) where T : DataAsset, new() =>
        entries.FirstOrDefault(entry => entry.name == name) ?? throw new KeyNotFoundException($"The shipped world has no {typeof(T).Name} called '{name}'.");
}

using Lantern.Rules.Data;

namespace Lantern.Gallery;

/// <summary>Finds entries of the game data by their names in its files, so that scenes show what players see.</summary>
static class Shipped
{
    public static DataTemplate Data => DataTemplate.Shipped;

    public static T Named<T>(this TemplateList<T> entries, string name) where T : DataAsset, new() =>
        entries.FirstOrDefault(entry => entry.name == name) ?? throw new KeyNotFoundException($"The shipped world has no {typeof(T).Name} called '{name}'.");
}

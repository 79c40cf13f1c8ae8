using System.Reflection;

namespace Lantern.Rules.Data.Loading;

/// <summary>Loads the data files into one <see cref="DataTemplate"/> and resolves all references. Throws one exception that lists all mistakes.</summary>
public sealed class DataLoader
{
    readonly DataTemplate data = new();
    readonly AssetNames names = new();
    readonly Dictionary<DataAsset, Entry> entries = [];
    readonly Problems problems = new();
    readonly ILookup<string, string> files;

    DataLoader(string folder) =>
        files = Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal).ToLookup(path => Path.GetFileName(path).Split('.')[0]);

    public static DataTemplate Load(string folder) => new DataLoader(folder).Load();

    DataTemplate Load()
    {
        var unknown = files.Select(group => group.Key).ToHashSet();
        foreach (var list in typeof(DataTemplate).GetFields())
        {
            var kind = list.GetCustomAttribute<ShortAttribute>()!.Keyword;
            ReadKind(kind, (ITemplateList)list.GetValue(data)!);
            unknown.Remove(kind);
        }
        foreach (var name in unknown)
            problems.Add(name, 0, "there is no such kind of data");

        var reader = new RecordReader(names, entries, problems);
        foreach (var asset in entries.Keys)
            reader.Read(asset);
        problems.ThrowIfAny();
        DataCompletion.Complete(data, (asset, mistake) => problems.Add(entries[asset].File, entries[asset].Line, $"{asset.name}: {mistake}"));
        problems.ThrowIfAny();
        return data;
    }

    /// <summary>Creates the entries of one kind without their fields, so that entries can refer to each other in any order.</summary>
    void ReadKind(string kind, ITemplateList list)
    {
        foreach (var path in files[kind])
            foreach (var entry in Entry.ReadAll(Path.GetFileName(path), File.ReadAllText(path), problems))
            {
                var hasIndex = int.TryParse(entry.Key, out var index);
                var name = hasIndex ? entry.Value : entry.Text;
                if (name.StartsWith('*'))
                    AddSeries(list, entry, name[1..], index);
                else
                    Add(list, entry, name, hasIndex ? index : IndexFromName(name));
            }
    }

    /// <summary>Creates one piece of equipment for each series, all with the same fields.</summary>
    void AddSeries(ITemplateList list, Entry entry, string pieceKind, int firstIndex)
    {
        foreach (var series in data.seriesTemplates)
            if (Add(list, entry, series.name + pieceKind, firstIndex + series.index.Value) is EquipmentTemplate piece)
                piece.series = series;
    }

    DataAsset Add(ITemplateList list, Entry entry, string name, int index)
    {
        var asset = list.Create();
        (asset.name, asset.index) = (name, index);
        if (asset.name.Contains(' ') || asset.name == "")
            problems.Add(entry.File, entry.Line, $"'{entry.Text}': a name is one word");
        else if (!names.Add(asset))
            problems.Add(entry.File, entry.Line, $"there are two entries '{asset.name}'");
        else if (list.Add(asset) is { } other)
            problems.Add(entry.File, entry.Line,
                $"'{asset.name}' and '{other.name}' have the same number {asset.index}: write another in front of one of them");
        else
            entries.Add(asset, entry);
        return asset;
    }

    /// <summary>
    /// Computes an index from the name, for entries without one in the data files. It must not depend on other entries, because saved games
    /// and messages contain it. It has five digits, because some fields pack several indexes into one number.
    /// </summary>
    static int IndexFromName(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name)
            hash = unchecked((hash ^ letter) * 16777619);
        return 10_000 + (int)(hash % 90_000);
    }
}

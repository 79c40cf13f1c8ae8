using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;
using Google.Protobuf;
using Lantern.LocalServer;

namespace Lantern.Tests.LocalServer;

/// <summary>
/// The server finds saved data by the names of classes and members; values of enumerations are stored as numbers. If one of them changes, all players
/// silently lose this data. StoredRecords.txt lists what saved worlds contain.
/// </summary>
public partial class StoredRecordTests
{
    const string ListFile = "tests/Lantern.Tests/LocalServer/StoredRecords.txt";

    static readonly JsonSerializerOptions json = new() { IncludeFields = true, TypeInfoResolver = new DefaultJsonTypeInfoResolver() };

    [Fact]
    public void Saved_data_can_still_be_read()
    {
        var listed = File.ReadAllLines(Path.Combine(Repository.Root, ListFile));
        var names = Repository.SourceFiles("src/Lantern.LocalServer").SelectMany(static file => Access().Matches(File.ReadAllText(file)))
            .Select(static access => access.Groups[1].Value).ToHashSet();
        var current = new[] { typeof(GameServer), typeof(Proto.RoleData) }.SelectMany(static type => type.Assembly.GetTypes())
            .Where(type => names.Contains(type.Name)).SelectMany(static type => Members(type.Name, type)).Order(StringComparer.Ordinal).ToList();

        AssertNone(listed.Except(current), $"""
            Saved worlds contain the following, but the server would no longer read it. Restore the old name, type or number.
            Change {ListFile} only if no data is lost, or if it may be lost:
            """);
        AssertNone(current.Except(listed), $"Add these lines to {ListFile}, so that they can't change by mistake:");
    }

    static void AssertNone(IEnumerable<string> lines, string message) => Assert.True(!lines.Any(), $"{message}\n{string.Join('\n', lines)}");

    /// <summary>Returns a line for each value in the JSON of a type. Messages are stored by field numbers, so only their own name matters.</summary>
    static IEnumerable<string> Members(string path, Type type)
    {
        if (type.IsAssignableTo(typeof(IMessage)))
            return [path];
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<Enum>().Select(value => $"{path}: {value:D} = {value}");
        var info = json.GetTypeInfo(type);
        return info.Kind == JsonTypeInfoKind.Object ? info.Properties.SelectMany(member => Members($"{path}.{member.Name}", member.PropertyType))
            : info.ElementType is { } element ? Members($"{path}[{info.KeyType?.Name}]", element)
            : [$"{path}: {type.Name}"];
    }

    /// <summary>Matches the calls that read records or follow their changes.</summary>
    [GeneratedRegex(@"\b(?:Get|All|AllReadOnly|Derive|OnChange|OnSharedChange)<(\w+)>")]
    private static partial Regex Access();
}

using System.Text.RegularExpressions;

namespace Lantern.Tests;

/// <summary>The order of the rooms that docs/architecture.md describes. A file says with "using" which others it knows.</summary>
public partial class RoomTests
{
    /// <summary>Rooms of one line know each other and those of the lines above.</summary>
    static readonly string[][] client =
    [
        ["Foundation", "Look", "Net", "Platform"],
        ["Combat"],
        ["Role", "Items", "Equipment", "Market", "World", "Social", "Challenges"],
        ["Hud", "Account"],
    ];

    [Fact]
    public void A_room_of_the_client_knows_none_below_its_line() => Assert.Empty(
        from file in Repository.SourceFiles("src/Lantern.Game")
        let line = LineOf(Path.GetRelativePath(Path.Combine(Repository.Root, "src/Lantern.Game"), file).Split(Path.DirectorySeparatorChar)[0])
        from Match use in Room().Matches(File.ReadAllText(file))
        where LineOf(use.Groups[1].Value) > line
        select $"{Path.GetFileName(file)}: {use.Value}");

    [Fact]
    public void The_core_of_the_server_knows_no_feature() => Assert.Empty(Repository.SourceFiles("src/Lantern.LocalServer")
        .Where(static file => !file.Contains("Features") && File.ReadAllText(file).Contains("LocalServer.Features")).Select(Path.GetFileName));

    static int LineOf(string room) => Array.FindIndex(client, line => line.Contains(room));

    [GeneratedRegex(@"^using (?:static )?Lantern\.Game\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Room();
}

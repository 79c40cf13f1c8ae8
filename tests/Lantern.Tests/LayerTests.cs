using System.Text.RegularExpressions;

namespace Lantern.Tests;

/// <summary>Checks the dependencies between folders that docs/architecture.md describes, by the using directives of each file.</summary>
public partial class LayerTests
{
    /// <summary>The folders of each layer. They may use folders of their own layer and of the layers above.</summary>
    static readonly string[][] layers =
    [
        ["Foundation", "Look", "Net", "Platform"],
        ["Combat"],
        ["Role", "Items", "Equipment", "Market", "World", "Social", "Challenges"],
        ["Hud", "Account"],
    ];

    [Fact]
    public void Client_folders_only_use_folders_of_their_own_layer_or_above() => Assert.Empty(
        from file in Repository.SourceFiles("src/Lantern.Game")
        let line = LayerOf(Path.GetRelativePath(Path.Combine(Repository.Root, "src/Lantern.Game"), file).Split(Path.DirectorySeparatorChar)[0])
        from Match use in UsedFolder().Matches(File.ReadAllText(file))
        where LayerOf(use.Groups[1].Value) > line
        select $"{Path.GetFileName(file)}: {use.Value}");

    [Fact]
    public void Server_core_does_not_use_features() => Assert.Empty(Repository.SourceFiles("src/Lantern.LocalServer")
        .Where(static file => !file.Contains("Features") && File.ReadAllText(file).Contains("LocalServer.Features")).Select(Path.GetFileName));

    static int LayerOf(string folder) => Array.FindIndex(layers, layer => layer.Contains(folder));

    [GeneratedRegex(@"^using (?:static )?Lantern\.Game\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex UsedFolder();
}

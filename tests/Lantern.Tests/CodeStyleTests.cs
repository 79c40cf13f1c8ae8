using System.Text.RegularExpressions;

namespace Lantern.Tests;

/// <summary>Checks the rules of .editorconfig that the build doesn't enforce.</summary>
public partial class CodeStyleTests
{
    const int MaxLineLength = 160;

    /// <summary>String literals don't count towards the length of a line.</summary>
    [Fact]
    public void Source_lines_are_short_and_have_no_tabs_or_trailing_spaces() => Assert.Empty(
        from folder in new[] { "src", "tests", "bench", "tools" }
        from file in Repository.SourceFiles(folder)
        from line in File.ReadAllText(file).Split('\n').Index()
        where Text().Replace(line.Item, "").Length > MaxLineLength || line.Item.Contains('\t') || line.Item != line.Item.TrimEnd()
        select $"{Path.GetRelativePath(Repository.Root, file)}:{line.Index + 1}");

    [GeneratedRegex("""
        "[^"]*"
        """)]
    private static partial Regex Text();
}

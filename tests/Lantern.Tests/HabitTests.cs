using System.Text.RegularExpressions;

namespace Lantern.Tests;

/// <summary>What .editorconfig asks of every line, where the build has no rule for it.</summary>
public partial class HabitTests
{
    const int LongestLine = 160;

    /// <summary>A long text may stand on one line, as it is read.</summary>
    [Fact]
    public void Every_line_fits_and_ends_where_its_words_do() => Assert.Empty(
        from folder in new[] { "src", "tests", "bench", "tools" }
        from file in Repository.SourceFiles(folder)
        from line in File.ReadAllText(file).Split('\n').Index()
        where Text().Replace(line.Item, "").Length > LongestLine || line.Item.Contains('\t') || line.Item != line.Item.TrimEnd()
        select $"{Path.GetRelativePath(Repository.Root, file)}:{line.Index + 1}");

    [GeneratedRegex("""
        "[^"]*"
        """)]
    private static partial Regex Text();
}

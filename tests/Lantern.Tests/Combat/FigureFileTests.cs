/*
 * Checks how figure files are read and how their mistakes are reported. Read gets its lines
 * through a function from name to lines, so the tests supply small files from memory, and null
 * stands for a file that doesn't exist. The last test goes through the real asset folder with Get
 * instead.
 */
using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Tests.Combat;

public sealed class FigureFileTests
{
    [Theory]
    [InlineData("lether 0 0 1 1", "'lether' is neither a word for figures nor a part of them.")]
    [InlineData("leather 0 0 1", "'0 0 1' are not two points or more of two numbers each.")]
    [InlineData("leather 0 0 1 x!", "'x' is no number.")]
    [InlineData("band 0 0 1 1", "'0 0 1 1' are not two points or more of three numbers each.")]
    [InlineData("disc 0 0", "Something is missing at the end.")]
    [InlineData("limb 0 0 1 5 5 1 7", "'7' is too much.")]
    [InlineData("on Nose", "'Nose' is no joint.")]
    [InlineData("on Tail", "Nothing says where the joint Tail is.")]
    [InlineData("accent blue", "'blue' is no colour.")]
    [InlineData("spot 0 0", null)]
    [InlineData("ray 0 0", "parts/ray.txt, line 1: 'spot' is neither a word for figures nor a part of them.")]
    public void Errors_in_a_figure_file_are_all_reported_with_their_lines(string line, string? mistake)
    {
        var files = new Dictionary<string, string[]>
        {
            ["imp"] = ["# A goblin.", "height 70", "on Root", $"  {line}", "ring 0.7"],
            ["parts/spot"] = ["disc 0 0 1"],
            ["parts/ray"] = ["spot 0 0"],
        };
        var error = Assert.Throws<InvalidDataException>(() => FigureFile.Read("imp", files.GetValueOrDefault));
        // A mistake inside a part is reported with the path and line of the part, not with the
        // line of the figure that uses it.
        string[] expected = mistake is null ? [] : [mistake.StartsWith("parts") ? $"assets/figures/{mistake}" : $"assets/figures/imp.txt, line 4: {mistake}"];
        Assert.Equal([.. expected, "assets/figures/imp.txt, line 5: Something is missing at the end."], error.Message.Split('\n'));
    }

    [Fact]
    public void Missing_joint_and_missing_figure_file_are_reported()
    {
        var error = Assert.Throws<InvalidDataException>(() => FigureFile.Read("imp", static name => name == "imp" ? ["disc 0 0 1"] : null));
        Assert.Equal("assets/figures/imp.txt, line 1: Nothing says on which joint this hangs.", error.Message);
        error = Assert.Throws<InvalidDataException>(() => FigureFile.Read("elf", static _ => null));
        Assert.Equal("There is no assets/figures/elf.txt.", error.Message);
    }

    [Fact]
    public void All_shipped_figure_files_can_be_read()
    {
        var folder = Assets.PathOf("figures");
        // Neither search enters subfolders, so parts are read only through the figures that use
        // them. Get expects a name relative to the folder and without extension, such as
        // skins/name for skins/name.txt.
        foreach (var file in Directory.EnumerateFiles(folder, "*.txt").Concat(Directory.EnumerateFiles(Path.Combine(folder, "skins"))))
            Assert.NotNull(FigureFile.Get(Path.ChangeExtension(Path.GetRelativePath(folder, file), null)));
    }
}

namespace Lantern.Core;

/// <summary>Locates the files shipped with the program, in the folder "assets" beside the executable.</summary>
public static class Assets
{
    public static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>Returns the full path of a file or folder. The name is relative to the assets folder, with "/" between folders.</summary>
    public static string PathOf(string name) => Path.Combine(Folder, name);
}

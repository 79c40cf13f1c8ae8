namespace Lantern.Core;

/// <summary>The files shipped with the program. They lie in the folder "assets" beside it.</summary>
public static class Assets
{
    public static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>The full path of a file or folder, named from the assets folder on with "/" between folders.</summary>
    public static string PathOf(string name) => Path.Combine(Folder, name);
}

using Lantern.Gallery;
using Lantern.Gallery.Fights;
using Lantern.Rules.Data.Enums;

// dotnet run --project tests/Lantern.Gallery                 takes a picture of every scene, and looks for faults in all languages
// dotnet run --project tests/Lantern.Gallery -- only A B     of these alone, or of those whose names begin so
// dotnet run --project tests/Lantern.Gallery -- broad A B    of the main views, or of these, in a broad window
// dotnet run --project tests/Lantern.Gallery -- in EN,JP broad A    in these languages; without "broad" or "only", of every scene
// dotnet run --project tests/Lantern.Gallery -- NAME [RU]    shows one, in a language if wanted, until its window is closed
// dotnet run --project tests/Lantern.Gallery -- painting A   plays in all scenes, or in these, and compares each frame with the same one painted as a whole
// dotnet run --project tests/Lantern.Gallery -- jobs 10 30   lets every job fight at these levels and prints how it does
// dotnet run --project tests/Lantern.Gallery -- reading      measures how well fights can be read
LanguageType[] languages = [];
if (args is ["in", var chosen, .. var rest])
{
    languages = Array.ConvertAll(chosen.Split(','), ParseLanguage);
    args = rest;
}

if (args is ["jobs", .. var levels])
{
    FightTable.Print(Array.ConvertAll(levels, int.Parse));
    return 0;
}
if (args is ["reading"])
{
    ReadingTable.Print();
    return 0;
}

using var screen = VirtualScreen.StartWhereNeeded();
var album = new Album();

if (args is [] or ["only", ..])
{
    album.Photograph(args.Skip(1).ToArray(), languages);
    return album.Failures > 0 ? 1 : 0;
}
if (args is ["broad", .. var broad])
{
    album.PhotographBroad(broad, languages);
    return album.Failures > 0 ? 1 : 0;
}
if (args is ["painting", .. var played])
{
    album.CheckPainting(played);
    return album.Failures > 0 ? 1 : 0;
}
var language = args.Length > 1 ? ParseLanguage(args[1]) : LanguageType.CN;
if (album.Find(args[0]) is { } scene)
{
    album.Show(scene, language);
    return 0;
}
Console.Error.WriteLine($"No scene is called '{args[0]}'. There are: {string.Join(", ", album.Scenes.Select(known => known.Name))}");
return 2;

static LanguageType ParseLanguage(string name) => Enum.Parse<LanguageType>(name, ignoreCase: true);

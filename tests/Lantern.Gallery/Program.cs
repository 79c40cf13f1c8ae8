using Lantern.Gallery;
using Lantern.Gallery.Fights;
using Lantern.Rules.Data.Enums;

// dotnet run --project tests/Lantern.Gallery                 saves a picture of every scene, and checks its texts and layout
// dotnet run --project tests/Lantern.Gallery -- only A B     does so only for the scenes whose names begin with A or B
// dotnet run --project tests/Lantern.Gallery -- broad A B    saves the main views, or those whose names begin with A or B, in a wide window
// dotnet run --project tests/Lantern.Gallery -- in EN,JP broad A    does so in these languages; "in EN,JP" also works before "only", or alone
// dotnet run --project tests/Lantern.Gallery -- NAME [RU]    shows one scene until its window is closed, in Chinese or the language given
// dotnet run --project tests/Lantern.Gallery -- painting A   sends random input to all scenes, or to those that begin with A, and checks each frame
// dotnet run --project tests/Lantern.Gallery -- jobs 10 30   simulates fights of every job at these levels, and prints the results
// dotnet run --project tests/Lantern.Gallery -- reading      measures how easily players can see what happens in fights
LanguageType[] languages = [];
if (args is ["in", var languageNames, .. var rest])
{
    languages = Array.ConvertAll(languageNames.Split(','), ParseLanguage);
    args = rest;
}

if (args is ["jobs", .. var levels])
{
    FightTable.Print(Array.ConvertAll(levels, int.Parse));
    return 0;
}
if (args is ["reading"])
{
    ReadabilityTable.Print();
    return 0;
}

using var screen = VirtualScreen.StartIfNeeded();
var album = new Album();

if (args is [] or ["only", ..])
{
    album.Photograph(args.Skip(1).ToArray(), languages);
    return album.Failures > 0 ? 1 : 0;
}
if (args is ["broad", .. var broadNames])
{
    album.PhotographBroad(broadNames, languages);
    return album.Failures > 0 ? 1 : 0;
}
if (args is ["painting", .. var playedNames])
{
    album.CheckPainting(playedNames);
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

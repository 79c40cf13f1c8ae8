using Lantern.Sounds;

// Makes every sound of the game, or only those named: dotnet run --project tools/Lantern.Sounds -- assets/sounds [NAME ...]
var folder = args.FirstOrDefault() ?? "assets/sounds";
var wanted = args.Skip(1).ToHashSet();
Directory.CreateDirectory(folder);
Parallel.ForEach(Effects.All.Concat(Music.All).Where(sound => wanted.Count == 0 || wanted.Contains(sound.Name)), sound =>
{
    foreach (var (index, mix) in sound.Make().Index())
    {
        var name = index == 0 ? sound.Name : $"{sound.Name}-{index + 1}";
        OggFile.Write(Path.Combine(folder, name + ".ogg"), mix);
        Console.WriteLine($"{name}: {mix.Seconds:0.00} s, {mix.Loudness():0.0} LUFS");
    }
});

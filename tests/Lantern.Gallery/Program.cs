using System.Reflection;
using Lantern.Engine;
using Lantern.Engine.Layout;
using Lantern.Engine.Window;
using Lantern.Gallery;

// Without a name: takes a picture of every scene and ends. With one: shows that scene until its window is closed.
var scenes = Assembly.GetExecutingAssembly().GetTypes()
    .Where(type => type.IsSubclassOf(typeof(GalleryScene)) && !type.IsAbstract)
    .Select(type => (GalleryScene)Activator.CreateInstance(type)!)
    .OrderBy(scene => scene.Name, StringComparer.Ordinal)
    .ToList();
var folder = Environment.GetEnvironmentVariable("LANTERN_SCREENS") ?? Path.Combine("artifacts", "screens");
var failures = 0;

if (args.Length == 0)
{
    using var window = new GameWindow("Lantern Gallery");
    window.Run(PhotographAll(window));
}
else if (scenes.Find(scene => scene.Name.Equals(args[0], StringComparison.OrdinalIgnoreCase)) is { } chosen)
{
    using var window = new GameWindow(chosen.Name);
    using var app = Open(chosen);
    window.Run(app);
}
else
{
    Console.Error.WriteLine($"No scene is called '{args[0]}'. There are: {string.Join(", ", scenes.Select(scene => scene.Name))}");
    return 2;
}
return failures > 0 ? 1 : 0;

IEnumerable<App> PhotographAll(GameWindow window)
{
    foreach (var scene in scenes)
    {
        using var app = Open(scene);
        app.Scene.AddComponent<Photographer>().TakePicture(window, Path.Combine(folder, scene.Name + ".png"), scene.Seconds);
        yield return app;
        Console.WriteLine(scene.Name);
    }
}

App Open(GalleryScene scene)
{
    var app = new App(new AppOptions { Seed = 1, OnError = error => Report(scene, error) });
    scene.Build(app.Scene.Add<Canvas>());
    return app;
}

void Report(GalleryScene scene, Exception error)
{
    failures++;
    Console.Error.WriteLine($"{scene.Name}: {error}");
}

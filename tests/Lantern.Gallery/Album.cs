using System.Reflection;
using System.Text.RegularExpressions;
using Lantern.Engine.Timing;
using Lantern.Engine.Window;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Words;

namespace Lantern.Gallery;

/// <summary>All scenes of the gallery. Shows and photographs them, each in an <see cref="App"/> of its own.</summary>
sealed partial class Album
{
    const int MaxPendingPictures = 8;

    /// <summary>A server start that never completes, so that scenes only show the data that they were filled with.</summary>
    static readonly Task noServer = new TaskCompletionSource().Task;

    readonly List<Task> pendingPictures = [];
    GameWindow? window;
    readonly string folder = Environment.GetEnvironmentVariable("LANTERN_SCREENS") ?? Path.Combine("artifacts", "screens");

    public IReadOnlyList<GalleryScene> Scenes { get; } =
    [
        .. Assembly.GetExecutingAssembly().GetTypes()
            .Where(type => type.IsSubclassOf(typeof(GalleryScene)) && !type.IsAbstract)
            .Select(type => (GalleryScene)Activator.CreateInstance(type)!)
            .OrderBy(scene => scene.Name, StringComparer.Ordinal),
    ];

    public int Failures { get; private set; }

    public GalleryScene? Find(string name) => Scenes.FirstOrDefault(scene => scene.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public void Show(GalleryScene scene, LanguageType language)
    {
        using var sceneWindow = new GameWindow(scene.Name, AppOf(scene, language));
        sceneWindow.Run();
    }

    /// <summary>
    /// Saves a picture of every scene whose name begins with one of <paramref name="names"/>, or of all scenes if there are none, in each of the
    /// languages. Without languages, see <see cref="LanguagesOf"/>. Also checks the layout and the translations.
    /// </summary>
    public void Photograph(string[] names, params LanguageType[] languages)
    {
        using (window = new GameWindow("Lantern Gallery", SaveEach(Choose(names), languages, "")))
            window.Run();
        Task.WaitAll(pendingPictures);
    }

    /// <summary>As <see cref="Photograph"/>, but only for the main views and in a wide window.</summary>
    public void PhotographBroad(string[] names, params LanguageType[] languages)
    {
        using (window = new GameWindow("Lantern Gallery", SaveEach(Choose(names).Where(static scene => scene.IsAlsoBroad), languages, ".Broad"), 1600, 900))
            window.Run();
        Task.WaitAll(pendingPictures);
    }

    /// <summary>
    /// Sends random input to every scene, or to those whose names begin with one of <paramref name="names"/>. The game only draws what has changed
    /// since the last frame; this reports each frame that differs from the same frame drawn as a whole.
    /// </summary>
    public void CheckPainting(string[] names)
    {
        using (window = new GameWindow("Lantern Gallery", PlayAll(Choose(names))))
            window.Run();
    }

    IEnumerable<GalleryScene> Choose(string[] names) =>
        Scenes.Where(scene => names.Length == 0 || names.Any(name => scene.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase)));

    IEnumerable<App> AppOf(GalleryScene scene, LanguageType language)
    {
        using var app = Open(scene, language, TimeProvider.System);
        yield return app;
    }

    /// <summary>Returns the default languages for a scene: Chinese, and also Spanish with its long words if the texts don't change with the language.</summary>
    static LanguageType[] LanguagesOf(GalleryScene scene) => scene.FollowsLanguage ? [LanguageType.CN] : [LanguageType.CN, LanguageType.ES];

    IEnumerable<App> SaveEach(IEnumerable<GalleryScene> scenes, LanguageType[] languages, string suffix)
    {
        foreach (var scene in scenes)
            foreach (var language in languages.Length > 0 ? languages : LanguagesOf(scene))
            {
                var name = scene.Name + suffix + (language == LanguageType.CN ? "" : $".{language}");
                var time = new ManualTime();
                using var app = Open(scene, language, time);
                RunFor(app, time, scene.PictureSeconds);
                if (language != LanguageType.CN)
                    CheckTranslations(scene, app.Scene, "Word(\"…\") translates.");
                CheckLayout(scene, language);
                app.Scene.AddComponent<Photographer>().TakePicture(() => SavePicture(name));
                yield return app;
                Console.WriteLine(name);
                if (language == LanguageType.CN && scene.FollowsLanguage)
                    CheckOtherLanguages(scene, app, time);
            }
    }

    /// <summary>
    /// Checks the scene in the other languages, by changing the language while it is shown. Notices are hidden, as they may keep their language.
    /// </summary>
    void CheckOtherLanguages(GalleryScene scene, App app, ManualTime time)
    {
        foreach (var language in Enum.GetValues<LanguageType>().Where(static language => language != LanguageType.CN))
        {
            LanguageManager.GetInstance().SetLanguageType(language);
            RunFor(app, time, 0.03f);
            UiRoot.GetInstance().Notices.Active = false;
            CheckTranslations(scene, app.Scene, "A view writes in Refresh what the tree doesn't write by itself, so that it follows the language.");
            CheckLayout(scene, language);
        }
    }

    void CheckLayout(GalleryScene scene, LanguageType language)
    {
        foreach (var fault in LayoutCheck.FaultsOf(UiRoot.GetInstance().Canvas.Node))
            Report(scene, new InvalidOperationException($"In {language}: {fault}"));
    }

    IEnumerable<App> PlayAll(IEnumerable<GalleryScene> scenes)
    {
        foreach (var scene in scenes)
        {
            var time = new ManualTime();
            using var app = Open(scene, LanguageType.CN, time);
            RunFor(app, time, scene.PictureSeconds);
            var frames = 0;
            app.Scene.AddComponent<RandomPlayer>().Play(time, () =>
            {
                frames++;
                if (window!.CountDifferingPixels() is > 0 and var differingPixels)
                    Report(scene, new InvalidOperationException($"In frame {frames}, {differingPixels} pixels differ from the whole picture."));
            });
            yield return app;
            Console.WriteLine($"{scene.Name}: {frames} frames");
        }
    }

    /// <summary>Runs the scene for some seconds of its own time, as fast as the machine can.</summary>
    static void RunFor(App app, ManualTime time, float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += 1 / 60f)
        {
            time.Advance(TimeSpan.FromSeconds(1 / 60.0));
            app.Frame();
        }
    }

    /// <summary>Reports visible texts that are shown in Chinese although they have a translation.</summary>
    void CheckTranslations(GalleryScene scene, Node node, string advice)
    {
        if (!node.ActiveInHierarchy)
            return;
        if (node.GetComponent<Label>() is { IsRich: true } label)
            foreach (var text in PartsOf(label.Text).Where(static text => Chinese().IsMatch(text) && DisplayLanguage.GetWord(text) != text))
                Report(scene, new InvalidOperationException($"'{text}' stays untranslated. {advice}"));
        foreach (var child in node.Children)
            CheckTranslations(scene, child, advice);
    }

    /// <summary>Returns the text, its lines and, unless the display language has Chinese characters too, each run of Chinese characters in it.</summary>
    static IEnumerable<string> PartsOf(string text) =>
        DisplayLanguage.Current is LanguageType.JP or LanguageType.CN_F
            ? [text, .. text.Split('\n')]
            : [text, .. text.Split('\n'), .. Chinese().Matches(text).Select(match => match.Value)];

    void SavePicture(string name)
    {
        pendingPictures.RemoveAll(static picture => picture.IsCompletedSuccessfully);
        // Pictures stay in memory until they are written.
        if (pendingPictures.Count >= MaxPendingPictures)
            Task.WaitAny([.. pendingPictures]);
        pendingPictures.Add(window!.SavePicture(Path.Combine(folder, name + ".png")));
    }

    App Open(GalleryScene scene, LanguageType language, TimeProvider time)
    {
        var app = new App(new AppOptions { Time = time, Seed = 1, OnError = error => Report(scene, error) });
        try
        {
            GameManager.GetInstance().serverStart = noServer;
            LanguageManager.GetInstance().SetLanguageType(language);
            TextIcons.Register();
            ScreenFitModule.GetInstance();
            scene.Build(UiRoot.GetInstance().Panels);
        }
        catch (Exception error)
        {
            Report(scene, error);
        }
        return app;
    }

    void Report(GalleryScene scene, Exception error)
    {
        Failures++;
        Console.Error.WriteLine($"{scene.Name}: {error}");
    }

    [GeneratedRegex(@"[\u4e00-\u9fff]+")]
    private static partial Regex Chinese();
}

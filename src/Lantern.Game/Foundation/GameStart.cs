using System.Reflection;

namespace Lantern.Game.Foundation;

public static class GameStart
{
    /// <summary>Starts the game in the current App. Views are created when they are first used.</summary>
    public static void StartGame()
    {
        StartScreenManagers();
        StartManagers();
    }

    /// <summary>Creates the managers that the first view needs.</summary>
    public static void StartScreenManagers()
    {
        GameManager.GetInstance();
        LanguageManager.GetInstance();
        ScreenFitModule.GetInstance();
        ScreenFit.GetInstance();
    }

    /// <summary>Creates all singletons that implement <see cref="IStartsWithGame"/>.</summary>
    public static void StartManagers()
    {
        TextIcons.Register();
        foreach (var type in typeof(GameStart).Assembly.GetTypes())
            if (!type.IsAbstract && type.IsAssignableTo(typeof(IStartsWithGame)))
                type.GetMethod("GetInstance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.Invoke(null, null);
    }
}

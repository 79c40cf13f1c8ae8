using System.Reflection;

namespace Lantern.Game.Foundation;

public static class GameStart
{
    /// <summary>Opens the game in the running program. Views are made when they are first asked for.</summary>
    public static void StartGame()
    {
        OpenScreen();
        StartManagers();
    }

    /// <summary>All that the first view needs.</summary>
    public static void OpenScreen()
    {
        GameManager.GetInstance();
        LanguageManager.GetInstance();
        ScreenFitModule.GetInstance();
        ScreenFit.GetInstance();
    }

    /// <summary>What must be there before the server says anything.</summary>
    public static void StartManagers()
    {
        TextIcons.Register();
        foreach (var type in typeof(GameStart).Assembly.GetTypes())
            if (!type.IsAbstract && type.IsAssignableTo(typeof(IStartsWithGame)))
                type.GetMethod("GetInstance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.Invoke(null, null);
    }
}

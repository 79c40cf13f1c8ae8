using System.Reflection;
using Lantern.Engine.Timing;
using Lantern.Game.Foundation.Screens;

namespace Lantern.Game.Foundation;

public static class GameStart
{
    /// <summary>
    /// Opens the game in the running program. The dialogs follow once the first frame is seen: some listen while they are
    /// hidden, and none has to be built when the player first opens it.
    /// </summary>
    public static void StartGame()
    {
        GameManager.GetInstance();
        ScreenFitModule.GetInstance();
        ScreenFit.GetInstance();
        TextIcons.Register();
        var types = Array.FindAll(typeof(GameStart).Assembly.GetTypes(), static type => !type.IsAbstract);
        SetUp(Array.FindAll(types, static type => type.IsAssignableTo(typeof(IStartsWithGame))));
        GameManager.GetInstance().StartRoutine(SetUpDialogs(types));
    }

    static IEnumerator<Wait> SetUpDialogs(Type[] types)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.Frame;
        SetUp(Array.FindAll(types, IsDialog));
    }

    static bool IsDialog(Type type)
    {
        for (var ancestor = type.BaseType; ancestor is not null; ancestor = ancestor.BaseType)
            if (ancestor.IsGenericType && ancestor.GetGenericTypeDefinition() == typeof(BaseDialog<>))
                return true;
        return false;
    }

    static void SetUp(Type[] singletons)
    {
        foreach (var type in singletons)
            type.GetMethod("GetInstance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.Invoke(null, null);
    }
}

using System.Reflection;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Sets up every dialog of the game when it starts: some listen while they are hidden, and none has to be built when the player first opens it.</summary>
static class DialogIniter
{
    public static void Init()
    {
        foreach (var type in typeof(DialogIniter).Assembly.GetTypes())
            if (!type.IsAbstract && IsDialog(type))
                type.GetMethod("GetInstance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.Invoke(null, null);
    }

    static bool IsDialog(Type type)
    {
        for (var ancestor = type.BaseType; ancestor is not null; ancestor = ancestor.BaseType)
            if (ancestor.IsGenericType && ancestor.GetGenericTypeDefinition() == typeof(BaseDialog<>))
                return true;
        return false;
    }
}

using Lantern.Engine.Scene;

namespace Lantern.Engine.Widgets;

/// <summary>Calls the listeners of a widget in the order they were added; one that fails doesn't keep the others from running.</summary>
static class Listeners
{
    public static void Notify(this Component source, Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener();
            }
            catch (Exception error)
            {
                source.App.Report(error);
            }
    }

    public static void Notify<T>(this Component source, Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener(value);
            }
            catch (Exception error)
            {
                source.App.Report(error);
            }
    }
}

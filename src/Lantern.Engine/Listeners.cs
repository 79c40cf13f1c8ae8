namespace Lantern.Engine;

/// <summary>
/// Calls listeners in the order in which they were added. They may add and remove listeners meanwhile, and one that fails
/// doesn't keep the others from running.
/// </summary>
public static class Listeners
{
    public static void Notify(this App app, Action? listeners) => Call(app, listeners, 0, static (listener, _) => listener());

    public static void Notify<T>(this App app, Action<T>? listeners, T value) =>
        Call(app, listeners, value, static (listener, value) => listener(value));

    public static void Notify<T1, T2>(this App app, Action<T1, T2>? listeners, T1 first, T2 second) =>
        Call(app, listeners, (first, second), static (listener, values) => listener(values.first, values.second));

    static void Call<TListener, TValue>(App app, TListener? listeners, TValue value, Action<TListener, TValue> call) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                call(listener, value);
            }
            catch (Exception error)
            {
                app.Report(error);
            }
    }
}

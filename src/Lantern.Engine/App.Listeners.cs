namespace Lantern.Engine;

/// <summary>
/// Notify calls listeners in the order in which they were added. Listeners can add and remove listeners, which takes effect at the next call. If one
/// throws, the exception is reported and the remaining ones still run.
/// </summary>
public sealed partial class App
{
    public void Notify(Action? listeners) => Call(listeners, 0, static (listener, _) => listener());

    public void Notify<T>(Action<T>? listeners, T value) => Call(listeners, value, static (listener, value) => listener(value));

    public void Notify<T1, T2>(Action<T1, T2>? listeners, T1 first, T2 second) =>
        Call(listeners, (first, second), static (listener, values) => listener(values.first, values.second));

    void Call<TListener, TValue>(TListener? listeners, TValue value, Action<TListener, TValue> call) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                call(listener, value);
            }
            catch (Exception error)
            {
                Report(error);
            }
    }
}

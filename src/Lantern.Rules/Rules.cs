namespace Lantern.Rules;

/// <summary>
/// Base of stateless rules and texts that client and server share. The single instance can be used on any thread, also without a running
/// program. Classes with state derive from <c>Singleton</c> instead.
/// </summary>
public abstract class Rules<T> where T : Rules<T>, new()
{
    static readonly T instance = new();

    public static T GetInstance() => instance;
}

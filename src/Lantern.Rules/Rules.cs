namespace Lantern.Rules;

/// <summary>
/// Base of rules and texts that are plain functions and hold nothing: one object for all, on any thread, with a running program
/// or without. Client and server both use them. What has a state of its own is a <c>Singleton</c>.
/// </summary>
public abstract class Rules<T> where T : Rules<T>, new()
{
    static readonly T instance = new();

    public static T GetInstance() => instance;
}

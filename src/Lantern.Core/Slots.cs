namespace Lantern.Core;

/// <summary>Stores the singletons of one running program. Every kind of object reserves a number with <see cref="New"/> and is stored under it.</summary>
public sealed class Slots
{
    static int count;
    object?[] places = new object?[64];

    /// <summary>The slots of the program that runs on the current thread; null on other threads, such as those of a server or the network.</summary>
    [field: ThreadStatic] public static Slots? Current { get; set; }

    public static int New() => Interlocked.Increment(ref count) - 1;

    public ref object? this[int slot]
    {
        get
        {
            if (slot >= places.Length)
                Array.Resize(ref places, Math.Max(slot + 1, places.Length * 2));
            return ref places[slot];
        }
    }
}

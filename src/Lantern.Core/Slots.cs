namespace Lantern.Core;

/// <summary>Stores the singletons of one running program. Every kind of object reserves a number with <see cref="NewSlot"/> and is stored under it.</summary>
public sealed class Slots
{
    static int reservedCount;
    object?[] objects = new object?[64];

    /// <summary>The slots of the program that runs on the current thread; null on other threads, such as those of a server or the network.</summary>
    [field: ThreadStatic] public static Slots? Current { get; set; }

    public static int NewSlot() => Interlocked.Increment(ref reservedCount) - 1;

    public ref object? this[int slot]
    {
        get
        {
            if (slot >= objects.Length)
                Array.Resize(ref objects, Math.Max(slot + 1, objects.Length * 2));
            return ref objects[slot];
        }
    }
}

namespace Lantern.Core;

/// <summary>What exists once in each running program: every kind of object has a number of its own, and its place here.</summary>
public sealed class Slots
{
    static int count;
    object?[] places = new object?[64];

    /// <summary>Those of the program that runs on this thread. None does on the threads of a server or of the network.</summary>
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

namespace Lantern.Tests;

static class AllocatedBytes
{
    const int Tries = 50;

    /// <summary>
    /// Returns the bytes that the action allocates on this thread: the minimum of several runs, because the JIT compiler adds to
    /// some of them.
    /// </summary>
    public static long Of(Action action)
    {
        var min = long.MaxValue;
        for (var tries = 0; tries < Tries && min > 0; tries++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            min = Math.Min(min, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return min;
    }
}

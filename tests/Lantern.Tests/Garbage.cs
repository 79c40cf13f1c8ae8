namespace Lantern.Tests;

static class Garbage
{
    const int Tries = 50;

    /// <summary>
    /// Bytes that this thread allocates each time. What other tests or the compiler do beside it is counted now and then, but never each time.
    /// </summary>
    public static long Of(Action act)
    {
        var least = long.MaxValue;
        for (var tries = 0; tries < Tries && least > 0; tries++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            act();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}

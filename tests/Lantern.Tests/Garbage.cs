namespace Lantern.Tests;

static class Garbage
{
    const int Tries = 50;

    /// <summary>
    /// Returns how many bytes the action allocates on this thread in every run. The minimum of several runs is taken, because the JIT compiler
    /// and other tests add to some of them.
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

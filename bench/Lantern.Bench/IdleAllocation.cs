/*
 * Counts the managed bytes that a frame allocates on the calling thread while callbacks and
 * components do nothing but increment counters. Measure registers both kinds in a new app, then
 * calls Run twice and reads the thread's allocation counter only around the second call.
 */
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Engine.Scene;
using Lantern.Engine.Timing;
using Lantern.Game.Foundation;

namespace Lantern.Bench;

/// <summary>Memory allocated in steps and frames in which nothing changes. Garbage collections would make the game stutter.</summary>
sealed class IdleAllocation : Benchmark
{
    public override string Meaning => "bytes for each fixed step with 500 callbacks and 1,000 components, and each frame in which nothing changes";
    public override double Limit => 0;

    public override double Measure()
    {
        var time = new StepClock();
        using var app = new App(new AppOptions { Time = time });
        app.Renderer = new UnseenRenderer();
        for (var i = 0; i < 500; i++)
            GameManager.GetInstance().AddFixedStepEvent(new Counter().Count);
        for (var i = 0; i < 1000; i++)
            app.Scene.Add<Ticker>();
        const int Frames = 200;
        // Whatever is allocated only once, on first use, falls into this run and so stays out of
        // the difference.
        Run(app, time, Frames);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(app, time, Frames);
        // The cast keeps fractions: 100 bytes in 200 frames give 0.5, which exceeds the limit of
        // 0, where integer division would hide them.
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
    }

    static void Run(App app, StepClock time, int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            time.Advance();
            app.Frame();
        }
    }

    sealed class Counter
    {
        int count;

        public void Count() => count++;
    }

    sealed class Ticker : Component, IFixedStep
    {
        int count;

        public void FixedStep() => count++;
    }
}

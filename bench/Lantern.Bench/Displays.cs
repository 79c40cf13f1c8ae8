using Lantern.Engine;
using Lantern.Game.Foundation;
using Lantern.Game.Hud;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Bench;

/// <summary>The display around the stage is open for hours, and the fight comes first.</summary>
sealed class Display : Figure
{
    public override string Meaning => "a frame of 20 fighters with the display around the stage to the same frame without it";
    public override double Limit => 1.5;

    public override double Measure()
    {
        const int Frames = 500;
        using var crowd = new Crowd(20);
        crowd.Show();
        crowd.Display();
        crowd.RunFrames(1000);
        // Turn by turn, so that whatever else the machine does weighs on both.
        return Median(Enumerable.Range(0, 15).Select(_ =>
        {
            View<InGamePanel>().Show();
            var full = Time(() => crowd.RunFrames(Frames));
            View<InGamePanel>().Hide();
            return full / Time(() => crowd.RunFrames(Frames));
        }));
    }
}

/// <summary>Garbage shows as stutter, also while the player only watches.</summary>
sealed class IdleDisplay : Figure
{
    public override string Meaning => "bytes for each frame in which the hero rests and no number around the stage changes";
    public override double Limit => 0;

    public override double Measure()
    {
        const int Frames = 500;
        var time = new StepTime();
        using var app = new App(new AppOptions { Time = time });
        app.Renderer = new Unseen();
        GameManager.GetInstance();
        View<InGamePanel>().Show();
        Run(200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(Frames);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;

        void Run(int frames)
        {
            for (var frame = 0; frame < frames; frame++)
            {
                time.Advance();
                app.Frame();
            }
        }
    }
}

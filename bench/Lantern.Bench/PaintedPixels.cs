using Lantern.Engine;
using Lantern.Engine.Drawing;

namespace Lantern.Bench;

/// <summary>
/// Share of the picture that is painted again. Without a graphics card, filling pixels takes four fifths of the processor's time. Pixels
/// are counted, because other load on the machine doesn't affect them.
/// </summary>
sealed class PaintedPixels : Benchmark
{
    public override string Meaning => "percent of the picture that a frame of an idle battle paints anew, four heroes with all their skills against sixteen monsters";
    public override double Limit => 28;

    public override double Measure()
    {
        const int Frames = 1500;
        var counter = new Counter();
        using var game = new IdleGame(counter);
        game.Enter(partySize: 4, mobCount: 16, withSkills: true);
        game.Run(500);
        counter.TotalShare = 0;
        game.Run(Frames);
        return counter.TotalShare * 100 / Frames;
    }

    /// <summary>Draws nothing, but adds up the share of the picture that a window would have painted.</summary>
    sealed class Counter : IRenderer
    {
        readonly DrawList list;
        readonly PaintedPicture painted;

        public Counter()
        {
            list = new DrawList(new Atlas());
            painted = new PaintedPicture(list);
        }

        public double TotalShare { get; set; }

        public void Draw(App app)
        {
            list.Update(app);
            var whole = (double)app.Screen.Width * app.Screen.Height;
            foreach (var part in painted.Update((int)app.Screen.Width, (int)app.Screen.Height))
                TotalShare += part.Area / whole;
        }
    }
}

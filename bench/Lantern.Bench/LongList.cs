/*
 * Checks that the cost of scrolling depends little on the number of rows, by dividing the time for
 * 10,000 rows by that for 100. MeasureScrolling builds a new app with a list of the given length,
 * shows it once, and times 200 frames that each move the offset. Names supplies the rows, and
 * Entry is the view that it fills with text for a position.
 */
using System.Diagnostics;
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Text;
using Lantern.Game.Foundation.Lists;
using Lantern.Game.Look;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Bench;

/// <summary>Compares the time to scroll a long list with that of a short one.</summary>
sealed class LongList : Benchmark
{
    const int ShortLength = 100, LongLength = 10_000;

    public override string Meaning => $"a frame in which a list of {LongLength:N0} rows is scrolled to one of {ShortLength}";
    public override double Limit => 1.2;

    public override double Measure()
    {
        const int Rounds = 15;
        // The results of these two calls are dropped, so that first-time costs such as JIT
        // compilation don't distort the first ratio.
        MeasureScrolling(ShortLength);
        MeasureScrolling(LongLength);
        return Median(Enumerable.Range(0, Rounds).Select(_ => MeasureScrolling(LongLength) / MeasureScrolling(ShortLength)).ToArray());
    }

    /// <summary>Scrolls back and forth over the same number of rows, whatever the length of the list.</summary>
    static double MeasureScrolling(int count)
    {
        const int Frames = 200;
        const float UnitsPerFrame = 60;
        var time = new StepClock();
        using var app = new App(new AppOptions { Time = time }) { Renderer = new UnseenRenderer() };
        var names = Rows<Names>(96);
        names.datas = [.. Enumerable.Range(0, count).Select(number => $"Lv.{number} 赤霄剑")];
        var view = Blocks.Scroll(names).Stretch();
        app.Scene.Add<Canvas>().Node.Add(view);
        // The first frame runs before the timer starts, which keeps its work out of the result.
        app.Frame();
        var start = Stopwatch.GetTimestamp();
        for (var frame = 0; frame < Frames; frame++)
        {
            time.Advance();
            // Frames 0 to 99 add 60 units each, 6,000 in all, and frames 100 to 199 subtract as
            // much.
            view.Offset += frame < Frames / 2 ? UnitsPerFrame : -UnitsPerFrame;
            app.Frame();
        }
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    sealed class Entry : Component
    {
        /// <summary>
        /// Null until Build assigns it, so InitItemView may only be called for an entry that has
        /// been built.
        /// </summary>
        public Label Text = null!;

        protected internal override Node Build() => Row(Icon("broadsword"), Text = Text("").GrowX()).Background(Theme.Card);
    }

    sealed class Names : BaseListAdapter<string, Entry>
    {
        readonly ViewTemplate<Entry> template = new();

        public override ViewTemplate GetRowTemplate(int position) => template;

        protected override void InitItemView(string data, int position, Entry view) => view.Text.Text = data;
    }
}

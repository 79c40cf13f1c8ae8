/*
 * Times frames of the open world map under simulated pointer input, with a renderer that shows
 * nothing. Measure sets up a player and a current map, opens the panel, and takes the median of
 * nine runs of DragAndZoom after one that isn't timed. Each run is a single long drag with the
 * wheel turned now and then.
 */
using System.Numerics;
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Bench;

/// <summary>Time of a frame while the player drags and zooms the world map.</summary>
sealed class WorldMap : Benchmark
{
    public override string Meaning => "percent of a 60th of a second that a frame takes in which the world map is dragged and zoomed, up to the drawing calls";
    public override double Limit => 0.6;

    public override double Measure()
    {
        const int Frames = 600;
        var time = new StepClock();
        using var app = new App(new AppOptions { Time = time });
        app.Renderer = new UnseenRenderer();
        RoleManager.GetInstance().SetCurrentLocalRoleState(new LocalRoleState { unlockLevel = 66, attackPower = 10_000 });
        GameUtil.GetInstance().currentMap.Value = DataTemplate.Shipped.mapNodeTemplates.First();
        Open<WorldMapPanel>();
        DragAndZoom();
        // 1 ms is 6 percent of a 60th of a second.
        return Median(Enumerable.Range(0, 9).Select(_ => Time(DragAndZoom) / Frames * 6));

        void DragAndZoom()
        {
            app.Input.MovePointer(new Vector2(500, 500));
            app.Input.Press();
            for (var frame = 0; frame < Frames; frame++)
            {
                // Starts at the pressed point (500, 500), then swings x between 200 and 800 and y
                // between 300 and 700, at different speeds so that the path varies.
                app.Input.MovePointer(new Vector2(500 + 300 * MathF.Sin(frame / 19f), 500 - 200 * MathF.Sin(frame / 11f)));
                // Scrolls by -2 at frames 0, 120 and so on, and by 2 at 60, 180 and so on. The
                // five of each cancel out over 600 frames.
                if (frame % 60 == 0)
                    app.Input.Scroll(frame % 120 == 0 ? -2 : 2);
                time.Advance();
                app.Frame();
            }
            app.Input.Release();
            // Gives the app a frame with the button up before the next run presses it again.
            app.Frame();
        }
    }
}

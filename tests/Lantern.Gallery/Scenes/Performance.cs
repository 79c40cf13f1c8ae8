/*
 * Places figures in a grid on a battleground and lets a Director move them. Build enters a figure
 * for each look and gives it a lead in time; FixedStep then switches each actor to the next entry
 * of the program whenever its own time passes a multiple of Turn.
 */
using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Game.Look.Scenery;
using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>Base class of scenes in which figures repeat all their movements. Each starts at another time, so that a picture shows many of them.</summary>
public abstract class Performance : GalleryScene
{
    protected abstract IEnumerable<CombatModuleTemplate> Looks { get; }

    protected virtual string Place => "草原";
    protected virtual Vector2 Room => new(4.2f, 3.1f);
    protected virtual int Columns => 4;

    public override float Seconds => 4.2f;

    public override void Build(Node canvas)
    {
        ScreenFit.GetInstance();
        var world = canvas.App.Scene;
        var place = Shipped.World.mapModuleTemplates.Named(Place);
        world.Add(Battleground.Of(place));
        var stage = world.Add<ShadowStage>();
        var actors = Looks.Select((look, number) =>
        {
            var figure = stage.Enter(look);
            // Centres the columns around zero and fills rows downwards. With the defaults, number
            // 5 is in column 1 of row 1: x = (1 - 1.5) * 4.2 = -2.1 and y = 2.4 - 3.1 = -0.7.
            figure.RealPlace = new Vector2((number % Columns - (Columns - 1) / 2f) * Room.X, 2.4f - number / Columns * Room.Y);
            return new Actor(figure, look, number * 0.37f);
        });
        // The spread runs the lazy query, so the figures enter the stage here, once.
        world.Attach(new Director { Actors = [.. actors] });
    }

    sealed record Actor(Figure Figure, CombatModuleTemplate Look, float Lead);

    sealed class Director : Component, IFixedStep
    {
        static readonly FigureAction[] program = [FigureAction.None, FigureAction.Attack, FigureAction.Strike, FigureAction.Cast];
        const float Turn = 1.2f;

        float time;

        public required Actor[] Actors { get; init; }

        public void FixedStep()
        {
            // Comparing the turn before and after the step starts an action once per turn. A lead
            // of 0.37 reaches turn 1 at 0.83 seconds and begins the attack.
            var before = time;
            time += App.Clock.FixedDelta;
            foreach (var actor in Actors)
                if ((int)((before + actor.Lead) / Turn) != (int)((time + actor.Lead) / Turn))
                    Begin(actor, program[(int)((time + actor.Lead) / Turn) % program.Length]);
        }

        void Begin(Actor actor, FigureAction action)
        {
            actor.Figure.Walk(action == FigureAction.None ? 1 : 0);
            if (action != FigureAction.None)
                actor.Figure.Act(action, AnimationTimes.Of(actor.Look, action), App.Clock.FixedDelta);
        }
    }
}

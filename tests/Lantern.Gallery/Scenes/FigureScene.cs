using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Game.Look.Scenery;
using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>
/// Base class of scenes in which figures repeat all their movements. Each figure starts at another time, so that a picture shows many of
/// the movements.
/// </summary>
public abstract class FigureScene : GalleryScene
{
    protected abstract IEnumerable<CombatModuleTemplate> Templates { get; }

    protected virtual string StageName => "草原";
    protected virtual Vector2 Spacing => new(4.2f, 3.1f);
    protected virtual int Columns => 4;

    public override float Seconds => 4.2f;

    public override void Build(Node canvas)
    {
        ScreenFit.GetInstance();
        var world = canvas.App.Scene;
        var template = Shipped.Data.mapModuleTemplates.Named(StageName);
        world.Add(Battleground.Of(template));
        var stage = world.Add<ShadowStage>();
        var actors = Templates.Select((template, number) =>
        {
            var figure = stage.Enter(template);
            figure.RealPosition = new Vector2((number % Columns - (Columns - 1) / 2f) * Spacing.X, 2.4f - number / Columns * Spacing.Y);
            return new Actor(figure, template, number * 0.37f);
        });
        world.Attach(new Director { Actors = [.. actors] });
    }

    sealed record Actor(Figure Figure, CombatModuleTemplate Template, float Offset);

    sealed class Director : Component, IFixedStep
    {
        static readonly FigureAction[] actions = [FigureAction.None, FigureAction.Attack, FigureAction.Strike, FigureAction.Cast];
        const float ActionSeconds = 1.2f;

        float time;

        public required Actor[] Actors { get; init; }

        public void FixedStep()
        {
            var previous = time;
            time += App.Clock.FixedDelta;
            foreach (var actor in Actors)
                if ((int)((previous + actor.Offset) / ActionSeconds) != (int)((time + actor.Offset) / ActionSeconds))
                    Begin(actor, actions[(int)((time + actor.Offset) / ActionSeconds) % actions.Length]);
        }

        void Begin(Actor actor, FigureAction action)
        {
            actor.Figure.Walk(action == FigureAction.None ? 1 : 0);
            if (action != FigureAction.None)
                actor.Figure.Act(action, AnimationTimes.Of(actor.Template, action), App.Clock.FixedDelta);
        }
    }
}

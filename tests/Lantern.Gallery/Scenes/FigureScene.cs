/*
 * Places one figure per template in a grid on a stage and keeps them moving. Build creates the
 * scenery and the figures, then hands them to a Director attached to the scene. At each fixed step
 * the Director advances a common clock, adds each figure's own lead and starts the next action
 * when a figure crosses into a new time slot.
 */
using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Game.Look.Scenery;
using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>
/// Base class of scenes in which figures walk, attack and cast again and again. Each figure starts at another time, so that a picture shows different
/// movements.
/// </summary>
public abstract class FigureScene : GalleryScene
{
    protected abstract IEnumerable<CombatModuleTemplate> Templates { get; }

    protected virtual string StageName => "草原";
    protected virtual Vector2 Spacing => new(4.2f, 3.1f);
    protected virtual int Columns => 4;

    public override float PictureSeconds => 4.2f;

    public override void Build(Node canvas)
    {
        ScreenFit.GetInstance();
        var world = canvas.App.Scene;
        var template = Shipped.Data.mapModuleTemplates.Named(StageName);
        world.Add(Battleground.Of(template));
        var stage = world.Add<ShadowStage>();
        // The query is lazy: figures enter the stage only when the spread below enumerates it.
        // Enumerating it a second time would enter them all again.
        var figures = Templates.Select((template, index) =>
        {
            var figure = stage.Enter(template);
            // Columns are centred around x = 0 and rows go downwards. With the default layout,
            // index 5 is column 1 of row 1: x = (1 - 1.5) * 4.2 = -2.1 and y = 2.4 - 3.1 = -0.7.
            figure.RealPosition = new Vector2((index % Columns - (Columns - 1) / 2f) * Spacing.X, 2.4f - index / Columns * Spacing.Y);
            return new ShownFigure(figure, template, index * 0.37f);
        });
        world.Attach(new Director { Figures = [.. figures] });
    }

    sealed record ShownFigure(Figure Figure, CombatModuleTemplate Template, float SecondsAhead);

    sealed class Director : Component, IFixedStep
    {
        /// <summary>
        /// The order is the cycle that each figure runs through; None stands for walking.
        /// </summary>
        static readonly FigureAction[] actions = [FigureAction.None, FigureAction.Attack, FigureAction.Strike, FigureAction.Cast];
        const float ActionSeconds = 1.2f;

        float time;

        public required ShownFigure[] Figures { get; init; }

        public void FixedStep()
        {
            var previous = time;
            time += App.Clock.FixedDelta;
            // An action begins only in the step in which the slot number changes. The figure with
            // index 3 is 1.11 seconds ahead, so it passes 1.2 after about 0.09 seconds and
            // attacks, while the first figure waits the full 1.2 seconds.
            foreach (var shown in Figures)
                if ((int)((previous + shown.SecondsAhead) / ActionSeconds) != (int)((time + shown.SecondsAhead) / ActionSeconds))
                    Begin(shown, actions[(int)((time + shown.SecondsAhead) / ActionSeconds) % actions.Length]);
        }

        void Begin(ShownFigure shown, FigureAction action)
        {
            // Walking is set to 0 before any other action starts, and back to 1 when the cycle
            // returns to None.
            shown.Figure.Walk(action == FigureAction.None ? 1 : 0);
            if (action != FigureAction.None)
                shown.Figure.Act(action, AnimationTimes.Of(shown.Template, action), App.Clock.FixedDelta);
        }
    }
}

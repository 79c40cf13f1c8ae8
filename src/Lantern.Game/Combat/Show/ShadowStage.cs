using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Effects;

namespace Lantern.Game.Combat.Show;

/// <summary>The stage on which fighters appear as shadow puppets, with their effects, names and numbers.</summary>
public sealed class ShadowStage : Component, IFrameStep
{
    /// <summary>Maximum time by which a frame advances the figures, in seconds, even if it took longer.</summary>
    const float MaxStep = 0.1f;

    /// <summary>Maximum shaking of the stage, in world units.</summary>
    const float MaxTremor = 0.11f;

    readonly Dictionary<CombatModuleTemplate, PaintedCutout> cutouts = [];
    readonly Stack<Figure> unusedFigures = [];
    readonly Effects.Effects effects = new();
    readonly Crowd crowd = new();
    float tremor;
    int figuresCreated;
    Graphic[] layers = [];
    FigureLayer figureLayer = null!;
    PlateLayer plateLayer = null!;
    NumberLayer numberLayer = null!;

    public FramePhase FramePhase => FramePhase.Work;

    /// <summary>Seconds for which the stage has been running. Restarts at 0 every <see cref="Clock.CycleSeconds"/>.</summary>
    public float Time { get; private set; }

    public int FigureCount => figureLayer.Figures.Count;

    /// <summary>All figures, from back to front.</summary>
    internal ReadOnlyList<Figure> Figures => new(figureLayer.Figures);

    /// <summary>Adds the rectangles of the names, health bars and numbers that are visible now.</summary>
    internal void AddTextBounds(List<(Vector2 Min, Vector2 Max)> to)
    {
        plateLayer.AddTextBounds(to);
        numberLayer.AddTextBounds(to);
    }

    /// <summary>Adds a figure with this look, which is shown until <see cref="Leave"/> is called.</summary>
    public Figure Enter(CombatModuleTemplate look)
    {
        if (!unusedFigures.TryPop(out var figure))
            figure = new Figure(figuresCreated++);
        figure.Begin(FigureBook.KindOf(look), GetPainted(look));
        figureLayer.Figures.Add(figure);
        return figure;
    }

    public void Leave(Figure figure)
    {
        if (figureLayer.Figures.Remove(figure))
            unusedFigures.Push(figure);
    }

    /// <summary>Paints a figure in advance, so that it causes no delay when it enters.</summary>
    public void Prepare(CombatModuleTemplate look) => figureLayer.Prepare(GetPainted(look));

    /// <summary>Shows an effect at its target.</summary>
    /// <param name="from">Position of its user, from which a shot flies.</param>
    /// <param name="size">Factor for its usual size.</param>
    /// <param name="forSeconds">Duration of the effect; 0 = its usual one.</param>
    public void Show(EffectTemplate effect, Vector2 from, Vector2 position, float size = 1, float forSeconds = 0)
    {
        effects.Add(effect, from, position, size, forSeconds);
        if (effect.shape is EffectShape.Crack or EffectShape.Smash or EffectShape.Explosion or EffectShape.Meteor or EffectShape.Thunder or EffectShape.Sun)
            tremor = Math.Max(tremor, Math.Min(MaxTremor, effect.size * size * 0.04f));
    }

    /// <summary>Shows a lasting effect in this frame. Call it in every frame until the effect ends.</summary>
    /// <param name="radius">World units from the middle to the edge.</param>
    /// <param name="presence">Rises from 0 to 1 when the effect appears, and falls back to 0 when it ends.</param>
    /// <param name="seed">Distinguishes equal effects, so that they don't move in step.</param>
    public void ShowLasting(EffectTemplate effect, Vector2 position, float radius, float presence, int seed, int stacks = 1) =>
        effects.AddLasting(effect, position, radius, Time + seed % 100 * 0.37f, presence, seed, stacks);

    /// <summary>Shows a rising number; 0 = a miss.</summary>
    public void ShowNumber(DamageNumberColor color, int amount, Vector2 position) => numberLayer.Add(color, amount, position);

    /// <summary>Shows a number above a figure, or near it if other texts are in the way.</summary>
    public void ShowNumber(DamageNumberColor color, int amount, Figure figure) =>
        numberLayer.Add(color, amount, figure.Position + new Vector2(0, figure.NumberHeight + (figure.Name is null ? 0.6f : 1.15f)), figure);

    /// <summary>Delays the newest numbers above a figure until a flying effect has reached it.</summary>
    public void DelayNumbers(EffectTemplate effect, Figure figure)
    {
        if (Shots.FlightSecondsOf(effect) is > 0 and var seconds)
            numberLayer.Delay(figure, seconds);
    }

    /// <summary>Removes effects and numbers and clears the cache of painted figures, before another stage is shown.</summary>
    public void Clear()
    {
        effects.Clear();
        numberLayer.Clear();
        cutouts.Clear();
        figureLayer.StopPreparing();
    }

    public void FrameStep()
    {
        var delta = Math.Min(App.Clock.Delta, MaxStep);
        foreach (var figure in figureLayer.Figures)
            figure.Step(delta);
        crowd.Spread(figureLayer.Figures, delta);
        Time = (Time + delta) % Clock.CycleSeconds;
        Tremble(delta);
        effects.Step(delta);
        numberLayer.Step(delta);
        foreach (var layer in layers)
            layer.Redraw();
    }

    /// <summary>Shakes the stage briefly after a heavy effect.</summary>
    void Tremble(float delta)
    {
        if (tremor == 0)
            return;
        tremor = tremor < 0.004f ? 0 : tremor * MathF.Exp(-delta * 11);
        Node.Pose = Pose.Rest with { Shift = new Vector2(MathF.Sin(Time * 71), MathF.Sin(Time * 93)) * tremor };
    }

    PaintedCutout GetPainted(CombatModuleTemplate look)
    {
        if (!cutouts.TryGetValue(look, out var painted))
            cutouts.Add(look, painted = new PaintedCutout(FigureBook.CutoutOf(look), look.color, look.accent, MathF.Pow(look.size, 0.8f) * Figure.BaseScale));
        return painted;
    }

    protected override Node Build()
    {
        var root = new Node(nameof(ShadowStage));
        figureLayer = new FigureLayer();
        plateLayer = new PlateLayer { Figures = figureLayer.Figures, Order = 2 };
        numberLayer = new NumberLayer { Plates = plateLayer, Order = 3 };
        layers =
        [
            new ShadowLayer { Figures = figureLayer.Figures, Order = int.MinValue + 1 },
            new EffectLayer { Effects = effects, Order = int.MinValue + 2 },
            figureLayer,
            new EffectLayer { Effects = effects, IsInAir = true, Order = 1 },
            plateLayer,
            numberLayer,
        ];
        foreach (var layer in layers)
            root.Attach(layer);
        return root;
    }
}

using Lantern.Engine.Timing;
using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show;

/// <summary>The lantern-lit stage on which fighters are seen.</summary>
public sealed class ShadowStage : Component, IFrameStep
{
    /// <summary>What a slow frame may make figures miss.</summary>
    const float LongestStep = 0.1f;

    readonly Dictionary<(string, Color, float), Dressed> wardrobe = [];
    readonly Stack<Figure> free = [];
    ShadowLayer shadowLayer = null!;
    FigureLayer figureLayer = null!;

    public FramePhase FramePhase => FramePhase.Animate;

    /// <summary>A fighter comes on. It is shown until it leaves.</summary>
    public Figure Enter(CombatModuleTemplate look)
    {
        if (!free.TryPop(out var figure))
            figure = new Figure();
        figure.Begin(FigureBook.Of(look), Dress(look));
        figureLayer.Figures.Add(figure);
        return figure;
    }

    public void Leave(Figure figure)
    {
        if (figureLayer.Figures.Remove(figure))
            free.Push(figure);
    }

    /// <summary>Paints figures ahead while the curtain is closed, so that none of them costs time in the middle of a fight.</summary>
    public void Prepare(CombatModuleTemplate look) => figureLayer.Prepare(Dress(look));

    public void FrameStep()
    {
        var delta = Math.Min(App.Clock.Delta, LongestStep);
        foreach (var figure in figureLayer.Figures)
            figure.Step(delta);
        shadowLayer.Redraw();
        figureLayer.Redraw();
    }

    Dressed Dress(CombatModuleTemplate look)
    {
        var key = (look.icon, look.color, look.size);
        if (!wardrobe.TryGetValue(key, out var dressed))
            wardrobe.Add(key, dressed = new Dressed(FigureBook.Of(look).Cutout, look.color, look.size * Figure.UnitsPerPoint));
        return dressed;
    }

    protected override Node Build()
    {
        var root = new Node(nameof(ShadowStage));
        figureLayer = root.Add<FigureLayer>();
        shadowLayer = new ShadowLayer { Figures = figureLayer.Figures, Order = int.MinValue + 1 };
        root.Attach(shadowLayer);
        return root;
    }
}

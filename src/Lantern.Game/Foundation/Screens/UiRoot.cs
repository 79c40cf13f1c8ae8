using System.Numerics;

namespace Lantern.Game.Foundation.Screens;

/// <summary>
/// The canvas of the interface and its layers, from back to front. Each view is added to its layer when it is created. The stage fills the upper part of
/// the window. In a broad window, it has the full height, beside a column with everything else.
/// </summary>
public sealed class UiRoot : SceneSingleton<UiRoot>
{
    /// <summary>The stage's share of the window's height, unless it is beside the column.</summary>
    public const float StageHeightShare = 0.4896f;

    /// <summary>Width of the column beside the stage, in canvas units: as wide as a phone.</summary>
    public const float ColumnWidth = 1080;

    /// <summary>The stage's share of the window's width: 1, unless it is beside the column.</summary>
    public readonly Watched<float> stageWidthShare = new(1);

    /// <summary>Height of the whole window, in canvas units.</summary>
    public readonly Watched<float> height = new(0);

    float heroCardHeight;

    /// <summary>Whether the stage is visible.</summary>
    public bool HasStage { get; private set; }

    /// <summary>Whether the stage is beside the column.</summary>
    public bool HasColumn => stageWidthShare.Value < 1;

    /// <summary>Layer for what belongs to the stage, such as the health of a boss.</summary>
    public Node Stage { get; private set; } = null!;

    /// <summary>Layer of the curtain, which covers the stage and what belongs to it, but no other views.</summary>
    public Node Curtain { get; private set; } = null!;

    /// <summary>Layer for the views that fill the screen, or the column beside the stage.</summary>
    public Node Panels { get; private set; } = null!;

    /// <summary>Layer for views that always need the whole window, such as the world map.</summary>
    public Node Screens { get; private set; } = null!;

    /// <summary>Layer for the windows that open above the other views.</summary>
    public Node Dialogs { get; private set; } = null!;

    /// <summary>Layer for the hint of the guide, which can be above any view, but never hides a notice.</summary>
    public Node Guide { get; private set; } = null!;

    /// <summary>Layer for what appears above all dialogs, such as toasts and menus.</summary>
    public Node Notices { get; private set; } = null!;

    public Canvas Canvas { get; private set; } = null!;

    /// <summary>Shows the stage. Unless it is beside the column, the top <paramref name="heroCardHeight"/> canvas units are for the hero's card.</summary>
    public void ShowStage(float heroCardHeight)
    {
        (this.heroCardHeight, HasStage) = (heroCardHeight, true);
        Arrange();
    }

    public void HideStage()
    {
        HasStage = false;
        Arrange();
    }

    /// <summary>Sets the area of each layer in the window.</summary>
    public void Arrange()
    {
        var isBeside = HasStage && ScreenFitModule.IsBroad(App.Screen.Ratio);
        var widthShare = isBeside ? 1 - ColumnWidth / Canvas.WidthInUnits : 1;
        SetAnchors(Stage, new(0, isBeside ? 0 : 1 - StageHeightShare), new(widthShare, 1));
        SetAnchors(Curtain, Stage.Rect!.AnchorMin, Stage.Rect.AnchorMax);
        // Beside the column, the stage ends at the edges of the window, which need a wider margin than the hero's card and the party.
        var (top, bottom) = isBeside ? (Theme.Margin - Theme.SmallGap, Theme.Margin - Theme.Gap) : (heroCardHeight, 0);
        Stage.Rect.SizeDelta = new(0, -top - bottom);
        Stage.Rect.Position = new(0, (bottom - top) / 2);
        foreach (var layer in (ReadOnlySpan<Node>)[Panels, Dialogs, Notices])
            SetAnchors(layer, new(isBeside ? widthShare : 0, 0), Vector2.One);
        stageWidthShare.Value = widthShare;
        height.Value = Canvas.Node.Rect!.Size.Y;
    }

    /// <summary>Puts a part of a view in the column over the stage beside it. Hides it while the stage isn't beside the column.</summary>
    public void CoverStage(Rect part) => stageWidthShare.BindAlways(part, widthShare =>
    {
        part.Node.Active = widthShare < 1;
        if (widthShare < 1)
            // Anchors are fractions of the column's width. The stage is to the left of the column, so its left anchor is negative.
            (part.AnchorMin, part.AnchorMax) = (new(widthShare / (widthShare - 1), 0), new(0, 1));
    });

    protected override Node Build()
    {
        Canvas = Node.Create<Canvas>();
        Stage = AddLayer(nameof(Stage));
        Curtain = AddLayer(nameof(Curtain));
        Panels = AddLayer(nameof(Panels));
        Screens = AddLayer(nameof(Screens));
        Dialogs = AddLayer(nameof(Dialogs));
        Guide = AddLayer(nameof(Guide));
        Notices = AddLayer(nameof(Notices));
        return Canvas;
    }

    protected override void Init() => Arrange();

    Node AddLayer(string name)
    {
        var layer = Node.WithRect(name);
        SetAnchors(layer, Vector2.Zero, Vector2.One);
        Canvas.Node.Add(layer);
        return layer;
    }

    static void SetAnchors(Node layer, Vector2 lowerLeft, Vector2 upperRight) => (layer.Rect!.AnchorMin, layer.Rect.AnchorMax) = (lowerLeft, upperRight);
}

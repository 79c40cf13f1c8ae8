using System.Numerics;

namespace Lantern.Game.Foundation.Screens;

/// <summary>
/// The interface's canvas with its layers, from back to front. Views come to their layer when they are first asked for. The
/// stage takes the upper part of the window; in a broad one, while there is something to see on it, it stands at full height
/// beside a column with all else.
/// </summary>
public sealed class UiRoot : SceneSingleton<UiRoot>
{
    /// <summary>The stage is so much of the screen's height where it stands above the screens.</summary>
    public const float StageShare = 0.4896f;

    /// <summary>The width of the column, which is that of a phone.</summary>
    public const float ColumnWidth = 1080;

    /// <summary>The stage's share of the window's width. All of it, unless it stands beside the screens.</summary>
    public readonly Watched<float> stageWidth = new(1);

    /// <summary>Of the whole window, in units of the canvas.</summary>
    public readonly Watched<float> height = new(0);

    float headHeight;

    /// <summary>Whether there is something to see on the stage.</summary>
    public bool HasStage { get; private set; }

    public bool IsStageBeside => stageWidth.Value < 1;

    /// <summary>What belongs to the stage and lies over the world, such as the health of a boss. Nothing covers it but screens that are opened.</summary>
    public Node Stage { get; private set; } = null!;

    /// <summary>Hides the stage with all that belongs to it, and none of the screens.</summary>
    public Node Curtain { get; private set; } = null!;

    public Node Panels { get; private set; } = null!;

    /// <summary>What needs the whole window at any time, such as the world map.</summary>
    public Node Screens { get; private set; } = null!;

    public Node Dialogs { get; private set; } = null!;

    /// <summary>What stands above every dialog and is never in the way of the pointer.</summary>
    public Node Notices { get; private set; } = null!;

    public Canvas Canvas { get; private set; } = null!;

    /// <summary>There is something to see on the stage. Above the screens, their head covers so much of it.</summary>
    public void ShowStage(float headHeight)
    {
        (this.headHeight, HasStage) = (headHeight, true);
        Arrange();
    }

    public void HideStage()
    {
        HasStage = false;
        Arrange();
    }

    /// <summary>Gives every layer its part of the window.</summary>
    public void Arrange()
    {
        var isBeside = HasStage && ScreenFitModule.IsBroad(App.Screen.Ratio);
        var share = isBeside ? 1 - ColumnWidth / Canvas.ReferenceResolution.X : 1;
        Cut(Stage, new(0, isBeside ? 0 : 1 - StageShare), new(share, 1));
        Cut(Curtain, Stage.Rect!.AnchorMin, Stage.Rect.AnchorMax);
        Stage.Rect.SizeDelta = new(0, isBeside ? 0 : -headHeight);
        Stage.Rect.Position = Stage.Rect.SizeDelta / 2;
        foreach (var layer in (ReadOnlySpan<Node>)[Panels, Dialogs, Notices])
            Cut(layer, new(isBeside ? share : 0, 0), Vector2.One);
        stageWidth.Value = share;
        height.Value = Canvas.Node.Rect!.Size.Y;
    }

    protected override Node Build()
    {
        Canvas = Node.Create<Canvas>();
        Stage = AddLayer(nameof(Stage));
        Curtain = AddLayer(nameof(Curtain));
        Panels = AddLayer(nameof(Panels));
        Screens = AddLayer(nameof(Screens));
        Dialogs = AddLayer(nameof(Dialogs));
        Notices = AddLayer(nameof(Notices));
        return Canvas;
    }

    protected override void Init() => Arrange();

    Node AddLayer(string name)
    {
        var layer = Node.WithRect(name);
        Cut(layer, Vector2.Zero, Vector2.One);
        Canvas.Node.Add(layer);
        return layer;
    }

    static void Cut(Node layer, Vector2 lowerLeft, Vector2 upperRight) => (layer.Rect!.AnchorMin, layer.Rect.AnchorMax) = (lowerLeft, upperRight);
}

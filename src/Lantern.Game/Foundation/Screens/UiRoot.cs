using System.Numerics;

namespace Lantern.Game.Foundation.Screens;

/// <summary>The interface's canvas with its layers, from back to front. Views come to their layer when they are first asked for.</summary>
public sealed class UiRoot : SceneSingleton<UiRoot>
{
    /// <summary>The stage is so much of the screen's height, from its upper edge.</summary>
    public const float StageShare = 0.4896f;

    /// <summary>What belongs to the stage and lies over the world, such as the health of a boss.</summary>
    public Node Stage { get; private set; } = null!;

    /// <summary>Hides the stage with all that belongs to it, and none of the screens.</summary>
    public Node Curtain { get; private set; } = null!;

    public Node Panels { get; private set; } = null!;
    public Node Dialogs { get; private set; } = null!;

    /// <summary>What stands above every dialog and is never in the way of the pointer.</summary>
    public Node Notices { get; private set; } = null!;

    public Canvas Canvas { get; private set; } = null!;

    protected override Node Build()
    {
        Canvas = Node.Create<Canvas>();
        Stage = AddLayer(nameof(Stage));
        Curtain = AddLayer(nameof(Curtain));
        Panels = AddLayer(nameof(Panels));
        Dialogs = AddLayer(nameof(Dialogs));
        Notices = AddLayer(nameof(Notices));
        return Canvas;
    }

    Node AddLayer(string name)
    {
        var layer = Node.WithRect(name);
        layer.Rect!.AnchorMin = Vector2.Zero;
        layer.Rect.AnchorMax = Vector2.One;
        Canvas.Node.Add(layer);
        return layer;
    }
}

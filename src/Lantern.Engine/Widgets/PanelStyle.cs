namespace Lantern.Engine.Widgets;

/// <summary>The look of a <see cref="Panel"/>, from the outside in: shadow or glow, border, background. All lengths are in canvas units.</summary>
public sealed record PanelStyle
{
    /// <summary>Colour of the background, or of its upper edge if <see cref="FillBottom"/> is set.</summary>
    public Color Fill { get; init; } = Color.Clear;

    public Color? FillBottom { get; init; }

    public Color Border { get; init; } = Color.Clear;
    public float BorderWidth { get; init; } = 2;

    /// <summary>Radius of the corners. If it is more than half the height, the ends are round.</summary>
    public float Radius { get; init; }

    /// <summary>Colour of a second, thin line inside the border.</summary>
    public Color InnerBorder { get; init; } = Color.Clear;

    /// <summary>Distance from the outer edge to the second line.</summary>
    public float InnerBorderInset { get; init; } = 10;

    /// <summary>Colour around the panel: a dark one makes a shadow, a bright one a glow.</summary>
    public Color Glow { get; init; } = Color.Clear;

    /// <summary>Distance to which the glow extends beyond the edge.</summary>
    public float GlowSize { get; init; } = 16;

    /// <summary>Distance by which the glow is shifted down.</summary>
    public float GlowDrop { get; init; }
}

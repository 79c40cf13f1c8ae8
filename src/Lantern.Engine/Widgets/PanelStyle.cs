namespace Lantern.Engine.Widgets;

/// <summary>How a <see cref="Panel"/> looks, from the outside in: shadow or glow, border, ground. All lengths in units.</summary>
public sealed record PanelStyle
{
    /// <summary>The ground, or its upper edge when <see cref="FillBottom"/> is set.</summary>
    public Color Fill { get; init; } = Color.Clear;

    public Color? FillBottom { get; init; }

    public Color Border { get; init; } = Color.Clear;
    public float BorderWidth { get; init; } = 2;

    /// <summary>Of the corners. More than half the height makes round ends.</summary>
    public float Radius { get; init; }

    /// <summary>A second, thin line inside the border.</summary>
    public Color InnerBorder { get; init; } = Color.Clear;

    /// <summary>From the outer edge to the second line.</summary>
    public float InnerBorderInset { get; init; } = 10;

    /// <summary>Dark it is a shadow, bright a glow.</summary>
    public Color Glow { get; init; } = Color.Clear;

    /// <summary>How far it reaches beyond the edge.</summary>
    public float GlowSize { get; init; } = 16;

    /// <summary>How far it lies below the panel.</summary>
    public float GlowDrop { get; init; }
}

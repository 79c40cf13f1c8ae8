using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Views;

/// <summary>How a fighter looks: its silhouette, cut from this icon.</summary>
public sealed class CombatModuleTemplate
{
    [Picture] public string icon = "";

    /// <summary>The tint of the silhouette.</summary>
    public Color color;
    public float size = 1;

    /// <summary>The colour that shines through what is cut; fully transparent: the figure's own.</summary>
    public Color accent;
    public FigureOrnament ornament;

    /// <summary>From its feet to where hits land, at a size of 1.</summary>
    public Vector2 hitOffset = new(0, 1.25f);

    /// <summary>Skills neither push nor pull it. So it is with all bosses.</summary>
    [Short("steady")] public bool immunePushPull;
}

/// <summary>What a skin adds to a hero's back.</summary>
public enum FigureOrnament
{
    None,

    /// <summary>Long feathers.</summary>
    Plumes,

    /// <summary>The flags of a general.</summary>
    Banners,
    Ribbons,

    /// <summary>More of them than a fox owns up to.</summary>
    Tails,

    /// <summary>A disc of light behind the head.</summary>
    Halo,
}

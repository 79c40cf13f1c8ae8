using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Views;

/// <summary>The look of a fighter. Its figure is a shadow puppet: a silhouette of the icon with some parts cut out.</summary>
public sealed class CombatModuleTemplate
{
    [Picture] public string icon = "";

    /// <summary>The tint of the silhouette.</summary>
    public Color color;
    public float size = 1;

    /// <summary>Colour that shines through the cut-out parts. Fully transparent = the default of the figure.</summary>
    public Color accent;
    public FigureOrnament ornament;

    /// <summary>Offset from the feet to the point where hits land, in world units at size 1.</summary>
    public Vector2 hitOffset = new(0, 1.25f);

    /// <summary>Whether skills can't push or pull the fighter. Always set for world bosses and guild bosses.</summary>
    [Short("steady")] public bool immunePushPull;
}

/// <summary>An ornament that a skin adds to a hero's back.</summary>
public enum FigureOrnament
{
    None,

    /// <summary>Long feathers.</summary>
    Plumes,

    /// <summary>The flags of a general.</summary>
    Banners,
    Ribbons,

    /// <summary>Several fox tails.</summary>
    Tails,

    /// <summary>A disc of light behind the head.</summary>
    Halo,
}

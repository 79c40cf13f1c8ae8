using System.Numerics;
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Views;

/// <summary>How a fighter looks: its silhouette, cut from this icon.</summary>
public sealed class CombatModuleTemplate
{
    [Picture] public string icon = "";

    /// <summary>The tint of the silhouette.</summary>
    public Color color;
    public float size = 1;

    /// <summary>From its feet to where hits land, at a size of 1.</summary>
    public Vector2 hitOffset = new(0, 1.25f);

    /// <summary>Skills neither push nor pull it. So it is with all bosses.</summary>
    [Short("steady")] public bool immunePushPull;
}

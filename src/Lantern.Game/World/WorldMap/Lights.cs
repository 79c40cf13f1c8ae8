using System.Numerics;

namespace Lantern.Game.World;

/// <summary>The light of the lamps on the places that are open to the hero.</summary>
sealed class Lights
{
    /// <summary>Distance at which the light of a lamp has faded to about a third, in units of the world map.</summary>
    const float Radius = 1.9f;

    static readonly Color dark = Color.FromHex("#1B2036");

    readonly Vector2[] lamps;

    public Lights(IEnumerable<MapNodeTemplate> openPlaces) => lamps = [.. openPlaces.Select(static place => place.mapNodePosition)];

    /// <summary>Returns the brightness at a point, from 0 in the dark to 1 beside a lamp.</summary>
    public float BrightnessAt(Vector2 point)
    {
        var minSquaredDistance = float.MaxValue;
        foreach (var lamp in lamps)
            minSquaredDistance = Math.Min(minSquaredDistance, Vector2.DistanceSquared(point, lamp));
        return MathF.Exp(-minSquaredDistance / (Radius * Radius));
    }

    /// <summary>Returns a colour as it looks at a brightness from 0 to 1.</summary>
    public static Color Lit(Color color, float brightness)
    {
        var darkened = Color.Lerp(dark, color, 0.16f);
        return Color.Lerp(darkened, color * new Color(1.25f, 1.18f, 1.05f), 0.06f + 0.94f * brightness);
    }
}

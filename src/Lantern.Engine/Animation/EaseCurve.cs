namespace Lantern.Engine.Animation;

public static class EaseCurve
{
    /// <summary>Strength of <see cref="Ease.Overshoot"/>. With 1.7, the change goes about 10% beyond its target.</summary>
    const float OvershootStrength = 1.7f;

    /// <summary>Converts the elapsed share <paramref name="t"/> of the duration to the progress of the change: 0 at the start, 1 at the end.</summary>
    public static float At(this Ease ease, float t)
    {
        if (t >= 1)
            return 1;
        var remaining = 1 - t;
        return ease switch
        {
            Ease.In => t * t * t,
            Ease.Out => 1 - remaining * remaining * remaining,
            Ease.InOut => t * t * (3 - 2 * t),
            Ease.Overshoot => 1 - remaining * remaining * (remaining * (OvershootStrength + 1) - OvershootStrength),
            Ease.Hold => 0,
            _ => t,
        };
    }
}

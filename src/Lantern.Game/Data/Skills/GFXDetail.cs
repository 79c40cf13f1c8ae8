using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

/// <summary>How a skill looks and sounds.</summary>
public sealed class GFXDetail
{
    /// <summary>Without an animation (0 and less) the skill acts at once.</summary>
    [Short("animation")] public int animationIndex = -1;
    [Sound] public string? useVoice;
    [Sound] public string? effectVoice;
    [Sound] public string? hitVoice;
    [Sound] public string? hitCriticalVoice;
    public EffectTemplate? startEffect;
    public EffectTemplate? useEffect;
    public EffectTemplate? effect;
    public EffectTemplate? hitEffect;
    public EffectTemplate? hitCriticalEffect;
}

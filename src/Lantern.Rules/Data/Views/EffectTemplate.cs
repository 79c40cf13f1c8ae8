using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Views;

/// <summary>A short animated effect in a fight.</summary>
public sealed class EffectTemplate : DataAsset
{
    /// <summary>Loaded, but not used.</summary>
    [Picture] public string icon = "";
    public EffectShape shape;
    public Color color = Color.White;
    public float size = 1;
    [Short("anchor")] public EffectAnchor effectAnchor;
    [Short("offset")] public Vector2 centerOffset;

    /// <summary>Whether the effect is shown once in the middle of all targets instead of on each of them.</summary>
    [Short("once")] public bool IsAoeEffect;

    /// <summary>Whether the effect is shown at the user instead of the target.</summary>
    [Short("atUser")] public bool IsUserEffect;

    /// <summary>Offset from the user for effects at the user. Mirrored if the target is to the left.</summary>
    public Vector2 userOffset;
    [Short("scatter")] public float randomOffsetRadius;

    /// <summary>Maximum number of copies that are visible at the same time.</summary>
    [Short("atOnce")] public int maxEffectCount = 7;

    /// <summary>Buff level up to which the effect grows; 0 = constant size.</summary>
    [Short("levels")] public int EffectMaxLevel;

    /// <summary>Maximum number of copies if each stack of the buff shows one; 0 = always a single one.</summary>
    [Short("stacks")] public int EffectMaxStack;

    /// <summary>Whether the effect flares up once a second.</summary>
    [Short("flares")] public bool IsTriggerEffect;

    /// <summary>Duration in frames, at 60 frames per second.</summary>
    [Short("frames")] public int frameCount = 60;

    public float Seconds => frameCount / 60f;
}

/// <summary>The drawing that an effect shows.</summary>
public enum EffectShape
{
    Hit,
    Block,
    Tap,

    // Weapons
    Slash,
    Cross,
    Whirl,
    Stab,
    Smash,
    Claws,
    Arrow,
    GreatArrow,
    ArrowRain,
    Sun,
    Shuriken,
    Rope,

    // Elements
    Fireball,
    Blaze,
    Explosion,
    Meteor,
    Firework,
    FireRing,
    Ravens,
    Embers,
    Frost,
    Ice,
    Splash,
    Rain,
    Lightning,
    Thunder,
    WindBlade,
    Tornado,
    Vortex,
    Dash,
    Crack,

    // Plants and beasts
    Vines,
    Tree,
    Leaves,
    Poison,
    Bubbles,
    Spores,
    Bees,
    Bugs,
    Web,
    Blood,

    // Spirits
    Ghosts,
    Grasp,
    Curse,
    Talismans,
    Doll,
    Debt,
    Smoke,
    Stars,

    // Blessings
    Orb,
    Heal,
    Grace,
    Lotus,
    Shield,
    Shout,
    Aura,

    // Effects of the stage itself
    Warning,
    Aim,
    Ash,
    Souls,
}

/// <summary>The point of the target at which an effect is shown.</summary>
public enum EffectAnchor
{
    Center,
    TopCenter,
    BottomCenter,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
    Left,
    Right,
}

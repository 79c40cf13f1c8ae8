using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Views;

/// <summary>A short animated effect that flashes where something happens.</summary>
public sealed class EffectTemplate : DataAsset
{
    /// <summary>What stands for it in lists.</summary>
    [Picture] public string icon = "";
    public EffectShape shape;
    public Color color = Color.White;
    public float size = 1;
    [Short("anchor")] public EffectAnchor effectAnchor;
    [Short("offset")] public Vector2 centerOffset;

    /// <summary>Shown once in the midst of all targets, not on each.</summary>
    [Short("once")] public bool IsAoeEffect;

    [Short("atUser")] public bool IsUserEffect;

    /// <summary>From its user, who looks to the right.</summary>
    public Vector2 userOffset;
    [Short("scatter")] public float randomOffsetRadius;

    /// <summary>So many may be seen at once.</summary>
    [Short("atOnce")] public int maxEffectCount = 7;

    /// <summary>Shown larger up to this level of what it stands for; 0: always the same.</summary>
    [Short("levels")] public int EffectMaxLevel;

    /// <summary>Shown so many times over, one for each stack of its buff; 0: always once.</summary>
    [Short("stacks")] public int EffectMaxStack;

    /// <summary>Flares up each time what it stands for acts.</summary>
    [Short("flares")] public bool IsTriggerEffect;

    /// <summary>Its length, at 60 frames a second.</summary>
    [Short("frames")] public int frameCount = 60;

    public float Seconds => frameCount / 60f;
}

/// <summary>What is to be seen.</summary>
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
    Stars,

    // Blessings
    Orb,
    Heal,
    Grace,
    Lotus,
    Shield,
    Shout,
    Aura,

    // The stage's own
    Warning,
    Aim,
    Ash,
    Souls,
}

/// <summary>Where on its target an effect sits.</summary>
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
